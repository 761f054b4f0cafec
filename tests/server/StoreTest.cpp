#include "engine/platform/Http.h"
#include "tests/server/AccountTest.h"
#include "tests/support/EngineTest.h"

namespace selvarn::server {
namespace {

using testing::ElementsAre;

constexpr int kJade = 18, kSkin = 40001, kSwordSaint = 53;
constexpr int kFirstGift = 1, kWeekOfLeaves = 2, kMonthly = 3, kDailyPack = 5, kHerbs = 6;

/// The player has only what the tests give him.
class StoreTest : public AccountTest {
protected:
    StoreTest() {
        Edit([](Player& player) {
            player.Diamond = 0;
            player.Items.clear();
            player.MailInfo.Mail.clear();
        });
    }

    bool BuyPack(int id) { return Buy(5, id - 1); }
    bool BuyOffer(int id) { return Buy(6, id - 1); }
    bool Buy(int type, int index) {
        return Try("ShopBuyReq", Json::Object({{"ShopType", type}, {"ItemIdOrItemIndex", index}}));
    }

    /// The "code" of the answer, or the status of a refusal.
    int Order(const std::string& goods, const std::string& number, const std::string& region = "CN",
              const std::string& salt = "sample123") {
        const std::string order = fmt::format("1/{}/{}/{}/{}/", Stored().Id, region, goods, number);
        const auto request = Http::Fetch(server.GetHttpUrl() + "practiceOrder/" + order + Md5Hex(order + salt));
        Http::WaitUntilIdle();
        return request->GetStatus() == 200 ? Json::Parse(request->GetBody()).Get<int>("code") : request->GetStatus();
    }

    Engine engine{{}};
};

TEST_F(StoreTest, PacksAndOffersSellOutUntilTheirLimitIsOver) {
    Edit([](Player& player) { player.Diamond = 10'000; });
    EXPECT_TRUE(BuyPack(kDailyPack));
    EXPECT_FALSE(BuyPack(kDailyPack));
    EXPECT_TRUE(BuyPack(kHerbs));
    EXPECT_EQ(Stored().Diamond, 10'000 - 60 - 200);
    EXPECT_EQ(Stored().Items[1011].Num, 2);

    now += 6 * kDay;
    EXPECT_TRUE(BuyPack(kDailyPack));
    EXPECT_TRUE(BuyPack(kHerbs));
    EXPECT_FALSE(BuyPack(kHerbs)) << "the week began with the first purchase";
    now += kDay;
    EXPECT_TRUE(BuyPack(kHerbs));

    constexpr int kThreeAdverts = 1;
    for (const bool isOpen : {true, true, true, false}) EXPECT_EQ(BuyOffer(kThreeAdverts), isOpen);
    now += kDay;
    EXPECT_TRUE(BuyOffer(kThreeAdverts));
}

TEST_F(StoreTest, WhatIsNotOfferedOrCannotBePaidChangesNothing) {
    const std::pair<int, int> cases[] = {
        {5, kFirstGift - 1}, {5, kWeekOfLeaves - 1}, {5, 99}, {5, -1}, {5, 2147483647}, {6, 99},
        {7, kHerbs - 1},     {5, kHerbs - 1},        {6, 12}};
    for (const auto& [type, index] : cases) EXPECT_FALSE(Buy(type, index)) << type << " " << index;
    EXPECT_FALSE(Try("ShopBuyReq", Json::Object({{"ShopType", "6"}})));
    EXPECT_FALSE(Try("BuySkinReq", "SkinId", kSkin));
    EXPECT_FALSE(Try("FirstChargeGiftReq", "FetchHero", 1));

    const Player player = Stored();
    EXPECT_EQ(player.Diamond, 0);
    EXPECT_TRUE(player.Items.empty());
}

TEST_F(StoreTest, ASkinIsPaidForInJadeOnce) {
    Own({{kJade, 100}});
    EXPECT_FALSE(Try("BuySkinReq", "SkinId", 40099));
    EXPECT_TRUE(Try("BuySkinReq", "SkinId", kSkin));
    EXPECT_FALSE(Try("BuySkinReq", "SkinId", kSkin));
    EXPECT_EQ(Stored().Items[kJade].Num, 70);
    EXPECT_EQ(Stored().Items[kSkin].Num, 1);
}

TEST_F(StoreTest, AnOrderIsDeliveredOnceAndTheFirstOfItsKindPaysDouble) {
    constexpr int kDelivered = 0, kNotForSale = 1, kRefused = 400;
    EXPECT_EQ(Order("topup/4", "a"), kDelivered);
    EXPECT_THAT(Ask("GetDailyDreamlandReq"), testing::Contains("TopUpRes"));
    EXPECT_EQ(answers["TopUpRes"].Dump(), R"({"TopUpInfo":[0,0,0,1,0,0,0,0],"ProductId":4})");
    EXPECT_EQ(answers["AppChargeRes"]["Code"], 0);
    EXPECT_EQ(Stored().Diamond, 300 * 2);
    EXPECT_EQ(Order("topup/4", "a"), kDelivered);
    EXPECT_EQ(Stored().Diamond, 600) << "it was the same order";
    EXPECT_EQ(Order("topup/4", "b"), kDelivered);
    EXPECT_EQ(Stored().Diamond, 600 + 330);

    for (const char* goods : {"topup/1", "topup/99", "giftpack/1", "giftpack/5"}) {
        EXPECT_EQ(Order(goods, "c"), kNotForSale) << goods;
    }
    EXPECT_EQ(Order("topup/5", "c", "CN", "forged123"), kRefused);
    EXPECT_EQ(Order("topup/5", "c", "Mars"), kRefused);
    EXPECT_EQ(Order("vip/5", "c"), kRefused);
    EXPECT_EQ(Stored().Diamond, 930);
    EXPECT_EQ(Stored().ServerConfig.Events.TotalTopUp.Total, 600) << "an event counts what was paid for";
}

TEST_F(StoreTest, ADailyPackSendsItsGoodsOnEachDayOnWhichThePlayerComes) {
    EXPECT_EQ(Order("giftpack/3", "a", "TW"), 0);
    EXPECT_EQ(Stored().Diamond, 300) << "in Taiwan it also pays at once";
    EXPECT_EQ(Order("giftpack/3", "b", "TW"), 1);
    EXPECT_TRUE(Stored().MailInfo.Mail.empty());

    now += 3 * kDay;
    for (int visit = 0; visit < 2; ++visit) Ask("GetDailyDreamlandReq");
    Player player = Stored();
    ASSERT_EQ(player.MailInfo.Mail.size(), 1);
    EXPECT_THAT(player.MailInfo.Mail[0].ItemList, ElementsAre(Stack{kGoldLeaves, 30}, Stack{12, 1}));
    EXPECT_EQ(player.GiftPackShopInfo[kMonthly - 1].LeftDays, 29);
}

TEST_F(StoreTest, TheFirstGiftIsClaimedOnceByWhoeverHasPaid) {
    EXPECT_EQ(Order("giftpack/2", "a"), 0);
    EXPECT_TRUE(Try("FirstChargeGiftReq", "FetchHero", 1));
    EXPECT_FALSE(Try("FirstChargeGiftReq", "FetchHero", 1));
    Player player = Stored();
    EXPECT_TRUE(player.Heroes.contains(kSwordSaint));
    EXPECT_EQ(player.Items[11].Num, 1);
    EXPECT_EQ(player.Statistics.FirstTopUpHero, 1);
    EXPECT_GT(player.GiftPackShopInfo[kFirstGift - 1].LastFetch, 0);
}

}  // namespace
}  // namespace selvarn::server
