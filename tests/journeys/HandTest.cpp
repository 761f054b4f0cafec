// The hand, its choices and the card popups, played with a finger on the real battle screen.

#include <cstdlib>

#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/assets/LoadingMng.h"
#include "client/battle/BattleActions.h"
#include "client/battle/BattleInitData.h"
#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/actors/SideCards.h"
#include "client/battle/triggers/BattleZhenFaCtr.h"
#include "client/core/KEventName.h"
#include "client/core/KEventSingleton.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/game/GamePlayerMng.h"
#include "client/screens/battle/BattleCardUICtr.h"
#include "client/screens/battle/hand/BattleActorLeftUICtr.h"
#include "client/screens/battle/hand/BattleCardUIPool.h"
#include "client/tables/cards/BoardCardRows.h"
#include "client/tables/cards/TplCard.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/cards/BattleCardInfoUICtr.h"
#include "engine/text/Text.h"
#include "server/storage/Player.h"
#include "tests/client/battle/support/AutoPlayer.h"
#include "tests/client/battle/support/BattleSetup.h"
#include "tests/client/battle/support/BattleStage.h"
#include "tests/client/battle/support/SampleCards.h"
#include "tests/client/battle/support/UnseenScreen.h"
#include "tests/journeys/PlayTest.h"
#include "tools/driver/ScreenPlayer.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

// Puts each test on the battle stage without walking there through the menus. Begin deals a chosen
// hand, Start also waits until everything is at rest, and the tests then act through the finger,
// the ScreenPlayer or the battle's own calls. What the fan shows is compared with what the
// battle's model holds.
class HandTest : public PlayTest {
protected:
    // The order matters: the menus are cleared away, the battle's resources are loaded, and the
    // stage is opened only when they are there. The callback writes to a local variable, which is
    // still alive because the driver steps here until it is set or the limit of 30 is reached.
    HandTest() {
        Run("login");
        KUISingleton::Instance().ClearAllGo();
        bool loaded = false;
        KResourceMng::Instance().LoadScenesRes(eSceneType::Dream, Unowned([&] { loaded = true; }), 1);
        driver.StepUntil([&] { return loaded; }, 30);
        LoadingMng::Instance().HideLoading();
        OpenBattleStage(1);
    }

    /// The player draws all of `hand`, and the enemy does nothing.
    void Begin(const std::vector<int>& hand, int energy = 10) {
        // As many draws as the pool has cards, so the whole pool is in the hand and the draw pile
        // is empty. Tests that count cards rely on this.
        const SideSetup left{.ap = energy, .draws = static_cast<int>(hand.size()), .pool = hand, .figures = {1}};
        BeginOnStage(MakeBattle(left, {.figures = {2}}));
    }
    void Start(const std::vector<int>& hand, int energy = 10) {
        Begin(hand, energy);
        player.Settle();
    }
    void EndBattle() {
        // Does nothing when the battle is already over, so loops can call it after every pass.
        if (Battle().IsBattling()) Battle().End(true);
    }
    /// Taps the fan's card at that place, from 1.
    void TapCard(int place) { ASSERT_TRUE(driver.GetFinger().TryTap(Fan().at(place - 1)->GetNode())); }

    static DreamBattleMng& Battle() { return DreamBattleMng::Instance(); }
    static BattleActorCtr& Left() { return *Battle().Left(); }
    static BattleActorLeftUICtr& Hand() { return *ScreenPlayer::GetHand(); }
    static const BattleActorLeftUICtr::Views& Fan() { return Hand().GetFan(); }
    // Lends the views of the cards. The tests watch its count of lent views to see that each one
    // comes back, and the battle panel must exist for it to be found.
    static BattleCardUIPool& Pool() {
        return *KUISingleton::Instance().TryGetUI(KUIName_Dream::MapBattlingUICtr)->GetGo<BattleCardUIPool>("CardPool");
    }
    static std::vector<int> FanIds() {
        std::vector<int> ids;
        for (const auto& view : Fan()) ids.push_back(view->Card()->GetTid());
        return ids;
    }

