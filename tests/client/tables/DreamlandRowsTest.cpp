/*
 * Small JSON rows go in through SetRows, or whole tables through LoadTables, and the dreamland,
 * set, affix, event and tutorial getters are then asked for lists, rewards and coloured texts. The
 * rows must be in place before a getter runs, since the answers are drawn from them. Many rows are
 * decoys: a missing id, a foreign dreamland or a second match that has to be left out. Where a
 * player's counters matter, LoadPlayer supplies them and they are matched with the goal rows.
 */
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/KLangeage.h"
#include "client/tables/TplTool.h"
#include "client/tables/dreamland/LevelRows.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/tutorial/TutorialRows.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using DreamlandRowsTest = ClientTest;

// An empty place in the list becomes 0 instead of being skipped, so an expected list also pins
// down where the gaps are.
template <class Rows>
std::vector<int> Ids(const Rows& rows) {
    std::vector<int> ids;
    for (const auto& row : rows) ids.push_back(row ? row->id : 0);
    return ids;
}

TEST_F(DreamlandRowsTest, SetsAreListedByFactionAndDreamland) {
    SetRows(eTplType::Suit, R"([{"id": 1, "faction": "1|2|3|4"}, {"id": 2, "faction": "4|3|2|1"},
        {"id": 3, "faction": "2"}, {"id": 4, "faction": "x|2", "dreamland": 5}, {"id": 5, "faction": "0"},
        {"id": 6, "faction": "1|2|3|4", "dreamland": 5}, {"id": 7}])");
    SetRows(eTplType::Dreamland, R"([{"id": 5, "suits": [6, 99, 4, 3]}])");

    // Set 2 names the same four factions as set 1 but in another order, and is left out because
    // the text itself is compared. Set 6 has the right text but is bound to a dreamland.
    EXPECT_THAT(TplSuit::GetAllUsableSuits(), ElementsAre(1));
    EXPECT_THAT(TplSuit::GetFactionSuits(eHeroFaction::CiKe), ElementsAre(3));
    EXPECT_THAT(TplSuit::GetFactionSuits(eHeroFaction::ZhongLi), IsEmpty());
    EXPECT_THAT(TplSuit::GetDreamlandSuits(5), ElementsAre(4, 6));
    // The dreamland's own list leads in its written order, 6, 4, 3, with 99 dropped for want of a
    // row. The unbound sets that admit the faction follow, so 3 appears twice.
    EXPECT_THAT(TplDreamland::GetTpl(5)->GetSuitsByFaction(eHeroFaction::CiKe), ElementsAre(6, 4, 3, 1, 2, 3));
    EXPECT_THAT(TplDreamland::GetTpl(5)->GetSuitsByFaction(eHeroFaction::HaoXia), ElementsAre(6, 1, 2));
    // Here "1|2|3|4" counts but "4|3|2|1" does not, and the lone "0" of set 5 is matched as well.
    EXPECT_THAT(TplDreamland::GetTpl(5)->GetSuitsByFaction(eHeroFaction::ZhongLi), ElementsAre(6, 1, 5));
}

