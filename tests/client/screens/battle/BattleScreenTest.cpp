/*
 * Plays battles on the real battle panel and compares what it shows with the state of the battle.
 * Open begins a battle and hands control back while its opening may still run, so a test can look
 * into the middle of it; Fight adds Rest and so starts from a quiet screen. From there a test
 * changes the battle or the panel directly, or touches the screen through the input, then steps
 * time and reads texts, bars and node positions. The battle, the panel and the time scale are
 * reached through shared singletons, so a second Open in one test meets whatever the first has
 * left.
 */
#include "client/battle/BattleInitData.h"
#include "client/battle/CardModel.h"
#include "client/battle/triggers/BuffTool.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/screens/battle/BattleCardUICtr.h"
#include "client/screens/battle/MapBattlingUICtr.h"
#include "client/screens/battle/fighters/AITopAttackInfoUICtr.h"
#include "client/screens/battle/fighters/BuffItemUICtr.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/cards/BaseCardUICtr.h"
#include "engine/input/Input.h"
#include "engine/render/Image.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "engine/scene/Time.h"
#include "engine/text/Text.h"
#include "engine/tween/TweenPlayer.h"
#include "tests/client/battle/support/BattleStage.h"
#include "tests/client/battle/support/BattleTest.h"
#include "tests/client/battle/support/SampleCards.h"
#include "tests/support/Heap.h"
#include "tools/driver/BattleScreenCheck.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// The two ids that follow are played as counters too.
constexpr int kCounter = 2001;
// The enemy's.
constexpr int kHit4 = 5001;
constexpr int kHit8 = 5002;
constexpr int kArmour = 5011;
constexpr int kHeal = 5021;
constexpr int kDodgeCard = 5013;
constexpr int kPoisonCard = 5042;
// Buffs.
constexpr int kDodge = 100;
// The buff's type is its id divided by 100, here 9, and removal goes by that type.
constexpr int kPoison = 900;

/// Battles on the real screen, over the stage.
class BattleScreenTest : public BattleTest {
protected:
    BattleScreenTest() {
        KGameSetupSingleton::Instance().Init();
        OpenBattleStage(1);
    }

    /// Ends any battle and, in the same frame, begins another.
    void Open(SideSetup left = {}, SideSetup right = {}) {
        if (Battle().IsBattling()) Battle().End(true);
        // The setups are taken by value, so these default figures never reach the caller's own
        // copy.
        if (left.figures.empty()) left.figures = {1};
        if (right.figures.empty()) right.figures = {7};
        BeginOnStage(MakeBattle(left, right));
    }
    void Fight(const SideSetup& left = {}, const SideSetup& right = {}) {
        Open(left, right);
        Rest();
    }
    /// Until the player may act and all that flies has landed, or the battle is decided.
    void Rest() {
        // Settling comes first; the 25 steps of 0.1 s after it hand the engine another 2.5 s for
        // cards and sparks still in the air.
        Settle();
        for (int frame = 0; frame < 25; ++frame) engine.Step(0.1f);
    }

    static MapBattlingUICtr& Panel() {
        // The lookup is dereferenced unchecked, so a battle must have been opened before this is
        // called.
        return *KUISingleton::Instance().TryGetUI(KUIName_Dream::MapBattlingUICtr).As<MapBattlingUICtr>();
    }
    static float Fill(std::string_view bar) { return Panel().GetImg(bar)->GetFillAmount(); }
    static std::string Says(std::string_view text) { return Panel().GetTex(text)->GetText(); }
    template <class T>
    static int CountShown(const Ref<Node>& below) {
        // This search keeps its default scope, whereas the count in the hundred battles asks for
        // Search::All.
        return static_cast<int>(below->GetComponentsInChildren<T>().size());
    }
    static int CountCardViews() { return CountShown<BattleCardUICtr>(Panel().GetNode()); }

    // Takes the middle of the bounds and not the node's own position, which may lie at an edge or
    // outside the picture.
    static Vec2 PointOn(const Ref<Node>& node) { return Screen::WorldToScreen(node->GetWorldBounds().Center()); }
    void Press(Vec2 point) {
        // The point is stored while it is passed on, so that Release lifts the finger where it
        // last was.
        Input::Get().Press(0, finger = point);
        StepFrames(2);
    }
    void Release() {
        Input::Get().Release(0, finger);
        StepFrames(2);
    }
    /// On the strip that its neighbour leaves free.
    static Vec2 PointOnCard(const JsonCardModel& card) {
        // The offset is in the card's own space, so the point follows the card wherever the hand
        // has moved, turned or scaled it.
        return Screen::WorldToScreen(card.GetCardUICtr().As<BattleCardUICtr>()->GetNode()->LocalToWorld({-70, 70}));
    }
    void DragOut(const JsonCardModel& card) {
        Press(PointOnCard(card));
        // Moves the stored point as well; without that, Release would drop the card back where it
        // was picked up.
        Input::Get().Move(0, finger += Vec2(0, 200));
        StepFrames(2);
        Release();
    }

