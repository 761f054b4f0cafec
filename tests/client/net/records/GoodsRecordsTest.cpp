/*
 * Checks how goods, treasure maps, daily dreamlands and the mystery shop turn a few stored numbers
 * into what the game shows. The tests write the table rows they need, build a record from JSON or
 * by constructor, and read it back through its getters, so the expected values follow from the
 * rows in the same test. The affix tests share SetAffixes and ReadMap and depend on the order in
 * which random numbers are drawn.
 */
#include "client/core/tools/KTool.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/net/records/StoreRecords.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/goods/TplItem.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class GoodsRecordsTest : public ClientTest {
protected:
    /// One buff, of type 1, and debuffs of the types 11 to 18.
    void SetAffixes() {
        Json rows = Json::Parse(R"([{"id": 1, "type": 1, "isBuff": 1, "desc": "吉", "dreamland": [6]}])");
        for (int id = 11; id <= 18; ++id) rows.Add(Json::Object({{"id", id}, {"type", id}, {"desc", "凶"}}));
        SetRows(eTplType::MapAffix, rows.Dump());
    }

    static Shared<JsonMapModel> ReadMap(int tid, int quality, std::int64_t seed) {
        return Json::Object({{"Tid", tid}, {"Quality", quality}, {"Seed", seed}}).As<Shared<JsonMapModel>>();
    }
};

TEST_F(GoodsRecordsTest, TheItemRowDecidesWhatAGoodsIdStandsFor) {
    SetRows(eTplType::Item, R"([{"id": 12, "type": 6, "quality": 2, "name": "酒"}, {"id": 301, "type": 3},
        {"id": 4007, "type": 7}, {"id": 5007, "type": 8}, {"id": 4008, "type": 7, "quality": 5},
        {"id": 10009, "type": 9}, {"id": 20010, "type": 1, "quality": 2}, {"id": 31001, "type": 12}])");
    SetRows(eTplType::HeroInfo, R"([{"id": 7, "quality": 3}, {"id": 9, "quality": 3}])");
    SetRows(eTplType::CardInfo, R"([{"id": 9, "quality": 2}, {"id": 10, "quality": 2}])");
    SetRows(eTplType::Weapon, R"([{"id": 1}])");

    // Types 7 and 8 lead to hero rows: hero 7 of quality 3 gives frame 5 to both 4007 and 5007,
    // while 4008 finds no hero 8 and gets 1 despite its own quality of 5. 20009 has no item row,
    // yet is taken for card 9 and framed like 10009. The type of 20010 keeps it an item, so card
    // row 10 is ignored.
    const std::pair<int, int> frames[] = {{12, 2},    {4007, 5},  {5007, 5},  {4008, 1},
                                          {10009, 4}, {20009, 4}, {20010, 2}, {4009, 1}};
    for (const auto& [id, frame] : frames) EXPECT_EQ(JsonItemModel(id, 1).GetBgIndex(), frame) << id;
    EXPECT_TRUE(JsonItemModel(301, 1).GetTplWeapon());
    EXPECT_TRUE(JsonItemModel(31001, 1).GetTplRobot());
    EXPECT_FALSE(JsonItemModel(20010, 1).GetTplCard());
    EXPECT_TRUE(JsonItemModel(12, 1).IsOnDream());

    JsonItemModel unknown(4009, 3);
    EXPECT_EQ(unknown.GetGoodType(), eGoodType::Card);
    EXPECT_EQ(unknown.GetGoodQuality(), eFiveQuationType::Blue);
    EXPECT_EQ(unknown.GetGoodName(), "");
    EXPECT_FALSE(unknown.GetIcon());
    EXPECT_FALSE(unknown.GetTplHero());
    // The text replaces the count in this object alone; a copy shows the 3 from the constructor
    // again.
    unknown.SetNumStr("3/5");
    EXPECT_EQ(unknown.GetGoodNum(), "3/5");
    EXPECT_EQ(JsonItemModel(unknown).GetGoodNum(), "3");
}