    ScreenPlayer player{driver};
};

TEST_F(HandTest, TheFanSpreadsOverFortyDegreesAtMost) {
    // With the fan symmetric, two cards stand 8 degrees apart and five do too: 4 x 8 = 32, half of
    // it to the left, which is 16. Ten at that distance would need 72 degrees, so they close up to
    // 4 each: 9 x 4 = 36, and 18 to the left.
    for (const auto& [count, leftmost] : {std::pair{1, 0.0f}, {2, 4.0f}, {5, 16.0f}, {10, 18.0f}}) {
        Start(std::vector(count, kStrike));
        ASSERT_EQ(std::ssize(Fan()), count);
        EXPECT_NEAR(Fan().front()->GetNode()->GetLocalRotation(), leftmost, 0.01f);
        // The cards lie on a circle of radius 900, and the factor turns degrees into radians. At
        // 16 degrees x is about -248.
        EXPECT_NEAR(Fan().front()->GetNode()->GetLocalPosition().x, -900 * std::sin(leftmost * 0.0174533f), 0.1f);
        EXPECT_EQ(Fan().back()->GetNode()->GetName(), "CardItem_" + std::to_string(count));
        EndBattle();
    }
}

TEST_F(HandTest, OnlyACardThatIsLetGoMoreThanTwentyPixelsUpIsPlayed) {
    // One point of energy pays for a single card, which the last part of the test needs.
    Start({kStrike, kGuard}, 1);
    // The place of release counts, not the highest point. The first drag ends 18 up, and the
    // second goes up 200 but comes back 195, so it ends only 5 up. Both leave the card in the
    // hand.
    Run("drag CardItem_1 0 18\n step 0.3\n hold CardItem_1\n move 0 200\n move 0 -195\n release");
    player.Settle();
    EXPECT_THAT(FanIds(), ElementsAre(kStrike, kGuard));

    // 24 is past the limit of 20, so the strike is played and the enemy loses health.
    Run("drag CardItem_1 0 24");
    player.Settle();
    EXPECT_THAT(FanIds(), ElementsAre(kGuard));
    EXPECT_LT(Battle().Right()->Health().GetCurHp(), 100);

    // The guard is pulled far enough, but the energy went with the strike. The screen says so and
    // the card returns to the fan.
    Run("drag CardItem_1 0 200\n step 0.2\n expect 怒气不足");
    player.Settle();
    EXPECT_THAT(FanIds(), ElementsAre(kGuard));
}

TEST_F(HandTest, AHeldCardTellsItsTextAndASlideSwitchesIt) {
    Start({kStrike, kGuard});
    // The text must not flash up at a short touch: after 0.1 seconds it is still hidden, after 0.9
    // it shows. Sliding 130 to the right brings the finger to the neighbour, whose text takes over
    // without a new wait.
    Run("hold CardItem_1\n step 0.1\n expect-hidden BattleCardInfoShowUICtr\n step 0.8");
    Run("expect-shown BattleCardInfoShowUICtr/@" + Fan()[0]->Card()->GetName() + "\n move 130 0\n step 0.15");
    Run("expect-shown BattleCardInfoShowUICtr/@" + Fan()[1]->Card()->GetName());
    Run("release\n step 0.2\n expect-hidden BattleCardInfoShowUICtr");
    // Neither card was played by the holding and sliding.
    EXPECT_EQ(Left().Cards().GetListHandCount(), 2);
}

