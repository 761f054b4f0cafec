// The aims of docs/balance.md, by simulation. With --gtest_filter=MachineBalance* the program prints the figures.

#include <iostream>

#include <gmock/gmock.h>

#include "server/content/Content.h"
#include "server/robot/Rivals.h"
#include "server/robot/WarSoul.h"

namespace selvarn::server {
namespace {

constexpr int kFights = 1000;
constexpr int kWell = 100, kAverage = 60, kNeglected = 25;
constexpr int kLevels[] = {1, 5, 12, 30, 60};

// Makes machines by level and care and counts how their fights end. The seeds are the same in each
// run, so the figures move with the rules and tables and not by chance.
class MachineBalanceTest : public testing::Test {
protected:
    Contestant Make(int level, int care) { return MakeContestant(content.tables, {.level = level, .care = care}); }

    // Counts the wins of the first machine, which fights as side 1, out of kFights.
    int CountWins(const Contestant& one, const Contestant& two) {
        int wins = 0;
        for (int seed = 0; seed < kFights; ++seed) wins += FightOut(book, one, two, seed).winner == 1;
        return wins;
    }
    std::size_t CountRounds(const Contestant& machine) {
        std::size_t rounds = 0;
        for (int seed = 0; seed < kFights; ++seed) rounds += FightOut(book, machine, machine, seed).rounds.size();
        // The average, with its fraction dropped.
        return rounds / kFights;
    }

    // Stands before book, which is built from its tables, since members are initialised in this
    // order.
    Content content{Content::GetBuiltFolder()};
    SkillBook book{content.tables};
};

// At each of the five levels a well-built machine must win 800 of 1000 fights against a neglected
// one, and two equal machines must come out between 450 and 550. The wins of the average machine
// are printed but not checked.
TEST_F(MachineBalanceTest, CareDecidesAFightOfTheSameLevelAndTheSideDoesNot) {
    for (const int level : kLevels) {
        const int wins = CountWins(Make(level, kWell), Make(level, kNeglected));
        const int averageWins = CountWins(Make(level, kAverage), Make(level, kNeglected));
        const int sideWins = CountWins(Make(level, kWell), Make(level, kWell));
        const std::size_t rounds = CountRounds(Make(level, kWell));
        std::cout << fmt::format("level {}: well built {}, average {} over neglected, side 1 {} of {}; {} rounds\n",
                                 level, wins, averageWins, sideWins, kFights, rounds);
        EXPECT_GE(wins, 800);
        EXPECT_THAT(sideWins, testing::AllOf(testing::Ge(450), testing::Le(550)));
    }
}

TEST_F(MachineBalanceTest, NoSingleSkillDecidesAFightOfEquals) {
    const int highest = WorkOutWarSoul(content.tables, {.Tid = 1, .ZhanHunLevel = 99}, {}).skillLevel;
    // With a highest level of 0 or 1 the loops below would check next to nothing and still pass.
    ASSERT_GT(highest, 1);
    for (const int level : kLevels) {
        std::vector<int> most(highest);
        for (const Json& row : content.tables.GetAll("robot_skill")) {
            const int skill = row.Get<int>("id");
            for (int skillLevel = 1; skillLevel <= highest; ++skillLevel) {
                // The second machine is a copy, so once the skills are set below, the one skill is
                // all that differs.
                Contestant one = Make(level, kWell), two = one;
                one.skills = {{skill, skillLevel}};
                two.skills.clear();
                const int wins = CountWins(one, two);
                EXPECT_LE(wins, 700) << "skill " << skill << " of level " << skillLevel << " at level " << level;
                most[skillLevel - 1] = std::max(most[skillLevel - 1], wins);
            }
        }
        std::cout << fmt::format("level {}: the best skill of each level wins {} of {}\n", level, fmt::join(most, ", "),
                                 kFights);
    }
}

TEST_F(MachineBalanceTest, EachStageOfTheExpeditionIsWonLessOftenThanTheOneBefore) {
    // Larger than any count of wins, so that the first stage passes.
    int before = std::numeric_limits<int>::max();
    for (const Rival& rival : content.rivals.expedition) {
        int wins = 0, half = 0;
        for (int level = 1; level <= 60; ++level) {
            const Contestant player = Make(level, kWell), enemy = MakeContestant(content.tables, rival);
            int here = 0;
            for (int seed = 0; seed < 50; ++seed) here += FightOut(book, player, enemy, seed).winner == 1;
            // Remembers the lowest level that wins at least 25 of its 50 fights; 0 means that none
            // did.
            if (half == 0 && here >= 25) half = level;
            wins += here;
        }
        std::cout << fmt::format("{} of 3000 over all levels, half of them from level {}\n", wins, half);
        // Strictly fewer, so two stages with the same count fail, even if both have 0.
        EXPECT_LT(wins, before);
        before = wins;
    }
    // An empty list would get through the loop unchecked.
    EXPECT_EQ(content.rivals.expedition.size(), 12);
}

}  // namespace
}  // namespace selvarn::server
