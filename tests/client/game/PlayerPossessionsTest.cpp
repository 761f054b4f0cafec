/*
 * Checks what a player owns, such as bag stacks, maps, cards and weapons, against accounts built
 * from JSON text. The fixture sets small tables first, then each test loads a player, changes the
 * holdings through the managers and reads back ids, counts or records. Expected numbers come from
 * those tables, so a change to a row there shifts results in several tests.
 */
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

// Keeps the order of the goods, so that ElementsAre on the result also checks sorting.
template <class Good>
std::vector<int> Ids(const std::vector<Shared<Good>>& goods) {
    std::vector<int> ids;
    for (const auto& good : goods) ids.push_back(good->Tid);
    return ids;
}

class PlayerPossessionsTest : public ClientTest {
protected:
    // Ids 66 and 777 are left out on purpose: tests use them as goods without a row.
    PlayerPossessionsTest() {
        SetRows(eTplType::Item, R"([
            {"id": 61, "type": 1, "quality": 2}, {"id": 62, "type": 1, "quality": 2}, {"id": 63, "type": 1, "quality": 2},
            {"id": 64, "type": 14, "quality": 5}, {"id": 65, "type": 4, "quality": 1}, {"id": 101, "type": 11}, {"id": 102, "type": 11},
            {"id": 301, "type": 3}, {"id": 4007, "type": 7}, {"id": 10001, "type": 9}, {"id": 10002, "type": 9}])");
        // Each star has its own cost, and the tests add up the stars still to come. A card at star
        // 1 needs 2 + 4 = 6 more fragments, a hero at star 2 needs 40.
        SetRows(eTplType::UpgradeStar, R"([{"id": 1, "star": 1, "hero": 10, "card": 1, "weapon": 5},
            {"id": 2, "star": 2, "hero": 20, "card": 2, "weapon": 6}, {"id": 3, "star": 3, "hero": 40, "card": 4, "weapon": 7}])");
        SetRows(eTplType::CardInfo, R"([{"id": 1, "quality": 1}, {"id": 2, "quality": 1}])");
        SetRows(eTplType::HeroInfo, R"([{"id": 7, "quality": 2}])");
    }
};

TEST_F(PlayerPossessionsTest, TheBagCopiesWhatIsAddedAndDropsAStackThatRunsOut) {
    auto& player = LoadPlayer("{}");
    const auto pushed = Stack(61, 3);
    // The same object is passed twice. Had the bag kept it as its own stack, the second addition
    // would have changed the caller's count too.
    player.bag.AddGood({pushed, pushed});
    EXPECT_EQ(player.bag.GetGoodNum(61), 6);
    EXPECT_EQ(pushed->Num, 3) << "the reward popup still shows it";

    // Item 62 is not in the bag, so removing it must do nothing, while 61 goes from 6 to 3.
    player.bag.RemoveGood({Stack(62, 1), pushed});
    EXPECT_EQ(player.bag.GetGoodNum(61), 3);
    player.bag.RemoveGood(player.bag.GetGood(61));
    // A stack at zero has to leave the map, not stay behind as an entry with no count.
    EXPECT_TRUE(player.model->Items.IsEmpty());
}

TEST_F(PlayerPossessionsTest, EmptyAndNullEntriesAreNotOwned) {
    auto& player =
        LoadPlayer(R"({"Items": {"61": {"Tid": 61, "Num": 0}, "62": null}, "Maps": [null], "Cards": {"1": null},
                                  "Weapons": {"1": null}, "Heroes": {"7": null}, "Teams": [null]})");
    EXPECT_FALSE(player.bag.GetGood(61));
    EXPECT_FALSE(player.bag.GetHaveBagGood());
    EXPECT_THAT(player.cards.GetCards(), IsEmpty());
    EXPECT_EQ(player.weapons.GetWeaponCount(), 0);
    EXPECT_EQ(player.heroes.GetHaveHeroCount(), 0);
    // Maps does hold a null at index 0, so a plain search for the pointer would find it. Null has
    // to be refused first.
    EXPECT_EQ(player.bag.GetMapIndex(nullptr), -1);
}

TEST_F(PlayerPossessionsTest, ABagPageIsSortedByQualityAndThenByTheCountAsText) {
    auto& player = LoadPlayer(R"({"Maps": [{"Tid": 101, "Quality": 4, "Time": 99999999999}]})");
    player.bag.AddGood({Stack(61, 1), Stack(62, 10), Stack(63, 9), Stack(64, 1), Stack(65, 1), Stack(777, 1)});
    // Quality goes first, in falling order: 64 has 5 and the map has 4. The other three share
    // quality 2 and compare their counts as text, where "9" is above "10" and "10" above "1".
    EXPECT_THAT(Ids(player.bag.GetGoods(eBagType::Item)), ElementsAre(64, 101, 63, 62, 61));
    EXPECT_THAT(Ids(player.bag.GetGoods(eBagType::Drug)), ElementsAre(65));
    EXPECT_THAT(Ids(player.bag.GetGoods(eBagType::Card)), ElementsAre(777)) << "goods without a row";
    EXPECT_THAT(player.bag.GetGoods(eGoodType::NormalItem, 5), IsEmpty());
    // The result follows the order of the request, and 66, which is not held, is skipped.
    EXPECT_THAT(Ids(player.bag.GetGoods(std::vector{65, 66, 61})), ElementsAre(65, 61));
}