TEST_F(HandTest, ACardMayLeaveBeforeItHasArrivedAndAnEndedBattleKeepsNoView) {
    Start({kStrike});
    // Adds four cards to the hand. The next lines send three of them away at once, in three
    // different ways, while their views are still on the way in.
    const CardList found = Left().Cards().FindHandCardByIds({kGuard, kGuard, kStrike, kStrike}, eCardSpeicalType::None);
    Left().Cards().GiveUpCard(found[0]);
    Left().Cards().RemoveHandCard(found[1], {.leavesBattle = true});
    BattleActions::PlayCard(&Left(), found[2], PlayKind::Queued);
    player.Settle();
    // The strike from the start and the one found card that was left alone remain, and just their
    // two views are still lent.
    EXPECT_THAT(FanIds(), ElementsAre(kStrike, kStrike));
    EXPECT_EQ(Pool().GetLentCount(), 2);

    // The same with the battle ending at every stage of those flights, and the next beginning at once.
    for (float seconds = 0.05f; seconds < 1.5f; seconds += 0.2f) {
        const CardList more = Left().Cards().FindHandCardByIds({kGuard, kGuard, kStrike}, eCardSpeicalType::None);
        Left().Cards().GiveUpCard(more[0]);
        Left().Cards().RemoveHandCard(more[1], {.leavesBattle = true});
        BattleActions::PlayCard(&Left(), more[2], PlayKind::Queued);
        // Stops the flights at eight moments, from 0.05 to 1.45 seconds, so that the battle ends
        // during different stages of them.
        driver.Step(seconds);
        EndBattle();
        // The end of a battle must take back the flying views too. One that was missed could turn
        // up in the fan of the battle that begins in the next line.
        EXPECT_EQ(Pool().GetLentCount(), 0) << seconds;
        Start({kStrike, kGuard});
        EXPECT_THAT(FanIds(), ElementsAre(kStrike, kGuard)) << seconds;
    }
}

TEST_F(HandTest, TheRoundMayBeEndedInMidAttackWithCardsStillInFlight) {
    Start({kStrike, kStrike, kGuard});
    // The drag does not wait for the attack to finish, and the next line makes sure that it is
    // still running.
    player.DragOut(Fan()[0]);
    ASSERT_TRUE(Left().Figures().IsAttacking());
    Run("tap BtnEndRound\n expect-hidden BtnEndRound");
    // The round is already being ended, so the guard may no longer be played: it gives no extra
    // health.
    player.DragOut(Fan().back());
    EXPECT_EQ(Left().Health().GetExtraHp(), 0);
    player.Settle();
    // The player's rounds are the odd ones. Round 2 was the enemy's.
    EXPECT_EQ(Battle().GetCurRound(), 3);
    // No card got lost between its flight and the piles.
    EXPECT_EQ(Left().Cards().GetAllCardsCount(), 3);
}

TEST_F(HandTest, AFiredFormationIsShownAndThenDiscarded) {
    Start({kFormation});
    player.DragOut(Fan()[0]);
    Run("step 1\n tap ZhenFaSelectUICtr/btn1\n step 0.2");
    // Makes the formation go off at once instead of waiting for its condition.
    Left().GetTrigger().GetNewAllZhenFa().at(0)->RemoveSelf(true);
    // The card is shown for a while at the waiting place. When that is over its view must be back
    // in the pool, and the card itself among the discarded ones.
    Run("step 0.9\n expect-shown ZhenFaWait/CardItem\n step 1");
    EXPECT_EQ(Pool().GetLentCount(), 0);
    player.Settle();
    EXPECT_EQ(Left().Cards().GetPoolCardCount(eCardPoolType::Giveup), 1);
}

TEST_F(HandTest, ATapThatSlipsPastTheScreensEdgeDoesNotCloseTheBattle) {
    Start({kStrike});
    // As when a blow has shaken the screen aside.
    KUISingleton::Instance().GetCurTopPanel()->GetNode()->SetLocalX(10);
    // The panel has moved 10 to the right, so a press at 2 from the left edge finds nothing of the
    // battle beneath it. The battle's panel must still be there afterwards.
    driver.GetFinger().PressAt({2, 400});
    driver.GetFinger().Release();
    Run("expect-shown CardItem_1");
}

