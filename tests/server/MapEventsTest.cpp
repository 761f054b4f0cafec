#include <atomic>

#include <gmock/gmock.h>

#include "engine/json/Json.h"
#include "server/storage/Player.h"
#include "tests/server/GameClient.h"

namespace selvarn::server {
namespace {

constexpr int kDaySeconds = 24 * 3600;

class MapEventsTest : public testing::Test {
protected:
    void SetUp() override {
        client.Join("lin");
        server->EditPlayer("lin", [](Player& player) {
            player.Items.clear();
            player.Diamond = 0;
        });
    }

    /// Sends the request and reads all that answers it. False when it was refused.
    bool Try(const std::string& request, const Json& body) {
        client.Send(request, body);
        client.Send("GetEventsReq");
        bool refused = false;
        for (std::string name; !(name = client.Receive().name).empty() && name != "GetEventsRes";) {
            refused = refused || name == "WarningRes";
        }
        return !refused;
    }
    bool SignIn(int awardType) { return Try("DreamlandSignInReq", Json::Object({{"AwardType", awardType}})); }

    Player Stored() {
        Player stored;
        server->EditPlayer("lin", [&](Player& player) { stored = player; });
        return stored;
    }

    std::atomic<std::int64_t> now = 4'102'444'800;
    TemporaryServer server{{.clock = [this] { return now.load(); }}};
    GameClient client{server};
};

TEST_F(MapEventsTest, EachDayHasOneSignInAndTheLastDayRepeats) {
    EXPECT_FALSE(SignIn(3));
    EXPECT_TRUE(SignIn(1));
    EXPECT_FALSE(SignIn(2));
    EXPECT_EQ(Stored().Diamond, 50);
    EXPECT_EQ(client.LogIn("lin").body["Player"].Get<int>("CanSignIn"), 0);

    now += kDaySeconds;
    EXPECT_EQ(client.LogIn("lin").body["Player"].Get<int>("CanSignIn"), 1);
    EXPECT_TRUE(SignIn(2));
    EXPECT_EQ(Stored().Items.at(201).Num, 5);

    now += kDaySeconds;
    server->EditPlayer("lin", [](Player& player) { player.SevenDayLastFetch = 7; });
    EXPECT_TRUE(SignIn(1));
    EXPECT_EQ(Stored().Items.at(11).Num, 3);
}

TEST_F(MapEventsTest, AContractIsPaidOnceAndOnlyDuringARun) {
    const Json card = Json::Object({{"CardId", 5}, {"EuqipId", -1}});
    EXPECT_FALSE(Try("FinishHeTongReq", card));
    server->EditPlayer("lin", [](Player& player) { player.DreamlandData = {"{}", "{}"}; });
    EXPECT_FALSE(Try("FinishHeTongReq", Json::Object({{"CardId", -1}, {"EuqipId", -1}})));
    EXPECT_TRUE(Try("FinishHeTongReq", card));
    EXPECT_FALSE(Try("FinishHeTongReq", card));
    EXPECT_EQ(Stored().Diamond, 30);
}

TEST_F(MapEventsTest, AGuideRewardIsGivenOnceHoweverOftenItIsAskedFor) {
    server->EditPlayer("lin", [](Player& player) { player.GuideReward = 0; });
    const auto ask = [&](int rewardId) { return Try("GetGuideRewardReq", Json::Object({{"RewardId", rewardId}})); };
    for (const int rewardId : {-1, 5, 2, 5, -1}) EXPECT_TRUE(ask(rewardId));
    for (const int rewardId : {0, 6}) EXPECT_FALSE(ask(rewardId));

    const Player player = Stored();
    EXPECT_THAT(player.Items, testing::ElementsAre(testing::Key(3002), testing::Key(3005)));
    EXPECT_EQ(player.Items.at(3005).Num, 1);
    EXPECT_EQ(player.Diamond, 100);
}

}  // namespace
}  // namespace selvarn::server