    // The last touched point, shared by Press, DragOut and Release, which therefore must follow
    // one another in that order.
    Vec2 finger;
};

TEST_F(BattleScreenTest, TheClashPlaysOnlyWhenAnAttackMeetsADefence) {
    Open({.atk = 5}, {.atk = 2});
    // Two attacks have nothing to cancel, so the battle is past its opening without a step taken
    // here.
    EXPECT_FALSE(Find("startAnim"));
    EXPECT_TRUE(Battle().IsGameState(eBattleState::LeftBattleStart));

    Open({.atk = 5}, {.def = 3});
    const auto numbers = [] { return std::vector{TextOf("tex5"), TextOf("tex6"), TextOf("tex7"), TextOf("tex8")}; };
    StepSeconds(0.5f);
    // The attack of 5 stands first and the defence of 3 last; the zeros between are the values
    // that neither side was given.
    EXPECT_THAT(numbers(), ElementsAre("5", "0", "0", "3"));
    EXPECT_TRUE(Find("mask"));
    EXPECT_FALSE(Find("texLeftAtk"));
    EXPECT_LT(Find("tex5")->GetWorldPosition().x, 0);
    EXPECT_EQ(Find("tex5")->GetWorldPosition().y, Find("tex8")->GetWorldPosition().y);
    StepSeconds(0.8f);
    // After 1.3 s the defence is spent on the attack: 5 - 3 leaves 2, and 3 - 3 leaves 0. The
    // state is still InitBattle, so the battle waits for the clash.
    EXPECT_THAT(numbers(), ElementsAre("2", "0", "0", "0"));
    EXPECT_TRUE(Battle().IsGameState(eBattleState::InitBattle));
    Rest();
    // The path names the panel, so a mask elsewhere in the scene does not count.
    EXPECT_FALSE(Find("MapBattlingUICtr/mask"));
    EXPECT_EQ(TextOf("texLeftAtk"), "2");
}

TEST_F(BattleScreenTest, OneBarJumpsAndTheOtherFollows) {
    Fight();
    // A loss of 30 from 100: the number and imgLeftHp are at 70 within 0.4 s, while imgLeftHp2
    // stays at 1 and has followed by 0.9 s.
    Panel().OpUserHp(-30, true, BarMove::Slide);
    StepSeconds(0.4f);
    EXPECT_EQ(Says("texLeftHp"), "70/100");
    EXPECT_FLOAT_EQ(Fill("imgLeftHp"), 0.7f);
    EXPECT_FLOAT_EQ(Fill("imgLeftHp2"), 1);
    StepSeconds(0.5f);
    EXPECT_FLOAT_EQ(Fill("imgLeftHp2"), 0.7f);

    // A gain swaps the parts of the bars. 70 + 500 is capped at 100, imgLeftHp2 is there at once
    // and imgLeftHp still has to climb from 0.7.
    Panel().OpUserHp(500, true, BarMove::Slide);
    EXPECT_EQ(Says("texLeftHp"), "100/100");
    EXPECT_FLOAT_EQ(Fill("imgLeftHp"), 0.7f);
    EXPECT_FLOAT_EQ(Fill("imgLeftHp2"), 1);
    // A jump ends the gain that was still to be shown.
    Panel().OpUserHp(-50, true, BarMove::Jump);
    // Long enough for the interrupted climb to have finished; were it still alive, it would carry
    // the bar away from 0.5.
    StepSeconds(2);
    EXPECT_FLOAT_EQ(Fill("imgLeftHp"), 0.5f);
}

TEST_F(BattleScreenTest, HealingThatWasWastedDoesNotHideTheBlowThatItsCardProvoked) {
    constexpr int kHitAndHeal = 311;
    constexpr int kFourDamageAtFourthCard = 5909;
    Fight({.hand = {kGuard, kStrike, kStrike, kStrike, kHitAndHeal}}, {.skills = {kFourDamageAtFourthCard}});
    // The fourth card both heals and sets off the enemy's skill. At 100 the healing adds nothing,
    // then the skill takes 4, so 96 must be left in the battle and on the screen alike. Showing
    // the full healing after the blow would read 100.
    for (const int card : {kStrike, kStrike, kStrike, kHitAndHeal}) Play(card);
    Rest();
    EXPECT_EQ(Left().Health().GetCurHp(), 96);
    EXPECT_EQ(Says("texLeftHp"), "96/100");
}

