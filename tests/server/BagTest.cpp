/*
 * Uses items and watches adverts as a player would, and compares the names and order of the
 * answers and then the stored record. Both tests start from one scroll, one potion and 5 stamina,
 * which SetUp stores after the player has joined.
 */
#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

using testing::Contains;
using testing::ElementsAre;

constexpr int kScroll = 11;
constexpr int kPotion = 12;
constexpr int kTaskBall = 16;
constexpr int kSteleBall = 17;

class BagTest : public AccountTest {
protected:
    void SetUp() override {
        Edit([](Player& player) {
            player.Items = {{kScroll, {kScroll, 1}}, {kPotion, {kPotion, 1}}};
            player.Ap.Num = 5;
        });
    }

    std::vector<std::string> Use(int itemId) { return Ask("UseItemReq", Json::Object({{"ItemId", itemId}})); }
    std::vector<std::string> Watch(int type) { return Ask("AddsRewardsReq", Json::Object({{"AddsType", type}})); }
};

TEST_F(BagTest, APotionIsSpentForStaminaAndNothingElseCanBeUsed) {
    EXPECT_THAT(Use(kPotion), ElementsAre("RemoveItemsRes", "ChangeAPRes", "UseItemRes"));
    // The potion is refused too, since the one there was is spent: its entry is gone, not left at
    // 0.
    for (const int refused : {kPotion, kScroll, 999'999}) EXPECT_THAT(Use(refused), ElementsAre("WarningRes"));

    const Player player = Stored();
    EXPECT_EQ(player.Ap.Num, 15);
    EXPECT_FALSE(player.Items.contains(kPotion));
    EXPECT_EQ(player.Items.at(kScroll).Num, 1);
}

TEST_F(BagTest, AdvertsEarnTheirBallsUntilTheDaysViewsAreGone) {
    EXPECT_THAT(Watch(2), ElementsAre("AddItemsRes", "SpecialShopRes", "AddsRewardsRes"));
    EXPECT_THAT(Watch(1), Contains("AddsRewardsRes"));
    EXPECT_THAT(Watch(1), Contains("AddsRewardsRes"));
    client.LogIn("lin");
    // The new login gives no views back: type 2 had one and type 1 had two. Type 3 is refused
    // without having been watched.
    for (const int refused : {1, 2, 3}) EXPECT_THAT(Watch(refused), ElementsAre("WarningRes"));
    EXPECT_EQ(Stored().Items.at(kTaskBall).Num, 2);
    EXPECT_EQ(Stored().Items.at(kSteleBall).Num, 1);

    now += kDay;
    EXPECT_THAT(Watch(2), Contains("AddsRewardsRes"));
}

}  // namespace
}  // namespace selvarn::server