TEST_F(GoodsRecordsTest, AMapIsKnownByEitherIdAndLastsThroughItsLastSecond) {
    Clock::SetNow(5'000'000'000);
    Restart();
    SetRows(eTplType::Item, R"([{"id": 3}, {"id": 103, "type": 11, "name": "大漠图", "quality": 4}])");
    // Both ids must end as 3, since 103 is the item that stands for map 3. The record's own
    // quality counts, not the 4 in the item row.
    for (const int tid : {3, 103}) {
        const auto map = Json::Object({{"Tid", tid}}).As<Shared<JsonMapModel>>();
        EXPECT_EQ(map->GetTid(), 3);
        EXPECT_EQ(map->GetGoodNum(), "大漠图");
        EXPECT_EQ(map->GetGoodType(), eGoodType::TreasureMap);
        EXPECT_EQ(map->GetGoodQuality(), eFiveQuationType::White);
    }

    // The seed is 2^53 + 1, which a double can't hold, and the time exceeds 32 bits, so a detour
    // through either type would change the text.
    const char* saved = R"({"Tid":3,"Num":1,"Quality":2,"Star":4,"Seed":9007199254740993,"Time":5000000000})";
    const auto map = ParseJson<Shared<JsonMapModel>>(saved);
    EXPECT_EQ(ToJsonText(map), saved);
    EXPECT_TRUE(map->IsCan());
    // The map is still usable at the second in Time, which equals the clock here; one second less
    // and it has expired.
    --map->Time;
    EXPECT_FALSE(map->IsCan());
}

TEST_F(GoodsRecordsTest, ASeedDrawsTheBuffAndThenTheDebuffsThatTheQualityAllows) {
    SetAffixes();
    // The low 32 bits of the seed are 77, and the draws below start from 77, so the high part must
    // have no influence.
    constexpr std::int64_t kSeed = (std::int64_t{5} << 32) + 77;
    const auto random = KTool::GetRandom(77);
    // There is one buff to choose from, so the result is known, but the call keeps the generator
    // in step with the record, which draws the buff first.
    KTool::RangeInt(1, random);
    std::vector<int> drawn = {1};
    for (const int index : KTool::RangeIntMore(8, 4, random)) drawn.push_back(11 + index);

    // The counts include the buff: quality 1 gives it and two debuffs, quality 5 gives it and
    // four. A lower quality takes the start of the same sequence.
    for (const auto& [quality, count] : {std::pair{1, 3}, {3, 3}, {4, 4}, {5, 5}}) {
        EXPECT_EQ(ReadMap(3, quality, kSeed)->GetMapAffix().Keys(), std::vector(drawn.begin(), drawn.begin() + count));
    }
    DailyDreamlandModel daily;
    daily.Seed = kSeed;
    EXPECT_EQ(daily.GetMapAffix(3), ReadMap(103, 4, kSeed)->GetMapAffix());
    // Dreamland 6 excludes the buff, as the last check shows, but the daily record keeps what it
    // drew for dreamland 3.
    EXPECT_TRUE(daily.GetMapAffix(6).Contains(1)) << "drawn once";
    EXPECT_THAT(ReadMap(6, 1, kSeed)->GetMapAffix().Keys(), ElementsAre(testing::Gt(10), testing::Gt(10)))
        << "dreamland 6 has no buff";
}

TEST_F(GoodsRecordsTest, ARunHasOneAffixOfEachType) {
    SetRows(eTplType::MapAffix, R"([{"id": 1, "type": 5, "isBuff": 1, "desc": "甲"}, {"id": 2, "type": 5, "desc": "乙"},
                                    {"id": 3, "type": 2, "desc": "丙"}])");
    // Quality 5 would allow more affixes than there are rows. Debuff 2 is still left out, because
    // the buff already holds type 5.
    const auto map = ReadMap(1, 5, 9);
    EXPECT_EQ(map->GetDesc(), "·甲<size=5>\r\n\r\n</size>·丙");
    // For a given list the later affix of a type wins but keeps the earlier one's place, so 2
    // replaces 1 in front of 3. The id 99 has no row and is skipped.
    map->SetMapAffix({1, 3, 99, 2});
    EXPECT_EQ(map->GetDesc(), "·乙<size=5>\r\n\r\n</size>·丙");
    map->SetMapAffix({});
    EXPECT_THAT(map->GetDesc(), IsEmpty());
}

TEST_F(GoodsRecordsTest, TheMysteryShopPricesItsRowsAndKeepsThemCurrent) {
    SetRows(eTplType::Item, R"([{"id": 7, "price": 15}])");
    const auto shop = ParseJson<Shared<JsonMysteriousShop>>(R"({"Discount": [8, 7.5, 5], "Status": [0, 0, 0],
        "IsAdds": [0, 0, 1], "Info": [{"Tid": 7, "Num": 3}, {"Tid": 7, "Num": 3}, {"Tid": 7, "Num": 3}]})");
    const auto rows = shop->GetInfo();
    // Three pieces at 15 make 45; a discount of 8 leaves 36, and 7.5 leaves 33.75, cut to 33. The
    // third row is marked in IsAdds and costs nothing.
    EXPECT_EQ(rows.at(0)->GetPrice(0), 36);
    EXPECT_EQ(rows.at(1)->GetPrice(0), 33);
    EXPECT_EQ(rows.at(2)->GetPrice(0), 0);
    EXPECT_EQ(rows[0]->GetScaleInfo(0.25f), 0.6f);

    shop->Status[1] = 1;
    // The rows handed out earlier come back and are updated in place, so a holder of them sees the
    // new status.
    EXPECT_EQ(shop->GetInfo(), rows);
    EXPECT_EQ(rows[1]->status, 1);
    // Discount runs parallel to Info, and a missing entry is an error, not a full price.
    shop->Discount.pop_back();
    EXPECT_THROW(shop->GetInfo(), Error);
}

}  // namespace
}  // namespace selvarn
