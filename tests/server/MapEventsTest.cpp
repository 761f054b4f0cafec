/*
 * Tests two rewards that a player fetches by request, the daily sign-in and the guide rewards. The
 * fixture empties the bag and the diamonds first, so that what is stored afterwards was paid by
 * the requests of the test.
 */
#include "engine/base/Enum.h"
#include "server/rules/Counters.h"
#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

class MapEventsTest : public AccountTest {
protected:
    void SetUp() override {
        Edit([](Player& player) {
            player.Items.clear();
            player.Diamond = 0;
        });
    }

    bool SignIn(int awardType) { return Try("DreamlandSignInReq", "AwardType", awardType); }
};

TEST_F(MapEventsTest, EachDayHasOneSignInAndTheLastDayRepeats) {
    EXPECT_FALSE(SignIn(3));
    EXPECT_TRUE(SignIn(1));
    EXPECT_FALSE(SignIn(2));
    EXPECT_EQ(Stored().Diamond, 50);
    EXPECT_EQ(client.LogIn("lin").body["Player"].Get<int>("CanSignIn"), 0);

    // A sign-in is tied to the day of the shared clock, so moving it on by one day makes CanSignIn
    // 1 again.
    now += kDay;
    EXPECT_EQ(client.LogIn("lin").body["Player"].Get<int>("CanSignIn"), 1);
    EXPECT_TRUE(SignIn(2));
    EXPECT_EQ(Stored().Items.at(201).Num, 5);

    now += kDay;
    // After a seventh fetch, the same number 1 that paid 50 diamonds at first pays three of 1011.
    Edit([](Player& player) { player.SevenDayLastFetch = 7; });
    EXPECT_TRUE(SignIn(1));
    EXPECT_EQ(Stored().Items.at(1011).Num, 3);
    EXPECT_EQ(Stored().Achievement.at(ToInt(Achievement::SignIns) - 1), 3);
}

TEST_F(MapEventsTest, AGuideRewardIsGivenOnceHoweverOftenItIsAskedFor) {
    Edit([](Player& player) { player.GuideReward = 0; });
    const auto ask = [&](int rewardId) { return Try("GetGuideRewardReq", "RewardId", rewardId); };
    // A repeat is accepted like a first request, so the stored goods alone show that 5 was paid
    // once.
    for (const int rewardId : {-1, 5, 2, 5, -1, 0}) EXPECT_TRUE(ask(rewardId));
    for (const int rewardId : {-2, 6}) EXPECT_FALSE(ask(rewardId));

    const Player player = Stored();
    EXPECT_THAT(player.Items, testing::ElementsAre(testing::Key(3002), testing::Key(3005)));
    EXPECT_EQ(player.Items.at(3005).Num, 1);
    EXPECT_EQ(player.Diamond, 100);
}

}  // namespace
}  // namespace selvarn::server