TEST_F(BattleScreenTest, ADeathNeedsBothTheShownAndTheRealHealthAndTheEnemysComesFirst) {
    Fight({}, {.hand = {kHit8}});
    // Changes just the shown health. The 500 is cut at 0, but the real health is untouched and the
    // battle goes on.
    Panel().OpUserHp(-500, false, BarMove::Slide);
    EXPECT_EQ(Says("texRightHp"), "0/100");
    EXPECT_FALSE(Battle().BattleIsOver());

    // Now the other way round: the real health is 0, while the next call lifts the shown one to
    // 10, which still keeps the battle going.
    Right().Health().OpCurHp(0, Change::Set);
    Panel().OpUserHp(10, false, BarMove::Slide);
    EXPECT_FALSE(Battle().BattleIsOver());
    // Brings the shown health in line with the real one; with both at 0 the battle is decided
    // within this call.
    Panel().UpdateAllUIInfo(BarMove::Slide);
    EXPECT_TRUE(Battle().IsGameState(eBattleState::BattleResult));
    EXPECT_FALSE(Find("ImgAtk")) << "the fallen have no intents";
}

TEST_F(BattleScreenTest, TheSpeedIsKeptButNotInTheTutorial) {
    Fight();
    Tap("BtnSpeed1");
    EXPECT_EQ(Time::GetScale(), 2);
    // Puts the running scale back by hand, so that the 2 found after the next Open can come from
    // nothing but the stored setting.
    Time::SetScale(1);
    Open();
    EXPECT_EQ(Time::GetScale(), 2);
    EXPECT_TRUE(Find("BtnSpeed2") && !Find("BtnSpeed1"));

    // In this stage of the tutorial the battle runs at 1 and has neither button, yet the stored
    // choice must survive it.
    KGuideManager::Instance().GetHelpInfo()->curProgress = GuideStage::kSecondRun;
    Open();
    EXPECT_EQ(Time::GetScale(), 1);
    EXPECT_FALSE(Find("BtnSpeed2") || Find("BtnSpeed1"));
    EXPECT_TRUE(KGameSetupSingleton::Instance().isBattleSpeedUp());
}

TEST_F(BattleScreenTest, TheEnemysHandShowsAsIntentsAndOnItsFigure) {
    Fight({}, {.hand = {kHit8, kArmour, kHit4}});
    // Three intents fill one row. The height is noted now because the next battle moves the same
    // node.
    const float oneRow = Panel().GetAiAction()->GetNode()->GetLocalPosition().y;
    Press(PointOn(Right().Figures().GetFirstOne()->GetNode()));
    EXPECT_TRUE(Shows("敌人将对你造成伤害") && Shows("敌人将获得护甲"));
    EXPECT_EQ(Find("imgSuitBg")->GetSize().y, 150);
    Release();
    EXPECT_FALSE(Find("BattlingPeopleUICtr"));

    Fight({}, {.hand = {kHit8, kArmour, kHeal, kDodgeCard, kPoisonCard}});
    std::vector<std::pair<int, int>> intents;
    for (const Intent& intent : AITopAttackInfoUICtr::GetListAtk(&Right()))
        intents.emplace_back(static_cast<int>(intent.kind), intent.value);
    using Pair = std::pair<int, int>;
    // The attack carries its damage, 8; the other kinds carry 0. The order is that of the hand.
    EXPECT_THAT(intents, ElementsAre(Pair(1, 8), Pair(2, 0), Pair(3, 0), Pair(4, 0), Pair(5, 0)));
    EXPECT_EQ(Panel().GetActionHeight(), 2);
    // Five intents need a second row, and the whole block rises by 50 to make room for it.
    EXPECT_NEAR(Panel().GetAiAction()->GetNode()->GetLocalPosition().y, oneRow + 50, 0.01f);

    Tap("BtnEndRound");
    Rest();
    EXPECT_FALSE(Find("ImgAtk"));
    CheckBattleScreen();
}