TEST_F(HandTest, ChoicesWaitTheirTurnAndKeepTheirLimits) {
    Start({kStrike, kGuard, kFormation, kStrike});
    // Three choices are asked for at once. Only the first shows, and each of the others comes up
    // when the one before it is confirmed.
    Battle().PlayerStartSelectCard(eSelectCardType::Burn2Cards, 0);
    Battle().PlayerStartSelectCard(eSelectCardType::Upgrade, 0);
    Battle().PlayerStartSelectCard(eSelectCardType::Copy, ToInt(eCardType::ZhenFa));
    // Two cards are required, so confirming with none leaves the choice open.
    Run("tap SelectCardUICtr/btnSure\n step 0.2\n expect 请选择2手牌");
    // The third pushes the first back, to the right end.
    for (int i = 0; i < 3; ++i) {
        // Always the leftmost card, since a chosen card leaves the fan. The first strike and the
        // guard go, then the formation takes the first strike's place, and that strike returns
        // behind the other one. Two strikes remain, and the guard and the formation are burned.
        TapCard(1);
        driver.Step(0.2f);
    }
    EXPECT_THAT(FanIds(), ElementsAre(kStrike, kStrike));
    // Unlike the burning, this choice may be skipped, and the button says so as long as no card is
    // chosen.
    Run("tap SelectCardUICtr/btnSure\n expect 将其升级\n expect 跳过");
    player.Settle();
    EXPECT_EQ(Left().Cards().GetAllCardsCount(), 2);

    TapCard(1);
    Run("step 0.2\n tap SelectCardUICtr/btnSure\n expect 将其复制\n step 0.2");
    // The upgraded card has come back at the right end of the fan.
    EXPECT_TRUE(Fan().back()->Card()->GetHaveLevel());
    // A strike is no formation, so the tap does not choose it and the request stays on the screen.
    // With no card that fits, the button closes the choice, and the hand can be played again.
    TapCard(1);
    Run("step 0.2\n expect 请选择:阵法牌\n tap SelectCardUICtr/btnSure\n expect-hidden SelectCardUICtr");
    player.DragOut(Fan().front());
    EXPECT_EQ(Left().Cards().GetListHandCount(), 1);
}

TEST_F(HandTest, ChosenCardsAreCopiedDiscardedExchangedOrRemoved) {
    Start({kStrike, kGuard, kFormation});
    // Always picks from the left, one card after another, then confirms and waits for rest. The
    // expected hands below follow from that.
    const auto choose = [this](eSelectCardType kind, int count) {
        Battle().PlayerStartSelectCard(kind, 0);
        for (int i = 0; i < count; ++i) {
            TapCard(1);
            driver.Step(0.2f);
        }
        Run("tap SelectCardUICtr/btnSure");
        player.Settle();
    };
    // Upgraded beforehand, to show that the copy takes the level along. The original returns to
    // the right end and the copy lies behind it, as the fourth card.
    Fan()[0]->Card()->UpgradeLevel();
    choose(eSelectCardType::Copy, 1);
    EXPECT_THAT(FanIds(), ElementsAre(kGuard, kFormation, kStrike, kStrike));
    EXPECT_TRUE(Fan()[3]->Card()->GetHaveLevel());

    // Removing takes the guard out of the battle, so the discard pile stays empty. Giving up the
    // formation puts it there, so the pile then holds one.
    choose(eSelectCardType::RemoveCard, 1);
    EXPECT_EQ(Left().Cards().GetPoolCardCount(eCardPoolType::Giveup), 0);
    choose(eSelectCardType::GiveUp, 1);
    EXPECT_THAT(FanIds(), ElementsAre(kStrike, kStrike));
    EXPECT_EQ(Left().Cards().GetPoolCardCount(eCardPoolType::Giveup), 1);

    // Both strikes join the formation in the discard pile. The draw pile is empty, so these three
    // are shuffled back and two of them are drawn, which leaves nothing discarded.
    choose(eSelectCardType::GiveUpAndAdd, 2);
    EXPECT_EQ(Left().Cards().GetListHandCount(), 2);
    EXPECT_EQ(Left().Cards().GetPoolCardCount(eCardPoolType::Giveup), 0) << "drawing them took a reshuffle";
}

