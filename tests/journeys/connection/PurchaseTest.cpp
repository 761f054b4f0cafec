/*
 * Loses messages of a shop purchase and of a top-up, reconnects, and looks in the stored account
 * for what was paid and what was delivered. Both tests tap through the store, break the connection
 * and leave the rest to Reconnect, which also compares the game with the server.
 */
#include "client/net/KNetName.h"
#include "tests/journeys/connection/CompactRun.h"

namespace selvarn {
namespace {

class PurchaseTest : public testing::Test {
protected:
    void Reconnect(const std::string& cause) {
        run.Run("wait @重连\n step 0.5");
        // The plan must be gone before the tap, or it would strike the same message again when it
        // is next sent.
        run.proxy.plan = {};
        run.Run("tap @重连\n step 1");
        EXPECT_EQ(run.CompareGameWithServer(), "") << cause;
    }

    int CountLeaves() { return run.GetStoredAccount().Get<int>("Diamond"); }
    int CountBalls() { return run.GetStoredAccount()["Items"]["16"].Get<int>("Num"); }

    CompactRun run;
};

TEST_F(PurchaseTest, PayingAndDeliveringHappenTogetherOrNotAtAll) {
    constexpr int kPrice = 20;
    const int leaves = CountLeaves(), balls = CountBalls();
    run.Run("tap btnStore\n wait TopupItem[1]/btnBuy\n tap btn3\n step 0.2");
    const std::pair<std::string, int> cases[] = {{KNetName::Require::ShopBuyReq, 0},
                                                 {KNetName::CallBack::ChangeDiamondRes, 1},
                                                 {KNetName::CallBack::ShopBuyRes, 2}};
    // `bought` counts from the start of the test: 0 balls after the lost request, 1 after the lost
    // payment push, 2 after the lost answer, when 2 * 20 leaves are gone.
    for (const auto& mishap : cases) {
        const auto& [lost, bought] = mishap;
        run.proxy.plan = [&](const std::string& name) { return name == mishap.first ? eFault::Cut : eFault::None; };
        run.Run("tap TopupItem[5]/btnBuy");
        Reconnect(lost);
        EXPECT_EQ(CountLeaves(), leaves - bought * kPrice) << lost;
        EXPECT_EQ(CountBalls(), balls + bought) << lost;
    }
}

TEST_F(PurchaseTest, ATopUpWhosePushesAreLostArrivesWithTheReconnection) {
    const int leaves = CountLeaves();
    run.Run("tap btnStore\n wait TopupItem[1]/btnBuy\n tap TopupItem[1]/btnBuy\n wait CommonSureUICtr/BtnOne");
    run.Run("tap CommonSureUICtr/BtnOne\n step 0.2");
    run.proxy.Cut();
    Reconnect("a top-up");
    // The first top-up of 60 is doubled, and the label that offers this is hidden afterwards.
    EXPECT_EQ(CountLeaves(), leaves + 2 * 60);
    run.Run("expect-hidden TopupItem[1]/@首次购买双倍金叶!");
}

}  // namespace
}  // namespace selvarn