TEST_F(BattleScreenTest, ManyIntentsStayBelowTheEnemysBuffs) {
    // Equal cards are not merged into one intent: at three in a row, seven of them take 3 rows.
    Fight({}, {.hand = {kHit4, kHit4, kHit4, kHit4, kHit4, kHit4, kHit4}});
    BuffTool::AddBuff(kDodge, false);
    Rest();
    EXPECT_EQ(Panel().GetActionHeight(), 3);
    // The top edge of an intent is held against the bottom edge of a buff, so touching already
    // fails.
    EXPECT_LT(Find("ImgAtk")->GetWorldBounds().max.y, Find("BuffItem")->GetWorldBounds().min.y);
}

TEST_F(BattleScreenTest, BuffsLineUpFromTheHeadAndAreListedWhileItIsHeld) {
    Fight();
    BuffTool::AddBuff(kDodge, false);
    BuffTool::AddBuff(kPoison, false);
    // The second poison joins the first, which is why three calls give two entries.
    BuffTool::AddBuff(kPoison, false);
    const auto entries = Panel().GetGo("RightBuffInfo")->GetComponentsInChildren<BuffItemUICtr>();
    ASSERT_EQ(entries.size(), 2);
    // Entries run leftwards from x = 170, each placed by its own width and those before it. With
    // widths of 40 and 50 they would stand at 130 and 80.
    EXPECT_FLOAT_EQ(entries[0]->GetNode()->GetLocalPosition().x, 170 - entries[0]->GetWidth());
    EXPECT_FLOAT_EQ(entries[1]->GetNode()->GetLocalPosition().x, 170 - entries[0]->GetWidth() - entries[1]->GetWidth());

    Press(PointOn(Panel().GetRightHead()));
    // One text for each buff, so the joined poison is described once.
    EXPECT_EQ(CountShown<Text>(Find("BuffConUICtr")), 2);
    EXPECT_LT(Find("buffDescItem/parent")->GetWorldBounds().max.x, Panel().GetRightHead()->GetWorldPosition().x);
    Release();
    EXPECT_FALSE(Find("BuffConUICtr"));

    // Its spark is still flying, and must not bring the entry back.
    Right().Buffs().RemoveBuffByType(kPoison / 100, 99);
    Rest();
    EXPECT_EQ(CountShown<BuffItemUICtr>(Panel().GetGo("RightBuffInfo")), 1);
}

TEST_F(BattleScreenTest, TrapsAndCountersFlyHomeOrAreCutShortByTheEnd) {
    Fight();
    for (int i = 0; i < 3; ++i) Left().Cards().AddTrapCard(MakeShared<CardModel>(kTrap));
    StepSeconds(0.5f);
    // All three traps were added in one frame, yet half a second later a single card view is on
    // the panel.
    EXPECT_EQ(CountCardViews(), 1);
    EnemyPlays(kCounter);
    EnemyPlays(kCounter + 1);
    Rest();
    EXPECT_EQ(CountShown<BaseCardUICtr>(Panel().GetGo("rightCardInfo")), 2);
    EXPECT_EQ(Says("texPoolCards"), "3");
    CheckBattleScreen();

    for (int i = 0; i < 3; ++i) Left().Cards().AddTrapCard(MakeShared<CardModel>(kTrap));
    EnemyPlays(kCounter + 2);
    // Stops while cards are still in flight; the Fight that follows ends this battle and begins
    // the next in one frame, and no counter may land in the new one.
    StepSeconds(0.5f);
    Fight();
    EXPECT_EQ(CountShown<BaseCardUICtr>(Panel().GetGo("rightCardInfo")), 0);
    CheckBattleScreen();
}

TEST_F(BattleScreenTest, TheOutermostCardOfAFullHandStaysUnderTheFinger) {
    Fight({.draws = 10, .pool = std::vector(10, kStrike)});
    const Shared<JsonCardModel> first = InHand(kStrike);
    Press(PointOnCard(*first));
    // The finger rests while the parent is checked five times with a step after each. A card that
    // slid from under it would fall back to the hand in some of these frames, which a single check
    // could miss.
    for (int frame = 0; frame < 5; ++frame, StepFrames())
        EXPECT_EQ(first->GetCardUICtr().As<BattleCardUICtr>()->GetNode()->GetParent(), Panel().GetDragParent());
}

TEST_F(BattleScreenTest, AnEscapeInMidAttackLeavesNothingBehind) {
    Fight({.draws = 3, .pool = std::vector(5, kStrike)});
    DragOut(*InHand(kStrike));
    Left().Cards().AddTrapCard(MakeShared<CardModel>(kTrap));
    Left().WantEscape();
    Left().WantEndRound(false);
    // The head is held while the attack, the trap and the escape are all under way, so the battle
    // ends with a finger still on the screen.
    Press(PointOn(Panel().GetLeftHead()));
    StepUntil(Unowned([] { return !Battle().IsBattling(); }));
    // Lifted only now, so that the release reaches a panel whose battle is already gone.
    Release();
    Fight({.draws = 1, .pool = {kGuard}});
    EXPECT_FALSE(Find("BuffConUICtr"));
    CheckBattleScreen();
}

