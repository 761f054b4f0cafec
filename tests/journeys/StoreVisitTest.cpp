/*
 * Follows a player who pays: in the store, in the town's shop and for draws in the library. The
 * fixture's helpers each play one stretch of the journey and check the account after it, and the
 * longest test chains them, so a helper relies on the screen and the leaves that the one before it
 * left. Further fixtures change the server's side: one gives the draw an answer of its own,
 * another puts a proxy on the line to lose chosen messages. What was paid is compared with what
 * was delivered, on the client and in places on the server too.
 */
#include <algorithm>

#include "client/core/settings/AppSettings.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetName.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/StoreRecords.h"
#include "client/store/GiftPackUICtr.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/store/StoreRows.h"
#include "engine/widgets/Button.h"
#include "server/Request.h"
#include "server/Routes.h"
#include "server/rules/Ledger.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tests/journeys/connection/FaultyProxy.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

// A skin, the jade that pays for it, and the hero who comes with the first top-up.
constexpr int kSkin = 40001, kJade = 18, kSwordSaint = 53;

/// The server's luck follows its clock.
server::ServerOptions StopClock(server::ServerOptions options) {
    // With a fixed time the luck is the same in each run, and no daily limit starts anew in the
    // middle of a test.
    options.clock = [] { return std::int64_t{1'800'000'020}; };
    return options;
}

/// The store, the shop in town and the library, where a player pays for what he gets.
class StoreVisitTest : public PlayTest {
protected:
    // StopClock replaces the clock in the options and keeps the rest, such as a proxy's address or
    // added routes.
    explicit StoreVisitTest(server::ServerOptions options = {}) : PlayTest(StopClock(std::move(options))) {}

    // Logs in here and not in the constructor, so that a derived fixture can attach its proxy
    // before the first connection.
    void SetUp() override { Run("login"); }

    // Needs an account that has not topped up yet, as both the gift and the double leaves depend
    // on that. It ends on the second tab of the open store, where BuyInTheStore goes on.
    void TopUpAndClaimTheGift() {
        Run(R"(tap btnFirstTopUp
               wait FirstTopUpUICtr/topUpBtn
               tap FirstTopUpUICtr/topUpBtn
               wait TopupItem[6]/btnBuy
               expect-hidden FirstTopUpUICtr
               tap TopupItem[6]/btnBuy
               wait CommonSureUICtr/BtnOne
               expect 不收真钱
               tap CommonSureUICtr/BtnOne
               wait @充值成功！
               expect-hidden TopupItem[6]/@首次购买双倍金叶!
               expect-shown redPoint2
               tap btn2
               wait TopupItem[1]/btnBuy
               tap TopupItem[1]/btnBuy
               wait HeroShowUICtr/btnSure
               tap HeroShowUICtr/btnSure)");
        CloseReward();
        Run("expect-hidden redPoint2");
        // A new player's 600 leaves, and 6480 counted twice for the first order: 13560 in all.
        EXPECT_EQ(GetAccount().Diamond, 600 + 6480 * 2);
        EXPECT_TRUE(GamePlayerMng::Instance().heroes.HaveHero(kSwordSaint));
        EXPECT_TRUE(GamePlayerMng::Instance().store.IsFirstTopUpFetched());
    }

    // Starts in the store that TopUpAndClaimTheGift leaves open, and closes it at the end. The bag
    // must hold the jade for the skin.
    void BuyInTheStore() {
        const int leaves = GetAccount().Diamond;
        Run("expect-shown TopupItem[4]/@每日行囊\n tap TopupItem[4]/btnBuy");
        CloseReward();
        Run("expect-shown TopupItem[4]/@每日0点更新\n expect-hidden TopupItem[4]/btnBuy");
        Run("tap btn3\n step 0.2\n tap TopupItem[1]/btnBuy");
        CloseReward();
        Run("expect 每日限3次(2/3)");
        // Checked before the last purchase, which is paid in jade: the two so far change the
        // leaves by -50 together.
        EXPECT_EQ(GetAccount().Diamond, leaves - 60 + 10);
        Run("tap btn4\n step 0.2\n tap TopupItem[1]/btnBuy");
        CloseReward();
        Run("expect-shown TopupItem[1]/@已拥有\n tap TopupUICtr/btnClose\n wait-gone TopupUICtr");
        EXPECT_EQ(Count(kSkin), 1);
        // The skin took all 30 pieces that the test had granted.
        EXPECT_EQ(Count(kJade), 0);
    }

    void BuyInTown() {
        Run("tap btnChange\n step 1\n tap btnShop\n wait ShopItem[2]/btnBuy");
        for (const char* counter : {"BtnOne", "BtnTwo", "BtnThree"}) {
            Run(fmt::format("tap {}\n step 0.5\n tap ShopItem[2]/btnBuy", counter));
            CloseReward();
            Run("expect-shown ShopItem[2]/goBuyed");
        }
        Run("tap ShopUICtr/btnClose\n wait-gone ShopUICtr");
    }

    void CloseReward() { Run("wait GetNormalRewardUICtr\n step 0.5\n tap KMask\n wait-gone GetNormalRewardUICtr"); }

    /// Goes through the doors, and reads what the story has to say.
    void EnterRoom() {
        Run("tap btnHero\n wait DialogUICtr\n expect 第");
        FinishStory();
    }

    // Looks at the screen afresh before each tap and returns at once if no dialog is open, so a
    // caller need not know whether there is a story to read.
    void FinishStory() {
        while (!Sight().Find("DialogUICtr").empty()) Run("tap DialogUICtr\n step 0.5");
    }

    /// Closes a reveal, or else opens the next cell.
    void GoOn() {
        FinishStory();
        // One look serves for one move. An open reveal is closed first; otherwise the first cell
        // that can still be pressed is opened, which passes over those opened earlier. If there is
        // neither, the failure also ends the loop of the caller.
        const Sight sight;
        if (!sight.Find("HeroShowUICtr").empty()) return Run("tap HeroShowUICtr/btnSure\n step 0.5");
        for (const Ref<Node>& cell : sight.Find("btnParent").front()->GetChildren()) {
            if (cell->GetComponent<Button>()->IsInteractable()) return Run("tap " + cell->GetName() + "\n step 3");
        }
        FAIL() << "no cell can be opened";
    }

    static const JsonPlayerModel& GetAccount() { return *GamePlayerMng::Instance().model; }
    static const JsonDrawHeroInfoModel& GetRoom() { return *GetAccount().DrawHeroInfo; }
    static int Count(int goodsId) { return GamePlayerMng::Instance().bag.GetGoodNum(goodsId); }
    static int CountScrolls() { return Count(TplItem::heroReelId); }
};

TEST_F(StoreVisitTest, APlayerTopsUpBuysAThingOfEveryKindAndFindsAHero) {
    ActForPlayer([](server::Request& request) {
        server::Ledger(request).Grant({{kJade, 30}, {TplItem::cardShop, 1}, {TplItem::HeroShop, 1}});
    });
    TopUpAndClaimTheGift();
    BuyInTheStore();
    BuyInTown();

    const int leaves = GetAccount().Diamond;
    Run("tap btnDraw\n wait btnHero\n tap btnBuy\n wait btn2\n tap btn2");
    CloseReward();
    Run("tap ReelBuyUICtr/btnClose\n step 1");
    // The 600 leaves of a new player would not cover this, so the top-up has to come first.
    EXPECT_EQ(GetAccount().Diamond, leaves - 2000);
    const int scrolls = CountScrolls();
    EXPECT_GE(scrolls, 10);

    EnterRoom();
    // RefreshNum goes from 1 to 2 when the room is finished. The limit of 60 moves and the check
    // for failures end the loop if that does not happen.
    int moves = 0;
    while (GetRoom().RefreshNum == 1 && ++moves < 60 && !HasFailure()) GoOn();
    EXPECT_EQ(GetRoom().RefreshNum, 2);
    // The first room must be finished with no more than the ten scrolls that the player is sure to
    // have.
    EXPECT_LE(scrolls - CountScrolls(), 10);
    Run("wait HeroShowUICtr/btnSure\n tap HeroShowUICtr/btnSure\n wait DialogUICtr\n step 3\n expect 神秘卷轴");
    FinishStory();
    // The popup must be closed before the story of the second room can be read.
    CloseReward();  // The dolls of the exchange.
    Run("wait DialogUICtr\n step 2\n expect 第2间房");
    FinishStory();
    Run("tap btnLeave\n wait btnHero\n tap btnBuy\n wait btnDropRecord\n tap btnDropRecord\n wait @武魂*8");
    Run("tap SeeDropRecordUICtr/btnClose\n step 1\n tap ReelBuyUICtr/btnClose\n step 1\n tap btnLeave\n wait shaolin");
}

TEST_F(StoreVisitTest, AnOfferSaysWhatItBringsWhatItCostsAndHowOftenItIsLeft) {
    Run(R"(tap btnStore
           wait TopupItem[1]/btnBuy
           tap btn2
           step 0.2
           tap TopupItem[2]/Image
           wait GiftPackUICtr/btnClose
           expect 连续7日，每日首次登录发送
           expect-shown GiftPackUICtr/@¥6
           expect-hidden GiftPackUICtr/diamond
           tap GiftPackUICtr/btnClose
           wait-gone GiftPackUICtr
           tap TopupItem[6]/btnBuy)");
    CloseReward();
    // The number before the stroke is what is left: one of two after the purchase above, three of
    // three for an offer not yet used.
    Run(R"(expect-shown TopupItem[6]/@7日限2次(1/2)
           tap btn3
           step 0.2
           expect-shown TopupItem[1]/@每日限3次(3/3)
           expect-shown TopupItem[1]/@观看
           expect-shown TopupItem[5]/@20)");
}

TEST_F(StoreVisitTest, TheFirstGiftIsClaimedOnceEvenWithoutALimit) {
    TopUpAndClaimTheGift();
    // Lifts the limit in the table's row, so that only the record of the claim can still mark the
    // gift as bought.
    TplGiftPack::GetTpl(TplGiftPack::kFirstTopUpId)->type = TplGiftPack::kUnlimited;
    Run("tap btn3\n step 0.2\n tap btn2\n step 0.2\n expect-shown TopupItem[1]/@已购买");
    // The details, opened here without the store's list, must hide their button as well.
    GiftPackUICtr::PopUp(TplGiftPack::kFirstTopUpId);
    Run("wait GiftPackUICtr/btnClose\n expect-hidden GiftPackUICtr/buyBtn");
}

TEST_F(StoreVisitTest, TheLibrarysDoorsLeaveAnyScreenFree) {
    Run("tap btnChange\n step 1\n tap btnDraw\n wait btnHero\n tap btnHero\n wait DialogUICtr");
    // From narrow to wide: the screens are about 1.33, 2.17 and 2.37 times as wide as they are
    // high.
    for (const char* shape : {"1334x1000", "2436x1125", "2560x1080"})
        Run(fmt::format("resize {}\n expect-hidden imgMen1\n expect-hidden imgMen2", shape));
}

TEST_F(StoreVisitTest, AnOrderWithoutAnAnswerIsTriedThreeTimesAndCanBeMadeAgain) {
    const int leaves = GetAccount().Diamond;
    std::string& store = AppSettings::Current().practiceStore;
    // The reference leads into the live settings, so orders go to the changed address from here
    // on. The old one is kept for the second half of the test.
    const std::string address = std::exchange(store, store + "/closed");
    // Drops the paths gathered so far, so that only the attempts of the order are counted.
    driver.GetServer().TakeHttpPaths();
    const std::string buy = "tap TopupItem[1]/btnBuy\n wait CommonSureUICtr/BtnOne\n tap CommonSureUICtr/BtnOne\n ";
    Run("tap btnStore\n wait TopupItem[1]/btnBuy\n " + buy + "wait @充值失败");
    const std::vector<std::string> orders = driver.GetServer().TakeHttpPaths();
    // Must hold before front() is called on the list.
    ASSERT_EQ(orders.size(), 3);
    EXPECT_EQ(std::ranges::count(orders, orders.front()), 3) << "it must be the same order, or it is delivered twice";
    EXPECT_EQ(GetAccount().Diamond, leaves);

    store = address;
    Run(buy + "wait @充值成功！");
    // The failed order did not use up the double leaves of a first purchase, so 60 counts twice.
    EXPECT_EQ(GetAccount().Diamond, leaves + 60 * 2);
}

/// A library whose last cell holds a hero, but not the one that the room hides.
server::ServerOptions HideHeroInLastCell() {
    server::ServerOptions options;
    options.addRoutes = [](server::Routes& routes) {
        // Answers a draw of any cell in the same way: all nine cells are open and the hero is the
        // find. The room is assigned as a whole, so its other fields fall back to their defaults.
        routes.On(KNetName::Require::DrawReq, [](server::Request& request) {
            server::LibraryRoom& room = request.GetPlayer().DrawHeroInfo;
            room = {.Pos = std::vector(9, 1), .Count = 9};
            // A hero travels as goods, under the id HeroAdd plus his own number.
            const server::Goods found = {{TplHero::HeroAdd + kSwordSaint, 1}};
            request.Send(KNetName::CallBack::DrawHeroRes, Json::Object({{"Result", found}, {"DrawHeroInfo", room}}));
            server::Ledger(request).Grant(found);
        });
    };
    return options;
}

class LastCellTest : public StoreVisitTest {
protected:
    LastCellTest() : StoreVisitTest(HideHeroInLastCell()) {}
};

TEST_F(LastCellTest, TheSearchGoesOnOnlyAfterTheRevealOfItsHero) {
    Run("tap btnChange\n step 1\n tap btnDraw\n wait btnHero");
    EnterRoom();
    // Four seconds with the reveal open must bring no dialog; the story may go on only once it is
    // closed.
    Run("tap cell9\n wait HeroShowUICtr/btnSure\n step 4\n expect-hidden DialogUICtr");
    Run("tap HeroShowUICtr/btnSure\n wait DialogUICtr\n step 5\n expect 少年没有发现");
}

struct LineToTheServer {
    FaultyProxy proxy;
};

// LineToTheServer is the first base, because the options for StoreVisitTest are taken from its
// proxy. The constructor attaches the proxy, and SetUp logs in after that.
class CutStoreVisitTest : private LineToTheServer, public StoreVisitTest {
protected:
    CutStoreVisitTest() : StoreVisitTest(proxy.GetServerOptions()) { proxy.Attach(driver); }

    using LineToTheServer::proxy;
};

TEST_F(CutStoreVisitTest, ADrawWhoseAnswerIsLostIsPaidAndDeliveredTogetherOrNotAtAll) {
    Run("tap btnChange\n step 1\n tap btnDraw\n wait btnHero");
    int draws = 0;
    const int scrolls = CountScrolls();
    // A request that is lost draws nothing, but when either answer is lost the draw has been made.
    // The draws add up to 0, 1 and 2, so the scrolls go from n to n - 1 and n - 2.
    for (const auto& [lost, isDrawn] : {std::pair(KNetName::Require::DrawReq, 0),
                                        {KNetName::CallBack::RemoveItemRes, 1},
                                        {KNetName::CallBack::DrawHeroRes, 1}}) {
        // Each reconnection ends outside the doors, so each round has to go in again.
        EnterRoom();
        proxy.CutAt(lost);
        GoOn();
        Run("wait BtnOne\n tap BtnOne\n wait btnHero");

        draws += isDrawn;
        EXPECT_EQ(CountScrolls(), scrolls - draws) << lost;
        EXPECT_EQ(GetRoom().Count, draws) << lost;
        // Compares the server's own record with the client's, and changes nothing in it.
        driver.GetServer()->EditPlayer("player", [&](const server::Player& player) {
            EXPECT_EQ(player.Items.at(TplItem::heroReelId).Num, scrolls - draws) << lost;
            EXPECT_EQ(player.DrawHeroInfo.Pos, GetRoom().Pos) << lost;
        });
    }
}

TEST_F(CutStoreVisitTest, AClaimWhoseAnswerIsLostLeavesNoButtonForAnother) {
    // An earlier top-up in the record makes the gift ready to claim, without an order in this
    // test.
    driver.GetServer()->EditPlayer("player", [](server::Player& player) { player.TopUpInfo[3] = 1; });
    Run("restart\n login\n tap btnFirstTopUp\n wait FirstTopUpUICtr/@领取");
    proxy.CutAt(KNetName::CallBack::FirstChargeGiftRes);
    // The hero and the reward must still be shown after the reconnection, although the first
    // answer never came.
    Run("tap FirstTopUpUICtr/topUpBtn\n wait BtnOne\n tap BtnOne\n wait HeroShowUICtr/btnSure\n tap btnSure");
    CloseReward();
    Run("expect-hidden FirstTopUpUICtr");
}

TEST_F(CutStoreVisitTest, TheDrawRecordIsAskedForAgain) {
    Run("tap btnChange\n step 1\n tap btnDraw\n wait btnHero\n tap btnBuy\n wait btnDropRecord");
    proxy.CutAt(KNetName::CallBack::GetDrawHeroStatRes);
    Run("tap btnDropRecord\n wait BtnOne\n tap BtnOne\n wait @少年还没有打开过卷轴。");
}

}  // namespace
}  // namespace selvarn
