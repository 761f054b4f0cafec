/*
 * Runs the same tests on a server of each listed region and game type, to check what it offers
 * there. The parameter reaches the server through the constructor of AccountTest, and its flag
 * says whether goods and heroes of QiZong are expected. Where chance decides the offers, a test
 * gathers many of them, so that both a missing and a forbidden one would show.
 */
#include "client/tables/AppEnums.h"
#include "engine/base/Enum.h"
#include "server/content/Content.h"
#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

// The settings of a server, and the result that is expected from them.
struct Place {
    eRegionType region;
    eGameType gameType;
    bool hasQiZong;
};

// TW stands here twice because the region alone does not decide: Dev has QiZong there and ZhengShi
// does not.
constexpr Place kPlaces[] = {{eRegionType::CN, eGameType::ZhengShi, true},
                             {eRegionType::TW, eGameType::Dev, true},
                             {eRegionType::TW, eGameType::ZhengShi, false},
                             {eRegionType::SG, eGameType::Dev, false},
                             {eRegionType::JP, eGameType::Dev, false}};

/// What differs between the regions. The client shows each of them by rules of its own.
class RegionTest : public AccountTest, public testing::WithParamInterface<Place> {
protected:
    RegionTest() : AccountTest(GetParam().region, GetParam().gameType) {}

    const bool hasQiZong = GetParam().hasQiZong;
};

// GoogleTest needs a different name for each parameter. Region and game type together give that,
// as in TWDev and TWZhengShi.
INSTANTIATE_TEST_SUITE_P(, RegionTest, testing::ValuesIn(kPlaces),
                         [](const auto& info) { return EnumName(info.param.region) + EnumName(info.param.gameType); });

TEST_P(RegionTest, TheLibraryHidesAHeroOfQiZongOnlyWhereTheClientShowsHim) {
    constexpr int kScroll = 11, kQiZongHero = 41;
    Edit([](Player& player) {
        // Heroes at their highest star leave 41 as the one still to be drawn, so the result
        // depends on the region and not on luck.
        for (const int other : {6, 11, 18, 22}) player.Heroes[other] = {.Tid = other, .Star = Hero::kHighestStar};
        player.DrawHeroInfo = {.Pos = std::vector(9, 1), .Count = 9, .PlainRooms = 9};
    });
    Own({{kScroll, 1}});
    EXPECT_TRUE(Try("DrawReq", "Pos", 0));
    EXPECT_EQ(Stored().Heroes.contains(kQiZongHero), hasQiZong) << "of the orange ones, only he lacks stars";
}

TEST_P(RegionTest, TheShopAndTheStelesOfferQiZongOnlyWhereTheClientShowsIt) {
    constexpr int kCards = 3, kHeroes = 4, kDays = 20;
    // Dividing drops the last digits: 4040 to 4049 count as souls, and 10400 to 10499 and 11000 to
    // 11099 as cards.
    const auto isSoulOfQiZong = [](int goodsId) { return goodsId / 10 == 404; };
    const auto isCardOfQiZong = [](int goodsId) { return goodsId / 100 == 104 || goodsId / 100 == 110; };
    int souls = 0, cards = 0, studies = 0;
    // One day may lack QiZong by chance, so 20 days are added up. Where it is hidden, a single
    // find on one of them fails the test.
    for (int day = 0; day < kDays; ++day, now += kDay) {
        Edit([](Player& player) { player.Stele.clear(); });
        Ask("GetSteleReq");
        Ask("GetShopInfoReq");
        Player player = Stored();
        // Hidden heroes must not leave gaps in the shop: eight offers are expected in each region.
        ASSERT_EQ(player.Shop.Offers[kHeroes].size(), 8);
        for (const Offer& offer : player.Shop.Offers[kHeroes]) souls += isSoulOfQiZong(offer.BuyItem.Tid);
        for (const Offer& offer : player.Shop.Offers[kCards]) cards += isCardOfQiZong(offer.BuyItem.Tid);
        for (const auto& [place, slot] : player.Stele) studies += isCardOfQiZong(slot.Award.Tid);
    }
    EXPECT_EQ(souls > 0, hasQiZong);
    EXPECT_EQ(cards > 0, hasQiZong);
    EXPECT_EQ(studies > 0, hasQiZong);
}

TEST_P(RegionTest, AdvertsCountWhereTheClientLooksAndUseUpNothingThatCosts) {
    // Places count from 1 and the list from 0. The first advert uses up the place itself and the
    // second the one after it, in SG the indices 4 and 5.
    const std::size_t taskBallPlace = region == eRegionType::SG ? 5 : 3;
    std::vector<int> left = Stored().SpecialShopInfo;
    EXPECT_TRUE(Try("AddsRewardsReq", "AddsType", 1));
    EXPECT_TRUE(Try("AddsRewardsReq", "AddsType", 2));
    --left.at(taskBallPlace - 1);
    --left.at(taskBallPlace);
    EXPECT_EQ(Stored().SpecialShopInfo, left);

    const Content content(Content::GetBuiltFolder());
    for (const Json& offer : content.tables.GetAll("store_special")) {
        const int id = offer.Get<int>("id");
        // An offer with a price must still have its full number, so an advert that counted at the
        // wrong place would show here.
        EXPECT_TRUE(offer.GetOr("price", 0) == 0 || left.at(id - 1) == offer.Get<int>("num")) << id;
    }
}

TEST_P(RegionTest, TheFirstTopUpBringsItsHeroEverywhereButInSingapore) {
    constexpr int kSwordSaint = 53, kScroll = 11;
    Edit([](Player& player) {
        player.TopUpInfo.back() = 1;
        player.Items.clear();
    });
    EXPECT_TRUE(Try("FirstChargeGiftReq", "FetchHero", 1));
    // In SG the request is still accepted and the scroll still comes, just without the hero.
    EXPECT_EQ(Stored().Heroes.contains(kSwordSaint), region != eRegionType::SG);
    EXPECT_EQ(Stored().Items[kScroll].Num, 1);
}

}  // namespace
}  // namespace selvarn::server