TEST_F(PlayerPossessionsTest, AnExpiredMapIsNotOfferedButKeepsItsPlace) {
    auto& player = LoadPlayer(R"({"Maps": [{"Tid": 101, "Time": -1}, {"Tid": 102, "Time": 99999999999}]})");
    const auto live = player.model->Maps[1];
    EXPECT_FALSE(player.bag.HaveDreamMap(1));
    EXPECT_THAT(player.bag.GetConDreamMaps(2), ElementsAre(live));
    // The index counts the expired map before it, so it is a position in the stored list and not
    // among the maps on offer.
    EXPECT_EQ(player.bag.GetMapIndex(live), 1);

    const auto twin = MakeShared<JsonMapModel>(*live);
    // Maps are matched by object and not by content: an equal copy is unknown until OpMap appends
    // it.
    EXPECT_EQ(player.bag.GetMapIndex(twin), -1);
    player.bag.OpMap({twin});
    EXPECT_EQ(player.bag.GetMapIndex(twin), 2);
    player.bag.SetMaps({live});
    EXPECT_THAT(player.model->Maps, ElementsAre(live));
}

TEST_F(PlayerPossessionsTest, OnlyFragmentsBeyondTheRemainingStarsCanBeSpared) {
    auto& player = LoadPlayer(R"({"Cards": {"1": {"Tid": 1, "Star": 1}}, "Heroes": {"7": {"Tid": 7, "Star": 2}}})");
    player.bag.AddGood({Stack(10001, 6), Stack(10002, 50), Stack(4007, 40)});
    // Six fragments are held and six are still needed, so none is left over.
    EXPECT_EQ(player.cards.CardItemIsEnough(1), 0);
    EXPECT_EQ(player.cards.CardItemIsEnough(2), 0) << "not owned";
    EXPECT_THAT(player.GetItems(eThreeQuationType::Blue, eGoodType::CardItem, 0, 0), IsEmpty());
    // A hero with exactly nothing to spare (40 held, 40 needed) passes a minimum of 0, whereas the
    // card above in the same position is not offered.
    EXPECT_THAT(Ids(player.GetItems(eThreeQuationType::Purple, eGoodType::HeroItem, 0, 0)), ElementsAre(4007));
    EXPECT_THAT(player.GetItems(eThreeQuationType::Purple, eGoodType::HeroItem, 1, 0), IsEmpty());

    player.bag.AddGood({Stack(10001, 5)});
    const auto offers = player.GetItems(eThreeQuationType::Blue, eGoodType::CardItem, 5, 0);
    ASSERT_THAT(Ids(offers), ElementsAre(10001));
    // 6 + 5 = 11 fragments less the 6 needed leaves 5. The offer carries that spare count in a
    // record of its own, and the bag still holds 11.
    EXPECT_EQ(offers[0]->Num, 5);
    EXPECT_EQ(player.bag.GetGoodNum(10001), 11);
    EXPECT_THAT(player.GetItems(eThreeQuationType::Blue, eGoodType::CardItem, 6, 0), IsEmpty());
    EXPECT_THAT(player.GetItems(eThreeQuationType::Orange, eGoodType::CardItem, 5, 0), IsEmpty());
    // The last argument is a goods id to leave out.
    EXPECT_THAT(player.GetItems(eThreeQuationType::Blue, eGoodType::CardItem, 5, 10001), IsEmpty());
}

TEST_F(PlayerPossessionsTest, OwnedCardsAndWeaponsKeepTheirRecords) {
    auto& player = LoadPlayer(
        R"({"Cards": {"1": {"Tid": 1, "Star": 3}}, "Weapons": {"1": {"Tid": 1, "Star": 1, "Durability": 4}}})");
    player.cards.AddCard(MakeShared<JsonCardModel>(1, 1));
    EXPECT_EQ(player.cards.GetCard(1)->GetStar(), 3);

    const auto held = player.weapons.GetWeapon(1);
    player.weapons.SetWeaponCd(1, 3);
    player.weapons.SetWeapon(MakeShared<JsonWeaponModel>(1, 2, 10));
    // SetWeapon writes into the record already held, so older pointers see the new star and the
    // cooldown set before survives.
    EXPECT_EQ(held->GetStar(), 2);
    EXPECT_EQ(player.weapons.GetWeapon(1)->curCdCool, 3);
}

TEST_F(PlayerPossessionsTest, OnlyForgedWeaponsThatAreNotWornOutCanBeEquipped) {
    auto& player = LoadPlayer("{}");
    // The values are id, star and durability. Naming std::array on the first entry gives the
    // braced ones their type.
    for (const auto& [id, star, durability] : {std::array{1, 2, 1}, {2, 0, 10}, {3, 1, 0}, {4, 1, 5}}) {
        player.weapons.SetWeapon(MakeShared<JsonWeaponModel>(id, star, durability));
    }
    // Weapon 2 has no star and is not counted. Weapon 3 counts, but its durability of 0 keeps it
    // from being equipped.
    EXPECT_EQ(player.weapons.GetWeaponCount(), 3);
    EXPECT_THAT(player.weapons.GetAllCanEquipWeapon().Keys(), ElementsAre(1, 4));
    EXPECT_THAT(player.weapons.GetAllCanEquipWeapon({1}).Keys(), ElementsAre(4));

    player.bag.AddGood({Stack(301, 6)});
    EXPECT_THAT(player.weapons.GetAllWeaponItemId(), ElementsAre(1));
    // Weapon 1 has star 2, and star 3 costs 7 drawings. Six fall short, and the seventh covers all
    // that remains.
    EXPECT_FALSE(player.weapons.IsWeaponMaxStar(1));
    player.bag.AddGood({Stack(301, 1)});
    EXPECT_TRUE(player.weapons.IsWeaponMaxStar(1));
}

}  // namespace
}  // namespace selvarn
