/*
 * Plays whole battles through the rules, the figures and a screen that records what it is shown. A
 * test sets up both sides with Start, plays or ends rounds as the player, lets frames pass until
 * the battle is quiet, and compares the rules' values with those on the screen. The two differ in
 * the middle of an attack, because the rules act at once and the bars wait for the hit, so the
 * number of frames stepped before a check matters. The singletons for the run, the team and the
 * tables are set up before Start, which begins a battle from them.
 */
#include "client/battle/BattleActions.h"
#include "client/battle/SkillModel.h"
#include "client/battle/actors/LeftBAC.h"
#include "client/battle/attacks/BulletCtr.h"
#include "client/battle/triggers/BuffTool.h"
#include "client/core/settings/AppSettings.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/cards/TplBuff.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/dialogs/DialogMng.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "tests/client/battle/support/BattleTest.h"
#include "tests/client/battle/support/SampleCards.h"
#include "tests/client/support/RunState.h"
#include "tests/support/TestLog.h"

namespace selvarn {
namespace {

using Code = ePlayCardErrorCode;
using testing::ElementsAre;
using testing::IsEmpty;

// Sample cards.
constexpr int kJab = 5001;    // 4 damage.
constexpr int kBrace = 5011;  // 4 armour.
// Sample enemy skills.
constexpr int kOpeningArmour = 5901;  // 10.
constexpr int kRoundArmour = 5902;    // 3.
// Deals 4 damage to the player in answer to the fourth card he plays in a round.
constexpr int kFourthCardCounter = 5909;
// Sample heroes. The swordsman reaches 7 x 30.
constexpr int kSwordsman = 1;
constexpr int kDasher = 10;
constexpr int kArcher = 11;
constexpr int kLeaper = 18;
constexpr int kBandit = 1001;
/// The id of whatever a test adds to a table.
constexpr int kOwn = 9001;

// Holds the shortcuts that the flow tests share: the battle's state, the waits that run frames, an
// enemy that can rage, and where a figure stands.
class BattleFlowTest : public BattleTest {
protected:
    static eBattleState State() { return Battle().GetCurState(); }

    // Runs frames instead of setting the state, so the battle has to get there by its own steps.
    // The state is captured by value, and a lambda with a capture is handed over through Unowned;
    // those without one go in directly.
    void AwaitState(eBattleState state) {
        StepUntil(Unowned([state] { return State() == state; }));
    }

    // Presses on to the next line at every poll until the revive is over. It needs a revive under
    // way, so callers check for StartRevive or cause the fall first.
    void ReadDialog() {
        StepUntil([] {
            DialogMng::Instance().BtnNext();
            return !Battle().IsReviving();
        });
    }

    // Adds an enemy that rages below half health. From then on it has kRoundArmour as its skill
    // and draws kJab from its second deck; the action is the card it plays as it rages. The braces
    // of the JSON are doubled because fmt takes single ones for its arguments.
    void AddRagingEnemy(int action) {
        AddRows(eTplType::Npc, fmt::format(R"([{{"id": {}, "partTiming": 1, "partAction": {}, "featureCard2": {},
                                                 "deck1": "[{},3]", "deck2": "[{},3]"}}])",
                                           kOwn, action, kRoundArmour, kBrace, kJab));
    }

    // The position is relative to the figure's own side, so a player's figure at rest reads as a
    // negative number: -300 for the first and -420 for the second.
    static float GetX(const BattleActorCtr& side, int index = 0) {
        return side.Figures().GetPeopleByIndex(index)->GetSkelPos(Space::Self).x;
    }
};

TEST_F(BattleFlowTest, TheSidesTakeTurnsAndTheEnemyPlaysItsHandInOrder) {
    Start({.ap = 3, .draws = 1, .pool = {kStrike, kGuard}}, {.hand = {kJab, 0, kBrace}});
    EXPECT_EQ(Battle().GetCurRound(), 1);

    // The rules have acted at once; the bar follows with the hit.
    ASSERT_EQ(TryPlay(kStrike), Code::Sus);
    // The card costs 1 of the 3 energy and deals 6, so the rules already say 94 while the bar
    // still shows 100.
    EXPECT_EQ(Left().Energy().GetLan(), 2);
    EXPECT_EQ(Right().Health().GetCurHp(), 94);
    EXPECT_EQ(screen->rightHealth.shown, 100);

    // The wish to end waits for the attack.
    Left().WantEndRound(true);
    EXPECT_EQ(State(), eBattleState::LeftCtr);
    AwaitState(eBattleState::LeftEndRound);
    EXPECT_EQ(screen->rightHealth.shown, 94);
    EXPECT_THAT(Ids(Left().Cards().GetListHand()), ElementsAre(kGuard));

    Settle();
    // The 0 in the enemy's hand is recorded as a play too, and does not stop the card behind it.
    EXPECT_THAT(screen->plays, ElementsAre(kStrike, kJab, 0, kBrace));
    // A banner is true for the player's round and false for the enemy's.
    EXPECT_THAT(screen->banners, ElementsAre(false, true));
    EXPECT_EQ(Left().Health().GetCurHp(), 96);
    // Each side's turn counts as a round: 1 was the player's, 2 the enemy's, and 3 is the player's
    // again.
    EXPECT_EQ(Battle().GetCurRound(), 3);
}

