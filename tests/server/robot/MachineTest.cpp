// The machine of an account: its numbers, its star, its war souls and its equipment.

#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

using enum eRobotProperty;
using testing::Each;
using testing::ElementsAre;
using testing::SizeIs;

constexpr int kStones = 30001, kRecastingStone = 30005, kStarItem = 32001;
// Values for the request's fields: the first two for SetType, the others for HeroType.
constexpr int kPlace = 1, kRemove = 2, kMain = 1, kMinor = 2;
constexpr int kWeaponSlot = 0;

class MachineTest : public AccountTest {
protected:
    bool ChangeSoul(int change, int kind, int heroId) {
        return Try("SetMachineHeroReq", Json::Object({{"SetType", change}, {"HeroType", kind}, {"HeroId", heroId}}));
    }
    bool TakeOn(int slotId, int position) {
        return Try("MachineEquipTakeOnReq", Json::Object({{"SlotId", slotId}, {"Position", position}}));
    }
    // With SelectType 2 the position is that of a worn piece. The choice matters to
    // RecastChoiceReq: 1 takes the offer and 2 keeps the old properties.
    bool AskForCast(const std::string& request, int position, int choice = 0) {
        return Try(request, Json::Object({{"SelectType", 2}, {"SlotIdOrEquipPos", position}, {"Choice", choice}}));
    }
    // A story's number is the hero's times 10 plus 1 to 3, so 11, 12 and 13 belong to hero 1.
    void FinishStories(const std::vector<int>& stories) {
        Edit([&](Player& player) {
            for (const int id : stories) player.StoryInfo[id].Fetch = 1;
        });
    }
};

TEST_F(MachineTest, AnOldAccountFindsAMachineWhenItLogsIn) {
    Edit([](Player& player) { player.Machine = {}; });
    // The numbers in the answer are cut to whole ones: 40 * 1.08 = 43.2 stands there as 43.
    const Json machine = client.LogIn("lin").body["Player"]["Machine"];
    // 850 and 40 of the table, with the talents' 4 and 8 percent.
    EXPECT_EQ(machine["Prop"].ToText(), "[884,100,0,60,90,100,10,20,10,43,60,15]");
    EXPECT_EQ(machine["power"], 884 + 100 + 4 * 150 + 20 * 130 + 10 * 128);
    EXPECT_THAT(machine["Equip"].GetElements(), SizeIs(11));
}

TEST_F(MachineTest, AStarCostsTwoRowsAndTheSixthIsRefused) {
    Own({{kStarItem, 29}});
    EXPECT_FALSE(Try("UpgradeMachineStarReq", "MachineId", 1));
    // The four raises cost 30, 60, 120 and 200. The 500 on top stay, so the sixth star isn't
    // refused for want of any items at all.
    Own({{kStarItem, 30 + 60 + 120 + 200 + 500}});
    for (const int foreign : {0, 2, -1}) EXPECT_FALSE(Try("UpgradeMachineStarReq", "MachineId", foreign));
    for (int star = 2; star <= 5; ++star) {
        ASSERT_THAT(Ask("UpgradeMachineStarReq", Json::Object({{"MachineId", 1}})),
                    ElementsAre("RemoveItemsRes", "MachinePropChangeRes", "UpgradeMachineStarRes"));
        EXPECT_EQ(answers["UpgradeMachineStarRes"]["Star"], star);
    }
    EXPECT_FALSE(Try("UpgradeMachineStarReq", "MachineId", 1));
    EXPECT_EQ(Stored().Items[kStarItem].Num, 500);
    // At star 5 the talent adds 20 percent in place of the first star's 4, so 850 becomes 1020.
    EXPECT_EQ(Stored().Machine.Prop[Hp], 850 * 12 / 10);
}

