/*
 * Opens the panels of the lobby over a player record written by hand and reads back what they
 * show: the ladder of steps and rewards, teaching battles, goals, teams, the hero picker and
 * reveal, and two popups. A test first fills player.model, replaces table rows or plays a server
 * reply into KNetMng, then calls the panel's static opener, steps some frames and searches the
 * tree for texts and nodes. The data has to be in place before the opener runs, and after each
 * change the tests open the panel again. Panels, tables and the player are shared, so reopening
 * also shows whether anything of the last content remains.
 */
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/battle/CardModel.h"
#include "client/core/settings/AppSettings.h"
#include "client/dreamland/IDreamData.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/list/AllHeroUICtr.h"
#include "client/heroes/list/HeroItem.h"
#include "client/heroes/list/HeroShowUICtr.h"
#include "client/heroes/teams/GameArmyRightUICtr.h"
#include "client/heroes/teams/GameArmyUICtr.h"
#include "client/net/KNetMng.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/dreamland/lobby/DreamlandEventUICtr.h"
#include "client/screens/dreamland/lobby/DreamlandProgressRewardUICtr.h"
#include "client/screens/dreamland/lobby/FirstPassDreamUICtr.h"
#include "client/store/ApLessUICtr.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/text/Text.h"
#include "tests/client/support/PanelTest.h"
#include "tests/client/support/RunState.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class LobbyPanelsTest : public PanelTest {
protected:
    // The base is built first, so the scene exists by the time the player is loaded.
    LobbyPanelsTest() : PanelTest(eSceneType::Game), player(LoadPlayer()) {}

    // Tests that leave this out look at a panel in the very frame in which it opens.
    void Settle() { StepFrames(30); }

    // Puts a fresh record in place of the old one, so claims from an earlier case do not carry
    // over.
    void Reach(int dreamId, int step, std::vector<int> claimed = {}) {
        const auto record = MakeShared<JsonDreamlandModel>();
        record->Tid = dreamId;
        record->Progress = step;
        record->AwardFetch = std::move(claimed);
        player.model->Dreamlands[dreamId] = record;
    }

    /// The shown texts of that name in the top panel, in the order of the tree.
    static std::vector<std::string> TextsOf(std::string_view name) {
        // Reads the top panel without a check, so one must be open. Rows repeat the same node
        // names, and the result has one entry for each row that shows such a text.
        std::vector<std::string> texts;
        for (const auto& text : KUISingleton::Instance().GetCurTopPanel()->GetNode()->GetComponentsInChildren<Text>()) {
            if (text->GetNode()->GetName() == name) texts.push_back(text->GetText());
        }
        return texts;
    }

    GamePlayerMng& player;
};

TEST_F(LobbyPanelsTest, TheLadderOffersTheStepsThatTheProgressAndTheClaimedRewardsAllow) {
    // Five claims complete the first block, steps 0 to 4.
    const std::vector<int> all = {1, 1, 1, 1, 1};
    const struct {
        int reached;
        std::vector<int> claimed;
        bool normal;
        // The steps expected from top to bottom. Until all five rewards are claimed they run from
        // the progress, at most 4, down to 0: progress 5 with four claims gives 4 to 0. After that
        // they run from the progress down to 5, and on the other tab from one below it: progress 7
        // gives 7, 6, 5 and then 6, 5.
        std::vector<int> steps;
    } cases[] = {
        {0, {}, true, {0}},
        {3, {1}, true, {3, 2, 1, 0}},
        {5, {1, 1, 1, 1}, true, {4, 3, 2, 1, 0}},
        {5, all, true, {5}},
        {7, all, true, {7, 6, 5}},
        {7, all, false, {6, 5}},
        {10, all, false, {9, 8, 7, 6, 5}},
        {-1, {}, true, {}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.reached);
        Reach(1, each.reached, each.claimed);
        DreamlandProgressRewardUICtr::Opendiff(1, 0, nullptr);
        Settle();
        // At 5 the other tab would have nothing to offer, as its list starts one below the
        // progress and ends at 5; 6 is the first progress that fills it.
        EXPECT_EQ(bool(Find("btnXueZhan")), each.reached >= 6);
        if (!each.normal) Tap("btnXueZhan");

        std::vector<std::string> titles;
        for (const int step : each.steps) {
            // Names come from the table, so the check follows the table's data; the other tab adds
            // a second line to each title.
            titles.push_back(TplDreamlandProgress::GetTpl(1, step)->name +
                             (each.normal ? "" : "\r\n<size=18>(3倍掉落)</size>"));
        }
        // Compares the whole list, so a missing row, an extra one or a wrong order fails.
        EXPECT_EQ(TextsOf("texTitleName"), titles);
    }
}