TEST_F(BattleFlowTest, AnExtraRoundRepeatsTheSideWithTwoCardsFewer) {
    Start({.draws = 3, .pool = std::vector(9, kStrike)}, {.hand = {kJab}});
    Battle().SetExtraRound();
    EndRound();
    EXPECT_THAT(screen->banners, ElementsAre(true));
    // The extra round draws 3 - 2 = 1 card. The enemy had no turn between, so its jab was not
    // played and the health below is still full.
    EXPECT_EQ(Left().Cards().GetListHandCount(), 1);
    EXPECT_EQ(Left().Health().GetCurHp(), 100);
    EXPECT_FALSE(Battle().IsHaveExtraRound);
}

// Each play draws the same card again, which could go on for ever. The enemy's round is cut off
// after 30 plays, and the battle moves on to the player's round 3.
TEST_F(BattleFlowTest, AnEnemyWhoseCardsDrawEachOtherStillEndsItsRound) {
    constexpr int kDrawOne = 5034;
    Start({}, {.hand = {kDrawOne}, .pool = {kDrawOne}});
    EndRound();
    EXPECT_EQ(screen->plays.size(), 30u);
    EXPECT_EQ(Battle().GetCurRound(), 3);
}

TEST_F(BattleFlowTest, NumbersForTheScreen) {
    Start({.atk = 5, .def = 1, .hand = std::vector(5, kStrike)}, {.atk = 3, .def = 2});
    EXPECT_FLOAT_EQ(Battle().GetWaitTimerByHandCard(), 0.71f);
    EXPECT_THAT(Battle().GetRealAtkDefInfo(), ElementsAre(5, 1, 3, 2));
    // The order is the player's attack and defence, then the enemy's. Each attack is lessened by
    // the other side's defence, 5 - 2 = 3 and 3 - 1 = 2, and nothing is left of either defence.
    EXPECT_THAT(Battle().GetCalAtkDefInfo(), ElementsAre(3, 0, 2, 0));
    // Shares of a total over several hits are whole numbers that add up to it: 11 over 3 hits
    // gives 3, 4 and 4, the remainder going to the later hits. Hits count from 1, and a negative
    // total is split in the same way.
    for (const int sign : {1, -1}) {
        EXPECT_EQ(BattleActions::GetEachComboHp(11 * sign, 3, 1), 3 * sign);
        EXPECT_EQ(BattleActions::GetEachComboHp(11 * sign, 3, 2), 4 * sign);
        EXPECT_EQ(BattleActions::GetEachComboHp(11 * sign, 3, 3), 4 * sign);
    }
}

TEST_F(BattleFlowTest, APlayIsRefusedForTheFirstReasonThatHolds) {
    AddCard(kOwn, R"("effect1": 52)", R"("ap": 3)");
    Start({.ap = 0, .hand = {kStrike, kOwn, kOwn}});
    EXPECT_EQ(TryPlay(kStrike), Code::PowerLimit);
    EXPECT_EQ(TryPlay(kOwn), Code::Sus) << "it may overdraw";
    EXPECT_EQ(TryPlay(kOwn), Code::PowerLimit) << "but not from a debt";
    Left().WantEndRound(true);
    // There is still no energy for this card, so the wish to end is looked at before the cost.
    EXPECT_EQ(TryPlay(kStrike), Code::WantToEnd);

    Start({.hand = {kTrap, kStrike, kGuard}});
    EXPECT_EQ(TryPlay(kTrap), Code::XianJinNoPlay);
    const Shared<JsonCardModel> frozen = InHand(kStrike);
    frozen->IceInfo();
    EXPECT_EQ(TryPlay(kStrike), Code::IceLimit);
    Left().OpSpecialEffect(eBattleSpecialType::EndRoundNow, false);
    EXPECT_EQ(TryPlay(kGuard), Code::WaitChanging);
    Left().WantEndRound(true);
    // The check goes through the pointer kept from before, so it does not depend on what the hand
    // holds now. Being out of control of the round comes before the ice.
    EXPECT_EQ(BattleActions::CheckPlayCard(&Left(), frozen), Code::NoCtr);

    Start({.hand = {3001, 3002, 3006, 3007, 3001}});
    for (const int summon : {3001, 3002, 3006}) Play(summon);
    // Three different summons fill the places. A fourth kind is refused, while one that is already
    // there may be played again.
    EXPECT_EQ(TryPlay(3007), Code::SummonLimit);
    EXPECT_EQ(TryPlay(3001), Code::Sus);
}

TEST_F(BattleFlowTest, AChoiceOfCardComesBeforeTheRoundEnds) {
    Start({.hand = {kStrike, kGuard}});
    Left().OpSpecialEffect(eBattleSpecialType::RemoveHandCard, false);
    Left().OpSpecialEffect(eBattleSpecialType::SaveHandCard, false);
    EndRound();
    // Both effects are active, but one choice is offered, and saving comes before removing.
    EXPECT_THAT(screen->choices, ElementsAre(eSelectCardType::Save));
    EXPECT_THAT(Ids(Left().Cards().GetListHand()), ElementsAre(kStrike));

    // Passing true takes the effect away again, which leaves the removal to be offered next. It
    // takes one of the two cards out of the battle.
    Left().OpSpecialEffect(eBattleSpecialType::SaveHandCard, true);
    EndRound();
    EXPECT_EQ(Left().Cards().GetAllCardsCount(), 1);
    EndRound();
    EXPECT_EQ(screen->choices.size(), 2u) << "an empty hand offers none";
    // Three ended rounds, each followed by one of the enemy's: 1 + 3 x 2 = 7.
    EXPECT_EQ(Battle().GetCurRound(), 7);
}

