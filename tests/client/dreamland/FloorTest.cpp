/*
 * Generates dreamland floors from fixed seeds and checks their cells, links, events and fights,
 * along with shops, food and choice texts. Generate puts a run into the shared DreamMapMng and
 * fills the fixture's tool; Picture and Count then read that tool, so they speak of the floor
 * generated last. A floor here has 24 cells in rows of 4, 5, 6, 5 and 4, of which 19 are in use
 * and joined as a tree. Some tests replace table rows first, so that their numbers do not hang on
 * the game's own data.
 */
#include <set>

#include <gmock/gmock.h>

#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/DreamTexts.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapEventGenMng.h"
#include "client/dreamland/floor/MapEventLoadMng.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/floor/MapFoodGenMng.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/screens/dreamland/events/ChoiceText.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/dreamland/TplNpc.h"
#include "engine/json/Json.h"
#include "server/runs/FloorLimits.h"
#include "tests/client/support/ClientTest.h"
#include "tests/client/support/RunState.h"
#include "tests/support/TestLog.h"

namespace selvarn {
namespace {

using enum eMapDir;
using Effect = eMapEventEffectType;
using Kind = eMapEventType;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

class FloorTest : public ClientTest {
protected:
    FloorTest() {
        LoadPlayer("{}");
        MapEventLoadMng::Instance().Init();
        MapEventGenMng::Instance().Init();
        MapFoodGenMng::Instance().Init();
    }

    // SetFloor has to come before ResetMapInfo, because the floor's seed counts the floor: seed 7
    // becomes 2007 on floor 1 and 4007 on floor 2. The manager gets the same run object as the
    // tool, so both speak of one floor.
    void Generate(int dreamId, std::int64_t seed, int floor = 1, bool heroesOnly = false) {
        const auto request = MakeShared<IDreamData>();
        request->Id = dreamId;
        const auto run = MakeShared<DreamInfo>(request, 1.0f, seed);
        run->SetFloor(floor);
        DreamMapMng::Instance().Info = run;
        tool.ResetMapInfo(run, heroesOnly);
    }

    /// Row 4 first. A white cell has a star, and a fight its enemy, level and coins.
    std::vector<std::string> Picture() const {
        std::vector<std::string> rows(5);
        for (const auto& [pos, cell] : tool.DicMapInfo()) {
            // Cells are appended as they come, so a row reads correctly only if they arrive by
            // rising Y. X has to lie within 0 to 4.
            std::string& row = rows[4 - pos.X];
            row += std::string(pos.Y > 0 ? " " : "") + (cell->IsWhite ? "*" : "");
            row += cell->Valid ? EnumName(cell->EventData->Type) : "-";
            if (const auto fight = cell->Valid ? cell->EventData->BattleInfo : nullptr) {
                row += fmt::format(":{}:L{}:${}", fight->npcId, fight->level, fight->dropGold);
            }
        }
        return rows;
    }

    int Count(Kind kind) const {
        int count = 0;
        for (const auto& [pos, cell] : tool.DicMapInfo()) count += cell->Valid && cell->EventData->Type == kind;
        return count;
    }

    MapGenTool tool;
};

// Saved runs depend on these. They were worked out by a separate model of the rules.
TEST_F(FloorTest, ASeedGivesItsFloorDrawForDraw) {
    const std::string enemies =
        R"("heroes": [11, 13, 14], "randHeroes": [[10, 13], [15], [1, 2, 3]], "minions": [[21, 23], [22]])";
    SetRows(eTplType::Dreamland, fmt::format(R"([{{"id": 1, {0}}}, {{"id": 4, {0}}}])", enemies));
    // In both pictures two fights have level 1, three have level 2 and the rest level 3, which
    // makes 2, 3 and 4 in the first and 2, 3 and 3 in the second.
    const std::string levels = R"("level1": 1, "num1": 2, "level2": 2, "num2": 3, "level3": 3, "bossLevel": 4)";
    SetRows(eTplType::Floor, fmt::format(R"([{{"id": 1, {0}}}, {{"id": 2, {0}}}])", levels));
    // A fight draws its coins from the row of its level. The boss brings three times the draw: 126
    // is 3 * 42, and 42 lies within the 40 to 60 of level 4.
    SetRows(eTplType::Drop, R"([{"id": 1, "minGold": 10, "maxGold": 30}, {"id": 2, "minGold": 20, "maxGold": 40},
                                {"id": 3, "minGold": 30, "maxGold": 50}, {"id": 4, "minGold": 40, "maxGold": 60}])");