TEST_F(MachineTest, AHeroWithFinishedStoriesBecomesAWarSoulInAFreeSlot) {
    // Refused, as the stories of hero 1 aren't finished yet.
    EXPECT_FALSE(ChangeSoul(kPlace, kMain, 1));
    FinishStories({11, 12, 13, 21, 22, 23, 71, 72, 73});
    Edit([](Player& player) { player.Machine.Level = 2; });
    ASSERT_TRUE(ChangeSoul(kPlace, kMain, 1));
    // A hero can't be placed twice, though a main slot is still free.
    EXPECT_FALSE(ChangeSoul(kPlace, kMain, 1));
    ASSERT_TRUE(ChangeSoul(kPlace, kMain, 2));
    // The machine has two levels, and so two main slots and no minor one.
    EXPECT_FALSE(ChangeSoul(kPlace, kMain, 7));
    EXPECT_FALSE(ChangeSoul(kPlace, kMinor, 7));
    for (const int kind : {0, 3}) EXPECT_FALSE(ChangeSoul(kPlace, kind, 7));
    // Two heroes of 32 and 38 health, the second with a star's 3, and a level's 20.
    EXPECT_EQ(Stored().Machine.Prop[Hp], (850 + 20 + 32 + 38 + 3) * 104 / 100);

    // The other moves up, since the client shows nobody after an empty slot.
    ASSERT_TRUE(ChangeSoul(kRemove, kMain, 1));
    EXPECT_THAT(Stored().Machine.Hero1, ElementsAre(2, 0, 0, 0, 0, 0));
    // An empty slot holds 0, so a search that didn't rule this number out would find one.
    for (const int absent : {0, 1, 999}) EXPECT_FALSE(ChangeSoul(kRemove, kMain, absent)) << absent;
}

TEST_F(MachineTest, AHeroWhoGrowsElsewhereStrengthensTheMachineAtTheNextRequest) {
    FinishStories({11, 12, 13});
    ASSERT_TRUE(ChangeSoul(kPlace, kMain, 1));
    const int before = Stored().Machine.Prop[Hp];
    Edit([](Player& player) { player.Heroes[1].ZhanHunLevel = 2; });
    // Edit changes the hero without touching the machine, so this request has to notice it and
    // announce the new numbers ahead of its own answer.
    EXPECT_THAT(Ask("GetExpeditionReq"), ElementsAre("MachinePropChangeRes", "GetExpeditionRes"));
    EXPECT_GT(Stored().Machine.Prop[Hp], before);
    // Nothing has changed since, so the numbers aren't sent again.
    EXPECT_THAT(Ask("GetExpeditionReq"), ElementsAre("GetExpeditionRes"));
}

TEST_F(MachineTest, APieceIsWornWhereItFitsAndChangesPlacesWithTheOneBefore) {
    Edit([](Player& player) {
        // The pieces in places 3 and 5 are the same item, told apart by their quality.
        player.Equips.SlotList = {{3, {.EquipId = 4}}, {5, {.EquipId = 4, .Quality = 3}}, {6, {.EquipId = 9}}};
    });
    // The piece doesn't fit position 1, and the 11 slots end at 10.
    for (const int wrong : {1, 11, -1}) EXPECT_FALSE(TakeOn(3, wrong)) << wrong;
    EXPECT_FALSE(TakeOn(4, kWeaponSlot));
    EXPECT_FALSE(TakeOn(6, kWeaponSlot)) << "above the machine's level";
    ASSERT_TRUE(TakeOn(3, kWeaponSlot));
    EXPECT_EQ(Stored().Machine.Prop[MinAtk], 70);
    ASSERT_TRUE(TakeOn(5, kWeaponSlot));

    Player player = Stored();
    EXPECT_EQ(player.Machine.Equip[kWeaponSlot].Quality, 3);
    // The bag held 3: one was put on, and the second changed places with it, which leaves 2.
    EXPECT_THAT(player.Equips.SlotList, SizeIs(2));
    ASSERT_TRUE(Try("MachineEquipTakeOffReq", "Position", kWeaponSlot));
    EXPECT_FALSE(Try("MachineEquipTakeOffReq", "Position", kWeaponSlot));
    EXPECT_THAT(Stored().Equips.SlotList, SizeIs(3));
    EXPECT_EQ(Stored().Machine.Prop[MinAtk], 60);
}

TEST_F(MachineTest, AWornPieceBringsWhatItsSystemItsSlotsLevelAndItsExtrasSay) {
    constexpr int kArmourSlot = 1, kArmour = 3, kMechanismSlot = 2, kMechanism = 10;
    Edit([](Player& player) {
        // An extra is a pair of property and amount; here it is 50 health.
        player.Machine.Equip[kArmourSlot] = {.EquipId = kArmour, .AddOnProp = {{1, 50}}};
        player.Machine.Equip[kMechanismSlot] = {.EquipId = kMechanism};
        player.Machine.EquipLevel.fill(8);
    });
    Ask("GetExpeditionReq");
    // Each level adds 8 health to the armour, and a sixteenth to the mechanism's own 4 points of defence.
    EXPECT_EQ(Stored().Machine.Prop[Hp], (850 + 50 + 64) * 104 / 100);
    // The mechanism brings 4 + 8 * 4 / 16 = 6. The sum of 48 * 1.08 = 51.84 is cut to 51.
    EXPECT_EQ(Stored().Machine.Prop[Def], (40 + 2 + 6) * 108 / 100);
}

