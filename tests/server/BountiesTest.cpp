/*
 * Fetches, refills and exchanges the bounties on a player's board. The constructor puts up two
 * finished ones and an unfinished one, with no diamonds and a single ball, so that pay and cost
 * can be read straight from the stored account.
 */
#include "server/rules/Counters.h"
#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

class BountiesTest : public AccountTest {
protected:
    static constexpr int kFiveBattles = 1, kTenStamina = 10, kOneRecruit = 11, kBall = 16;

    BountiesTest() {
        Edit([](Player& player) {
            player.Diamond = 0;
            player.Items[kBall] = {kBall, 1};
            player.Tasks.Task = {{.TaskId = kFiveBattles, .Type = 1, .Progress = 5},
                                 {.TaskId = kTenStamina, .Type = 5, .Progress = 10},
                                 {.TaskId = kOneRecruit, .Type = 6}};
        });
    }

    std::size_t CountOffered() {
        Ask("GetTaskReq");
        return answers["GetTaskRes"]["TaskModel"]["Task"].GetElements().size();
    }
    void Fetch(int taskId) { Ask("FetchTaskReq", Json::Object({{"FetchTaskId", taskId}})); }
};

TEST_F(BountiesTest, AFinishedOneIsPaidOnce) {
    // The repeated one has left the board by then, the recruit is unfinished, and the last three
    // were not on it; none of these pays.
    for (const int task : {kFiveBattles, kFiveBattles, kOneRecruit, 0, -1, 99}) Fetch(task);
    EXPECT_EQ(answers["GetTaskRes"]["TaskModel"]["Task"].GetElements().size(), 2) << "the client may show an old board";
    EXPECT_EQ(Stored().Diamond, 20);
    EXPECT_EQ(Stored().Achievement.at(ToInt(Achievement::BountiesClaimed) - 1), 1);
}

TEST_F(BountiesTest, AnUnfinishedOneCountsAllThatIsDoneAtOnce) {
    Edit([](Player& player) {
        player.Tasks.Task.at(1).Progress = 4;
        // Six at one stroke bring the 4 to the 10 that are asked.
        Raise(player, Achievement::StaminaSpent, 6);
    });
    Fetch(kTenStamina);
    EXPECT_EQ(Stored().Diamond, 30);
}

TEST_F(BountiesTest, EmptySlotsFillOneAfterAnotherEverySixHours) {
    Fetch(kFiveBattles);
    now += kHour;
    Fetch(kTenStamina);
    EXPECT_EQ(CountOffered(), 1);
    now += 5 * kHour - 1;
    EXPECT_EQ(CountOffered(), 1);
    // Six hours after the first gap, one slot is filled. The second gap, though it arose at hour
    // 1, is not filled at hour 7: its six hours run from this moment, so it is still there a
    // second before hour 12.
    now += 1;
    EXPECT_EQ(CountOffered(), 2);
    now += 6 * kHour - 1;
    EXPECT_EQ(CountOffered(), 2);
    now += kDay;
    EXPECT_EQ(CountOffered(), 3);
}

TEST_F(BountiesTest, ABallChangesAnUnfinishedOneToOneThatIsNotOnTheBoard) {
    // A finished one cannot be exchanged, nor one that is not on the board, and these refusals
    // leave the ball for the next request.
    for (const int task : {kFiveBattles, 99, -1}) EXPECT_FALSE(Try("RefreshTaskReq", "RefreshTaskId", task)) << task;
    EXPECT_TRUE(Try("RefreshTaskReq", "RefreshTaskId", kOneRecruit));
    const Player player = Stored();
    EXPECT_FALSE(player.Items.contains(kBall));
    EXPECT_EQ(player.Tasks.Task.size(), 3);
    for (const int old : {kFiveBattles, kTenStamina, kOneRecruit}) EXPECT_NE(player.Tasks.Task.at(2).TaskId, old);
    EXPECT_FALSE(Try("RefreshTaskReq", "RefreshTaskId", player.Tasks.Task.at(2).TaskId)) << "there is no ball left";
}

TEST_F(BountiesTest, AStudyIsAskedOnlyOfWhoHasFoundTheWayIntoTheStele) {
    constexpr int kOneStudy = 12;
    Edit([](Player& player) {
        player.Tasks.Task.clear();
        // Tasks 1 to 11 fill the board, so 12 is the one left to change to.
        for (int task = 1; task < kOneStudy; ++task) player.Tasks.Task.push_back({.TaskId = task, .Type = 1});
    });
    // The refusal costs nothing: the single ball still pays for the exchange below.
    EXPECT_FALSE(Try("RefreshTaskReq", "RefreshTaskId", kOneRecruit));
    Edit([](Player& player) { Raise(player, Achievement::SteleStudies, 1); });
    EXPECT_TRUE(Try("RefreshTaskReq", "RefreshTaskId", kOneRecruit));
    EXPECT_EQ(Stored().Tasks.Task.back().TaskId, kOneStudy);
}

}  // namespace
}  // namespace selvarn::server