TEST_F(BattleFlowTest, TheResultComesWithTheHitAndOnlyAnExitLeavesIt) {
    Start({.hand = {kStrike, kGuard}}, {.hp = 6});
    TryPlay(kStrike);
    // The strike's 6 has already brought the enemy to 0 in the rules, but the result waits for the
    // hit to be seen. Further cards are refused for the dead enemy meanwhile.
    EXPECT_EQ(State(), eBattleState::LeftCtr);
    EXPECT_EQ(TryPlay(kGuard), Code::NpcDead);
    AwaitState(eBattleState::BattleResult);
    EXPECT_EQ(TryPlay(kGuard), Code::BattleEnd);
    EXPECT_FALSE(Battle().ChangeCtr());
    // A finished battle ignores a request for an ordinary state; ExitBattle is what gets it out.
    Battle().ChangeGameState(eBattleState::LeftCtr);
    EXPECT_EQ(State(), eBattleState::BattleResult);

    // Left early, the result does not reach into the next battle.
    Battle().ChangeGameState(eBattleState::ExitBattle);
    EXPECT_FALSE(Battle().IsBattling());
    StepSeconds(2);
    EXPECT_EQ(State(), eBattleState::None);
}

TEST_F(BattleFlowTest, ADefeatInARunIsReportedToTheServer) {
    // The local pointer and the manager share one object, so the fields set below reach the run.
    const auto run = DreamMapMng::Instance().Info = MakeShared<DreamInfo>();
    run->Id = 4;
    run->Type = IDreamData::kMapRun;
    run->diff = 2.7f;
    run->CurFloor = 3;
    // Requests are written to the log with this setting on, and the log is where the test reads
    // them.
    AppSettings::Current().DelogNetInfo = true;
    Start({.hp = 3}, {.hand = {kJab}, .npc = 2001});
    EndRound();
    ASSERT_EQ(State(), eBattleState::BattleResult);
    StepSeconds(1.1f);
    // The difficulty of 2.7 is sent as 2 stars: the fraction is dropped and not rounded.
    EXPECT_THAT(TestLog::Messages(LogLevel::Info),
                testing::Contains(testing::HasSubstr(
                    R"({"DreamlandDefeatReq":{"DreamlandId":4,"DreamlandType":2,"Star":2,"Floor":3,"NpcId":2001}})")));
}

TEST_F(BattleFlowTest, WhenBothFallThePlayerLoses) {
    Start({.figures = {kSwordsman}}, {.figures = {kBandit}});
    Left().Health().OpCurHp(0, Change::Set);
    Right().Health().OpCurHp(0, Change::Set);
    // The enemy is the one reported dead, yet the player, who is at 0 as well, is the one who
    // falls.
    Battle().ActorDead(false);
    EXPECT_EQ(Left().Figures().GetFirstOne()->GetAnimState(), eAnimState::Dead);
    EXPECT_NE(Right().Figures().GetFirstOne()->GetAnimState(), eAnimState::Dead);
}

TEST_F(BattleFlowTest, TheReviveItemSavesThePlayerOnceAndStopsTheEnemysRound) {
    BeginTeam().bag.AddDreamItem(TplItem::shiziJia, 1);
    Start({.hp = 3, .maxHp = 5, .draws = 1, .pool = {kGuard, kStrike}}, {.hand = {kJab, kJab, kJab}});
    EndRound();
    ASSERT_EQ(State(), eBattleState::StartRevive);
    EXPECT_FALSE(DreamPlayerMng::Instance().bag.HaveDreamItem(TplItem::shiziJia));
    // Plays the card without the check that TryPlay makes, as a play would that was already on its
    // way when the player fell.
    BattleActions::PlayCard(&Left(), InHand(kStrike), PlayKind::Paid);

    ReadDialog();
    StepSeconds(1);
    EXPECT_EQ(State(), eBattleState::LeftCtr);
    EXPECT_EQ(Left().Health().GetCurHp(), 5);
    // The first jab of 4 took the 3 health. The other two stay in the hand, because the enemy's
    // round does not go on after the revive.
    EXPECT_EQ(Right().Cards().GetListHandCount(), 2);
    EXPECT_EQ(TryPlay(kStrike), Code::Sus) << "the play that came too late has left no mark";

    EndRound();
    // The item is used up, and a second jab is more than the 5 health can bear, so this fall is
    // final.
    EXPECT_EQ(State(), eBattleState::BattleResult);
}

TEST_F(BattleFlowTest, TheTutorialDealsItsOwnHandsAndNeverLetsThePlayerLose) {
    // The value of Guide is itself JSON inside a string, which is why its quotes are escaped.
    LoadPlayer(R"({"Guide": "{\"curProgress\": 3, \"dicGuideInfo\": {\"Tutorial\": true}}"})");
    Start({.hp = 3}, {.hp = 50, .maxHp = 100, .hand = {kJab}});
    EXPECT_THAT(Ids(Left().Cards().GetListHand()), ElementsAre(kStrike, kStrike, kGuard, kGuard, kGuard));
    EndRound();
    ASSERT_EQ(State(), eBattleState::StartRevive);
    ReadDialog();
    // No item is needed here. Both sides go on with the health they began with, 3 and 50, unlike
    // in the first run's lesson, where both are filled up.
    EXPECT_EQ(Left().Health().GetCurHp(), 3);
    EXPECT_EQ(Right().Health().GetCurHp(), 50);
}