TEST_F(LobbyPanelsTest, AStepShowsItsFloorsAndCostUnlessItIsLockedOrItsRewardWasTaken) {
    // Without a daily model this opens the ordinary ladder, with one the daily form of it.
    const auto open = [&](Shared<DailyDreamlandModel> daily = nullptr) {
        DreamlandProgressRewardUICtr::Opendiff(2, 0, std::move(daily));
        Settle();
    };
    Reach(2, 4, {1});
    open();
    // The lowest row is the one whose reward was taken. Its floor text is empty and it has no
    // cost, hence three floor texts but two costs.
    EXPECT_THAT(TextsOf("texFloor"), ElementsAre("共4层", "共3层", ""));
    EXPECT_THAT(TextsOf("texApNum"), ElementsAre("10", "8"));
    EXPECT_TRUE(Find("DreamProgressGetItem1/btnTe") && !Find("DreamProgressGetItem0/btnTe"));
    EXPECT_TRUE(Find("DreamProgressGetItem2/texOver"));

    Reach(2, 6, {1, 1, 1});
    open();
    // The upper row is still locked and says so in place of its floors.
    EXPECT_THAT(TextsOf("texFloor"), ElementsAre("未开启", "共5层"));
    Tap("btnXueZhan");
    EXPECT_THAT(TextsOf("texApNum"), ElementsAre("36"));

    Reach(6, 6);
    open(MakeShared<DailyDreamlandModel>());
    EXPECT_THAT(TextsOf("texFloor"), ElementsAre("共5层，每层20个翡翠叶", "共5层，每层12个翡翠叶"));
    // The daily form costs nothing, and its floor text adds the leaves to be had on each floor.
    EXPECT_THAT(TextsOf("texApNum"), ElementsAre("0", "0"));
    // Progress is 6, which brings up this button on the ordinary ladder.
    EXPECT_FALSE(Find("btnXueZhan"));
}

TEST_F(LobbyPanelsTest, TeachingBattlesOpenOneByOneAndWaitForTheirStep) {
    SetRows(eTplType::Tutorial_Event, R"([
        {"id": 1, "dreamland": 1, "desc": "一"}, {"id": 2, "dreamland": 1, "desc": "二"},
        {"id": 3, "dreamland": 1, "desc": "三", "progress": 1, "rewards": [[11, 7]]},
        {"id": 4, "dreamland": 1, "desc": "四"}])");
    Reach(1, 1);
    player.model->Teaching = {-2};  // No sound server sends that.
    DreamlandProgressRewardUICtr::OpenTutor(1);
    EXPECT_THAT(TextsOf("texTitleName"), ElementsAre());
    // Battle 2 is the last one passed, so the list reaches one further, to 3, with the newest on
    // top. Battle 4 stays out until 3 is passed.
    player.model->Teaching = {2};
    DreamlandProgressRewardUICtr::OpenTutor(1);
    Settle();
    EXPECT_THAT(TextsOf("texTitleName"), ElementsAre("三", "二", "一"));

    Tap("DreamProgressGetItem1");
    // The top row is battle 3, which is tied to step 1. The player has reached that step but not
    // passed it, so the tap brings a message naming the step.
    Tap("DreamProgressGetItem0");
    StepFrames(5);
    EXPECT_TRUE(Shows("通关扫叶听经后开放"));
    // The reward can be looked at even though the battle itself is still closed.
    Tap("DreamProgressGetItem0/btnTe");
    EXPECT_TRUE(KUISingleton::Instance().GetCurTopPanel()->Same("GoodShowUICtr"));
}

