// Stray taps, two fingers at once and a lost connection neither strand the player in a run nor pay twice.

#include <gmock/gmock.h>

#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/run/RunEnd.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetName.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/dreamland/pages/UpgradeUICtr.h"
#include "client/ui/dialogs/KWaitSerUIMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/input/Input.h"
#include "engine/scene/Screen.h"
#include "server/Request.h"
#include "server/Routes.h"
#include "server/TemporaryServer.h"
#include "server/storage/Player.h"
#include "tests/journeys/RunTest.h"
#include "tools/driver/DriverAccount.h"

namespace selvarn {
namespace {

using testing::SizeIs;
using Kind = eMapEventType;

/// A server that leaves it to the test when a refill of the stamina is answered.
server::ServerOptions HoldRefills() {
    // The added route takes BuyApReq and does nothing with it, so a test has to push BuyApRes
    // itself at the moment it wants to try.
    server::ServerOptions options;
    options.addRoutes = [](server::Routes& routes) { routes.On(KNetName::Require::BuyApReq, [](server::Request&) {}); };
    return options;
}

class HastyTapsTest : public RunTest {
protected:
    // Start() runs here already, so a test body begins inside a run and can place or meet events
    // at once.
    HastyTapsTest() : RunTest(HoldRefills()) { Start(); }

    /// Two fingers come down in one frame and lift in the next.
    void TapBoth(const std::string& first, const std::string& second) {
        // Only the first name is waited for, so the second must be on the screen by the time the
        // first one is.
        Run("wait " + first);
        // Both targets are looked up before either finger comes down, so whatever the first press
        // sets off cannot move or hide the second.
        const Vec2 points[] = {Finger::Aim(first).point, Finger::Aim(second).point};
        // Both presses go in before the frame is stepped and both releases before the next step. A
        // step in between would make them two taps in a row, which is a different case.
        for (const int finger : {0, 1}) Input::Get().Press(finger, points[finger]);
        driver.StepFrame();
        for (const int finger : {0, 1}) Input::Get().Release(finger, points[finger]);
        driver.Step(0.1f);
    }
    void TapTwice(const std::string& name) { TapBoth(name, name); }

    /// A shake uncovers the mask at the screen's edge, as these taps just beyond it do.
    void ExpectToStay(const std::string& panel) {
        // The panel gets a second to settle, then one tap beyond each of two opposite corners and
        // the back key. None of the three may close it.
        Run("wait " + panel + "\n step 1");
        for (const Vec2& point : {Vec2(-2), Screen::Size() + 2.0f}) driver.GetFinger().TapAt(point);
        Run("back");
        EXPECT_EQ(Top(), panel);
    }

    /// As a won fight leaves it: the experience is saved, and the map comes back.
    void EarnLevel() {
        // The amount comes from the team's own experience table, and the reconnection test below
        // counts on it to lead to level 2.
        Team().numbers.AddExp(Team().numbers.GetExp()[1]);
        Team().SaveDreamlandPlayerJson();
        RunScreen::Instance().CancelMapEvent();
        Run("step 2");
    }

    /// To the choices after the end screen of a lost run.
    void LoseRun() {
        // Loses a fight and taps the end screen away. The loop at the end runs until the player
        // has no dreamland map any more, so it does not depend on how many taps that screen takes.
        Meet(Kind::Fighting);
        Run("battle lose\n wait MapBattleLoserUICtr/BtnTwo");
        TapTwice("MapBattleLoserUICtr/BtnTwo");
        ExpectToStay("EndDreamlandUICtr");
        while (GamePlayerMng::Instance().dreamlands.GetDreamlandMap()) TapTwice("EndDreamlandUICtr/btnSure");
    }
    void KeepCoins() {
        // Carries on where LoseRun() stops and leads to the screen with btnAgain and btnExit,
        // which the callers tap next.
        Run("tap imgContentBg\n wait itemParent\n tap itemParent/Bottom[3]\n wait btnOne\n tap btnOne\n tap "
            "imgContentBg");
    }