TEST_F(BattleFlowTest, TheFirstRunsLessonStartsOverWithBothSidesHealed) {
    constexpr int kDoubleNext = 18;
    LoadPlayer(R"({"Guide": "{\"curProgress\": 1, \"dicGuideInfo\": {\"Tutorial\": true}}"})");
    DreamPlayerMng& team = BeginTeam();
    team.history.OpenDreamlandEvent(1, eMapEventType::Fighting);
    Start();
    EXPECT_THAT(Ids(Left().Cards().GetListHand()), ElementsAre(kGuard, kGuard, kGuard));

    // The event is opened again before the second battle, so that it counts as the same lesson.
    team.history.OpenDreamlandEvent(1, eMapEventType::Fighting);
    Start({.hp = 3, .maxHp = 20}, {.hp = 50, .maxHp = 100, .hand = {kJab}});
    EndRound();
    ASSERT_EQ(State(), eBattleState::StartRevive);
    ReadDialog();
    EXPECT_EQ(Left().Health().GetCurHp(), 20);
    EXPECT_EQ(Right().Health().GetCurHp(), 100);
    // The lesson deals a different hand after the revive from the three guards it opens with.
    EXPECT_THAT(Ids(Left().Cards().GetListHand()), ElementsAre(kDoubleNext, kStrike, kStrike));
}

TEST_F(BattleFlowTest, AnEnemyThatFellWithThePlayerIsBeatenAfterTheRevive) {
    // The revive comes first whichever side is reported dead. Each pass uses up one item, so each
    // pass adds one.
    for (const bool playerFirst : {true, false}) {
        BeginTeam().bag.AddDreamItem(TplItem::shiziJia, 1);
        Start();
        Left().Health().OpCurHp(0, Change::Set);
        Right().Health().OpCurHp(0, Change::Set);
        Battle().ActorDead(playerFirst);
        ASSERT_EQ(State(), eBattleState::StartRevive);
        // The health was set directly, without a hit to move the bar, and the bar still has to
        // show 0 when the revive starts.
        EXPECT_EQ(screen->leftHealth.shown, 0);
        ReadDialog();
        EXPECT_EQ(State(), eBattleState::BattleResult);
        EXPECT_EQ(Left().Health().GetCurHp(), 100);
    }
}

TEST_F(BattleFlowTest, ATrainedTrapStrikesOnceAndLeavesTheBattle) {
    constexpr int kPoisonTrap = 4003, kFireTrap = 4004;
    for (const int trap : {kTrap, kPoisonTrap, kFireTrap}) {
        for (const bool trained : {false, true}) {
            Start({.hp = 50, .maxHp = 50, .hand = {trap}});
            // An untrained trap goes to the discard pile after it has struck, ready to come back;
            // a trained one is in no pile any more. Of the three, kTrap is the one that takes
            // health at once, 50 - 2 = 48.
            InHand(trap)->SetHaveLevel(trained);
            EndRound();
            EXPECT_EQ(Left().Cards().GetPoolCardCount(eCardPoolType::Giveup), trained ? 0 : 1) << trap;
            EXPECT_EQ(Left().Health().GetCurHp(), trap == kTrap ? 48 : 50);
        }
    }
}

TEST_F(BattleFlowTest, AnEnemyWhoFallsInMidBlowTakesNoMoreAndTheBarShowsWhatHeTook) {
    constexpr int kHit8 = 5002;
    constexpr int kHit14AndDie = 5061;
    constexpr int kMpShield = 2500;
    constexpr int kHalfComesBack = 17;
    // His poison acts before the blow, and before a card that kills.
    AddCard(kOwn, R"("effect1": 103, "target1": 2)");
    for (const int blow : {kHit8, kOwn}) {
        Start({.hp = 3, .maxHp = 100}, {.hp = 5, .hand = {blow}});
        // The false puts the poison on the enemy. Its 9 is more than the 5 health, so the enemy
        // falls before either card takes effect and the player keeps his 3.
        BuffTool::AddBuffPower(TplBuff::Drug, false, 9);
        EndRound();
        EXPECT_EQ(State(), eBattleState::BattleResult);
        EXPECT_EQ(Left().Health().GetCurHp(), 3);
    }

    // The shield takes half of the blow, and gives half of that back.
    Start({.hp = 3, .maxHp = 100, .mp = 9, .faction = eHeroFaction::QiZong, .skills = {kHalfComesBack}},
          {.hp = 2, .hand = {kHit8}});
    // Of the blow of 8 the shield takes 4 and sends 2 back, just the enemy's 2 health. The other 4
    // would have killed the player, who keeps his 3 because the attacker is already down.
    BuffTool::AddBuff(kMpShield, true);
    EndRound();
    EXPECT_EQ(State(), eBattleState::BattleResult);
    EXPECT_EQ(Left().Health().GetCurHp(), 3);

    Start({}, {.hand = {kHit14AndDie}});
    EndRound();
    EXPECT_EQ(State(), eBattleState::BattleResult);
    // The card kills the enemy that plays it, but its 14 damage came before that and must still
    // reach the bar.
    EXPECT_EQ(screen->leftHealth.shown, 100 - 14);
}