TEST_F(BattleScreenTest, ABattleThatEndsInMidSlideLeavesTheStageInTheMiddle) {
    // Open and not Fight, since Rest would let the slide finish before the battle could be ended
    // in it.
    Open();
    StepUntil(Unowned([] { return Battle().IsGameState(eBattleState::LeftCtr); }));
    Battle().End(true);
    StepSeconds(1);
    EXPECT_THAT(Find("DreamlandUICtr")->GetLocalPosition(), IsNear(0, 0));
    EXPECT_THAT(Panel().GetActorParent()->GetLocalPosition(), IsNear(0, 0));
}

TEST_F(BattleScreenTest, AVictoryCountsFullRoundsAndOutsideARunGivesNothing) {
    // One card a round: the guard comes first, so the strike is in hand only after a round has
    // been ended. It kills in the second round, hence the 2 in the text.
    Fight({.draws = 1, .pool = {kGuard, kStrike}}, {.hp = 1});
    Tap("BtnEndRound");
    Rest();
    DragOut(*InHand(kStrike));
    StepUntil(Unowned([] { return bool(Find("MapBattleWinUICtr")); }));
    EXPECT_THAT(TextOf("goBg/texDesc"), HasSubstr("<color=#59E800FF>2</color>"));
    EXPECT_FALSE(Find("BtnSure"));
    // Comes before the button is there, and must not close the popup.
    TapAt({-650, 360});
    StepSeconds(1.2f);
    EXPECT_TRUE(Find("BtnSure"));
    EXPECT_FALSE(Find("goItem1") || Find("goItem2"));
}

TEST_F(BattleScreenTest, ADefeatOutsideARunOffersAnotherTry) {
    Fight({.hp = 1}, {.hand = {kHit8}});
    Tap("BtnEndRound");
    StepUntil(Unowned([] { return bool(Find("MapBattleLoserUICtr")); }));
    // The text fades in, and after 1.1 s it must stand at exactly 1.
    EXPECT_LT(Find("TexDesc")->GetComponent<Text>()->GetAlpha(), 0.5f);
    StepSeconds(1.1f);
    EXPECT_EQ(Find("TexDesc")->GetComponent<Text>()->GetAlpha(), 1);
    EXPECT_EQ(TextOf("texTwo"), "再试一次");
    EXPECT_TRUE(Find("BtnOne") && !Find("BtnThree"));
}

TEST_F(BattleScreenTest, AHundredBattlesLeaveTheSceneAsItWas) {
    // Runs the given number of battles, then one more that comes to rest, so that both calls are
    // counted in the same state. Battle i is cut after i % 10 * 5 steps of 0.1 s: number 13 after
    // 15 steps, or 1.5 s, and the longest after 4.5 s.
    const auto fight = [this](int battles) {
        for (int i = 0; i < battles; ++i) {
            Open({.draws = 3, .pool = {kStrike, kGuard, kStrike, kGuard}}, {.hand = {kPoisonCard, kHit4}});
            Settle();
            TryPlay(kStrike);
            Left().Cards().AddTrapCard(MakeShared<CardModel>(kTrap));
            Left().WantEndRound(true);
            // Each ends at another moment of the two rounds.
            for (int frame = 0; frame < i % 10 * 5; ++frame) engine.Step(0.1f);
        }
        Fight();
        // Counts hidden components too, as a view that is merely switched off would still pile up.
        return std::pair(Scene::Get().GetRoot().GetComponentsInChildren<Component>(Search::All).size(),
                         TweenPlayer::Get().CountActive());
    };
    // Twenty battles pass through each of the ten moments twice, so what is created once and kept
    // is there before anything is measured.
    const auto warmedUp = fight(20);
    const std::int64_t bytes = CountHeapBytes();
    EXPECT_EQ(fight(100), warmedUp);
    const std::int64_t growth = CountHeapBytes() - bytes;
    // Recorded ahead of the check, so the figure is in the report whether it passes or fails.
    RecordProperty("heapGrowth", std::to_string(growth));
    // 262144 bytes over 101 battles allow about 2.6 KB for each, room for noise but not for a
    // panel left behind.
    EXPECT_LT(growth, 256 * 1024);
}

}  // namespace
}  // namespace selvarn