TEST_F(DreamlandRowsTest, ASetKnowsItsPiecesAndDrawsAmongThem) {
    SetRows(eTplType::Suit, R"([{"id": 1, "slot1": 11, "slot2": 12}, {"id": 2}])");
    const auto pair = TplSuit::GetTpl(1);
    EXPECT_THAT(TplSuit::GetEquipments(1), ElementsAre(11, 12));
    EXPECT_EQ(pair->GetSlot(12), eEquipPos::Ornament);
    EXPECT_EQ(pair->GetSlot(13), eEquipPos::None);
    EXPECT_EQ(pair->TranSlot(static_cast<eEquipPos>(6)), 0);
    EXPECT_THAT([] { TplSuit::GetSuitCount(3); }, FailsWith("set 3"));

    // This seed's samples are .61 .84 .72 .45 .16 .65 .22: the slots 4 5 4 3 1 4 2.
    const auto random = KTool::GetRandom(12345);
    EXPECT_EQ(pair->RangeSlot(random), eEquipPos::Helmet);
    // A draw is repeated until it meets a filled slot. The first call passes over 4, 5, 4 and 3
    // and stops at 1; this one goes on with 4 and stops at 2.
    EXPECT_EQ(pair->RangeSlot(random), eEquipPos::Ornament);
    // With no piece to hit, the answer has to be None, as drawing again could not end.
    EXPECT_EQ(TplSuit::GetTpl(2)->RangeSlot(random), eEquipPos::None);

    // No set loaded here holds 10 or 14, so their companions follow from the id alone. The order
    // counts: 9 comes before 8.
    EXPECT_THAT(TplSuit::GetOtherEquips(10), ElementsAre(9, 8));
    EXPECT_THAT(TplSuit::GetOtherEquips(11), ElementsAre(12));
    EXPECT_THAT(TplSuit::GetOtherEquips(14), ElementsAre(13, 15));
    EXPECT_THAT(TplSuit::GetOtherEquips(-5), IsEmpty());
}

TEST_F(DreamlandRowsTest, TheHighestStepAndLevelStandForAllBeyond) {
    // This has to be asked before LoadTables: a table without rows gives 0 and no error.
    EXPECT_EQ(TplFloor::MaxFloor(), 0);
    LoadTables();
    EXPECT_EQ(TplFloor::MaxFloor(), TplDreamland::MaxFloor);
    EXPECT_EQ(TplExp::GetTpl(12)->level, 10);
    // Step 10 is answered with the row of progress 9, while step 11 has none. Levels differ: 12
    // still falls back on level 10.
    EXPECT_EQ(TplDreamlandProgress::GetTpl(2, 10)->progress, 9);
    EXPECT_FALSE(TplDreamlandProgress::GetTpl(2, 11));
    EXPECT_FALSE(TplDreamlandProgress::GetDreamMinProgress(7));
}

TEST_F(DreamlandRowsTest, ProgressRewardsShareTheFourthList) {
    SetRows(eTplType::Dreamland, R"([{"id": 1, "progress4": [4], "progress8": [8]}])");
    const auto dreamland = TplDreamland::GetTpl(1);
    EXPECT_EQ(dreamland->GetProgressReward(4, false), std::vector{4});
    // With true the number moves up by three, so 1 reads progress4 and 5 reads progress8. The
    // fourth list can thus be reached in both ways.
    EXPECT_EQ(dreamland->GetProgressReward(1, true), std::vector{4});
    EXPECT_EQ(dreamland->GetProgressReward(5, true), std::vector{8});
    EXPECT_FALSE(dreamland->GetProgressReward(5, false));
    EXPECT_FALSE(dreamland->GetProgressReward(0, true));
}

TEST_F(DreamlandRowsTest, EachKindOfGoalHasItsText) {
    SetRows(eTplType::HeroInfo, R"([{"id": 8, "name": "甲"}])");
    SetRows(eTplType::CardInfo, R"([{"id": 8, "name": "乙"}])");
    SetRows(eTplType::MapEvent, R"([{"id": 8, "name": "丙"}])");
    // Id 8 has a different name in each of the four tables, so a text shows which table it was
    // taken from. The Npc's own name is expected nowhere; where an Npc is involved, its hero's
    // name stands.
    SetRows(eTplType::Npc, R"([{"id": 8, "heroId": 8, "name": "丁", "hiddenCard": 10008}])");
    struct Case {
        int type;
        int value;
        const char* text;
    };
    // Value 9 has no row in these tables. The name then drops out of the text, and for type 6 the
    // count goes with it.
    const Case cases[] = {
        {1, 8, "击败甲3次"},
        {1, 9, "击败3次"},
        {2, 0, "通关幻境第3层"},
        {3, 0, "击败带头大哥3次"},
        {4, 8, "获得隐藏武侠<color=#06742BFF>甲</color>"},
        {4, 9, "获得隐藏武侠"},
        {5, 8, "从甲获得隐藏秘籍"},
        {6, 8, "获得3张乙卡"},
        {6, 9, "获得卡牌"},
        {7, 0, "获得3铜钱"},
        {8, 0, "获得3食物"},
        {9, 8, "触发3次甲事件"},
        {9, 9, "触发3次"},
        {10, 0, "打开宝箱3次"},
        {11, 0, "搜索伤者3次"},
        {13, 0, "获得某祭坛祝福3次"},
        {14, 8, "触发3次丙事件"},
        {15, 0, ""},
    };
    for (const Case& each : cases) {
        TplDreamlandEvent goal;
        goal.type = static_cast<eDreamGoalType>(each.type);
        goal.value = each.value;
        goal.num = 3;
        // Although the count of 3 has reached num, false keeps the text free of both the counter
        // and the green colour.
        EXPECT_EQ(goal.GetDesc(3, false), each.text);
    }
}

