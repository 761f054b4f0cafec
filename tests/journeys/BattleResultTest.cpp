/*
 * Brings a run's battles to their end by victory, defeat, escape or rescue, and checks what the
 * team has gained or lost and which screen follows. The fixture starts the run, an event or the
 * rescue opens the battle, and a script command, a dragged card or a guide event decides it. The
 * lasting results are read from Team(), the fighters from DreamBattleMng. Numbers to compare with
 * are taken before the step that changes them.
 */
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/core/KEventName.h"
#include "client/core/KEventSingleton.h"
#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/run/RunTeam.h"
#include "client/net/records/JsonCardModel.h"
#include "client/screens/battle/BattleCardUICtr.h"
#include "client/screens/battle/MapBattlingUICtr.h"
#include "client/screens/battle/hand/BattleActorLeftUICtr.h"
#include "client/tables/eTplType.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/panels/KUISingleton.h"
#include "tests/client/battle/support/SampleCards.h"
#include "tests/journeys/RunTest.h"
#include "tools/driver/ScreenPlayer.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::SizeIs;

class BattleResultTest : public RunTest {
protected:
    BattleResultTest() { Start(); }
};

TEST_F(BattleResultTest, AWinPaysAtOnceAndItsButtonLeadsThroughACardToTheMap) {
    // This effect pays one food when an event is finished, which is the extra food counted below.
    Team().effects.SetAltarEffect(eMapEventEffectType::FinshEventGetFood);
    const Shared<MapItemData> cell = Meet(eMapEventType::Fighting);
    // A copy, so the promised gold can still be read after the victory, whatever becomes of the
    // event's own data.
    const MapBattteInfo fight = *cell->EventData->BattleInfo;
    const int gold = Team().supplies.GetGold();
    const int food = Team().supplies.GetFood();
    const std::size_t cards = Team().deck.GetAllCards().size();
    Run("battle win\n wait MapBattleWinUICtr");
    // Gold and food are checked while the victory panel still waits for its button, so a payment
    // made only on the tap would fail here.
    EXPECT_EQ(Team().supplies.GetGold(), gold + fight.dropGold);
    EXPECT_EQ(Team().supplies.GetFood(), food + 1);

    Run("wait BtnSure\n tap BtnSure\n wait BattleFindCardUICtr/Bottom[1]\n step 1");
    Run("expect-not 获得了胜利\n tap BattleFindCardUICtr/Bottom[1]\n wait MapSelectUICtr\n expect-hidden "
        "MapBattleWinUICtr");
    EXPECT_THAT(Team().deck.GetAllCards(), SizeIs(cards + 1));
    EXPECT_EQ(cell->EventData->State, eMapEventState::FinishSusNoClick);
}

TEST_F(BattleResultTest, ThePilesAreListedAndAnEscapeWithThePageOpenLeadsBackToTheMap) {
    Team().effects.SetAltarEffect(eMapEventEffectType::CanEscape);
    Meet(eMapEventType::Fighting);
    ScreenPlayer player(driver);
    player.Settle();
    const Ref<BattleActorCtr> side = DreamBattleMng::Instance().Left();
    // No card has been played yet, so the first page counts 0. Its btnOne then turns the same page
    // to the other pile, whose count is compared with the fighter's own.
    Run("tap btnGiveUpPool\n step 1\n expect 卡牌数量:0\n tap MapCardsPageUICtr/btnOne");
    Run(fmt::format("expect 卡牌数量:{}\n tap btnClose\n step 1", side->Cards().GetPoolCardCount(eCardPoolType::Pool)));

    // The escape waits for the blow to end.
    const Shared<JsonCardModel> strike = side->Cards().FindHandCardById(kStrike, 1).at(0);
    player.Settle();
    // The strike is let go just before BtnEscape is tapped, so the escape is asked for while the
    // blow is under way. That leaves time to open the pile page, which must close together with
    // the battle.
    player.DragOut(strike->GetCardUICtr().As<BattleCardUICtr>());
    Run("tap BtnEscape\n tap btnPool\n expect-shown MapCardsPageUICtr\n wait MapSelectUICtr");
    Run("expect-hidden MapCardsPageUICtr\n expect-hidden MapBattlingUICtr");
    EXPECT_FALSE(DreamBattleMng::Instance().IsBattling());
}

TEST_F(BattleResultTest, ALossIsSavedBeforeAnyTapAndSettlesTheRun) {
    Meet(eMapEventType::Fighting);
    // Drops the saves made so far, so that the one counted below can only come from the defeat.
    TakeRequests("SetDreamlandPlayerInfoReq");
    Run("battle lose\n wait MapBattleLoserUICtr\n step 1.1\n expect 查看攻略\n expect-hidden BtnOne");
    EXPECT_EQ(Team().numbers.GetCurHp(), 0);
    // Checked before any button is tapped: the defeat itself sends the save, and sends it once.
    EXPECT_THAT(TakeRequests("SetDreamlandPlayerInfoReq"), SizeIs(1));
    Run("tap @结算\n wait EndDreamlandUICtr");
    EXPECT_THAT(TakeRequests("EndDreamlandReq"), ElementsAre(HasSubstr(R"("Win":false)")));
}

