/*
 * Lets an automatic player fight many battles, each fixed by its seed, and checks after each that
 * nothing was thrown, logged as an error or left behind on the screen or among the event
 * listeners. A last test replays seeds to show that a failure can be reproduced from its number.
 */
#include "client/core/KEventSingleton.h"
#include "tests/client/battle/support/AutoPlayer.h"
#include "tests/client/battle/support/BattleTest.h"
#include "tests/support/TestLog.h"

namespace selvarn {
namespace {

/// Each is a test of its own, so that they run side by side.
constexpr int kBatches = 10;
#if defined(__SANITIZE_ADDRESS__)
constexpr int kBattlesInBatch = 10;
#elif defined(SELVARN_WOVEN)
constexpr int kBattlesInBatch = 1000;
#else
constexpr int kBattlesInBatch = 30;
#endif

class SeededBattlesTest : public BattleTest {
protected:
    /// Stops at the first battle that goes wrong, and names its seed.
    void PlaySeeds(int first, int count, const AutoPlayer::Options& options) {
        AutoPlayer player(screen, options);
        // Counted once the player exists, so that listeners of its own belong to the baseline.
        const int listeners = KEventSingleton::Instance().CountListeners();
        size_t plays = 0;
        for (int seed = first; seed < first + count; ++seed) {
            SCOPED_TRACE(fmt::format("seed {}", seed));
            ASSERT_NO_THROW(plays += player.Play(seed).plays.size());
            ASSERT_THAT(TestLog::Messages(LogLevel::Error), testing::IsEmpty());
            ASSERT_EQ(screen->GetNode()->GetChildCount(), 0);
            ASSERT_EQ(KEventSingleton::Instance().CountListeners(), listeners);
        }
        // Guards against battles that end cleanly because hardly a card was played: 30 battles
        // need more than 150 plays.
        EXPECT_GT(plays, static_cast<size_t>(count) * 5);
    }
};

class SeededBatchTest : public SeededBattlesTest, public testing::WithParamInterface<int> {};

TEST_P(SeededBatchTest, EveryBattleRunsToItsEndInGoodOrder) {
    // Batches do not overlap: with 30 battles in each, batch 0 plays seeds 1 to 30 and batch 1
    // plays 31 to 60.
    PlaySeeds(1 + GetParam() * kBattlesInBatch, kBattlesInBatch, {});
}

INSTANTIATE_TEST_SUITE_P(Seeded, SeededBatchTest, testing::Range(0, kBatches));

TEST_F(SeededBattlesTest, BattlesBetweenFiguresDoToo) { PlaySeeds(1, 2 + kBattlesInBatch / 20, {.figures = true}); }

TEST_F(SeededBattlesTest, ASeedAlwaysGivesTheSameBattle) {
    AutoPlayer player(screen, {});
    std::vector<AutoPlayer::Outcome> outcomes;
    for (int seed = 0; seed < 10; ++seed) outcomes.push_back(player.Play(seed));
    // Going backwards gives each seed a different predecessor than before, so state that leaks
    // from one battle into the next would show.
    for (int seed = 9; seed >= 0; --seed) EXPECT_EQ(player.Play(seed), outcomes[seed]) << "seed " << seed;
    EXPECT_NE(outcomes[0], outcomes[1]);
}

}  // namespace
}  // namespace selvarn
