/*
 * Plays thirty days on a server whose clock stands still, then checks that the account has grown
 * within bounds.
 */
#include "client/game/GamePlayerMng.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "tests/journeys/PlayTest.h"

namespace selvarn {
namespace {

class GrowthTest : public PlayTest {
protected:
    /// The server's luck follows its clock.
    GrowthTest() : PlayTest({.clock = [] { return std::int64_t{1'800'000'000}; }}) {}
};

TEST_F(GrowthTest, AMonthWithoutAPurchaseReachesMuchAndLeavesMuch) {
    Run("login\ngrow 30");
    const JsonPlayerModel& account = *GamePlayerMng::Instance().model;
    EXPECT_GE(account.Heroes.At(1)->Star, 3);
    // The heroes are bounded on both sides, 12 to 20: fewer would mean too slow a growth, more
    // would leave too little to reach.
    EXPECT_THAT(std::ssize(account.Heroes), testing::AllOf(testing::Ge(12), testing::Le(20)));
    EXPECT_GE(std::ssize(account.Weapons), 8);
    EXPECT_EQ(std::ssize(account.Dreamlands), 6);
}

}  // namespace
}  // namespace selvarn
