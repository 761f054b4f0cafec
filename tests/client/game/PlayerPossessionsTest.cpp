#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonCardModel.h"
#include "client/net/records/JsonMapModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/GoodEnums.h"
#include "engine/json/Json.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

Shared<JsonItemModel> Stack(int goodsId, int count) { return MakeShared<JsonItemModel>(goodsId, count); }

template <class Good>
std::vector<int> Ids(const std::vector<Shared<Good>>& goods) {
    std::vector<int> ids;
    for (const auto& good : goods) ids.push_back(good->Tid);
    return ids;
}

class PlayerPossessionsTest : public ClientTest {
protected:
    PlayerPossessionsTest() {
        SetRows(eTplType::Item, R"([
            {"id": 61, "type": 1, "quality": 2}, {"id": 62, "type": 1, "quality": 2}, {"id": 63, "type": 1, "quality": 2},
            {"id": 64, "type": 14, "quality": 5}, {"id": 65, "type": 4, "quality": 1}, {"id": 101, "type": 11}, {"id": 102, "type": 11},
            {"id": 301, "type": 3}, {"id": 4007, "type": 7}, {"id": 10001, "type": 9}, {"id": 10002, "type": 9}])");
        SetRows(eTplType::UpgradeStar, R"([{"id": 1, "star": 1, "hero": 10, "card": 1, "weapon": 5},
            {"id": 2, "star": 2, "hero": 20, "card": 2, "weapon": 6}, {"id": 3, "star": 3, "hero": 40, "card": 4, "weapon": 7}])");
        SetRows(eTplType::CardInfo, R"([{"id": 1, "quality": 1}, {"id": 2, "quality": 1}])");
        SetRows(eTplType::HeroInfo, R"([{"id": 7, "quality": 2}])");
    }
};

TEST_F(PlayerPossessionsTest, TheBagCopiesWhatIsAddedAndDropsAStackThatRunsOut) {
    auto& player = LoadPlayer("{}");
    const auto pushed = Stack(61, 3);
    player.AddGood({pushed, pushed});
    EXPECT_EQ(player.GetGoodNum(61), 6);
    EXPECT_EQ(pushed->Num, 3) << "the reward popup still shows it";

    player.RemoveGood({Stack(62, 1), pushed});
    EXPECT_EQ(player.GetGoodNum(61), 3);
    player.RemoveGood(player.GetGood(61));
    EXPECT_TRUE(player.model->Items.IsEmpty());
}

TEST_F(PlayerPossessionsTest, EmptyAndNullEntriesAreNotOwned) {
    auto& player =
        LoadPlayer(R"({"Items": {"61": {"Tid": 61, "Num": 0}, "62": null}, "Maps": [null], "Cards": {"1": null},
                                  "Weapons": {"1": null}, "Heroes": {"7": null}, "Teams": [null]})");
    EXPECT_FALSE(player.GetGood(61));
    EXPECT_FALSE(player.GetHaveBagGood());
    EXPECT_THAT(player.GetCards(), IsEmpty());
    EXPECT_EQ(player.GetWeaponCount(), 0);
    EXPECT_EQ(player.GetHaveHeroCount(), 0);
    EXPECT_EQ(player.GetMapIndex(nullptr), -1);
}

TEST_F(PlayerPossessionsTest, ABagPageIsSortedByQualityAndThenByTheCountAsText) {
    auto& player = LoadPlayer(R"({"Maps": [{"Tid": 101, "Quality": 4, "Time": 99999999999}]})");
    player.AddGood({Stack(61, 1), Stack(62, 10), Stack(63, 9), Stack(64, 1), Stack(65, 1), Stack(777, 1)});
    EXPECT_THAT(Ids(player.GetGoods(eBagType::Item)), ElementsAre(64, 101, 63, 62, 61));
    EXPECT_THAT(Ids(player.GetGoods(eBagType::Drug)), ElementsAre(65));
    EXPECT_THAT(Ids(player.GetGoods(eBagType::Card)), ElementsAre(777)) << "goods without a row";
    EXPECT_THAT(player.GetGoods(eGoodType::NormalItem, 5), IsEmpty());
    EXPECT_THAT(Ids(player.GetGoods(std::vector{65, 66, 61})), ElementsAre(65, 61));
}