TEST_F(BattleFlowTest, TheHitsAfterTheKillingOneMoveNoBar) {
    TplHero::GetTpl(kSwordsman)->lastattack = "skill";  // Of three hits.
    // The card costs the player 8 and deals 40 to an enemy with 5. The 8 may be shown once, so the
    // bar ends at 92, although two more hits of the animation follow the killing one.
    AddCard(kOwn, R"("effect1": 20, "target1": 1, "num1": 8, "effect2": 16, "target2": 2, "num2": 40)");
    Start({.hand = {kOwn}, .figures = {kSwordsman}}, {.hp = 5, .figures = {kBandit}});
    Play(kOwn);
    StepSeconds(1);
    EXPECT_EQ(screen->leftHealth.shown, 92);

    // Harm that arrives after the result must not put a word of immunity on the screen.
    Left().Damage().GetHurtByConDamage(eHurtType::Normal, 5, eActorType::Other);
    EXPECT_FALSE(Shows("免疫"));
}

TEST_F(BattleFlowTest, AFlightOvertakesNeitherAKillingBlowNorARevive) {
    Start({.hand = {kStrike}, .figures = {kSwordsman}}, {.hp = 1, .figures = {kBandit}});
    Right().OpSpecialEffect(eBattleSpecialType::NpcReadRun, false);
    // The enemy leaves a second after it gets the flag. The strike begins with 0.1 seconds to go,
    // so the second runs out while the killing blow is still on its way.
    StepSeconds(0.9f);
    ASSERT_EQ(TryPlay(kStrike), Code::Sus);
    StepUntil([] { return State() != eBattleState::LeftCtr; });
    EXPECT_EQ(State(), eBattleState::BattleResult);

    BeginTeam().bag.AddDreamItem(TplItem::shiziJia, 1);
    Start();
    Right().OpSpecialEffect(eBattleSpecialType::NpcReadRun, false);
    Battle().ActorDead(true);
    // Three seconds are well past the flight's one second, but it is held back during the revive
    // and takes place afterwards.
    StepSeconds(3);
    ReadDialog();
    AwaitState(eBattleState::Escaping);
}

TEST_F(BattleFlowTest, EitherSideMayRunAway) {
    Start({.hand = {kStrike}});
    TryPlay(kStrike);
    Left().WantEscape();
    // The later wish to end the round does not replace the wish to escape, which is carried out
    // once the attack is over.
    Left().WantEndRound(false);
    EXPECT_TRUE(Battle().IsBattling()) << "not in the middle of an attack";
    AwaitState(eBattleState::None);

    Start({}, {.skills = {kRoundArmour}});
    Right().OpSpecialEffect(eBattleSpecialType::NpcReadRun, false);
    StepSeconds(0.7f);
    Right().OpSpecialEffect(eBattleSpecialType::NoIce, false);
    // 1.4 seconds have passed since the flight was ordered, but 0.7 since the other flag changed,
    // and the wait counts from the change. Another 0.5 makes 1.2, enough to leave.
    StepSeconds(0.7f);
    EXPECT_EQ(State(), eBattleState::LeftCtr) << "a change of its flags starts the second anew";
    StepSeconds(0.5f);
    EXPECT_EQ(State(), eBattleState::Escaping);
    StepSeconds(0.5f);
    EXPECT_EQ(State(), eBattleState::None);
}

TEST_F(BattleFlowTest, TheRunActsOnTheOpening) {
    constexpr int kArmourBoon = 5951;  // 12.
    DreamPlayerMng& team = BeginTeam();
    team.effects.SetAutoCard(kArmourBoon);
    Start();
    EXPECT_EQ(Left().Health().GetExtraHp(), 0) << "not for a side without skills";
    // The first battle left the boon unspent, so it is still there for this one. It gives its 12
    // armour and is then cleared.
    Start({.skills = {TplHero::GetTpl(kDasher)->skill}, .suits = {31}});
    EXPECT_EQ(Left().Health().GetExtraHp(), 12);
    EXPECT_EQ(team.effects.GetAutoCard(), 0);
    EXPECT_TRUE(Left().HaveSuit(31));
    EXPECT_NE(Left().GetSuits(0), "");
    EXPECT_EQ(Left().GetSuits(1), "");
}

TEST_F(BattleFlowTest, AnEnemysSkillFiresAtItsTiming) {
    Start({}, {.skills = {kOpeningArmour}});
    EXPECT_EQ(Right().Health().GetExtraHp(), 10);

    Start({}, {.hand = {kBrace}, .skills = {kRoundArmour}});
    EndRound();
    EXPECT_EQ(Right().Health().GetExtraHp(), 3 + 4);
    Right().OpSpecialEffect(eBattleSpecialType::NoSkill, false);
    EndRound();
    // The armour of the last round does not carry over, and with its skills off the enemy gains no
    // new 3.
    EXPECT_EQ(Right().Health().GetExtraHp(), 0);

    Start({.hand = std::vector(5, kStrike)}, {.skills = {kFourthCardCounter}});
    // Cards one to three bring no answer, the fourth costs 4 health, and the fifth does not set it
    // off again.
    for (const int hp : {100, 100, 100, 96, 96}) {
        Play(kStrike);
        EXPECT_EQ(Left().Health().GetCurHp(), hp);
    }

    Start({.hand = std::vector(5, kStrike)}, {.skills = {kFourthCardCounter}});
    Right().OpSpecialEffect(eBattleSpecialType::NoSkill, false);
    for (int i = 0; i < 5; ++i) Play(kStrike);
    EXPECT_EQ(Left().Health().GetCurHp(), 100);

    // Once, when a tenth of its health has gone.
    AddCard(kOwn, R"("timing": 20, "timingTarget": 1, "timingValue": 0.1, "effect1": 16, "target1": 2, "num1": 5)");
    Start({.hand = std::vector(3, kStrike)}, {.skills = {kOwn}});
    // Strikes take 6, 12 and 18 of the enemy's 100. The second passes the tenth and costs the
    // player 5; the third finds the skill already spent.
    for (const int hp : {100, 95, 95}) {
        Play(kStrike);
        EXPECT_EQ(Left().Health().GetCurHp(), hp);
    }
}

