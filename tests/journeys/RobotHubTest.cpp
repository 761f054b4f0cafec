/*
 * Plays the hub of the machine mode: exploring, the finds and fights that come of it, the black
 * fire it costs and the way in and out. Meet and PushEnergy stage on the server's side what would
 * otherwise depend on luck or on half an hour of waiting. The tests then act through the buttons,
 * and count the ExploreReq messages to tell an exploration that was sent from one that the client
 * held back. TakeRequests empties that count, so each check covers the time since the one before.
 */
#include <chrono>
#include <thread>

#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/robot/RobotMng.h"
#include "client/tables/RobotEnums.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/audio/AudioSource.h"
#include "engine/render/Image.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"
#include "server/Request.h"
#include "server/rules/Ledger.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tests/support/TestSound.h"
#include "tools/driver/RobotShortcuts.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

using server::ExploreEvent;
using testing::AllOf;
using testing::Contains;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

class RobotHubTest : public PlayTest {
protected:
    /// The seconds in which a point of black fire comes back.
    static constexpr std::int64_t kPeriod = 1800;

    /// Puts that on the player's way.
    void Meet(int eventType) {
        // The event is stored with the player as well as sent, so that the server knows of it when
        // the client takes it up.
        ActForPlayer([eventType](server::Request& request) {
            const ExploreEvent event = {.EventType = eventType, .HeadId = 1, .Name = "墨七"};
            request.GetPlayer().Explore = event;
            request.Send("ExploreRes", Json::Object({{"ExploreInfo", event}, {"LevelUp", 0}}));
        });
    }
    // Turns the time left into the time of the last point. With 3 seconds to go, LastTime is 1797
    // seconds ago. A negative value puts it back by more than one period, so that several points
    // are due.
    void PushEnergy(int points, std::int64_t secondsToNext = kPeriod) {
        Push("ChangeEnergyRes", fmt::format(R"({{"Energy":{{"Num":{},"MaxNum":4,"RecoveryTime":30,"LastTime":{}}}}})",
                                            points, KApp::GetNowTimeLong() + secondsToNext - kPeriod));
    }
    static std::string GetSight(std::string_view target) {
        return KTool::FindChildRecursive(target)->GetComponent<Image>()->GetSprite()->GetName();
    }
    static std::string GetMusic() {
        const auto sources = Scene::FindAll<AudioSource>();
        // The music is told from other sounds by its looping. Without a looping source the name is
        // empty.
        const auto music = std::ranges::find_if(sources, [](const auto& source) { return source->GetLoop(); });
        return music == sources.end() ? "" : (*music)->GetClip()->GetName();
    }
};

TEST_F(RobotHubTest, APlayerExploresFightsAndComesBack) {
    Run("login");
    // Remembered to check at the end that leaving the hub brings the menu's music back.
    const std::string musicOfMenu = GetMusic();
    Run(R"(tap btnChange
           wait btnAnim
           step 1
           tap btnAnim
           wait RobotMainUICtr/btnExplore
           expect 20/20
           tap btnExplore
           step 1
           expect 19/20)");
    EXPECT_THAT(TakeRequests("ExploreReq"), SizeIs(1));
    EXPECT_NE(GetMusic(), musicOfMenu);

    Meet(ExploreEvent::kFind);
    Run(R"(tap btnLeftInfo
           wait GetNormalRewardUICtr
           step 1
           tap KMask
           wait-gone GetNormalRewardUICtr
           expect-hidden btnLeftInfo)");

    // One fight in four is lost. So few bring no new level, whose popup would cover the hub.
    constexpr int kMostFights = 7;
    // If one fight in four is lost, seven in a row are lost about once in 4^7 = 16384 times.
    bool hasWon = false;
    for (int fight = 0; fight < kMostFights && !hasWon; ++fight) {
        // A fight takes its luck from the server's second: within the same one, the next would end alike.
        if (fight > 0) std::this_thread::sleep_for(std::chrono::seconds(1));
        Meet(ExploreEvent::kMachine);
        Run("step 1\n tap btnLeftInfo\n wait btnChangeTimer\n");
        EXPECT_THAT(TestSound::Playing(),
                    AllOf(Contains("dream_battling_bgsound"), Not(Contains("dream_map_bgsound"))));
        // The fight plays itself, so the wait gets a far longer limit. Winning and losing both end
        // with a BtnSure.
        Run("wait BtnSure 200\n");
        hasWon = Shows("RobotWinUICtr");
        // The event is used up whether the fight was won or lost.
        Run("step 1\n tap BtnSure\n wait RobotMainUICtr/btnExplore\n expect-hidden btnLeftInfo\n");
    }
    EXPECT_TRUE(hasWon);

    // Whoever has run out buys more, and is off at once.
    ActForPlayer(
        [](server::Request& request) { server::Ledger(request).ChargeEnergy(request.GetPlayer().Energy.Num); });
    Run(R"(expect 0/20
           tap btnExplore
           wait ApLessUICtr/BtnOne
           expect 黑火不足
           tap ApLessUICtr/BtnOne
           wait-gone ApLessUICtr
           step 1
           expect 19/20)");
    // The tap without fire opened the purchase and sent nothing. The one request was made by the
    // purchase itself, which also explains 19 instead of 20.
    EXPECT_THAT(TakeRequests("ExploreReq"), SizeIs(1));

    Run(R"(tap btnMachine
           wait MachineUICtr/btnClose
           step 1
           tap MachineUICtr/btnClose
           wait-gone MachineUICtr
           tap RobotMainUICtr/btnClose
           wait MainMenuUICtr/btnChange)");
    EXPECT_EQ(GetMusic(), musicOfMenu);
}