TEST_F(DreamlandRowsTest, AGoalShowsItsProgressUntilItTurnsGreen) {
    TplDreamlandEvent goal;
    goal.type = eDreamGoalType::OpenTreasureBox;
    goal.num = 3;
    EXPECT_EQ(goal.GetDesc(2, true), "打开宝箱3次<color=#63200CFF>(2/3)</color>");
    EXPECT_EQ(goal.GetDesc(3, true), "<color=#06742BFF>打开宝箱3次</color>");

    goal.type = eDreamGoalType::ClearDifficulty;
    EXPECT_EQ(goal.GetDesc(2, true), "通关" + KLangeage::MapHart()[2] + "难度<color=#63200CFF>(0/1)</color>");
    // Clearing a difficulty is one deed, not three: num is a threshold here, so 2 counts as 0 of 1
    // and 4 as 1 of 1.
    EXPECT_THAT(goal.GetProgress(4), ElementsAre(1, 1));
}

TEST_F(DreamlandRowsTest, GoalsSortByThePlayersCountersAndThenById) {
    SetRows(eTplType::DreamlandEvent, R"([{"id": 25, "dreamland": 2, "num": 3, "isSpecial": 1},
        {"id": 24, "dreamland": 2, "num": 3}, {"id": 23, "dreamland": 2, "num": 3}, {"id": 22, "dreamland": 2, "num": 3},
        {"id": 1, "dreamland": 1}])");
    using Lane = PlayerDreamlands::GoalLane;
    using Order = PlayerDreamlands::GoalOrder;
    // The second list belongs to dreamland 2 and follows the ids: 22 has 2, 23 has 0, 24 has 3 and
    // is finished, and 25 has no counter, which leaves it unfinished. Reading the first list by
    // mistake would finish all four.
    const PlayerDreamlands& dreamlands = LoadPlayer(R"({"DreamlandAchieve": [[9, 9, 9, 9], [2, 0, 3]]})").dreamlands;
    EXPECT_THAT(Ids(dreamlands.GetTpls(2, Order::UnfinishedFirst)), ElementsAre(22, 23, 25, 24));
    EXPECT_THAT(Ids(dreamlands.GetTpls(2, Order::FinishedFirst)), ElementsAre(24, 22, 23, 25));
    EXPECT_THAT(Ids(dreamlands.GetTplsInfo(2, Lane::Normal)), ElementsAre(24, 22, 23));
}

