/*
 * Brings the game into robot mode, and from there into a battle, by calling its managers directly
 * instead of tapping. Each stage waits until its panel shows before the next begins, and throws
 * when the panel does not come in time. The fight is prepared in the server's record first, and
 * only then requested through the client.
 */
#include "tools/driver/RobotShortcuts.h"

#include <algorithm>
#include <array>

#include "client/core/KApp.h"
#include "client/net/KNetMng.h"
#include "client/robot/RobotMng.h"
#include "client/robot/battle/RobotBattlingMng.h"
#include "client/robot/hub/RobotMainUICtr.h"
#include "client/tables/RobotEnums.h"
#include "engine/json/JsonTree.h"
#include "server/TemporaryServer.h"
#include "server/storage/Player.h"
#include "tools/driver/Driver.h"
#include "tools/driver/DriverAccount.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

constexpr float kLongestLoading = 30;
/// Heroes of a new account.
constexpr std::array<int, 6> kWarSouls = {1, 2, 10, 12, 43, 502};

void AwaitPanel(Driver& driver, std::string_view panel) {
    if (!driver.StepUntil([panel] { return !Sight().Find(panel).empty(); }, kLongestLoading))
        throw Error("{} never came", panel);
}

}  // namespace

void EnterMachineMode(Driver& driver) {
    // The mode opens over the menu, and would leave a run's battle going.
    if (KApp::Instance().GetCurSceneType() != eSceneType::Game) {
        KApp::Instance().EnterScene(eSceneType::Game);
        AwaitPanel(driver, "MainMenuUICtr");
    }
    RobotMng::Instance().Enter();
    AwaitPanel(driver, "RobotMainUICtr");
}

void StartMachineFight(Driver& driver, bool againstBeast) {
    // Without the mode's UI the mode has not been entered, so it is entered first.
    if (!RobotMng::Instance().GetUI()) EnterMachineMode(driver);
    driver.GetServer()->EditPlayer(DriverAccount::kName, [&](server::Player& player) {
        using server::ExploreEvent;
        player.Explore = againstBeast ? ExploreEvent::MakeBeast() : ExploreEvent{ExploreEvent::kMachine, 7, "墨七"};
        // Raises the level to the number of war souls but never lowers it: 3 becomes 6, while 9
        // stays 9.
        player.Machine.Level = std::max(player.Machine.Level, static_cast<int>(kWarSouls.size()));
        player.Machine.Hero1 = kWarSouls;
    });
    RobotBattlingMng::Instance().HopeBattling(eRobotSys::Explore);
    // Comes after the edit, so that the server answers with the enemy and the war souls set above.
    KNetMng::Instance().RequireInfo(KNetName::Require::ExploreBattleReq, {}, true);
    AwaitPanel(driver, "RobotBattlingUICtr");
}

}  // namespace selvarn