TEST_F(BattleFlowTest, AStunnedEnemysSkillDoesNotHoldUpTheBattle) {
    // Begin leaves the opening unplayed, so the stun is in place before the skill's turn comes.
    // The battle must still reach round 1.
    Begin({}, {.skills = {kOpeningArmour}});
    Right().OpSpecialEffect(eBattleSpecialType::EndRoundNow, false);
    Settle();
    EXPECT_EQ(Battle().GetCurRound(), 1);

    Start({}, {.hand = {kJab}, .skills = {kRoundArmour}});
    Right().OpSpecialEffect(eBattleSpecialType::EndRoundNow, false);
    EndRound();
    // The stunned enemy gets its round and its banner, but neither its skill nor its jab holds up
    // the way back to the player.
    EXPECT_THAT(screen->banners, ElementsAre(false, true));
    EXPECT_EQ(Left().Health().GetCurHp(), 100);

    // This one stuns itself as its round starts.
    AddCard(kOwn, R"("timing": 1, "timingTarget": 1, "effect1": 105, "target1": 1)");
    Start({}, {.hand = {kJab}, .skills = {kOwn}});
    EndRound();
    EXPECT_THAT(screen->banners, ElementsAre(false, true));
    EXPECT_EQ(Left().Health().GetCurHp(), 100);
}

TEST_F(BattleFlowTest, RageBelowHalfHealthEndsThePlayersRoundAndTakesTheEnemysNext) {
    AddRagingEnemy(kBrace);
    Start({.hand = std::vector(3, kStrike)}, {.hp = 56,
                                              .maxHp = 100,
                                              .draws = 2,
                                              .hand = {kJab},
                                              .skills = {kOpeningArmour},
                                              .npc = kOwn,
                                              .figures = {kBandit}});
    // The opening armour would soak up the strikes. Without it they take the health from 56 to 50,
    // which is exactly half, and then to 44.
    Right().Health().OpExtraHp(0, Change::Set);
    Play(kStrike);
    EXPECT_FALSE(Right().IsChangingState()) << "exactly half is not enough";

    TryPlay(kStrike);
    EXPECT_EQ(TryPlay(kStrike), Code::AIChanging);
    // Nobody has asked to end the round; the rage does it by itself once the strike is over.
    AwaitState(eBattleState::RightCtr);
    EXPECT_TRUE(Shows("打断了你的回合"));
    EXPECT_TRUE(Shows("暴怒"));
    Settle();
    EXPECT_THAT(screen->plays, ElementsAre(kStrike, kStrike, kBrace));
    // The old hand is gone: the jabs are the two cards drawn from the second deck, and the skill
    // has changed with it.
    EXPECT_THAT(Ids(Right().Cards().GetListHand()), ElementsAre(kJab, kJab));
    EXPECT_EQ(Right().Model()->skills.at(0)->id, kRoundArmour);
    EXPECT_FALSE(Right().IsChangingState());
}

TEST_F(BattleFlowTest, RageInTheEnemysOwnRoundTakesThePlaceOfItsHand) {
    AddRagingEnemy(0);
    AddCard(kOwn, R"("effect1": 16, "target1": 1, "num1": 60)");
    // The id kOwn serves twice, once in the card table and once in the enemy table. The card takes
    // 60 of the enemy's own 100, and the brace behind it is never played.
    Start({}, {.draws = 2, .hand = {kOwn, kBrace}, .skills = {kFourthCardCounter}, .npc = kOwn});
    EndRound();
    EXPECT_THAT(screen->plays, ElementsAre(kOwn, kJab));
    EXPECT_EQ(Battle().GetCurRound(), 3);
}

TEST_F(BattleFlowTest, ARageThatFallsDueBetweenRoundsComesOnlyOnce) {
    AddRagingEnemy(kBrace);
    Start({.draws = 1, .pool = {kStrike}}, {.draws = 1, .hand = {kJab}, .npc = kOwn});
    Left().WantEndRound(true);
    // The health falls to 40 after the player has ended his round and before the enemy's has
    // begun, where both could start the rage.
    Right().Damage().GetHurtByConDamage(eHurtType::Normal, 60, eActorType::Other);
    Settle();
    EXPECT_THAT(screen->plays, ElementsAre(kBrace));
    EXPECT_EQ(BattleActions::CheckPlayCard(&Left(), InHand(kStrike)), Code::Sus);
    EndRound();
    EXPECT_THAT(screen->plays, ElementsAre(kBrace, kJab));
}