TEST_F(HandTest, AChoiceFromAnEmptyHandBlocksNothing) {
    Start({});
    Battle().PlayerStartSelectCard(eSelectCardType::GiveUp, 0);
    // Gives the player a card after the choice was asked for. If that choice were still waiting,
    // the card could not be played.
    Left().Cards().FindHandCardById(kStrike, 1);
    player.Settle();
    player.DragOut(Fan().at(0));
    EXPECT_EQ(Left().Cards().GetListHandCount(), 0);
}

TEST_F(HandTest, TheRoundEndsAfterTheLastWaitingChoiceAndEachKeepsItsOwnPower) {
    Start({kStrike, kGuard});
    // With this effect, ending the round first asks which card to keep. The test adds two more
    // choices behind that one, and all three must be answered before the round ends.
    Left().OpSpecialEffect(eBattleSpecialType::SaveHandCard, false);
    const Shared<JsonCardModel> kept = Fan()[1]->Card();
    Run("tap BtnEndRound");
    Battle().PlayerSelectCardAddPower(0, CardModel::GetShiBeiEffect(eCardSpecialPower::GuYou));
    Battle().PlayerSelectCardAddPower(0, CardModel::GetShiBeiEffect(eCardSpecialPower::XunHuan));
    Run("expect 将其保留");
    for (int choice = 0; choice < 2; ++choice) {
        // A chosen card returns to the right end, so the guard is at place 2 both times. The first
        // pass keeps it and the second gives it the first power. After each the screen already
        // asks for the next choice.
        TapCard(2);
        Run("step 0.2\n tap SelectCardUICtr/btnSure\n step 0.2\n expect 请选择卡牌:给予");
    }
    EXPECT_TRUE(kept->HaveBattleEffect(eCardSpecialPower::GuYou));
    // The second power still waits for its own choice. If the two shared one value, the guard
    // would have the wrong power by now.
    EXPECT_FALSE(kept->HaveBattleEffect(eCardSpecialPower::XunHuan));
    EXPECT_EQ(Battle().GetCurRound(), 1);

    // Confirmed without a card, so the last power goes to none and the round can end.
    Run("tap SelectCardUICtr/btnSure");
    player.Settle();
    EXPECT_EQ(Battle().GetCurRound(), 3);
    // The very same card is in the hand in the player's next round, not a new one of its kind.
    EXPECT_EQ(Fan().at(0)->Card(), kept);
}

TEST_F(HandTest, ACardToKeepIsAskedForOnceEvenInMidAttackAndNeverOfOneWhoEscapes) {
    for (const bool escapes : {false, true}) {
        Start({kStrike, kStrike, kGuard, kGuard});
        Left().OpSpecialEffect(eBattleSpecialType::SaveHandCard, false);
        player.DragOut(Fan()[0]);
        // The second strike is dragged out while the first still attacks, so the attacks last long
        // enough for the round to be ended during them.
        player.DragOut(Fan()[0]);
        if (escapes) {
            Left().WantEscape();
            Left().WantEndRound(false);
        } else {
            Run("tap BtnEndRound");
            // Two guards are left after the strikes, and the second one is kept.
            TapCard(2);
            Run("tap SelectCardUICtr/btnSure");
        }
        ASSERT_TRUE(Left().Figures().IsAttacking());
        // Settle returns true when the battle goes on to the player's next turn, and false for the
        // one who escapes. If the question came twice, nobody would answer it here.
        EXPECT_EQ(player.Settle(), !escapes);
        if (!escapes) {
            EXPECT_EQ(Battle().GetCurRound(), 3);
        }
        EndBattle();
    }
}

