/*
 * Buys at two counters of the machine mode's shop and checks the coins, the goods and the
 * requests. The fixture gives the player just enough for one purchase at each counter, so a second
 * one shows the refusal.
 */
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetName.h"
#include "client/tables/goods/TplItem.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tools/driver/RobotShortcuts.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::SizeIs;

class RobotShopTest : public PlayTest {
protected:
    // The first login creates the player, who can then be edited. The restart makes the client
    // load the edited holdings.
    RobotShopTest() {
        Run("login");
        driver.GetServer()->EditPlayer("player", [](server::Player& player) {
            player.Items[TplItem::wuDouBi] = {TplItem::wuDouBi, 80};
            player.Items[TplItem::tongQian] = {TplItem::tongQian, 50};
        });
        Run("restart\n login\n");
        EnterMachineMode(driver);
        Run("open RobotShopUICtr\n step 1");
    }
};

TEST_F(RobotShopTest, EachCounterTakesItsOwnCoins) {
    // The first good costs all 50 coins, so the second tap finds none left.
    Run(R"(expect 50
           tap RobotShopItem[1]/btnBuy
           wait GetNormalRewardUICtr
           step 1
           tap KMask
           wait-gone GetNormalRewardUICtr
           step 1
           expect-shown coins/@0
           tap RobotShopItem[1]/btnBuy
           expect 铜钱不足，无法购买
           step 2
           tap BtnDay
           expect 暂未开放)");
    EXPECT_EQ(GamePlayerMng::Instance().bag.GetGoodNum(TplItem::rongLianShi), 10);
    // Two taps but one request: the client itself turns the second away.
    EXPECT_THAT(TakeRequests(KNetName::Require::ExpeditionShopBuyReq), ElementsAre(R"({"ShopId":1})"));

    // The other counter shows the 80 coins of its own kind, untouched by the purchase before. The
    // seventh good takes them all.
    Run(R"(tap BtnOne
           step 1
           expect-shown coins/@80
           tap RobotShopItem[7]/btnBuy
           wait GetNormalRewardUICtr
           step 1
           tap KMask
           wait-gone GetNormalRewardUICtr
           step 1
           expect-shown coins/@0)");
    EXPECT_THAT(GamePlayerMng::Instance().robots.GetRobotPageEquips(PlayerRobots::kAny), SizeIs(1));
    EXPECT_THAT(TakeRequests(KNetName::Require::ArenaShopBuyReq), ElementsAre(R"({"ShopId":7})"));
}

TEST_F(RobotShopTest, TheHoldingIsRightAfterAReconnection) {
    // Changed on the server alone, so the client can learn of the 7 only through the reconnection.
    driver.GetServer()->EditPlayer("player", [](server::Player& player) { player.Items[TplItem::tongQian].Num = 7; });
    Run("server drop\n wait BtnOne\n tap CommonSureUICtr/BtnOne\n step 2\n expect-shown coins/@7");
}

}  // namespace
}  // namespace selvarn