TEST_F(LobbyPanelsTest, TheGoalsAndLanesOfAnotherDreamlandLeaveNothingOfTheLastBehind) {
    SetRows(eTplType::DreamlandEvent, R"([
        {"id": 1, "dreamland": 1, "type": 2, "num": 2, "point": 5}, {"id": 2, "dreamland": 1, "type": 2, "num": 5, "point": 15},
        {"id": 22, "dreamland": 2, "type": 2, "num": 1, "point": 10}])");
    // The one reward belongs to dreamland 1, so the reward lane of dreamland 2 has to come out
    // empty.
    SetRows(eTplType::DreamlandReward, R"([{"id": 1, "dreamland": 1, "type": 2, "point": 10, "reward": [1, 5]}])");
    player.model->DreamlandAchieve = {{1, 5}, {1}};

    DreamlandEventUICtr::ShowInfo(TplDreamland::GetTpl(1));
    Settle();
    // The goal worth 15 is marked in colour and stands above the one worth 5, although its row
    // comes later.
    EXPECT_THAT(TextsOf("texPoint"), ElementsAre("<color=#00AE3BFF>15</color>", "5"));
    Tap("btn1");
    EXPECT_TRUE(Find("imgSpecialRedPoint") && Find("btn1/imgRedPoint") && !Find("goodNormal"));
    // A Result of 0 is a refusal. The red point has to stay, since the reward is still there to be
    // claimed.
    KNetMng::Instance().RunEvent("FetchDreamlandAwardRes", Json::Object({{"Result", 0}}));
    StepFrames(5);
    EXPECT_TRUE(Shows("领取失败") && Find("imgSpecialRedPoint"));

    // Shown without closing the panel first, so rows, goods and red points of dreamland 1 are
    // still on it when the new content arrives.
    DreamlandEventUICtr::ShowInfo(TplDreamland::GetTpl(2));
    Settle();
    EXPECT_EQ(TextsOf("texPoint").size(), 1u);
    Tap("btn1");
    EXPECT_FALSE(Find("goodSpecial") || Find("imgSpecialRedPoint") || Find("btn1/imgRedPoint"));
}

TEST_F(LobbyPanelsTest, ATeamIsOfOneFactionOrNeutralAndItsLastFaultCounts) {
    using enum eArmyFailType;
    // The first hero sets the faction: 2 and 10 clash when 2 leads, but pass behind the neutral
    // 501. A 0 is an empty place and never counts as a repeated hero. A later fault replaces an
    // earlier one: in 2, 10, 2 the clash at the second place gives way to the repeat at the third,
    // and in 2, 2, 10 it is the reverse.
    const std::pair<std::vector<int>, eArmyFailType> cases[] = {
        {{2, 7, 501}, Sus},          {{501, 2, 10}, Sus},    {{2, 0, 29}, Sus},           {{0, 0, 0}, Sus},
        {{2, 10, 7}, NoSameFaction}, {{2, 10, 2}, SameHero}, {{2, 2, 10}, NoSameFaction},
    };
    for (const auto& [heroIds, result] : cases) {
        EXPECT_EQ(GameArmyUICtr::armySuit(heroIds), result) << testing::PrintToString(heroIds);
    }
}

TEST_F(LobbyPanelsTest, TheStartingDeckHasTheHeroesCardsBeforeTheBasicOnesOfTheLeadersFaction) {
    // Leaves just two rows, so a leader of another faction has no basic cards at all.
    SetRows(eTplType::OriginDeck, R"([{"id": 3, "deck": [1, 3]}, {"id": 4, "deck": [403]}])");
    const auto deckOf = [](const std::vector<int>& heroIds) {
        std::vector<int> ids;
        for (const auto& card : GameArmyRightUICtr::GetStartingDeck(heroIds)) ids.push_back(card->Tid);
        return ids;
    };
    // Looks the card up in the hero table, so the expectations hold when a hero's card id changes
    // there.
    const auto cardOf = [](int heroId) { return TplHero::GetTpl(heroId)->card; };
    EXPECT_THAT(deckOf({30, 501, 0}), ElementsAre(cardOf(30), cardOf(501), 1, 3));
    EXPECT_THAT(deckOf({30, 1, 21}), ElementsAre(cardOf(30), cardOf(1), 1, 2));
    EXPECT_THAT(deckOf({43, 501, 502}), ElementsAre(cardOf(43), 401, 402, 403));
    // Neither row fits this leader, so his own card is the whole deck; the empty places add
    // nothing.
    EXPECT_THAT(deckOf({2, 0, 0}), ElementsAre(cardOf(2)));
    EXPECT_THAT(deckOf({0, 0, 0}), IsEmpty());

    // With no team stored the panel must still open, on a new and empty one.
    player.model->Teams.clear();
    GameArmyUICtr::ShowGameArmyUI();
    EXPECT_EQ(TextOf("texName1"), "新队伍");
    EXPECT_EQ(TextOf("texHp"), "0");
}