TEST_F(RobotHubTest, WhatWasFoundIsStillThereAfterAVisitToTheArena) {
    Run("login");
    EnterMachineMode(driver);
    Meet(ExploreEvent::kFind);
    Run("tap btnSports\n step 1\n tap RobotMainUICtr/btnClose\n wait MainMenuUICtr/btnChange");
    EnterMachineMode(driver);
    // After the way through the arena and the menu the find lies under btnNowInfo, and can still
    // be taken.
    Run("step 1\n tap btnNowInfo\n wait GetNormalRewardUICtr");
}

TEST_F(RobotHubTest, BlackFireComesBackBeforeThePlayersEyes) {
    Run("login");
    EnterMachineMode(driver);
    // Two points, the third due in 3 seconds. Once it comes, the countdown starts again at 30
    // minutes.
    PushEnergy(2, 3);
    Run(R"(step 0.1
           expect 2/4
           expect 黑火:00:03
           step 3
           expect 3/4
           expect 黑火:30:00)");
    // The last missing point comes after a second. At 4/4 there is nothing to wait for, and the
    // countdown disappears.
    PushEnergy(3, 1);
    Run(R"(step 1.5
           expect 4/4
           expect-not 黑火:)");

    // The point falls due after 2 seconds, while another system is open for 3. Back in the hub it
    // has to be counted, and the countdown to have run on from there, hence 29:5x.
    PushEnergy(0, 2);
    RobotMng::Instance().OpenSys(eRobotSys::Expedition, /*levelUp=*/false);
    Run("step 3\n");
    RobotMng::Instance().OpenSys(eRobotSys::None, /*levelUp=*/false);
    Run(R"(step 0.1
           expect 1/4
           expect 黑火:29:5)");

    // The last point was 2 * 1800 - 5 + 1800 = 5395 seconds ago. That makes two whole periods and
    // 1795 seconds of a third, so two points have come and the next is 5 seconds away.
    PushEnergy(0, 5 - 2 * kPeriod);
    Run("expect 2/4\n expect 黑火:00:0");
}

TEST_F(RobotHubTest, TheFirstActAfterALevelUpShowsTheNewPower) {
    Run("login");
    EnterMachineMode(driver);
    // The level rises on the server alone, so the client shows the old power until the answer to
    // its next act.
    driver.GetServer()->EditPlayer("player", [](server::Player& player) { ++player.Machine.Level; });
    Run("tap btnExplore\n step 1");
    const int power = driver.GetServer()->GetPlayer("player").Machine.power;
    Run(fmt::format("expect-shown RobotMainUICtr/@{}", power));
}

TEST_F(RobotHubTest, ARefusedExplorationLeavesWhatIsThere) {
    Run("login");
    EnterMachineMode(driver);
    Meet(ExploreEvent::kFind);
    // The client still believes it has fire and sends the request, so the refusal comes from the
    // server.
    driver.GetServer()->EditPlayer("player", [](server::Player& player) { player.Energy = {}; });
    Run(R"(tap btnExplore
           step 0.5
           expect 黑火不足
           step 0.5
           tap btnLeftInfo
           wait GetNormalRewardUICtr)");
}

TEST_F(RobotHubTest, ItsNumbersExplainThemselves) {
    Run("login");
    EnterMachineMode(driver);
    Run(R"(tap texMinor
           wait SkillInfoDescUICtr
           expect 从战：从战战魂
           tap KMask
           wait-gone SkillInfoDescUICtr
           tap imgAp
           wait SkillInfoDescUICtr
           expect 黑火：机关甲的主要能源)");
}

TEST_F(RobotHubTest, ANewMapShowsOnceInPlaceOfExploring) {
    Run("login");
    EnterMachineMode(driver);
    auto& shown = KGuideManager::Instance().GetHelpInfo()->guideHave;
    // Both maps count as not yet shown, so each takes the place of one exploration below.
    shown[eTriggerGuideType::Robot4Ji] = shown[eTriggerGuideType::Robot6Ji] = false;
    Run("tap btnExplore\n step 1\n");
    EXPECT_EQ(GetSight("btnLeftInfo"), "mapyuanzheng");
    Run("tap btnExplore\n step 1\n");
    EXPECT_EQ(GetSight("btnNowInfo"), "mapbiwu");
    // The two taps that showed a map sent nothing. The third one explores as usual.
    EXPECT_THAT(TakeRequests("ExploreReq"), IsEmpty());
    Run("tap btnExplore\n step 1\n");
    EXPECT_THAT(TakeRequests("ExploreReq"), SizeIs(1));
}

TEST_F(RobotHubTest, WhoeverLeavesDuringASwingFindsTheHubAtRest) {
    Run("login");
    EnterMachineMode(driver);
    Run("tap btnExplore\n");
    // No time has passed since the tap, so the swing is cut off in its course.
    RobotMng::Instance().OpenSys(eRobotSys::None, /*levelUp=*/false);
    // A swing that was cut off must not leave the button at an odd width.
    EXPECT_EQ(KTool::FindChildRecursive("btnLeftInfo")->GetLocalScale().x, 1);
    Run("tap btnExplore\n step 1\n");
    // The exploration that was cut short had already been sent, and the new one adds the second.
    EXPECT_THAT(TakeRequests("ExploreReq"), SizeIs(2));
}

}  // namespace
}  // namespace selvarn