    Generate(1, 638'000'000'000'000'123);
    EXPECT_THAT(
        Picture(),
        ElementsAre("Fighting:22:L2:$24 - *BusinessPeople Hospital",
                    "*Drug - *RangeHero:12:L2:$25 Fighting:21:L3:$48 RangeHero:10:L3:$49",
                    "Fighting:22:L2:$27 Corpse *RangeHero:10:L1:$19 *ForgetWater Fighting:21:L3:$35 *Boss:1:L4:$126",
                    "- *Altar - Oblivion Fighting:22:L3:$34", "RangeHero:15:L1:$16 - BusinessPeople *Cave"));

    LoadPlayer(R"({"Items": {"3004": {"Tid": 3004, "Num": 1}}})");
    Generate(4, 12345, 2);
    EXPECT_THAT(Picture(), ElementsAre("- *Bonfire *Drug *RangeHero:10:L3:$47",
                                       "*ForgetWater Altar Fighting:22:L2:$32 *Hospital -",
                                       "BusinessPeople Corpse Fighting:21:L1:$29 - Corpse *Boss:1:L4:$165",
                                       "Fighting:21:L1:$15 - *RangeHero:15:L2:$37 TreasureBox RangeHero:10:L3:$30",
                                       "RangeHero:12:L2:$26 Cave *Fighting:22:L3:$47 -"));
}

TEST_F(FloorTest, EveryFloorCanBeWalkedFromTheAltarToTheBoss) {
    LoadPlayer();
    for (int round = 0; round < 10'000; ++round) {
        // The LL keeps the product in 64 bits, as the last rounds reach about 10^11. The two
        // remainders below pair each of six dreamlands with each of five floors.
        const std::int64_t seed = 638'000'000'000'000'000 + round * 10'000'019LL;
        Generate(round % 6 + 1, seed, round % 5 + 1);

        std::vector<MapItemPos> reached = {tool.GetStartPos()};
        // The list is queue and result at once. It is read by index because push_back may move its
        // elements.
        for (std::size_t next = 0; next < reached.size(); ++next) {
            const auto cell = tool.GetItemData(reached[next]);
            ASSERT_TRUE(cell->Valid && cell->EventData) << seed;
            ASSERT_LE(cell->Distance, tool.GetEndData()->Distance) << seed;
            const auto fight = cell->EventData->BattleInfo;
            ASSERT_EQ(TplMapEvent::IsFighting(cell->EventData->Type), fight && TplNpc::GetTpl(fight->npcId)) << seed;
            for (const auto& [dir, pos] : cell->GetRealNeighbours()) {
                if (tool.GetItemData(pos)->Distance == cell->Distance + 1) reached.push_back(pos);
            }
        }
        // Nothing removes repeats, so a cell with two ways leading to it would stand in the list
        // twice and push the count past 19.
        ASSERT_EQ(reached.size(), 19u) << seed;
        ASSERT_EQ(std::ranges::count(reached, tool.GetEndData()->Pos), 1) << seed;
        ASSERT_EQ(tool.GetEndData()->EventData->Type, Kind::Boss) << seed;
    }
}

TEST_F(FloorTest, NoFloorHoldsMoreThanTheServerPaysFor) {
    LoadPlayer(R"({"Items": {"3004": {"Tid": 3004, "Num": 1}}})");
    for (int seed = 0; seed < 3000; ++seed) {
        Generate(seed % 6 + 1, seed, seed % 5 + 1, /*heroesOnly=*/seed % 2 == 0);
        for (const Kind kind : EnumValues<Kind>()) {
            ASSERT_LE(Count(kind), server::GetMostOnFloor(kind)) << EnumName(kind) << " with the seed " << seed;
        }
    }
}

TEST_F(FloorTest, DreamlandsAndAffixesChangeTheEvents) {
    for (const int floor : {1, 2, 3}) {
        Generate(2, 7, floor);
        EXPECT_EQ(Count(Kind::IceHouse), floor % 2);
    }
    // The loop has left floor 3 in the tool. The count is taken before Generate replaces it with
    // the same floor under heroesOnly, where the ordinary fights have to turn into RangeHero
    // without changing the total.
    const int fights = Count(Kind::Fighting) + Count(Kind::RangeHero);
    Generate(2, 7, 3, true);
    EXPECT_EQ(Count(Kind::RangeHero), fights);

    Generate(4, 7);
    for (const auto& [pos, cell] : tool.DicMapInfo()) {
        if (!cell->Valid) continue;
        const Kind kind = cell->EventData->Type;
        const auto closed =
            kind == Kind::Bonfire || kind == Kind::Boss ? eMapEventState::OpenHalf : eMapEventState::NoOpen;
        EXPECT_EQ(cell->EventData->State, kind == Kind::Altar ? eMapEventState::Opened : closed);
    }
    EXPECT_FALSE(tool.GetEndPointOpen());
    tool.GetEndData()->SetEventState(eMapEventState::FinishSusNoClick);
    EXPECT_TRUE(tool.GetEndPointOpen());
}

TEST_F(FloorTest, ARunHasOneContractAtMost) {
    LoadPlayer();
    int runsWithOne = 0;
    for (int seed = 1; seed <= 50; ++seed) {
        // The team is begun once for each seed, outside the loop over the floors, because its
        // history has to remember the contract from one floor to the next.
        const DreamPlayerMng& team = BeginTeam();
        int contracts = 0;
        for (int floor = 1; floor <= 5; ++floor) {
            Generate(1, seed, floor);
            contracts += Count(Kind::HeTong);
        }
        EXPECT_EQ(contracts, team.history.ShowedHeTong() ? 1 : 0) << seed;
        runsWithOne += contracts;
    }
    // At four in ten, five floors lack a contract with a chance of 0.6^5, about 0.08, so some 46
    // of 50 runs have one. Without this bound, a generator that drew none would pass.
    EXPECT_GT(runsWithOne, 25) << "a floor draws it about four times in ten";
}

TEST_F(FloorTest, ABossBringsMoreByTheTalent) {
    // The draw leaves out its upper bound, so 12 to 13 gives 12 each time, and three times that is
    // the 36 below. Experience is doubled and then raised by the talent: 50 * 2 * 1.5 = 150 and 50
    // * 2 * 1.1 = 110.
    SetRows(eTplType::Drop, R"([{"id": 1, "exp": 50, "minGold": 12, "maxGold": 13}])");
    for (const auto& [talent, exp] : {std::pair{0.5f, 150}, {0.1f, 110}}) {
        GamePlayerMng::Instance().talents.bossAddExpNum = talent;
        const auto fight = MapGenTool::getBattleInfo(1, 1, Kind::Boss);
        EXPECT_EQ(fight->exp, exp);
        EXPECT_EQ(fight->dropGold, 36);
    }
    EXPECT_THROW(MapGenTool::getBattleInfo(1, 2, Kind::Boss), Error);
}

TEST_F(FloorTest, CellsTouchDiagonallyAndOneOfThemDrawsEachLine) {
    Generate(1, 7);
    // X is the row and grows upwards. Rows get shorter away from row 2, so a step up from there
    // keeps Y or lowers it by one. {2, 0} would need a cell at Y -1 for its left neighbours, so it
    // has only the right ones. Down from row 4, Y stays or grows by one.
    EXPECT_THAT(tool.GetItemData({2, 0})->GetCanNeighbours(),
                ElementsAre(Pair(TopRight, MapItemPos{3, 0}), Pair(BottomRight, MapItemPos{1, 0})));
    EXPECT_THAT(tool.GetItemData({4, 3})->GetCanNeighbours(),
                ElementsAre(Pair(BottomLeft, MapItemPos{3, 3}), Pair(BottomRight, MapItemPos{3, 4})));
    EXPECT_EQ(tool.GetItemData({2, 3})->GetSeed(), 7 + 2000 + 12);

    for (int redraw = 0; redraw < 3; ++redraw) {
        int lines = 0;
        for (const auto& [pos, cell] : tool.DicMapInfo()) {
            for (const eMapDir dir : {TopLeft, TopRight, BottomLeft, BottomRight}) lines += tool.GetEdageInfo(pos, dir);
        }
        // Only one end of a link may report it: 19 cells in a tree have 18 links, and both ends
        // together would make 36. The three rounds show that asking does not use the answer up.
        EXPECT_EQ(lines, 18);
    }

    MapItemData cell({0, 0});
    cell.SetRealNeighbours(TopLeft, {1, 0});
    cell.SetRealNeighbours(TopLeft, {1, 1});
    EXPECT_TRUE(TestLog::TakeError("已经有: TopLeft的邻居了"));
    EXPECT_EQ(cell.GetRealNeighbours(TopLeft).ToString(), "1_0");
    EXPECT_EQ(cell.GetRealNeighbours(TopRight), MapItemPos::DefaultPos);
}

TEST_F(FloorTest, ASavedCellOverwritesWhatWasGenerated) {
    const auto saved = ParseJson<CacheOpInfo>(R"({"type": 102, "state": 3, "finshCount": 2, "valid": true,
        "battleInfo": {"npcId": 1021, "heroEventId": 101}, "dicIds": {"ConCard": [4, 5]}})");
    for (const bool hadEvent : {true, false}) {
        MapItemData cell({1, 1});
        if (hadEvent) cell.SetEventData(MapEventGenMng::Instance().GetEvent(Kind::Cave));
        cell.LoadData(saved);
        const MapEventData& event = *cell.EventData;
        EXPECT_EQ(event.Type, Kind::MainHero);
        EXPECT_EQ(event.State, eMapEventState::FinishSusCanClick);
        EXPECT_EQ(event.FinshCount, 2);
        EXPECT_EQ(event.BattleInfo->EventMap, TplMapEvent::GetTpl(101));
        EXPECT_THAT(event.dicIds->At(Effect::ConCard), ElementsAre(4, 5));

        // An empty record only takes the cell out of use. The event object has to survive it, as
        // the reference above still points there.
        cell.LoadData(CacheOpInfo());
        EXPECT_FALSE(cell.Valid);
        EXPECT_EQ(event.Type, Kind::MainHero);
    }
    // The manager's MainHero serves as the pattern for cells, so loading has to fill a separate
    // object; a state written into the pattern would show here.
    EXPECT_EQ(MapEventLoadMng::Instance().GetDate(Kind::MainHero)->State, eMapEventState::NoOpen);
}

TEST_F(FloorTest, AShopRemembersWhatIsLeftInEachTab) {
    MapEventData shop;
    for (const auto& [effect, id] :
         {std::pair{Effect::AddFood, 7}, {Effect::ConCard, 4}, {Effect::ConCard, 4}, {Effect::ruchangquan, 3002}}) {
        const auto option = MakeShared<MapEventSelectData>();
        option->SetEffectType(effect, id);
        shop.AddSelect(option);
    }
    shop.SetAllSelect();
    // The emptied tab stays as an empty list, and 3002 is filed under ConCard although its option
    // has the effect ruchangquan.
    shop.ShopBuyInfo(Effect::AddFood, shop.ListCurSelectData[0]);
    EXPECT_EQ(ToJsonText(shop.dicIds), R"({"AddFood":[],"ConCard":[4,4,3002]})");

    // As after a reload, which offers everything again.
    shop.ListCurSelectData.clear();
    shop.SetAllSelect();
    // Option 1 is the first of the two cards 4, and only one 4 may go. The remembered lists are
    // reduced further, not rebuilt from the options, or food 7 would be back.
    shop.ShopBuyInfo(Effect::ConCard, shop.ListCurSelectData[1]);
    EXPECT_EQ(ToJsonText(shop.dicIds), R"({"AddFood":[],"ConCard":[4,3002]})");
}

TEST_F(FloorTest, TheWeightsOfAFloorRunOut) {
    auto& events = MapEventGenMng::Instance();
    events.Reset(3);
    std::multiset<Kind> drawn;
    const auto random = KTool::GetRandom(1);
    // Each draw uses up weight. Sixteen draws empty floor 3, eight of them being the four kinds
    // below, and the next one returns None.
    for (int draw = 0; draw < 16; ++draw) drawn.insert(events.RangeEvent(random));
    for (const Kind kind : {Kind::TreasureBox, Kind::Corpse, Kind::Cave, Kind::MainHero})
        EXPECT_EQ(drawn.count(kind), 2u);
    EXPECT_EQ(events.RangeEvent(random), Kind::None);
    EXPECT_TRUE(TestLog::TakeError("没有随机到事件"));
    EXPECT_FALSE(events.GetEvent(Kind::None));
    EXPECT_TRUE(TestLog::TakeError("没有类型: None的事件数据"));
}

TEST_F(FloorTest, FoodIsDrawnAndPriced) {
    auto& foods = MapFoodGenMng::Instance();
    const auto random = KTool::GetRandom(12345);
    for (const int id : {8, 9, 9}) EXPECT_EQ(foods.RangeFood(random), id);
    EXPECT_EQ(foods.GetFood(8)->GetPrice(), 75);
    EXPECT_FALSE(foods.GetFood(10));
    EXPECT_TRUE(TestLog::TakeError("没有id为: 10的食物"));
}

TEST_F(FloorTest, AChoiceTellsItsResults) {
    const auto describe = [](TplMapEvent::Result rows) {
        TplMapEvent event;
        event.result3 = std::move(rows);
        return ChoiceText::GetFightingSelectDesc({}, event, 7);
    };
    const auto label = [](Effect effect) { return DreamTexts::TraneEventEffectTypeToStr(effect); };
    // An amount of 0 drops a result, as with {5, 0}, but Find3Card has no amount to show and stays
    // as its bare label.
    EXPECT_EQ(describe({{6, -20}, {4, 1}, {5, 0}, {8, 0}}),
              fmt::format("<color=#DF9C1BFF>【{}-20】【{}+1】【{}】</color>", label(Effect::Gold),
                          label(Effect::HeroAtk), label(Effect::Find3Card)));
    // A {100, 0} among the results hides the others as well, so the 5 gold is not told.
    EXPECT_EQ(describe({{6, 5}, {100, 0}}), "<color=#DF9C1BFF>......</color>");
    EXPECT_EQ(describe({{101, 0}, {9, 999'999}, {7, 999'999}, {20, 999'999}}), "");
    EXPECT_THAT(describe({{9, 4001}}), HasSubstr("【获得负面卡牌: <color=#59E800FF>"));
    EXPECT_THAT(describe({{20, 5951}}), testing::ContainsRegex("下场战斗开始时:.*12"));
}

}  // namespace
}  // namespace selvarn
