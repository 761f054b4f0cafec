/*
 * Plays the road of the expedition against a server whose stored player the tests edit to choose
 * the outcome of a fight. The fixture connects through a proxy, logs in and opens the road; ComeAs
 * changes the record and comes in again. The tests then tap stages and chests and compare the
 * requests that were sent, so a tap that should do nothing shows by its absence. Stages and chests
 * count from 1 on the screen and from 0 in the requests.
 */
#include "client/core/tools/KTool.h"
#include "client/net/KNetName.h"
#include "server/robot/MachineRules.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tests/journeys/connection/FaultyProxy.h"
#include "tools/driver/RobotShortcuts.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

// Holds the proxy in a base class of its own. Bases are built in the order they are listed, so the
// proxy exists before PlayTest's constructor asks for its options, and it is destroyed after
// PlayTest.
struct ExpeditionServer {
    FaultyProxy proxy;
};

class ExpeditionTest : protected ExpeditionServer, public PlayTest {
protected:
    static constexpr int kFirstIronPiece = 11;

    ExpeditionTest() : PlayTest(proxy.GetServerOptions()) {
        proxy.Attach(driver);
        Run("login");
        Enter();
    }

    void Enter() {
        EnterMachineMode(driver);
        Run("tap btnExpedition\n wait btnLeftInfo\n step 2\n tap btnLeftInfo\n wait ExpeditionUICtr/btnBack");
    }

    /// Comes again with so many stages won, and with a machine that always or never wins.
    void ComeAs(bool strong, int won) {
        driver.GetServer()->EditPlayer("player", [&](server::Player& player) {
            if (strong) {
                player.Machine.Level = server::Machine::kHighestLevel;
                player.Machine.EquipLevel.fill(server::Machine::kHighestLevel);
                for (int slot = 0; slot < server::Machine::kSlots; ++slot) {
                    // Systems count from 1 and the pieces lie in their order, so system 1 gets
                    // piece 11 and system 3 gets piece 13.
                    player.Machine.Equip[slot].EquipId = kFirstIronPiece + server::GetSystemOfSlot(slot) - 1;
                }
            }
            for (int stage = 0; stage < won; ++stage) {
                player.Expedition.Enemy.at(stage).Status = server::ExpeditionEnemy::kBeaten;
            }
        });
        // The client has already logged in with the old record, so it must start again to see the
        // edited one.
        Run("restart\n login");
        Enter();
    }
};

TEST_F(ExpeditionTest, AWonStageLeadsBackToTheRoadAndToItsChest) {
    ComeAs(/*strong=*/true, /*won=*/2);
    // Stage 2 is beaten and stage 4 not yet reached, so of the three taps stage 3 alone sends a
    // request, with index 2.
    Run(R"(tap stage2
           tap stage4
           tap stage3
           wait RobotWinUICtr/BtnSure 120
           step 1
           tap RobotWinUICtr/BtnSure
           wait ExpeditionUICtr/btnBack)");
    EXPECT_THAT(TakeRequests(KNetName::Require::ExpeditionBattleReq), ElementsAre(R"({"Index":2})"));
    // The refusal for chest 2 comes after its request was sent. The last tap on chest 1, which is
    // already emptied, sends none.
    Run(R"(tap chest2
           step 0.5
           expect 请先击败守卫宝箱的对手
           tap chest1
           wait GetNormalRewardUICtr
           step 1
           tap KMask
           wait-gone GetNormalRewardUICtr
           step 1
           tap chest1)");
    EXPECT_THAT(TakeRequests(KNetName::Require::GetExpeditionAwardReq),
                ElementsAre(R"({"AwardIndex":1})", R"({"AwardIndex":0})"));
}

TEST_F(ExpeditionTest, ALostStageStaysUntilTheLadderBeginsAnew) {
    ComeAs(/*strong=*/false, /*won=*/11);
    // Read before the reset, which hides this button and moves the shop's button into its place.
    const Vec2 placeOfReset = KTool::FindChildRecursive("ExpeditionUICtr/btnRefresh")->GetWorldPosition();
    Run(R"(tap stage12
           wait RobotLoserUICtr/BtnSure 120
           step 1
           tap RobotLoserUICtr/BtnSure
           wait stage12
           step 1
           tap btnRefresh
           wait GetNormalRewardUICtr
           step 1
           tap KMask
           step 1
           expect-hidden btnRefresh
           tap ExpeditionUICtr/btnShop
           wait RobotShopUICtr/btnClose
           step 1
           tap RobotShopUICtr/btnClose
           wait-gone RobotShopUICtr
           step 1
           tap stage12
           tap stage1
           wait RobotBattlingUICtr)");
    EXPECT_EQ(KTool::FindChildRecursive("ExpeditionUICtr/btnShop")->GetWorldPosition(), placeOfReset);
    EXPECT_THAT(TakeRequests(KNetName::Require::ExpeditionBattleReq), ElementsAre(R"({"Index":11})", R"({"Index":0})"));
}

TEST_F(ExpeditionTest, ARefusedFightLeavesThePlayerOnTheRoad) {
    // Edited without a restart: the client still takes stage 1 for open and sends the fight, and
    // the refusal comes from the server.
    driver.GetServer()->EditPlayer(
        "player", [](server::Player& player) { player.Expedition.Enemy[0].Status = server::ExpeditionEnemy::kBeaten; });
    Run(R"(tap stage1
           step 0.5
           expect 还不能挑战这个对手
           tap btnBack
           wait btnNowInfo
           step 2
           tap btnNowInfo
           wait ExpeditionUICtr/btnBack)");
}

TEST_F(ExpeditionTest, AFightWhoseScriptIsLostCountsAfterTheReconnection) {
    ComeAs(/*strong=*/true, /*won=*/0);
    // The answer to the first fight is lost on the way. Stage 2 can be fought afterwards just
    // because the server had counted the win and the client learned of it on reconnecting.
    proxy.CutAt(KNetName::CallBack::MachineBattleRes);
    Run("tap stage1\n wait BtnOne\n tap BtnOne\n step 2\n tap stage2\n wait RobotBattlingUICtr");
    EXPECT_THAT(TakeRequests(KNetName::Require::ExpeditionBattleReq), ElementsAre(R"({"Index":0})", R"({"Index":1})"));
}

}  // namespace
}  // namespace selvarn