TEST_F(BattleFlowTest, ARageThatWaitsForTheEnemysRoundLeavesThePlayerHisOwn) {
    AddRagingEnemy(kBrace);
    const SideSetup player{.draws = 3, .hand = {kStrike}, .pool = std::vector(9, kStrike)};
    const SideSetup enemy{
        .hp = 55, .maxHp = 100, .draws = 1, .hand = {kJab}, .skills = {kFourthCardCounter}, .npc = kOwn};

    // It has ended the round, but the next one is the player's too.
    Start(player, enemy);
    Battle().SetExtraRound();
    Play(kStrike);
    // The extra round draws 3 - 2 = 1 card, and this is it. The waiting rage must not cut that
    // round short, so the count stays at 2 until the player ends it.
    Play(kStrike);
    EXPECT_EQ(Battle().GetCurRound(), 2);
    EXPECT_THAT(screen->plays, ElementsAre(kStrike, kStrike));
    EndRound();
    EXPECT_THAT(screen->plays, ElementsAre(kStrike, kStrike, kBrace));

    // It falls due as the enemy's round is over.
    Start(player, enemy);
    Left().WantEndRound(true);
    AwaitState(eBattleState::RightEndRound);
    // The health is now 45, but the enemy's round is already closing. The rage waits for its next
    // one, and the player can play both strikes in round 3.
    Right().Damage().GetHurtByConDamage(eHurtType::Normal, 10, eActorType::Other);
    Settle();
    Play(kStrike);
    Play(kStrike);
    EXPECT_EQ(Battle().GetCurRound(), 3);

    // No attack is under way whose end would end the round.
    Start(player, enemy);
    Right().Damage().GetHurtByConDamage(eHurtType::Normal, 10, eActorType::Other);
    AwaitState(eBattleState::RightCtr);
}

TEST_F(BattleFlowTest, ASkillThatEndsItsOwnRoundStillShowsWhatItHasDone) {
    constexpr int kStrikeAndDraw = 18;  // 8 damage.
    AddRagingEnemy(kBrace);
    AddCard(kOwn, R"("timing": 8, "timingTarget": 1, "effect1": 16, "target1": 2, "num1": 1, "trigger1": 16)");
    Start({.pool = {kOwn}, .skills = {kStrikeAndDraw}},
          {.hp = 55, .maxHp = 100, .skills = {kFourthCardCounter}, .npc = kOwn});
    UseSkill(0);
    // The skill draws kOwn, whose 1 damage comes before the skill's own 8. Together they bring the
    // 55 to 46 and cause the rage, and both must be seen before the round changes hands.
    EXPECT_THAT(screen->rightHealth.changes, ElementsAre(-1, -8));
    EXPECT_EQ(Battle().GetCurRound(), 3);
}

TEST_F(BattleFlowTest, NeitherARageNorAChoiceFollowsTheResult) {
    AddRagingEnemy(kBrace);
    AddCard(kOwn, R"("effect1": 16, "target1": 1, "num1": 100)");
    Start({}, {.hand = {kOwn}, .skills = {kFourthCardCounter}, .npc = kOwn});
    EndRound();
    StepFrames(3);
    ASSERT_EQ(State(), eBattleState::BattleResult);
    // A blow of 100 passes half health on its way to 0. Death wins, so the enemy keeps its first
    // skill.
    EXPECT_EQ(Right().Model()->skills.at(0)->id, kFourthCardCounter);

    Start({.hand = {kStrike, kGuard}}, {.hp = 6});
    Left().OpSpecialEffect(eBattleSpecialType::SaveHandCard, false);
    TryPlay(kStrike);
    // The round's end, and with it the choice of a card to save, waits for a strike that turns out
    // to kill.
    Left().WantEndRound(false);
    StepFrames(4);
    ASSERT_EQ(State(), eBattleState::BattleResult);
    EXPECT_THAT(screen->choices, IsEmpty());
}

TEST_F(BattleFlowTest, NothingThatWasWaitingOutlivesARevive) {
    // Two items, since the player falls twice below.
    BeginTeam().bag.AddDreamItem(TplItem::shiziJia, 2);
    Start({.hand = {kStrike, kGuard}});
    TryPlay(kStrike);
    Left().WantEscape();
    Left().WantEndRound(false);
    Battle().ActorDead(true);
    ReadDialog();
    // Were the old wishes still there, this play would be refused or the battle left.
    ASSERT_EQ(TryPlay(kGuard), Code::Sus);
    Settle();

    Left().WantEndRound(true);
    ASSERT_EQ(State(), eBattleState::LeftEndRound);
    StepUntil(Unowned([&] { return !screen->banners.empty(); }));
    // The new round's banner is already up here. The fall must cancel what follows it, so the
    // count goes up by the revive's one round and not by two.
    const int round = Battle().GetCurRound();
    Battle().ActorDead(true);
    Battle().DialogFinish();
    AwaitState(eBattleState::LeftCtr);
    Settle();
    EXPECT_EQ(Battle().GetCurRound(), round + 1) << "the banner's end begins no round";
}

TEST_F(BattleFlowTest, FiguresTakeTurnsWalkAsFarAsTheyMustAndReturn) {
    Start({.hand = {kStrike, kStrike, kStrike, kGuard}, .figures = {kSwordsman, kArcher}}, {.figures = {kBandit}});
    TryPlay(kStrike);
    StepUntil(Unowned([&] { return !screen->rightHealth.changes.empty(); }));
    // The swordsman stops his reach of 7 x 30 = 210 short of x = 300, at 90.
    EXPECT_FLOAT_EQ(GetX(Left()), 300 - 7 * 30);
    EXPECT_EQ(Right().Figures().GetFirstOne()->GetAnimState(), eAnimState::Attacked);

    TryPlay(kStrike);
    TryPlay(kStrike);
    bool shot = false;
    // An archer's attack can be over while the shot still flies, so both are waited for. The
    // archer must not leave his place in any frame.
    while (Left().Figures().IsAttacking() || !Scene::FindAll<BulletCtr>().empty()) {
        StepFrames();
        shot |= !Scene::FindAll<BulletCtr>().empty();
        ASSERT_FLOAT_EQ(GetX(Left(), 1), -420);
    }
    EXPECT_TRUE(shot);
    EXPECT_EQ(screen->rightHealth.shown, 100 - 3 * 6);
    EXPECT_FLOAT_EQ(GetX(Left()), -300);
}

