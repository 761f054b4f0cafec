/*
 * Plays through the town's shop and the VIP gifts against a server whose clock stands a minute
 * before noon until a test moves it. A test first rewrites the player's record on the server, then
 * restarts and logs in so that the client loads it, and drives the screens by script. Results are
 * read from three sides: what the screen shows, what the client's bag and model hold, and which
 * requests were sent. The connection runs through a proxy, which can break it at a chosen message.
 */
#include <atomic>

#include "client/game/GamePlayerMng.h"
#include "client/net/KNetName.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/StoreRecords.h"
#include "client/tables/goods/TplItem.h"
#include "server/rules/Day.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tests/journeys/connection/FaultyProxy.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

/// A minute before the shop's new goods.
struct AlmostNoon {
    server::ServerOptions GetOptions() {
        server::ServerOptions options = proxy.GetServerOptions();
        // Reads the value anew at each call, so storing to now moves the server's clock at once.
        options.clock = [this] { return now.load(); };
        return options;
    }

    // Members are initialised in the order of their declaration, and now is derived from noon, so
    // noon must stay above it.
    const std::int64_t noon = server::GetNextHalfDay(1'800'000'000);
    std::atomic<std::int64_t> now = noon - 60;
    FaultyProxy proxy;
};

// AlmostNoon must be the first base: PlayTest's constructor takes options that refer to the clock
// and the proxy, so both have to exist before it and outlive it.
class ShopsTest : private AlmostNoon, public PlayTest {
protected:
    static constexpr int kOre = 201;
    /// Fragments of a blue card that has all its stars, and those that are for sale.
    static constexpr int kSpare = 10001, kWanted = 10101;

    ShopsTest() : PlayTest(GetOptions()) {
        proxy.Attach(driver);
        Run("login");
    }

    using AlmostNoon::noon;
    using AlmostNoon::now;
    using AlmostNoon::proxy;

    void ComeAs(const std::function<void(server::Player&)>& edit) {
        driver.GetServer()->EditPlayer("player", edit);
        Run("restart\n login");
    }

    /// Each counter has one offer for leaves and one for an advert.
    void EnterShop() {
        ComeAs([this](server::Player& player) {
            for (const int goods : {TplItem::cardShop, TplItem::HeroShop}) player.Items[goods] = {goods, 1};
            player.Items[TplItem::shopBall].Num = 1;
            // Exactly what the first offer of shop 3 takes: 20 of these for 10 of kWanted.
            player.Items[kSpare] = {kSpare, 20};
            player.Cards[1] = {.Tid = 1, .Star = 3};
            player.Diamond = 100;
            const auto sell = [](int goods, int discount) -> std::vector<server::Offer> {
                return {{.BuyItem = {goods, 10}, .Discount = discount}, {.BuyItem = {goods, 10}, .IsAdds = 1}};
            };
            // The keys 2 and 3 are the ShopType of the requests. The goods fall due at noon, sixty
            // seconds after the clock's first value.
            player.Shop = {.RefreshTime = noon, .Offers = {{2, sell(kOre, 5)}, {3, sell(kWanted, 10)}}};
        });
        Run("tap btnChange\n step 1\n tap btnShop\n wait ShopItem[2]/btnBuy");
    }

    /// Taps the offer's button and closes the popup that shows the goods.
    void Buy(int place) {
        Run(
            fmt::format("tap ShopItem[{}]/btnBuy\n wait GetNormalRewardUICtr\n tap KMask\n "
                        "wait-gone GetNormalRewardUICtr\n expect-shown ShopItem[{}]/goBuyed",
                        place, place));
    }

    /// Of the first mystery offer: 10 * 4 at five tenths, less the 5 % of hero 12.
    static constexpr int kPrice = 19;