    /// The first of the server's messages frees the screen, and the last of them ends the run.
    void EndRunAndTap(RunEnd::Way way, const std::string& name) {
        Dream().GetEnd().EndDreamGame(way);
        // With the waiting screen hidden, the tap below gets through while the run is still
        // ending. That gap is what the tests using this method are about.
        KWaitSerUIMng::Instance().Hide();
        Run("tap " + name + "\n wait EndDreamlandUICtr/btnSure\n step 1");
        // Had the tap opened anything, it would now lie on top of the end screen or stand in its
        // place.
        EXPECT_EQ(Top(), "EndDreamlandUICtr");
    }

    void Reconnect() { Run("server drop\n wait CommonSureUICtr/BtnOne\n tap CommonSureUICtr/BtnOne\n step 2"); }
};

TEST_F(HastyTapsTest, AStepAndItsEventArePaidOnce) {
    // The event is only placed, not entered, because the step onto its cell is the first thing to
    // be tapped twice.
    const auto cell = PlaceEvent(Kind::Corpse);
    const int food = Team().supplies.GetFood();
    TapTwice(cell->Pos.ToString() + "/btnEventType");
    // With 10 food and a cost of 3, the two taps must leave 7. A step that was paid twice would
    // leave 4.
    EXPECT_EQ(Team().supplies.GetFood(), food - Team().supplies.GetCutFood());

    ExpectToStay("MapEventCorpseUICtr");
    Run("tap imgContentBg\n step 0.5");
    // Two different answers are given in one frame. Only one may count, so the event is finished
    // once and the map is back on top.
    TapBoth("Bottom[2]", "Bottom[1]");
    EXPECT_EQ(cell->EventData->FinshCount, 1);
    ExpectToStay("MapSelectUICtr");
}

TEST_F(HastyTapsTest, ABoxOpensOnceAndItsChooserAnswersOnce) {
    const auto cell = Meet(Kind::TreasureBox);
    Run("tap imgContentBg\n step 0.5");
    TapBoth("Bottom[1]", "Bottom[2]");
    ExpectToStay("BattleFindCardUICtr");
    // The path names the chooser, since the box's own answers are called Bottom too.
    TapBoth("BattleFindCardUICtr/Bottom[1]", "BattleFindCardUICtr/Bottom[2]");
    EXPECT_EQ(cell->EventData->FinshCount, 1);
}

TEST_F(HastyTapsTest, BothEndScreensStayAndOneNewRunBegins) {
    LoseRun();
    EXPECT_THAT(TakeRequests("EndDreamlandReq"), SizeIs(1));

    ExpectToStay("LoserSelectUICtr");
    KeepCoins();
    // The result is dropped on purpose: it clears away the requests made so far, so the count
    // below covers only what btnAgain sends.
    TakeRequests("EnterDreamlandReq");
    TapTwice("btnAgain");
    PassGreeting(driver);
    EXPECT_THAT(TakeRequests("EnterDreamlandReq"), SizeIs(1));

    // Resetting the map is tapped twice as well, and must still lead to the choice that has
    // shaolin in it.
    TapTwice("BtnResetMap");
    Run("wait shaolin");
}

TEST_F(HastyTapsTest, StaminaThatComesAfterTheWayOutBeginsNoRun) {
    LoseRun();
    KeepCoins();
    // The stamina is emptied in the server's record and in the client's model alike, so that the
    // two agree and btnAgain leads to ApLessUICtr instead of a new run.
    driver.GetServer()->EditPlayer(DriverAccount::kName, [](server::Player& player) { player.Ap.Num = 0; });
    GamePlayerMng::Instance().model->Ap->Num = 0;
    Run("wait btnExit");
    // The point is taken before ApLessUICtr opens, so the press further down needs no search for
    // the button.
    const Vec2 exit = Finger::Aim("btnExit").point;
    Run("tap btnAgain\n wait ApLessUICtr/BtnOne");
    TakeRequests("EnterDreamlandReq");
    // This asks for the refill, which HoldRefills() leaves unanswered until the push below.
    driver.GetFinger().Tap("ApLessUICtr/BtnOne");
    // The answer comes in the very frame in which the finger lifts, and after it.
    Input::Get().Press(0, exit);
    driver.StepFrame();
    Input::Get().Release(0, exit);
    Push(KNetName::CallBack::BuyApRes, R"({"BuyApNum": 1})");
    Run("wait MainMenuUICtr");
    // The refill was asked for in order to start again, but the player has chosen the exit by now,
    // so it must not send him into a run.
    EXPECT_THAT(TakeRequests("EnterDreamlandReq"), SizeIs(0));
}

TEST_F(HastyTapsTest, ARunThatIsBeingGivenUpIsNotOfferedAgain) {
    // After the new login the old run is still there, and shaolin is on offer while it is being
    // given up.
    Run("restart\n login\n wait shaolin");
    EndRunAndTap({.leavesScene = false}, "shaolin");
}

TEST_F(HastyTapsTest, NoEventOpensOnceTheRunIsOver) {
    const std::string cell = PlaceEvent(Kind::Hospital)->Pos.ToString() + "/btnEventType";
    // The button is awaited while the run still goes on, so that the later tap finds it in place.
    Run("wait " + cell);
    EndRunAndTap({.isWon = true}, cell);
}

TEST_F(HastyTapsTest, AContractStaysClosedOnceTheRunIsOver) {
    // The contract is put straight into the team's history, which is why the top panel has to be
    // updated by hand before leftTask shows it.
    Team().history.AddTask(MakeShared<MapTaskModel>(1, -1));
    KUISingleton::Instance().GetCurTopPanel()->UpdatePanel();
    Run("wait leftTask/btnInfo");
    EndRunAndTap({.isWon = true}, "leftTask/btnInfo");
}

TEST_F(HastyTapsTest, AReconnectionBeginsALevelUpAnewWithoutItsOpenChooser) {
    EarnLevel();
    ExpectToStay("UpgradeUICtr");
    const auto findCard = MakeShared<MapEventSelectData>();
    findCard->SetEffectType(eMapEventEffectType::Find3Card, 0);
    // The choice is handed to the panel directly instead of waiting for the level-up to offer it.
    // It opens the card chooser, which btnLeave belongs to.
    KUISingleton::Instance().GetCurTopPanel().As<UpgradeUICtr>()->SureInfo(findCard);
    Run("wait btnLeave");

    Reconnect();
    EXPECT_EQ(Top(), "UpgradeUICtr");
    // The level is neither lost nor gained a second time: still 2, with the choice to be made
    // again.
    EXPECT_EQ(Team().numbers.GetLevel(), 2);
    Run("expect-hidden BattleFindCardUICtr");
}

TEST_F(HastyTapsTest, AReconnectionClosesThePagesOfTheOldTeam) {
    // No event is open here, so the equipment page has nothing to keep it and the map must be on
    // top afterwards.
    Run("tap BtnEquip\n wait BtnOther");
    Reconnect();
    EXPECT_EQ(Top(), "MapSelectUICtr");

    Meet(Kind::Cave);
    Run("tap imgContentBg\n step 0.5\n tap Bottom[1]\n wait MapCardsPageUICtr");
    Reconnect();
    EXPECT_EQ(Top(), "MapCardsPageUICtr") << "an event keeps its team";
}

TEST_F(HastyTapsTest, WhatIsBoughtAfterAReconnectionStaysSold) {
    // The position is copied because the cell is looked up anew after the reconnection, on the
    // floor that the run has by then.
    const MapItemPos pos = Meet(Kind::BusinessPeople)->Pos;
    Run("tap imgContentBg\n step 0.5");
    Reconnect();
    Run("tap btnFood\n tap Bottom[1]\n step 2\n tap BtnNo");
    const auto& unsold = Dream().GetFloor().GetMapItemData(pos)->EventData->dicIds;
    // The list may be null, and the line below follows the pointer, so the test has to stop here
    // in that case.
    ASSERT_TRUE(unsold);
    EXPECT_THAT(*unsold->Find(eMapEventEffectType::AddFood), SizeIs(2));
}

}  // namespace
}  // namespace selvarn