TEST_F(BattleFlowTest, EveryStyleOfKillingBlowIsSeen) {
    // An animation without hits cannot be the blow.
    TplHero::GetTpl(kSwordsman)->lastattack = "assassin";
    TplHero::GetTpl(kArcher)->lastattack = "skill";
    for (const int hero : {kSwordsman, kArcher, kDasher, kLeaper}) {
        Start({.hand = {kStrike}, .figures = {hero}}, {.hp = 6, .figures = {kBandit}});
        Play(kStrike);
        EXPECT_EQ(State(), eBattleState::BattleResult) << "hero " << hero;
        // The archer kills from where he stands at -300; the others walk up to 90, even where the
        // animation had to be replaced.
        EXPECT_FLOAT_EQ(GetX(Left()), hero == kArcher ? -300 : 300 - 7 * 30) << "hero " << hero;
    }
}

TEST_F(BattleFlowTest, AnAttackThatIsCutShortIsTakenUpAgain) {
    Start({.figures = {kSwordsman}}, {.hand = {kJab}, .figures = {kBandit}});
    Left().WantEndRound(true);
    StepUntil([] { return Right().Figures().GetFirstOne()->GetAnimState() == eAnimState::Attack; });
    // Another animation breaks off the attack before its hit. The rules have already taken the 4
    // health, so it is the change on the bar that proves the blow was struck after all.
    Right().Figures().PlayAnim(0, eAnimState::Buff);
    Settle();
    EXPECT_THAT(screen->leftHealth.changes, testing::Not(IsEmpty()));
    EXPECT_EQ(Left().Health().GetCurHp(), 96);
    EXPECT_EQ(Battle().GetCurRound(), 3);
}

TEST_F(BattleFlowTest, AReviveCancelsTheShotsInFlight) {
    BeginTeam().bag.AddDreamItem(TplItem::shiziJia, 1);
    Start({.hand = {kStrike}, .figures = {kArcher}}, {.figures = {kBandit}});
    TryPlay(kStrike);
    while (Scene::FindAll<BulletCtr>().empty()) StepFrames();
    Battle().ActorDead(true);
    Battle().DialogFinish();
    Left().Reviving();  // Now, because no sample shot outlasts the fade.
    AwaitState(eBattleState::LeftCtr);
    EXPECT_FALSE(Left().Figures().IsAttacking());
    StepSeconds(2);
    // The strike's damage is in the rules already, but its shot is gone, so the bar never moves.
    EXPECT_THAT(screen->rightHealth.changes, IsEmpty());
    EXPECT_THAT(Scene::FindAll<BulletCtr>(), IsEmpty());
}

TEST_F(BattleFlowTest, TheSkillButtonUsesTheSkillAndThenShowsItsCooldown) {
    Start({.skills = {TplHero::GetTpl(kLeaper)->skill}, .figures = {kLeaper}}, {.figures = {kBandit}});
    const Shared<SkillModel> skill = Left().Model()->skills[0];
    Tap("btnSkill0");
    EXPECT_TRUE(Left().Figures().IsAttacking());
    Settle();
    // After use the button gives way to the cooldown, and a tap on that explains it in place of
    // using the skill again.
    EXPECT_FALSE(Find("btnSkill0"));
    EXPECT_EQ(TextOf("texCdNum"), std::to_string(skill->GetMaxCd(false)));
    Tap("imgSkillCd");
    EXPECT_TRUE(Shows("场战斗后冷却完成"));
}

TEST_F(BattleFlowTest, AHeldSkillButtonExplainsTheSkillAndDoesNotUseIt) {
    Start({.skills = {TplHero::GetTpl(kLeaper)->skill}, .figures = {kLeaper}}, {.figures = {kBandit}});
    const Vec2 finger = Screen::WorldToScreen(Find("btnSkill0")->GetWorldBounds().Center());
    Input::Get().Press(0, finger);
    // Half a second is long enough to count as holding. The explanation stays up while the finger
    // is down, and letting go closes it without using the skill.
    StepSeconds(0.5f);
    EXPECT_TRUE(Find("BattlingPeopleUICtr"));
    Input::Get().Release(0, finger);
    Settle();
    EXPECT_FALSE(Find("BattlingPeopleUICtr"));
    EXPECT_FALSE(Left().Figures().IsAttacking());
    EXPECT_TRUE(Find("btnSkill0"));
}

TEST_F(BattleFlowTest, TheDesertBurnsTwoCardsAndTheSnowFreezesOne) {
    const auto run = DreamMapMng::Instance().Info = MakeShared<DreamInfo>();
    run->Id = 3;
    Start({.hand = {kStrike}});
    // One card is too few for the two that the desert takes, so no choice is offered and the hand
    // stays as it is.
    EXPECT_THAT(screen->choices, IsEmpty());
    Start({.hand = {kStrike, kStrike, kGuard}});
    EXPECT_THAT(Ids(Left().Cards().GetListHand()), ElementsAre(kGuard));

    run->Id = 2;
    // With a single card in the hand there is no doubt which one freezes.
    Start({.hand = {kStrike}});
    EXPECT_EQ(TryPlay(kStrike), Code::IceLimit);
}

}  // namespace
}  // namespace selvarn