TEST_F(HandTest, NoChoiceOutlivesItsRound) {
    Start({kStrike, kGuard});
    // Neither of the two is answered before the round ends.
    for (int choice = 0; choice < 2; ++choice) Battle().PlayerStartSelectCard(eSelectCardType::Copy, 0);
    Left().WantEndRound(false);
    player.Settle();
    ASSERT_EQ(Battle().GetCurRound(), 3);
    Battle().PlayerStartSelectCard(eSelectCardType::Upgrade, 0);
    TapCard(1);
    // A copy choice left from the first round would come up as soon as this one is confirmed. The
    // chooser must be gone instead.
    Run("step 0.2\n tap SelectCardUICtr/btnSure\n step 0.2\n expect-hidden SelectCardUICtr");
}

TEST_F(HandTest, AStunnedPlayerMayStillKeepACardAndIsOfferedNoEndOfHisRound) {
    // The assertion inside leaves only this function, so the test itself runs on after a failure.
    const auto await = [this](eBattleState state) {
        ASSERT_TRUE(driver.StepUntil([state] { return Battle().IsGameState(state); }, 20));
    };
    for (const bool keeps : {false, true}) {
        Start({kStrike, kGuard});
        if (keeps) Left().OpSpecialEffect(eBattleSpecialType::SaveHandCard, false);
        Left().WantEndRound(false);
        await(eBattleState::RightCtr);
        // Given during the enemy's turn, so that it meets the player's next round, which then ends
        // without his doing.
        Left().OpSpecialEffect(eBattleSpecialType::EndRoundNow, false);
        if (keeps) {
            // The choice of a card still comes in this round, but the button to end it must not
            // show meanwhile.
            Run("wait SelectCardUICtr\n step 1\n expect-hidden BtnEndRound");
            TapCard(1);
            Run("step 0.2\n expect 确定\n tap SelectCardUICtr/btnSure");
        }
        await(eBattleState::LeftEndRound);
        await(eBattleState::RightCtr);
        Run("expect-hidden BtnEndRound");
        EndBattle();
    }
}

TEST_F(HandTest, FormationsAreCountedInTurnAndAQuickPickClosesTheChooser) {
    Start({kFormation});
    const auto row = TplCardFormation::GetTpl(kFormation);
    // Opens the chooser for the first formation. The call that follows asks for a second one
    // before the first has been answered.
    player.DragOut(Fan()[0]);
    // Still during the chooser's entrance.
    Battle().UICtr()->OpenZhenFa(MakeShared<CardModel>(kFormation), &Left());
    Run("tap ZhenFaSelectUICtr/btn2\n tap ZhenFaSelectUICtr/btn1\n expect-hidden ZhenFaSelectUICtr");
    ASSERT_EQ(Left().GetTrigger().GetZhenFaCount(), 2);
    // The first tap was btn2, one interval above the minimum, and belongs to the first formation.
    // The second tap gives the other one the minimum itself.
    EXPECT_EQ(Left().GetTrigger().GetNewAllZhenFa()[0]->GetNum(), row->numMin + row->numInterval);
    EXPECT_EQ(Left().GetTrigger().GetNewAllZhenFa()[1]->GetNum(), row->numMin);

    // A strike has no row among the formations. This must end in a logged error and not in an open
    // chooser.
    Battle().UICtr()->OpenZhenFa(MakeShared<CardModel>(kStrike), &Left());
    EXPECT_ANY_THROW(driver.ThrowLoggedError());
    EXPECT_TRUE(TestLog::TakeError("no formation row"));
    Run("expect-hidden ZhenFaSelectUICtr");
}

TEST_F(HandTest, TheDriverFightsABattleOutAndNoticesAWrongNumber) {
    Start({kStrike, kStrike, kGuard});
    // Changes the energy behind the screen's back, so texPower still shows the old number. The
    // fight compares the two and must name that text in its error.
    Left().Model()->CurAp += 1;
    EXPECT_THAT([&] { Run("fight"); }, testing::ThrowsMessage<Error>(testing::HasSubstr("texPower")));
    EndBattle();

    BeginOnStage(MakeBattle({.draws = 2, .pool = {kStrike, kStrike}, .figures = {1}}, {.hp = 20, .figures = {2}}));
    Run("fight");
    EXPECT_EQ(output.str(), "won\n");
}