TEST_F(PlayerPossessionsTest, AnExpiredMapIsNotOfferedButKeepsItsPlace) {
    auto& player = LoadPlayer(R"({"Maps": [{"Tid": 101, "Time": -1}, {"Tid": 102, "Time": 99999999999}]})");
    const auto live = player.model->Maps[1];
    EXPECT_FALSE(player.HaveDreamMap(1));
    EXPECT_THAT(player.GetConDreamMaps(2), ElementsAre(live));
    EXPECT_EQ(player.GetMapIndex(live), 1);

    const auto twin = MakeShared<JsonMapModel>(*live);
    EXPECT_EQ(player.GetMapIndex(twin), -1);
    player.OpMap({twin}, false);
    EXPECT_EQ(player.GetMapIndex(twin), 2);
    player.OpMap({live}, true);
    EXPECT_THAT(player.model->Maps, ElementsAre(live));
}

TEST_F(PlayerPossessionsTest, OnlyFragmentsBeyondTheRemainingStarsCanBeSpared) {
    auto& player = LoadPlayer(R"({"Cards": {"1": {"Tid": 1, "Star": 1}}, "Heroes": {"7": {"Tid": 7, "Star": 2}}})");
    player.AddGood({Stack(10001, 6), Stack(10002, 50), Stack(4007, 40)});
    EXPECT_EQ(player.CardItemIsEnough(1), 0);
    EXPECT_EQ(player.CardItemIsEnough(2), 0) << "not owned";
    EXPECT_THAT(player.GetItems(eThreeQuationType::Blue, true, 0, 0), IsEmpty());
    EXPECT_THAT(Ids(player.GetItems(eThreeQuationType::Purple, false, 0, 0)), ElementsAre(4007));
    EXPECT_THAT(player.GetItems(eThreeQuationType::Purple, false, 1, 0), IsEmpty());

    player.AddGood({Stack(10001, 5)});
    const auto offers = player.GetItems(eThreeQuationType::Blue, true, 5, 0);
    ASSERT_THAT(Ids(offers), ElementsAre(10001));
    EXPECT_EQ(offers[0]->Num, 5);
    EXPECT_EQ(player.GetGoodNum(10001), 11);
    EXPECT_THAT(player.GetItems(eThreeQuationType::Blue, true, 6, 0), IsEmpty());
    EXPECT_THAT(player.GetItems(eThreeQuationType::Orange, true, 5, 0), IsEmpty());
    EXPECT_THAT(player.GetItems(eThreeQuationType::Blue, true, 5, 10001), IsEmpty());
}

TEST_F(PlayerPossessionsTest, OwnedCardsAndWeaponsKeepTheirRecords) {
    auto& player = LoadPlayer(
        R"({"Cards": {"1": {"Tid": 1, "Star": 3}}, "Weapons": {"1": {"Tid": 1, "Star": 1, "Durability": 4}}})");
    player.AddCard(MakeShared<JsonCardModel>(1, 1));
    EXPECT_EQ(player.GetCard(1)->GetStar(), 3);

    const auto held = player.GetWeapon(1);
    player.ChangeWeaponCd(1, 3, true);
    player.SetWeapon(MakeShared<JsonWeaponModel>(1, 2, 10));
    EXPECT_EQ(held->GetStar(), 2);
    EXPECT_EQ(player.GetWeapon(1)->curCdCool, 3);
}

TEST_F(PlayerPossessionsTest, OnlyForgedWeaponsThatAreNotWornOutCanBeEquipped) {
    auto& player = LoadPlayer("{}");
    for (const auto& [id, star, durability] : {std::array{1, 2, 1}, {2, 0, 10}, {3, 1, 0}, {4, 1, 5}}) {
        player.SetWeapon(MakeShared<JsonWeaponModel>(id, star, durability));
    }
    EXPECT_EQ(player.GetWeaponCount(), 3);
    EXPECT_THAT(player.GetAllCanEquipWeapon().Keys(), ElementsAre(1, 4));
    EXPECT_THAT(player.GetAllCanEquipWeapon({1}).Keys(), ElementsAre(4));

    player.AddGood({Stack(301, 6)});
    EXPECT_THAT(player.GetAllWeaponItemId(), ElementsAre(1));
    EXPECT_FALSE(player.IsWeaponMaxStar(1));
    player.AddGood({Stack(301, 1)});
    EXPECT_TRUE(player.IsWeaponMaxStar(1));
}

}  // namespace
}  // namespace selvarn