TEST_F(DreamlandRowsTest, RewardsAtSomePointsComeByLane) {
    SetRows(eTplType::DreamlandReward, R"([
        {"id": 1, "dreamland": 1, "type": 2, "point": 10}, {"id": 2, "dreamland": 2, "type": 1, "point": 10},
        {"id": 3, "dreamland": 1, "type": 3, "point": 20}, {"id": 4, "dreamland": 1, "type": 2, "point": 20},
        {"id": 5, "dreamland": 1, "type": 1, "point": 20}, {"id": 6, "dreamland": 1, "type": 1, "point": 20}])");
    // The result has one place per lane. Lane 1 has no row at 10 points in dreamland 1, so its
    // place stays empty.
    EXPECT_THAT(Ids(TplDreamlandReward::GetTpl(1, 10)), ElementsAre(0, 1));
    // Rows 5 and 6 compete for lane 1 and the earlier one wins; type 3 gets no place.
    EXPECT_THAT(Ids(TplDreamlandReward::GetTpl(1, 20)), ElementsAre(5, 4));
}

TEST_F(DreamlandRowsTest, EventTextsAreColoured) {
    SetRows(eTplType::MapEvent, R"([{"id": 20, "desc1": "[X]本", "desc2": "[开"},
                                    {"id": 21, "desc1": "[X]本X", "moreDescs": ["X卷"]}])");
    EXPECT_EQ(TplMapEvent::GetTpl(20)->GetDesc1(), "<color=#59E800FF>X</color>本");
    // An opening bracket is replaced even when nothing closes it, and the colour then stays open.
    EXPECT_EQ(TplMapEvent::GetTpl(20)->GetDesc2(), "<color=#59E800FF>开");
    EXPECT_THAT(TplMapEvent::GetTpl(21)->GetDescs(), ElementsAre("<color=#59E800FF>X</color>本X", "X卷"));
    // The entry [3] is one number short, and the error gives the path to it, counting from zero:
    // row 0, entry 1.
    EXPECT_THAT([&] { SetRows(eTplType::MapEvent, R"([{"result1": [[1, 2], [3]]}])"); }, FailsWith("[0].result1[1]"));
}

TEST_F(DreamlandRowsTest, AnAffixNamesTheDreamlandsThatItKeepsOutOf) {
    SetRows(eTplType::MapAffix,
            R"([{"id": 1, "isBuff": 1, "dreamland": [3]}, {"id": 2, "isBuff": 1, "dreamland": [2, 4]},
        {"id": 3, "isBuff": 1}, {"id": 4, "isBuff": 2}, {"id": 5}])");
    // The dreamland column lists exclusions: affix 1 names 3 and drops out, 2 names others and
    // stays, and 3 names none and fits everywhere.
    EXPECT_THAT(Ids(TplMapAffix::GetAffix(3, true)), ElementsAre(2, 3));
    // An isBuff of 2 and a missing one both count as no buff.
    EXPECT_THAT(Ids(TplMapAffix::GetAffix(3, false)), ElementsAre(4, 5));
}

TEST_F(DreamlandRowsTest, TheGuidesShareARowClassButNotTheirSteps) {
    SetRows(eTplType::Tutorial, "[]");
    SetRows(eTplType::Tutorial_Shop, R"([{"id": 1, "imagePos": [4, 5], "localpos": []}])");
    // Both guides are read as TplTutorial, but this getter looks in the Tutorial table, which is
    // empty, and must not find the shop's step 1.
    EXPECT_FALSE(TplTutorial::GetTpl(1));
    const auto step = TplTool::Instance().GetTplData(eTplType::Tutorial_Shop, 1).As<TplTutorial>();
    EXPECT_EQ(step->GetImgPos(), (std::vector{4, 5}));
    EXPECT_FALSE(step->GetLocalPos());

    SetRows(eTplType::Tutorial_Event,
            R"([{"id": 9, "dreamland": 1, "tips": "先[守]"}, {"id": 5}, {"id": 2, "dreamland": 1}])");
    // The steps keep the order of the rows, 9 before 2, and are not sorted by id.
    EXPECT_THAT(Ids(TplTutorialEvent::GetTpls(1)), ElementsAre(9, 2));
    EXPECT_EQ(TplTutorialEvent::GetTpl(9)->GetTips(), "先<color=#59E800FF>守</color>");
}

}  // namespace
}  // namespace selvarn