TEST_F(MachineTest, ASlotIsStrengthenedForStonesUpToTheMachinesLevel) {
    // The two levels cost 2 and 4 stones. The third is refused with 100 stones still there, since
    // the slot has reached the machine's level of 2.
    Own({{kStones, 2 + 4 + 100}});
    EXPECT_FALSE(Try("EquipLevelUpgradeReq", "Position", kWeaponSlot)) << "an empty slot";
    Edit([](Player& player) {
        player.Machine.Level = 2;
        player.Machine.Equip[kWeaponSlot].EquipId = 4;
    });
    EXPECT_TRUE(Try("EquipLevelUpgradeReq", "Position", kWeaponSlot));
    EXPECT_TRUE(Try("EquipLevelUpgradeReq", "Position", kWeaponSlot));
    EXPECT_FALSE(Try("EquipLevelUpgradeReq", "Position", kWeaponSlot));
    EXPECT_EQ(Stored().Items[kStones].Num, 100);
    // 10 * 1.125, rounded up, and 2 for the machine's level.
    EXPECT_EQ(Stored().Machine.Prop[MinAtk], 60 + 12 + 2);
}

TEST_F(MachineTest, ARecastOffersNewPropertiesOnceAndTheChoiceEndsIt) {
    const auto extras = [this] { return Stored().Machine.Equip[kWeaponSlot].AddOnProp; };
    const auto offer = [this] { return Stored().Machine.Equip[kWeaponSlot].RecastProp; };
    const std::vector<std::vector<float>> old = {{7, 2}};
    Edit([&](Player& player) { player.Machine.Equip[kWeaponSlot] = {.EquipId = 9, .Quality = 4, .AddOnProp = old}; });
    EXPECT_FALSE(AskForCast("RecastEquipReq", kWeaponSlot)) << "without a stone";
    Own({{kRecastingStone, 2}});
    // There is no offer yet to choose.
    EXPECT_FALSE(AskForCast("RecastChoiceReq", kWeaponSlot, 1));

    ASSERT_TRUE(AskForCast("RecastEquipReq", kWeaponSlot));
    const auto first = offer();
    // The old properties stay, and the offer is gone, which clears the way for the next cast.
    ASSERT_TRUE(AskForCast("RecastChoiceReq", kWeaponSlot, 2));
    EXPECT_EQ(extras(), old);
    ASSERT_TRUE(AskForCast("RecastEquipReq", kWeaponSlot));
    const auto offered = offer();
    // Two casts have to differ even within one second, so their chance can't hang on the clock
    // alone.
    EXPECT_NE(offered, first) << "in the same second";
    ASSERT_TRUE(AskForCast("RecastChoiceReq", kWeaponSlot, 1));
    EXPECT_EQ(extras(), offered);
    EXPECT_THAT(offered, SizeIs(4));
    // The choice before has used up the offer.
    EXPECT_FALSE(AskForCast("RecastChoiceReq", kWeaponSlot, 1));
}

TEST_F(MachineTest, PiecesMeltByTheirLevelAndQualityAndNoneTwice) {
    Edit([](Player& player) {
        player.Equips.SlotList = {
            {1, {.EquipId = 4, .Quality = 2}}, {2, {.EquipId = 9, .Quality = 4}}, {3, {.EquipId = 1}}};
    });
    const auto melt = [this](const std::vector<int>& slots) {
        return Try("EquipDecomposeReq", Json::Object({{"IdGroup", slots}}));
    };
    // A piece named twice, or a place that holds none, refuses the whole group. If piece 1 were
    // melted all the same, the third call would fail.
    EXPECT_FALSE(melt({1, 1}));
    EXPECT_FALSE(melt({1, 7}));
    EXPECT_TRUE(melt({1, 2}));
    // An empty group is accepted and changes nothing.
    EXPECT_TRUE(melt({}));
    // The 44 stones all come from the third call, so the refused ones gave none.
    EXPECT_EQ(Stored().Items[kStones].Num, 4 + 40);
    EXPECT_THAT(Stored().Equips.SlotList, SizeIs(1));
}

}  // namespace
}  // namespace selvarn::server