// A way of playing that is tried over several battles: the speed of the battle, the pace of the
// player and how clumsily he begins.
struct Habit {
    const char* name;
    bool doubleSpeed;
    ScreenPlayer::Pace pace;
    /// Random touches before it plays properly.
    int fumbles;
};

// GoogleTest finds this function by its name and prints a parameter through it. Without it, the
// bytes of the struct would appear.
void PrintTo(const Habit& habit, std::ostream* out) { *out << habit.name; }

/// `SELVARN_SCREEN_BATTLES` asks for more battles than the usual few.
class WholeBattlesTest : public HandTest, public testing::WithParamInterface<Habit> {};

TEST_P(WholeBattlesTest, TheScreenAtRestShowsTheRulesNumbersAndEveryBattleEnds) {
    const char* wanted = std::getenv("SELVARN_SCREEN_BATTLES");
    const int count = wanted ? std::atoi(wanted) : 2;
    const Habit habit = GetParam();
    KGameSetupSingleton::Instance().setBattleSpeedUp(habit.doubleSpeed);
    // Serves here only to draw battles from a seed. The fights themselves are played by a
    // ScreenPlayer on the real screen.
    AutoPlayer battles(UnseenScreen::Install(), {.figures = true});
    Battle().UseScreen({});
    for (int i = 0; i < count; ++i) {
        // Keeps the seeds of the four habits apart: the double speed adds 1, the hasty pace adds
        // 2, and each battle moves on by 4. The second battle of the clumsy player at double speed
        // has 4 + 1 + 2 = 7.
        const int seed = i * 4 + (habit.doubleSpeed ? 1 : 0) + (habit.pace == ScreenPlayer::Pace::Hasty ? 2 : 0);
        BeginOnStage(battles.DrawBattle(seed));
        // The player takes the same seed as the battle, so the seed printed at a failure repeats
        // both the cards and the touches.
        ScreenPlayer seeded(driver, seed);
        // An error is noted and the loop goes on with the next seed. The fumbling alone may
        // already have ended the battle, hence the question before the fight.
        EXPECT_NO_THROW({
            seeded.Fumble(habit.fumbles);
            if (Battle().IsBattling()) seeded.Fight(habit.pace);
        }) << "seed "
           << seed;
        EndBattle();
        EXPECT_EQ(Pool().GetLentCount(), 0) << "seed " << seed;
    }
}

INSTANTIATE_TEST_SUITE_P(Habits, WholeBattlesTest,
                         testing::Values(Habit{"Patient", false, ScreenPlayer::Pace::Patient, 0},
                                         Habit{"PatientAtDoubleSpeed", true, ScreenPlayer::Pace::Patient, 0},
                                         Habit{"Clumsy", false, ScreenPlayer::Pace::Hasty, 150},
                                         Habit{"ClumsyAtDoubleSpeed", true, ScreenPlayer::Pace::Hasty, 150}),
                         [](const auto& habit) { return habit.param.name; });

class CardPopupTest : public PlayTest {
protected:
    /// Beside all that the popup shows.
    void TapOutside() {
        driver.GetFinger().PressAt({20, 20});
        driver.GetFinger().Release();
    }
};

