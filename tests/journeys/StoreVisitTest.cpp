#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "server/Request.h"
#include "server/rules/Ledger.h"
#include "tests/journeys/PlayTest.h"

namespace selvarn {
namespace {

using StoreVisitTest = PlayTest;

TEST_F(StoreVisitTest, APlayerTopsUpClaimsTheGiftAndBuysAThingOfEveryKind) {
    constexpr int kSkin = 40001, kJade = 18, kSwordSaint = 53;
    const GamePlayerMng& player = GamePlayerMng::Instance();
    Run("login");
    ActForPlayer([](server::Request& request) { server::Ledger(request).Grant({{kJade, 30}}); });
    Run(R"(tap btnFirstTopUp
           wait FirstTopUpUICtr/topUpBtn
           tap FirstTopUpUICtr/topUpBtn
           wait TopupItem[1]/btnBuy
           expect-hidden FirstTopUpUICtr
           tap TopupItem[1]/btnBuy
           wait CommonSureUICtr/BtnOne
           expect 不收真钱
           tap CommonSureUICtr/BtnOne
           wait @充值成功！
           expect-hidden TopupItem[1]/@首次购买双倍金叶!
           expect-shown redPoint2)");
    EXPECT_EQ(player.model->Diamond, 600 + 60 * 2);

    Run(R"(tap btn2
           wait TopupItem[1]/btnBuy
           tap TopupItem[1]/btnBuy
           wait HeroShowUICtr/btnSure
           tap HeroShowUICtr/btnSure
           wait GetNormalRewardUICtr
           tap KMask
           wait-gone GetNormalRewardUICtr)");
    EXPECT_TRUE(player.HaveHero(kSwordSaint));
    EXPECT_TRUE(player.IsFirstTopUpFetched());
    const std::string closeReward =
        "\n wait GetNormalRewardUICtr\n step 0.5\n tap KMask\n wait-gone GetNormalRewardUICtr\n";

    Run("expect-hidden redPoint2\n expect-shown TopupItem[4]/@每日行囊\n tap TopupItem[4]/btnBuy" + closeReward);
    Run("expect-shown TopupItem[4]/@每日0点更新\n expect-hidden TopupItem[4]/btnBuy");
    Run("tap btn3\n step 0.2\n tap TopupItem[1]/btnBuy" + closeReward + "expect 每日限3次(2/3)");
    EXPECT_EQ(player.model->Diamond, 720 - 60 + 20);
    Run("tap btn4\n step 0.2\n tap TopupItem[1]/btnBuy" + closeReward + "expect-shown TopupItem[1]/@已拥有");
    EXPECT_EQ(player.GetGoodNum(kSkin), 1);
    EXPECT_EQ(player.GetGoodNum(kJade), 0);
}

}  // namespace
}  // namespace selvarn