    static int Count(int goodsId) { return GamePlayerMng::Instance().bag.GetGoodNum(goodsId); }
    static int CountLeaves() { return GamePlayerMng::Instance().model->Diamond; }
};

TEST_F(ShopsTest, GoodsAreBoughtForLeavesAnAdvertAndSpareFragments) {
    EnterShop();
    Run("expect-shown goSale/@4折\n expect-hidden ShopItem[2]/goSale");
    Buy(1);
    Buy(2);
    EXPECT_EQ(CountLeaves(), 100 - kPrice);
    Run("tap BtnTwo\n step 0.5\n expect-shown ShopItem[1]/now");
    Buy(1);
    Buy(2);
    EXPECT_EQ(CountLeaves(), 100 - kPrice);
    // Each purchase at the second counter brought 10. The first of them used up the 20 spare
    // fragments and the other cost an advert, so the leaves stay at 100 - 19 = 81.
    EXPECT_EQ(Count(kWanted), 20);
    EXPECT_EQ(Count(kSpare), 0);
    // Places on the screen count from 1, but the index in a request counts from 0.
    EXPECT_THAT(TakeRequests(KNetName::Require::ShopBuyReq),
                ElementsAre(R"({"ShopType":2,"ItemIdOrItemIndex":0,"BuyNum":1,"UseItemId":1,"UseItemNum":19})",
                            R"({"ShopType":2,"ItemIdOrItemIndex":1,"BuyNum":1,"UseItemId":1,"UseItemNum":0})",
                            R"({"ShopType":3,"ItemIdOrItemIndex":0,"BuyNum":10,"UseItemId":10001,"UseItemNum":20})",
                            R"({"ShopType":3,"ItemIdOrItemIndex":1,"BuyNum":10,"UseItemId":1,"UseItemNum":0})"));
}

TEST_F(ShopsTest, NewGoodsComeForABallAndOnceAtNoon) {
    EnterShop();
    Run("tap btnRefresh\n step 0.5\n expect-shown ShopItem[8]\n expect-shown ball/@0\n tap btnRefresh\n step 0.2");
    Run("expect-shown @商行刷新球不足，无法刷新");
    // Only the first tap was sent: with no ball left, the client turns the second one down by
    // itself.
    EXPECT_THAT(TakeRequests(KNetName::Require::RefreshShopReq), ElementsAre(R"({"ShopType":2})"));
    Run("tap BtnTwo\n step 0.5\n expect-hidden ShopItem[3]");

    TakeRequests("");
    now = noon;
    // The client's own time must pass the last minute too, hence 62 seconds. The countdown to the
    // next half day has then just begun.
    Run("step 62\n expect-shown ShopItem[8]\n expect 重置倒计时 11:59");
    EXPECT_THAT(TakeRequests(KNetName::Require::GetShopInfoReq), ElementsAre("{}"));

    Run("tap ShopUICtr/btnClose\n wait-gone ShopUICtr");
    // The answer arrives when the shop is closed, so there is no screen for it to fill.
    Push(KNetName::CallBack::GetShopInfoRes, R"({"MysteriousShop": {}})");
}

TEST_F(ShopsTest, APurchaseWhoseAnswerIsLostShowsAfterTheReconnection) {
    EnterShop();
    // The cut falls on the answer, when the server has already sold the goods. The price must be
    // gone exactly once.
    proxy.CutAt(KNetName::CallBack::ShopBuyRes);
    Run("tap ShopItem[1]/btnBuy\n wait BtnOne\n tap BtnOne\n step 2\n expect-shown ShopItem[1]/goBuyed");
    EXPECT_EQ(CountLeaves(), 100 - kPrice);
}

TEST_F(ShopsTest, EachReachedVipLevelGivesItsOwnGiftOnce) {
    ComeAs([this](server::Player& player) { player.CreateTime = now - 40 * 24 * 3600; });
    Run("tap btnVip\n wait GameVipUICtr/btnGet\n expect 595/700");
    Run("tap GameVipUICtr/btnNext\n step 0.2\n expect-hidden btnGet\n expect ？？？\n tap GameVipUICtr/btnPre");
    Run("tap btnGet\n wait GetNormalRewardUICtr\n tap KMask\n step 1\n expect-shown img1Geted\n tap "
        "GameVipUICtr/btnPre");
    // An answer that comes late is not for the level that shows now.
    Push(KNetName::CallBack::FetchVipGiftRes, R"({"Result": 1})");
    Run("expect-shown btnGet\n expect-hidden img1Geted");
    EXPECT_THAT(TakeRequests(KNetName::Require::FetchVipGiftReq), ElementsAre(R"({"FetchLevel":2})"));
}

}  // namespace
}  // namespace selvarn
