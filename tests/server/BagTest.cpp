#include <atomic>

#include <gmock/gmock.h>

#include "server/storage/Player.h"
#include "tests/server/GameClient.h"

namespace selvarn::server {
namespace {

using testing::Contains;
using testing::ElementsAre;

constexpr int kScroll = 11;
constexpr int kPotion = 12;
constexpr int kTaskBall = 16;
constexpr int kSteleBall = 17;

class BagTest : public testing::Test {
protected:
    void SetUp() override {
        client.Join("lin");
        server->EditPlayer("lin", [](Player& player) {
            player.Items = {{kScroll, {kScroll, 1}}, {kPotion, {kPotion, 1}}};
            player.Ap.Num = 5;
        });
    }

    /// The names of the messages up to the reply or the refusal.
    std::vector<std::string> Ask(const std::string& request, const char* key, int value) {
        std::vector<std::string> names{client.Ask(request + "Req", Json::Object({{key, value}})).name};
        while (names.back() != request + "Res" && names.back() != "WarningRes" && !names.back().empty()) {
            names.push_back(client.Receive().name);
        }
        return names;
    }
    std::vector<std::string> Use(int itemId) { return Ask("UseItem", "ItemId", itemId); }
    std::vector<std::string> Watch(int addsType) { return Ask("AddsRewards", "AddsType", addsType); }

    Player Stored() {
        Player stored;
        server->EditPlayer("lin", [&](Player& player) { stored = player; });
        return stored;
    }

    std::atomic<std::int64_t> now = 4'102'444'800;
    TemporaryServer server{{.clock = [this] { return now.load(); }}};
    GameClient client{server};
};

TEST_F(BagTest, APotionIsSpentForStaminaAndNothingElseCanBeUsed) {
    EXPECT_THAT(Use(kPotion), ElementsAre("RemoveItemsRes", "ChangeAPRes", "UseItemRes"));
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
    for (const int refused : {1, 2, 3}) EXPECT_THAT(Watch(refused), ElementsAre("WarningRes"));
    EXPECT_EQ(Stored().Items.at(kTaskBall).Num, 2);
    EXPECT_EQ(Stored().Items.at(kSteleBall).Num, 1);

    now += 24 * 3600;
    client.LogIn("lin");
    EXPECT_THAT(Watch(2), Contains("AddsRewardsRes"));
}

}  // namespace
}  // namespace selvarn::server
