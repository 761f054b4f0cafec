#include "engine/base/Enum.h"
#include "server/content/Goods.h"
#include "server/rules/Counters.h"
#include "server/rules/Day.h"
#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

class ShopTest : public AccountTest {
protected:
    static constexpr int kBall = 15, kCopper = 201;
    static constexpr int kCardTicket = 3002, kHeroTicket = 3003;
    static constexpr int kMystery = 2, kCards = 3, kHeroes = 4;
    /// Fragments of three blue cards, of which the account knows the first two, and souls of a blue hero.
    static constexpr int kSpare = 10001, kOther = 10002, kWanted = 10101, kSouls = 4001;

    ShopTest() {
        Edit([](Player& player) {
            player.Diamond = 100;
            player.Cards = {{1, {1, 3}}, {2, {2, 1}}};
            player.Items = {{kCardTicket, {kCardTicket, 1}},
                            {kHeroTicket, {kHeroTicket, 1}},
                            {kSpare, {kSpare, 25}},
                            {kOther, {kOther, 139}},
                            {kSouls, {kSouls, 1000}}};
            player.Shop.Offers = {
                {kMystery, {{.BuyItem = {kCopper, 15}, .Discount = 7}, {.BuyItem = {kCopper, 1}, .IsAdds = 1}}},
                {kCards, {{.BuyItem = {kWanted, 10}}, {.BuyItem = {kWanted, 10}}, {.BuyItem = {kWanted, 10}}}}};
        });
    }

    bool Buy(int counter, int position, int costId, int cost) {
        return Try("ShopBuyReq", Json::Object({{"ShopType", counter},
                                               {"ItemIdOrItemIndex", position},
                                               {"BuyNum", 1},
                                               {"UseItemId", costId},
                                               {"UseItemNum", cost}}));
    }
    int Count(int goodsId) { return Stored().Items[goodsId].Num; }
};

TEST_F(ShopTest, AnOfferOfEveryKindIsDeliveredOnceForItsOwnPrice) {
    for (const bool first : {true, false}) {
        EXPECT_EQ(Buy(kMystery, 0, kGoldLeaves, 39), first);  // 15 * 4 at seven tenths, less the 5 % of hero 12
        EXPECT_EQ(Buy(kMystery, 1, kGoldLeaves, 0), first);
        EXPECT_EQ(Buy(kCards, 0, kGoldLeaves, 30), first);
        EXPECT_EQ(Buy(kCards, 1, kSpare, 20), first);
    }
    EXPECT_EQ(Stored().Diamond, 100 - 39 - 30);
    EXPECT_EQ(Count(kCopper), 16);
    EXPECT_EQ(Count(kWanted), 20);
    EXPECT_EQ(Count(kSpare), 5);
}

TEST_F(ShopTest, APlayerPaysNothingButThePriceWithNothingButWhatTheShopTakes) {
    Edit([](Player& player) { player.Shop.Offers[kHeroes] = {{.BuyItem = {4007, 10}}}; });
    constexpr std::array<std::array<int, 4>, 13> kRefused = {{
        {kMystery, 0, kGoldLeaves, 0},
        {kMystery, 0, kGoldLeaves, -42},
        {kMystery, 0, kSpare, 20},
        {kCards, 0, kSpare, 0},
        {kCards, 0, kSpare, 10},
        {kCards, 0, kOther, 20},  // Its next stars take 120.
        {kCards, 0, kWanted, 20},
        {kCards, 0, kSouls, 20},
        {kCards, 0, 999'999, 20},
        {kHeroes, 0, kGoldLeaves, 101},
        {kMystery, 2, kGoldLeaves, 0},
        {kMystery, -1, kGoldLeaves, 0},
        {1, 0, kGoldLeaves, 0},
    }};
    const Player before = Stored();
    for (const auto& [counter, position, costId, cost] : kRefused) {
        EXPECT_FALSE(Buy(counter, position, costId, cost)) << counter << ' ' << position << ' ' << costId;
    }
    EXPECT_EQ(ToJson(Stored().Items), ToJson(before.Items));
    EXPECT_EQ(Stored().Diamond, before.Diamond);

    Edit([](Player& player) { player.Items.erase(kCardTicket); });
    EXPECT_FALSE(Buy(kCards, 0, kGoldLeaves, 30));
}

TEST_F(ShopTest, NewGoodsComeAtNoonAndMidnightAndForABallAtOneCounter) {
    const auto ask = [&] {
        Ask("GetShopInfoReq");
        return answers["GetShopInfoRes"];
    };
    const Json first = ask();
    EXPECT_EQ(first["MysteriousShop"]["Info"].GetElements().size(), 8);
    EXPECT_EQ(first["CardShop"]["Cards"].GetElements().size(), 8);
    EXPECT_EQ(first["HeroShop"]["Heros"].GetElements().size(), 8);
    now = GetNextHalfDay(now) - 1;
    EXPECT_EQ(ask(), first);

    EXPECT_FALSE(Try("RefreshShopReq", "ShopType", kCards));
    Own({{kBall, 1}});
    EXPECT_TRUE(Try("RefreshShopReq", "ShopType", kCards));
    const Json refreshed = answers["GetShopInfoRes"];
    EXPECT_EQ(refreshed["MysteriousShop"], first["MysteriousShop"]);
    EXPECT_NE(refreshed["CardShop"], first["CardShop"]);
    EXPECT_EQ(Count(kBall), 0);

    ++now;
    const Json next = ask();
    EXPECT_NE(next["MysteriousShop"], first["MysteriousShop"]);
    EXPECT_EQ(next["MysteriousShop"]["RefreshTime"].GetInt64(), now + 12 * kHour);
}

TEST_F(ShopTest, AVipGiftIsGivenOnceAtAReachedLevel) {
    // Of the experience 200 that the first level takes, 8 leaves spent give 1.
    const auto spend = [&](int leaves) {
        Edit([&](Player& player) {
            player.CreateTime = now;
            player.Achievement.assign(player.Achievement.size(), 0);
            player.Achievement[ToInt(Achievement::LeavesSpent) - 1] = leaves;
            player.Heroes.clear();
            player.Cards.clear();
            player.Weapons.clear();
        });
    };
    spend(1599);
    EXPECT_FALSE(Try("FetchVipGiftReq", "FetchLevel", 1));
    spend(1600);
    EXPECT_TRUE(Try("FetchVipGiftReq", "FetchLevel", 1));
    for (const int level : {-1, 0, 1, 2, 99}) EXPECT_FALSE(Try("FetchVipGiftReq", "FetchLevel", level)) << level;
    EXPECT_EQ(Stored().Diamond, 200);
    Ask("GetVipInfoReq");
    EXPECT_EQ(answers["GetVipInfoRes"]["Vip"]["VipFetch"].GetElements().at(1), 1);
}

}  // namespace
}  // namespace selvarn::server