TEST_F(BattleResultTest, ABeatenBossTakesACardAndLeavesATrapOnAMapWithThoseFeatures) {
    constexpr int kGainTrap = 16;
    constexpr int kLoseCard = 24;
    Meet(eMapEventType::Boss);
    Run("battle win\n wait BtnSure");
    // Set after the victory and before the tap, so the fight itself runs without these features
    // and the button's step meets them.
    SetAffixes({kGainTrap, kLoseCard});
    const auto before = Team().deck.GetAllCards();
    Run("tap BtnSure\n expect 失去\n expect-shown BattleFindCardUICtr");
    const auto after = Team().deck.GetAllCards();
    // One card goes and one trap comes, so a deck of 10 would still hold 10. The size alone would
    // also fit a deck that nothing had touched, hence the second check on its contents.
    EXPECT_THAT(after, SizeIs(before.size()));
    EXPECT_NE(after, before);
}

TEST_F(BattleResultTest, ACardInTheRescuesThirdTurnIsPaidButOnlyCallsTheRescuer) {
    Dream().GetTeam().CheckSaveHuoBan();
    DreamBattleMng& battle = DreamBattleMng::Instance();
    ASSERT_TRUE(driver.StepUntil([&] { return battle.IsGameState(eBattleState::LeftCtr); }, 20));
    ScreenPlayer player(driver);
    // Passes turns 1 and 2, which leaves the battle at the start of the third.
    for (int turn = 1; turn < 3; ++turn) {
        ASSERT_TRUE(player.Settle());
        Run("expect-hidden BtnEndRound");
        // The extra health is given anew in each turn, before the enemy's, to carry the fighter
        // through to the third.
        battle.Left()->Health().AddExtraHp(500, Reactions::None);
        // The button for this is hidden during the rescue, so the turn is ended on the fighter
        // directly.
        battle.Left()->WantEndRound(false);
    }
    ASSERT_TRUE(player.Settle());
    // Called for its effect on the hand, not for its result. Once the hand has settled, the strike
    // is taken from the end of the fan.
    battle.Left()->Cards().FindHandCardById(kStrike, 1);
    ASSERT_TRUE(player.Settle());

    const auto screen = KUISingleton::Instance().TryGetUI(KUIName_Dream::MapBattlingUICtr).As<MapBattlingUICtr>();
    const auto strike = ScreenPlayer::GetHand()->GetFan().back();
    // Worked out before the card is played, from the cost that holds at this moment: 3 energy and
    // a cost of 1 would leave 2.
    const int energyLeft =
        battle.Left()->Energy().GetLan() - strike->Card()->GetUseValueHaveActor(battle.Left(), false);
    const int enemyHealth = battle.Right()->Health().GetCurHp();
    EXPECT_TRUE(screen->CanEndRound());
    player.DragOut(strike);
    driver.Step(2);
    // The card's price is gone but the enemy's health is untouched. From now on the turn cannot be
    // ended either, as the rescuer takes over.
    EXPECT_EQ(battle.Left()->Energy().GetLan(), energyLeft);
    EXPECT_EQ(battle.Right()->Health().GetCurHp(), enemyHealth);
    EXPECT_FALSE(screen->CanEndRound());
}

TEST_F(BattleResultTest, TheRescueEndsWithItsLastGuideStepAndNoOther) {
    Team().numbers.SetCurHp(5);
    Meet(eMapEventType::Fighting);
    DreamBattleMng& battle = DreamBattleMng::Instance();
    ASSERT_TRUE(driver.StepUntil([&] { return battle.IsGameState(eBattleState::LeftCtr); }, 20));
    const auto screen = KUISingleton::Instance().TryGetUI(KUIName_Dream::MapBattlingUICtr).As<MapBattlingUICtr>();
    const std::size_t cards = Team().deck.GetAllCards().size();
    const int health = battle.Left()->Health().GetCurHp();
    // Raises the event that reports a finished guide step, so the test needs no tutorial on the
    // screen.
    const auto endStep = [](int step) {
        KEventSingleton::Instance().RunEvent(KEventName::GuideEnd, std::vector{ToInt(eTplType::Tutorial), step});
    };

    // Before the rescue has begun, even the right step must change nothing. If it ended the battle
    // here, the checks further down would fail.
    endStep(KGuideManager::cardEquipId);
    screen->SaveHuoBanPlayAnim();
    // During the rescue, a step other than the last one leaves the battle running and the turn
    // locked.
    endStep(KGuideManager::cardEquipId - 1);
    ASSERT_TRUE(battle.IsBattling());
    EXPECT_FALSE(screen->CanEndRound());

    endStep(KGuideManager::cardEquipId);
    Run("wait MapSelectUICtr");
    // The lock that the rescue put on ending a turn must be lifted again. The reference taken
    // earlier still reaches the screen after the map has come back.
    EXPECT_TRUE(screen->CanEndRound());
    EXPECT_THAT(Team().deck.GetAllCards(), SizeIs(cards + 3));
    // The health measured before the rescue is kept, and the full health of hero 501 is added to
    // it.
    EXPECT_EQ(Team().numbers.GetCurHp(), health + TplHero::GetTpl(501)->hp);
}

}  // namespace
}  // namespace selvarn