TEST_F(LobbyPanelsTest, ThePickerPutsDisabledHeroesLastAndAnswersOnceEvenWhileItIsOpening) {
    std::vector<int> picked;
    const Action<int> pick = Unowned([&](int heroId) { picked.push_back(heroId); });
    // Hero 2 is disabled by noClicks and so moves to the end of the list.
    const auto list =
        AllHeroUICtr::ShowInfoTwo(player.heroes.GetHeros(), pick, eHeroFaction::HaoXia, {.noClicks = {2}});
    EXPECT_THAT(TextsOf("TexName"), ElementsAre("屠三更", "铁牛", "青鸾", "了尘"));
    EXPECT_FALSE(Find("type1"));

    const auto cells = list->GetNode()->GetComponentsInChildren<HeroItem>();
    // No frame has passed since the opening. The last cell is the disabled one and must give no
    // answer; the first then answers with 7 and closes the list.
    cells.back()->BtnClickInfo();
    cells.front()->BtnClickInfo();
    EXPECT_THAT(picked, ElementsAre(7));
    EXPECT_FALSE(Find("AllHeroUICtr"));

    // An empty list still has to open, with a count of 0/0 and no cells.
    AllHeroUICtr::ShowInfoOne({}, pick, {.isShow = true});
    EXPECT_EQ(TextOf("texHeroCount"), "0/0");
    EXPECT_FALSE(Find("HeroItem") || Find("imgTop"));
}

TEST_F(LobbyPanelsTest, ARegionWithoutTheFourthFactionHasNeitherItsTabNorItsHeroes) {
    // Set ahead of the opening, as the tabs are laid out for the region.
    AppSettings::Current().region = eRegionType::SG;
    const auto list = AllHeroUICtr::ShowInfoOne(player.heroes.GetHeros(), {}, {.isShow = true});
    Settle();
    EXPECT_FALSE(Find("btn4"));
    // Find misses the hidden tab, so its place is read through GetGo. The fifth tab has to move
    // into the gap.
    EXPECT_EQ(Find("btn5")->GetLocalPosition(), list->GetGo("btn4")->GetLocalPosition());
    Tap("btn6");
    EXPECT_EQ(TextOf("texHeroCount"), "8/8");
    // With its tab gone this faction can be asked for in code alone; the request must leave the
    // count as it was.
    list->SetFaction(eHeroFaction::QiZong);
    EXPECT_EQ(TextOf("texHeroCount"), "8/8");
}

