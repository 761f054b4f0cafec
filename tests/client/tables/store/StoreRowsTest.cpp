/*
 * Checks store rows whose answers depend on something other than their own id: the region in the
 * settings, a column used as the lookup key, or single-precision rounding. Each test supplies its
 * own rows, so no figure depends on the shipped tables.
 */
#include "client/core/settings/AppSettings.h"
#include "client/tables/store/StoreRows.h"
#include "client/tables/store/VipRows.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using StoreRowsTest = ClientTest;

TEST_F(StoreRowsTest, OnlyTheRegionSGReadsItsOwnColumns) {
    const auto row = ParseJson<TplTopup>(R"({"name": "甲", "price": 6, "diamond": 60, "extra": 1, "productId": 2,
        "nameSG": "乙", "priceSG": 0.99, "diamondSG": 50, "productIdSG": 9})");
    const std::pair<eRegionType, const char*> offers[] = {{eRegionType::CN, "甲 ¥6 60+1 #2"},
                                                          {eRegionType::JP, "甲 ¥6 60+1 #2"},
                                                          {eRegionType::TW, "甲 $6 60+1 #2"},
                                                          {eRegionType::SG, "乙 $0.99 50+0 #9"}};
    for (const auto& [region, offer] : offers) {
        // The row is parsed once and the region changes afterwards, so the getters have to read
        // the setting at each call. For SG the extra is 0 although the row has 1, since the JSON
        // holds no SG column for it. TW changes just the currency sign.
        AppSettings::Current().region = region;
        EXPECT_EQ(fmt::format("{} {}{} {}+{} #{}", row.GetName(), TplTopup::GetPriceTag(), row.GetPrice(),
                              row.GetDiamond(), row.GetExtra(), row.GetProductId()),
                  offer);
    }
}

TEST_F(StoreRowsTest, SkinsAndExchangeRatesAreNotFoundByTheirOwnIds) {
    SetRows(eTplType::StoreSkin, R"([{"id": 1, "itemId": 40001}, {"id": 2, "itemId": 40001}])");
    EXPECT_FALSE(TplStoreSkin::GetTpl(1));
    // Skins are keyed by itemId, and of two rows with the same one the first wins.
    EXPECT_EQ(TplStoreSkin::GetTpl(40001)->id, 1);

    SetRows(eTplType::ShopExChange, R"([{"id": 4, "dest": 5}, {"id": 1, "origin": 3, "dest": 4, "originNum": 3,
                                         "destNum": 5}])");
    // Rates are looked up by dest, so the row whose id is 4 stays out.
    const auto rates = TplShopExChange::GetTpl(4);
    ASSERT_EQ(rates.size(), 1u);
    EXPECT_EQ(rates[0]->GetQua(), eThreeQuationType::Blue);
    // The results fit whole division: 3 × (5 / 2) = 3 × 2 = 6, and 5 / 6 gives 0. Asking for 0
    // yields 0 and must not divide by it.
    for (const auto& [asked, given] : {std::pair{1, 15}, {2, 6}, {6, 0}, {0, 0}})
        EXPECT_EQ(rates[0]->GetNum(asked), given);
}

TEST_F(StoreRowsTest, VipExperienceIsRoundedDownInSinglePrecision) {
    const auto source = ParseJson<TplVipExp>(R"({"desc": "[1]又[1]", "rate": 0.29})");
    // Single precision makes 0.29 × 100 exactly 29; in double precision it falls just short and
    // would round down to 28.
    EXPECT_EQ(source.GetNum(100), 29);
    // Rounding goes towards minus infinity: -0.29 becomes -1, not 0.
    EXPECT_EQ(source.GetNum(-1), -1);
    EXPECT_EQ(source.GetDesc(3), "<color=#CC7C00FF>3</color>又<color=#CC7C00FF>3</color>");
}

}  // namespace
}  // namespace selvarn
