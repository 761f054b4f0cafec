/*
 * Pins down the seeded generator and the KTool draws built on it: the numbers a seed gives, how
 * many samples each draw uses, and the limits of its ranges. The number of samples matters as much
 * as the results, because a draw that takes one more or one less shifts everything drawn later
 * from the same generator.
 */
#include <climits>

#include "client/core/tools/KTool.h"
#include "engine/base/Random.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using testing::UnorderedElementsAre;

using RandomDrawsTest = EngineTest;

/// How many samples `draw` takes from a fresh generator.
template <class F>
int CountSamples(F draw) {
    // Lets the draw use the generator, takes one more number, and looks for that number in a fresh
    // sequence of the same seed. After three samples the next number is the fourth of the
    // sequence, so three are skipped and the count is 3. The search ends because both sequences
    // are the same.
    const auto used = KTool::GetRandom(7);
    draw(used);
    const double next = used->NextDouble();
    SeededRandom fresh(7);
    int count = 0;
    while (fresh.NextDouble() != next) ++count;
    return count;
}

// Saved floors depend on these numbers. They come from a separate model of the algorithm.
TEST_F(RandomDrawsTest, ASeedAlwaysGivesTheSameNumbers) {
    // The sign of a seed is ignored, so 42 and -42 agree, and INT_MAX gives the same numbers as 0.
    // The 200th number shows drift that the first two would not.
    const struct {
        int seed, first, second, twoHundredth;
    } cases[] = {
        {0, 920463, 256651, 883163},       {42, 668872, 210536, 251563},      {-42, 668872, 210536, 251563},
        {INT_MAX, 920463, 256651, 883163}, {INT_MIN, 366854, 207934, 534792},
    };
    for (const auto& [seed, first, second, twoHundredth] : cases) {
        SeededRandom random(seed);
        std::vector<int> drawn(200);
        for (int& number : drawn) number = random.Next(1000000);
        EXPECT_THAT((std::vector{drawn[0], drawn[1], drawn[199]}), ElementsAre(first, second, twoHundredth)) << seed;
    }
    // Only the low 32 bits of a long seed count, which leaves 42 here.
    EXPECT_EQ(KTool::GetRandom((5LL << 32) + 42)->NextDouble(), SeededRandom(42).NextDouble());
}

TEST_F(RandomDrawsTest, EachDrawTakesAFixedNumberOfSamples) {
    // A range with one possible result takes no sample when given by two bounds, but Next(0) and
    // Next(1) on the next line take one each.
    EXPECT_EQ(CountSamples([](auto random) { EXPECT_EQ(random->Next(5, 5) + random->Next(5, 6), 10); }), 0);
    EXPECT_EQ(CountSamples([](auto random) { EXPECT_EQ(random->Next(0) + random->Next(1), 0); }), 2);
    EXPECT_EQ(CountSamples([](auto random) { KTool::RangeInt(1, random); }), 0);
    EXPECT_EQ(CountSamples([](auto random) { KTool::RangeIntMore(1000000, 3, random); }), 3);
    EXPECT_EQ(CountSamples([](auto random) { EXPECT_THAT(KTool::RangeIntMore(0, 3, random), IsEmpty()); }), 0);
    EXPECT_EQ(CountSamples([](auto random) { EXPECT_THAT(KTool::RangeInt(3, 0, random), IsEmpty()); }), 0);
    // Five different numbers below 3 can't exist. The draw returns the three there are, and its
    // search stops at 100 samples.
    EXPECT_EQ(CountSamples(
                  [](auto random) { EXPECT_THAT(KTool::RangeIntMore(3, 5, random), UnorderedElementsAre(0, 1, 2)); }),
              100);
    // Four places but only two different numbers: the first two places differ, and the search for
    // new ones has to end so that the rest can be filled with repeats.
    EXPECT_EQ(CountSamples([](auto random) {
                  const auto drawn = KTool::RangeInt(2, 4, random);
                  ASSERT_THAT(drawn, SizeIs(4));
                  EXPECT_NE(drawn[0], drawn[1]);
              }),
              101 + 2);
}

TEST_F(RandomDrawsTest, RangesMaySpanAllIntegersButNotRunBackwards) {
    const double sample = SeededRandom(3).NextDouble();
    // The span is 2^32 - 1, which doesn't fit an int, so the expected value is computed in 64
    // bits.
    EXPECT_EQ(SeededRandom(3).Next(INT_MIN, INT_MAX), INT_MIN + static_cast<std::int64_t>(sample * UINT_MAX));
    EXPECT_EQ(KTool::RandomNext(KTool::GetRandom(3), 0.5f, 2.0f), 0.5f + 1.5f * static_cast<float>(sample));
    EXPECT_THROW(SeededRandom(3).Next(2, 1), Error);
    EXPECT_THROW(SeededRandom(3).Next(-1), Error);
}

TEST_F(RandomDrawsTest, AShuffleFollowsTheTickAndLeavesTheGlobalGeneratorAlone) {
    // Seed 42 begins 0.67, 0.21, 0.07, 0.40, so the items go in at 0, 0, 0, 1.
    Clock::SetTickCount(42);
    // Taken before Seed(1) but compared with the first number after it, so the test relies on the
    // generator starting in that same state.
    const double undisturbed = Random::Fraction();
    Random::Seed(1);
    // The list grows as a, then ba, then cba, and d goes in at index 1: cdba.
    EXPECT_THAT(KTool::RandomSortList<char>({'a', 'b', 'c', 'd'}), ElementsAre('c', 'd', 'b', 'a'));
    EXPECT_EQ(Random::Fraction(), undisturbed);
}

TEST_F(RandomDrawsTest, SelectingKeepsTheOrderOnlyWhenItTakesEverything) {
    EXPECT_THAT(KTool::SelectInt({3, 1, 2}, 3), ElementsAre(3, 1, 2));
    std::set<std::vector<int>> pairs;
    // With six equally likely ordered pairs, the chance that a hundred draws miss one is below one
    // in ten million.
    for (int i = 0; i < 100; ++i) pairs.insert(KTool::SelectInt({1, 2, 3}, 2));
    EXPECT_EQ(pairs, (std::set<std::vector<int>>{{1, 2}, {1, 3}, {2, 1}, {2, 3}, {3, 1}, {3, 2}}));
}

}  // namespace
}  // namespace selvarn
