/*
 * Checks the records of the machine mode on uneven data: machines with short lists, pieces with
 * incomplete properties, battle actions and the expedition. They address their numbers by
 * position, so the tests show what happens when a position is empty or beyond the end. Some
 * getters answer with a default, while an action without its numbers throws.
 */
#include "client/net/records/robot/ActivityRecords.h"
#include "client/net/records/robot/ReplayRecords.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

using RobotRecordsTest = ClientTest;

TEST_F(RobotRecordsTest, AMachineBearsPositionsAndEntriesThatItLacks) {
    const auto machine = ParseJson<Shared<JsonMachineModel>>(R"({"MainMachine": 2, "MachineGroup": [[1, 1], [1, 3]],
        "EquipLevel": [3, 4], "Equip": [{"EquipId": 5}, {}], "Hero1": [12, 0, 7], "Hero2": [9], "Prop": [900, 80]})");
    // Machines are counted from 1, so 2 is the last entry of the group and 3 fails with a logged
    // error, which is taken from the log here.
    machine->SetStar(2, 4);
    machine->SetStar(3, 2);
    EXPECT_TRUE(TestLog::TakeError("3设置星级2失败"));
    EXPECT_EQ(machine->GetStar(), 4);
    machine->MainMachine = 0;
    EXPECT_EQ(machine->GetStar(), 0);
    EXPECT_EQ(machine->GetNumByType(eRobotProperty::Mp), 80);
    EXPECT_EQ(machine->GetNumByType(eRobotProperty::Resi), 0);
    // Both positions lie just outside the two pieces. The update is dropped, and the level falls
    // back to 1.
    for (const int position : {-1, 2}) {
        machine->UpdateEquip(position, MakeShared<JsonEquipModel>(1));
        EXPECT_FALSE(machine->GetEquipByPosition(position));
        EXPECT_EQ(machine->GetLevelByPos(position), 1);
    }

    // A zero is an empty place and isn't counted.
    EXPECT_EQ(machine->GetHero1Num(), 2);
    EXPECT_EQ(machine->GetHero2Num(), 1);
    // The first six levels open places in the main group and the rest in the other: level 9 gives
    // 6 and 3.
    for (const auto& [level, main, minor] : {std::array{4, 4, 0}, {6, 6, 0}, {9, 6, 3}}) {
        machine->UpdateExp(level, 0);
        EXPECT_EQ(machine->GetCanHaveHeroNum(true), main);
        EXPECT_EQ(machine->GetCanHaveHeroNum(false), minor);
    }
}

TEST_F(RobotRecordsTest, APieceListsItsExtraProperties) {
    JsonEquipModel piece;
    EXPECT_EQ(piece.GetExtraPropDesc(false), "?????");
    piece.AddOnProp = {{2, 5.9f}, {6, 30}};
    EXPECT_EQ(piece.GetExtraPropDesc(false), "生命+5%\r\n机动+30");
    EXPECT_EQ(piece.GetExtraPropDesc(true), "?????\r\n?????");
    // An entry without a value or of an unknown type leaves its line blank. Values are cut toward
    // zero, so -2.5 becomes -2 behind the fixed plus sign.
    piece.AddOnProp = {{1}, {12, 1}, {11, -2.5f}};
    EXPECT_EQ(piece.GetExtraPropDesc(false), "\r\n\r\n韧性+-2");
}

TEST_F(RobotRecordsTest, AnActionSplitsItsChangesOverItsHitsWithTheLargerPartsLast) {
    const auto battle = ParseJson<Shared<JsonMachineBattleInfo>>(
        R"({"Info": [[{"Common": [2, 5, 10, 0, 4, 10, -10, 2, 7, 8, 9], "Sbuff": [[22, 3, 2, 2], [22, 3, 2]]}]]})");
    const auto action = battle->Info.at(0).at(0);
    EXPECT_TRUE(action->IsBuffDamage());
    EXPECT_EQ(action->GetEmenyDstatus(), 4);
    // Hits are counted from 1. Over three hits 10 splits into 3, 3 and 4, and 2 into 0, 1 and 1,
    // so the parts add up exactly. The other side's changes follow in the last three numbers.
    EXPECT_THAT(action->GetSChange(1, 3), ElementsAre(3, -3, 0));
    EXPECT_THAT(action->GetSChange(2, 3), ElementsAre(3, -3, 1));
    EXPECT_THAT(action->GetSChange(3, 3), ElementsAre(4, -4, 1));
    EXPECT_THAT(action->GetEChange(1, 1), ElementsAre(7, 8, 9));
    EXPECT_THROW(action->GetNum(5, 1, 0), Error);
    EXPECT_THROW(JsonActionModel().GetSide(), Error);

    EXPECT_EQ(JsonBuffInfo(action->Sbuff[0]).GetStack(), "2");
    EXPECT_TRUE(JsonBuffInfo(action->Sbuff[0]).SourceIsEmeny(1));
    // An entry of three numbers instead of four is read as no state at all.
    EXPECT_EQ(JsonBuffInfo(action->Sbuff[1]).BuffId, 0);
    EXPECT_EQ(JsonBuffInfo({20, 1, 3, 1}).GetStack(), "");
}

TEST_F(RobotRecordsTest, TheExpeditionStandsAtItsFirstUnbeatenOpponent) {
    const auto expedition =
        ParseJson<Shared<JsonExpeditionModel>>(R"({"Enemy": [{"Status": 2}, {"Status": 1}, {"Status": 2}]})");
    EXPECT_EQ(expedition->GetFightingIndex(), 1);
    expedition->Enemy[1]->Status = 2;
    // With everyone beaten the index is 0, the same as when the first opponent is still to be
    // fought.
    EXPECT_EQ(expedition->GetFightingIndex(), 0);
}

}  // namespace
}  // namespace selvarn