TEST_F(CardPopupTest, FragmentsTeachACardAndRaiseItsStarWhileTheyLast) {
    constexpr int kUnowned = 123;
    constexpr int kFragments = kUnowned + TplCard::CardItemAdd;
    Run("login");
    // The fragments are sized for two steps and a rest: 65 - 20 = 45, 45 - 40 = 5, and the third
    // step would cost 80. They are put in at the server, so the client learns of them only at the
    // next login.
    driver.GetServer()->EditPlayer(
        "player", [&](server::Player& player) { player.Items[kFragments] = {.Tid = kFragments, .Num = 20 + 40 + 5}; });
    Run("restart\n login");
    std::erase(KGuideManager::Instance().GetHelpInfo()->getCards, kUnowned);
    int starred = 0;
    // Counts only the raises for this card, by adding 1 or 0.
    KEventSingleton::Instance().AddEvent(
        KEventName::cardUpgradeStar,
        KEventSingleton::ValueListener(Unowned([&starred](const Value& id) { starred += id.As<int>() == kUnowned; })));
    const auto card = MakeShared<JsonCardModel>(kUnowned, 0);

    // The same button first teaches the card and then raises its star. The name is hidden only
    // until the card has been learned, and both times the popup shows what is new before it may be
    // closed.
    for (const char* before : {"expect 拓印\n expect 65/20\n expect 未知武学", "expect 突破\n expect 45/40"}) {
        BattleCardInfoUICtr::ShowInfoNormal(card, {.showNext = BattleCardInfoUICtr::kNextStar, .canUpgrade = true});
        Run(std::string("step 1\n") + before + "\n tap btnUpgrade\n step 1\n expect-shown goNew\n expect-not 未知武学");
        TapOutside();
        // The popup does not vanish with the tap but closes within the next 0.4 seconds.
        Run("expect-shown BattleCardInfoUICtr\n step 0.4\n expect-hidden BattleCardInfoUICtr");
    }
    EXPECT_EQ(starred, 2);

    BattleCardInfoUICtr::ShowInfoNormal(card, {.showNext = BattleCardInfoUICtr::kNextStar, .canUpgrade = true});
    // Takes away the requests of the first two steps. The same call below then speaks for the
    // third tap alone, which must be refused without asking the server.
    TakeRequests("UpgradeCardStarReq");
    Run("step 1\n expect 5/80\n tap btnUpgrade\n step 0.2\n expect 数量不足");
    EXPECT_THAT(TakeRequests("UpgradeCardStarReq"), testing::IsEmpty());
    // After the new login the star comes from the server, so both steps were really stored there.
    Run("restart\n login");
    EXPECT_EQ(GamePlayerMng::Instance().cards.GetCard(kUnowned)->GetStar(), 2);
}

TEST_F(HandTest, ThePopupPreviewsAnUpgradeWhileHeldAndThenCarriesItOut) {
    Start({kStrike});
    const Shared<JsonCardModel> card = Fan()[0]->Card();
    std::vector<std::string> messages;
    const auto done = [&](const Shared<JsonCardModel>&, const std::string& message) { messages.push_back(message); };
    const auto popup =
        BattleCardInfoUICtr::ShowInfo(Fan()[0], {.showNext = BattleCardInfoUICtr::kNextLevel, .have = true});
    popup->ShowExtraInfo(eCardPageType::UpgradeLevel, Unowned(done), 0);
    // Remembers the text without the preview, to compare it once the button is released.
    const std::string plain = popup->GetTex("TexInfo1")->GetText();

    EXPECT_EQ(popup->GetGo("imgInfoMask")->GetSize().x, 0);
    // The preview lasts only as long as the finger stays down. The changed values are marked by
    // their colour, and the card itself keeps its level.
    Run("step 1\n hold btnNext");
    EXPECT_EQ(popup->GetGo("imgInfoMask")->GetSize().x, 360) << "the text has unrolled";
    EXPECT_THAT(popup->GetTex("TexInfo1")->GetText(), testing::HasSubstr("#59E800FF"));
    Run("release");
    EXPECT_EQ(popup->GetTex("TexInfo1")->GetText(), plain);
    EXPECT_FALSE(card->GetHaveLevel());

    // This button does carry the upgrade out. It closes the popup, raises the level of the card in
    // the hand and calls back exactly once, with a message that names the card.
    Run("tap btnExtra\n expect-hidden BattleCardInfoUICtr");
    EXPECT_TRUE(card->GetHaveLevel());
    EXPECT_THAT(messages, ElementsAre(testing::HasSubstr(card->GetName())));
}

}  // namespace
}  // namespace selvarn