TEST_F(LobbyPanelsTest, TheRevealHoldsOneHeroAndLetsHimGoHoweverItEnds) {
    // Asks whether the hero's asset bundle is still held, which shows a leak that the tree would
    // not.
    const auto holds = [](int heroId) { return KSkelMng::Instance().HaveAB(TplHero::GetTpl(heroId)->GetABName()); };
    int closings = 0;
    const Action<> count = Unowned([&] { ++closings; });

    HeroShowUICtr::ShowNormal(21);
    Settle();
    // Two requests for the same hero in one frame, over a reveal of another: one figure must
    // result, and the bundle of hero 21 must be let go.
    HeroShowUICtr::ShowNormal(22);
    HeroShowUICtr::ShowDraw(22, false, count);
    Settle();
    EXPECT_TRUE(holds(22) && !holds(21));
    ASSERT_EQ(Find("skelPeoplePoint")->GetChildCount(), 1);
    EXPECT_FALSE(Find("texAutoChange"));

    const auto view = Find("skelPeoplePoint")->GetComponentInChildren<KSkelNormalCtr>();
    StepFrames(60);
    EXPECT_TRUE(view->PlayingAnim("standby"));
    int frames = 0;
    // Counts the frames until the idle figure attacks by itself, expected after 61 to 149 of them.
    // The limit of 300 ends the loop should it never do so.
    for (; frames < 300 && !view->PlayingAnim("attack"); ++frames) StepFrames();
    EXPECT_TRUE(frames > 60 && frames < 150) << frames;

    TapAt({-600, 0});
    EXPECT_FALSE(holds(22) || Find("HeroShowUICtr"));
    // One closing for the draw; the plain reveals before it were given no callback.
    EXPECT_EQ(closings, 1);

    // Announces a draw, so the plain reveal of the same hero is held back and cannot spoil it.
    HeroShowUICtr::AwaitDraw(22);
    HeroShowUICtr::ShowNormal(22);
    EXPECT_FALSE(Find("HeroShowUICtr")) << "a draw is still to reveal him";

    HeroShowUICtr::ShowNormal(21);
    // Leaves the scene while the reveal of 21 is still opening; the next reveal must work all the
    // same.
    LoadScene(eSceneType::Game);
    // The second argument marks a hero already owned, so the text tells what he was turned into.
    HeroShowUICtr::ShowDraw(22, true, count);
    EXPECT_TRUE(Shows("自动转化为70武魂"));
    Settle();
    Tap("btnSure");
    EXPECT_EQ(closings, 2);
}

TEST_F(LobbyPanelsTest, TheRefillPopupPricesBlackFireByThePurchasesAndKeepsAPoorPlayerWaiting) {
    int finished = 0;
    // A new record with no purchases, which costs 100.
    player.model->Energy = MakeShared<JsonApModel>();
    ApLessUICtr::Show(Unowned([&] { ++finished; }));
    EXPECT_EQ(TextOf("TexOne"), "100");
    // The price follows the purchases made: 100 after one, 200 after two, 300 after four, and
    // still 300 after nine.
    for (const auto& [bought, price] : {std::pair(1, "100"), {2, "200"}, {4, "300"}, {9, "300"}}) {
        // The reply both updates the count and finishes the popup that is waiting, so the popup
        // has to be shown anew to read the next price.
        KNetMng::Instance().RunEvent("BuyEnergyRes", Json::Object({{"BuyEnergyNum", bought}}));
        ApLessUICtr::Show(Unowned([&] { ++finished; }));
        EXPECT_EQ(TextOf("TexOne"), price);
    }
    // Five popups were shown and four replies came, so the last one is still unanswered.
    EXPECT_EQ(finished, 4);

    std::vector<std::string> calls;
    // Less than the lowest price, so the purchase must fail whatever was bought before.
    player.model->Diamond = 99;
    ApLessUICtr::Show(MakeShared<IDreamData>(), Unowned([&](const Shared<IDreamData>&) { calls.push_back("sure"); }),
                      Unowned([&](const Shared<IDreamData>&) { calls.push_back("no"); }));
    Settle();
    Tap("BtnOne");
    StepFrames(5);
    EXPECT_TRUE(Shows("金叶子不足"));
    // Neither callback has run: the popup stays open and the player can still decline.
    EXPECT_THAT(calls, IsEmpty());
    Tap("BtnTwo");
    EXPECT_THAT(calls, ElementsAre("no"));
}

TEST_F(LobbyPanelsTest, TheFirstPassPopupShowsItsGoodAndRunsItsActionOnlyInARun) {
    LoadScene(eSceneType::Dream);
    // The scene is right but no run has begun, so closing the popup must not call the action,
    // which would fail the test.
    FirstPassDreamUICtr::Show(MakeShared<JsonItemModel>(11, 7), [] { ADD_FAILURE(); });
    Settle();
    EXPECT_EQ(TextOf("TexCount"), "7");
    TapAt({-600, 0});
    EXPECT_FALSE(Find("FirstPassDreamUICtr"));

    // From here on there is a run, and the same tap beside the popup has to call the action
    // exactly once.
    BeginRun();
    int closings = 0;
    FirstPassDreamUICtr::Show(MakeShared<JsonItemModel>(11, 7), Unowned([&] { ++closings; }));
    Settle();
    TapAt({-600, 0});
    EXPECT_EQ(closings, 1);
}

}  // namespace
}  // namespace selvarn
