#include "client/core/KApp.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/robot/RobotEnums.h"
#include "client/robot/RobotMng.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "server/Request.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tools/driver/RobotShortcuts.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

using server::ExploreEvent;
using testing::SizeIs;

class RobotHubTest : public PlayTest {
protected:
    /// Puts that on the player's way.
    void Meet(int eventType) {
        ActForPlayer([eventType](server::Request& request) {
            const ExploreEvent event = {.EventType = eventType, .HeadId = 1, .Name = "墨七"};
            request.GetPlayer().Explore = event;
            request.Send("ExploreRes", Json::Object({{"ExploreInfo", event}, {"LevelUp", 0}}));
        });
    }
    void PushEnergy(int points, std::int64_t secondsToNext) {
        constexpr int kMinutes = 30;
        const std::int64_t last = KApp::GetNowTimeLong() + secondsToNext - kMinutes * 60;
        Push("ChangeEnergyRes", fmt::format(R"({{"Energy":{{"Num":{},"MaxNum":4,"RecoveryTime":{},"LastTime":{}}}}})",
                                            points, kMinutes, last));
    }
    static bool Shows(std::string_view name) { return !Sight().Find(name).empty(); }
};

TEST_F(RobotHubTest, APlayerExploresFightsAndComesBack) {
    Run(R"(login
           tap btnChange
           wait btnAnim
           step 1
           tap btnAnim
           wait RobotMainUICtr/btnExplore
           expect 20/20
           tap btnExplore
           step 1
           expect 19/20)");
    EXPECT_THAT(TakeRequests("ExploreReq"), SizeIs(1));

    Meet(ExploreEvent::kFind);
    Run(R"(tap btnLeftInfo
           wait GetNormalRewardUICtr
           step 1
           tap KMask
           wait-gone GetNormalRewardUICtr
           expect-hidden btnLeftInfo)");

    // One fight in four is lost.
    constexpr int kMostFights = 12;
    bool hasWon = false;
    for (int fight = 0; fight < kMostFights && !hasWon; ++fight) {
        Meet(ExploreEvent::kMachine);
        Run("step 1\n tap btnLeftInfo\n wait BtnSure 200\n");
        hasWon = Shows("RobotWinUICtr");
        Run("step 1\n tap BtnSure\n wait RobotMainUICtr/btnExplore\n expect-hidden btnLeftInfo\n");
        if (Shows("RobotLevelShow")) Run("step 1\n tap KMask\n wait-gone RobotLevelShow\n");
    }
    EXPECT_TRUE(hasWon);

    Run(R"(tap btnMachine
           wait MachineUICtr/btnClose
           step 1
           tap MachineUICtr/btnClose
           wait-gone MachineUICtr
           tap RobotMainUICtr/btnClose
           wait MainMenuUICtr/btnChange)");
}

}  // namespace
}  // namespace selvarn
