/*
 * Fights duels between made-up machines and checks the script that FightOut returns. A script is a
 * list of rounds and a round a list of actions; an action tells who acts, with which skill, and
 * how the numbers of both sides change. The early tests set up fights that can be worked out by
 * hand, while the last one plays 200 scripts through Follower, which adds up the changes and
 * checks that they stay possible. The seed decides what is left to chance.
 */
#include <gmock/gmock.h>

#include "server/content/Content.h"
#include "server/robot/Duel.h"

namespace selvarn::server {
namespace {

using enum eRobotProperty;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

/// Each skill is certain at this level.
constexpr int kCertain = 20;

class DuelTest : public testing::Test {
protected:
    /// Never dodges, and never strikes critically.
    static Contestant Plain(int speed = 100) {
        Contestant contestant;
        for (const auto& [property, value] :
             {std::pair{Hp, 1000}, {Mp, 100}, {MinAtk, 100}, {MaxAtk, 100}, {Speed, speed}, {Def, 60}, {Ptr, 10}}) {
            contestant.numbers[property] = value;
        }
        return contestant;
    }
    static Contestant With(std::vector<int> skills, int level = kCertain) {
        Contestant contestant = Plain();
        for (const int id : skills) contestant.skills.push_back({id, level});
        return contestant;
    }
    Script::Rounds Rounds(const Contestant& one, const Contestant& two, std::int64_t seed = 1) {
        return FightOut(book, one, two, seed).rounds;
    }

    // Has to stand before book, which is built from it: members are initialised in the order of
    // declaration.
    Tables tables{Content::GetBuiltFolder() / "tables" / "UnlessLoginTpl"};
    SkillBook book{tables};
};

TEST_F(DuelTest, GaugesFillBySpeedAndArmourTurnsAPartOfABlow) {
    const auto rounds = Rounds(Plain(100), Plain(105));
    // 100 * 200 / (200 + 60 - 10), and no energy comes back to a machine that has all of it.
    EXPECT_THAT(rounds.at(0).at(0).Common, ElementsAre(2, 1, 0, 0, 0, 0, 0, 0, -80, 0, 0));
    // A gauge takes 150000 / speed: 1500 for speed 100 and 1429 for 105. The pair of a side holds
    // that length and what is left of it. Side 2 acts first, when side 1 still lacks 1500 - 1429 =
    // 71.
    EXPECT_THAT(rounds[0][0].Progress, ElementsAre(1500, 71, 1429, 0));
    EXPECT_THAT(rounds.at(1).at(0).Common, ElementsAre(1, 1, 0, 0, 0, 0, 0, 0, -80, 0, 0));
    // Side 1 acts 71 later, and side 2 has 1429 - 71 = 1358 to go.
    EXPECT_THAT(rounds[1][0].Progress, ElementsAre(1500, 0, 1429, 1358));
}

TEST_F(DuelTest, ASecondTurnAtTheSameMomentIsAnExtraRoundAndEitherSideMayBeFirst) {
    std::set<int> first;
    for (int seed = 0; seed < 20; ++seed) {
        const auto rounds = Rounds(Plain(), Plain(), seed);
        // With equal speeds both gauges are full at once and the seed picks who begins, so both
        // sides must turn up among the 20 seeds.
        first.insert(rounds.at(0).at(0).Common[0]);
        EXPECT_EQ(rounds[0][0].OtherRound, 0);
        EXPECT_EQ(rounds.at(1).at(0).OtherRound, 1);
        EXPECT_EQ(rounds[1][0].Progress, rounds[0][0].Progress);
    }
    EXPECT_THAT(first, ElementsAre(1, 2));
}

TEST_F(DuelTest, SkillsComeAtTheirMomentWithWhatTheirRowSays) {
    struct Case {
        int skill;
        int side;
        /// The changes of the acting and the other side.
        std::array<int, 6> changes;
        std::vector<States::Entry> ownStates, otherStates;
    };
    // Side 1 has the skill, and is the faster. A level-20 skill costs 21 energy, of which the first blow gives 15 back.
    const Case cases[] = {
        {1, 1, {0, -6, 0, -104, 0, 0}, {}, {}},
        {2, 1, {0, -21, 30, 0, 0, 0}, {}, {}},
        {6, 1, {0, -6, 0, -84, 0, 0}, {}, {{20, 4000, 0, 1}}},
        {7, 1, {0, -21, 0, -24, 0, 0}, {}, {}},
        {11, 1, {0, -21, 0, 0, 0, 0}, {}, {{7, 3000, 0, 1}}},
        // 100 * 200 / (200 + 30 - 10)
        {29, 1, {0, -6, 0, -90, 0, 0}, {}, {}},
        {41, 1, {0, -1, 100, 0, 0, 0}, {}, {}},
        {43, 1, {0, -6, 0, -80, 0, 0}, {}, {{1, 1000, 0, 1}}},
        {44, 1, {0, -21, 0, 0, 0, 0}, {}, {{10, 5000, 0, 1}}},
        {53, 1, {0, -1, 0, 0, 0, 0}, {{22, 12000, 0, 1}}, {}},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(expected.skill);
        Contestant one = With({expected.skill});
        // A gauge of 150000 / 101 is shorter than one of 1500, so side 1 has the first turn.
        one.numbers[Speed] = 101;
        const ScriptAction* found = nullptr;
        // Held in a variable, because found points into it after the loops.
        const auto rounds = Rounds(one, Plain());
        for (const auto& round : rounds) {
            for (const ScriptAction& action : round) {
                if (!found && action.Common[1] == 1 && action.Common[2] == expected.skill) found = &action;
            }
        }
        ASSERT_TRUE(found);
        EXPECT_EQ(found->Common[0], expected.side);
        // The last six of the 11 values are health, energy and extra of the acting side, then the
        // same for the other.
        EXPECT_TRUE(std::ranges::equal(expected.changes, std::span(found->Common).subspan(5)))
            << testing::PrintToString(found->Common);
        EXPECT_EQ(found->Sbuff, expected.ownStates);
        EXPECT_EQ(found->Ebuff, expected.otherStates);
    }
}

TEST_F(DuelTest, AFallenMachineRisesOnce) {
    int rises = 0;
    // Side 2 strikes twice as often, for 80 each time. Its 13th blow fells side 1, which rises
    // with 250, and 4 more fell it again, so a second rise would show up in the count.
    for (const auto& round : Rounds(With({24}), Plain(200))) {
        for (const ScriptAction& action : round) {
            if (action.Common[2] != 24) continue;
            ++rises;
            EXPECT_EQ(action.Common[5], 250);
        }
    }
    EXPECT_EQ(rises, 1);
}

TEST_F(DuelTest, AFightWithoutAnEndGoesToTheHealthierMachineAndElseToTheSecond) {
    Contestant tough = Plain();
    tough.numbers[Hp] = 1'000'000;
    Contestant strong = tough;
    strong.numbers[MinAtk] = strong.numbers[MaxAtk] = 120;
    // At 80 a blow neither can fell a machine of a million health, so the limit of 100 rounds ends
    // the fight, and the tie goes to side 2.
    EXPECT_EQ(FightOut(book, tough, tough, 1).winner, 2);
    const Fight fight = FightOut(book, strong, tough, 1);
    EXPECT_EQ(fight.winner, 1);
    EXPECT_EQ(fight.rounds.size(), 100);
}

/// Follows a script as the client does.
class Follower {
public:
    explicit Follower(const Contestant& one, const Contestant& two) {
        for (const Contestant* side : {&one, &two}) {
            whole.push_back({side->numbers[Hp], side->numbers[Mp]});
            hp.push_back(side->numbers[Hp]);
            mp.push_back(side->numbers[Mp]);
            extra.push_back(0);
        }
    }

    // Actions have to come in the order of the script, since the checks use the totals that the
    // earlier ones left.
    void Follow(const ScriptAction& action) {
        const int actor = action.Common[0] - 1;
        // Nothing acts after a fall but the skill that undoes it.
        if (hp[0] == 0 || hp[1] == 0) {
            EXPECT_THAT(std::span(action.Common).subspan(1, 2), ElementsAre(1, 24));
        }
        Change(actor, &action.Common[5]);
        Change(1 - actor, &action.Common[8]);
        for (const int side : {0, 1}) {
            EXPECT_GT(action.Progress[side * 2], 0);
            EXPECT_THAT(action.Progress[side * 2 + 1],
                        testing::AllOf(testing::Ge(0), testing::Le(action.Progress[side * 2])));
        }
    }

    std::vector<int> hp, mp, extra;

private:
    // The pointer leads to three values in a row: health, energy and extra. A blow may take no
    // more than is left: with 40 health left, 80 damage must stand in the script as -40.
    void Change(int side, const int* change) {
        hp[side] += change[0];
        mp[side] += change[1];
        extra[side] += change[2];
        EXPECT_THAT(hp[side], testing::AllOf(testing::Ge(0), testing::Le(whole[side][0])));
        EXPECT_THAT(mp[side], testing::AllOf(testing::Ge(0), testing::Le(whole[side][1])));
        EXPECT_GE(extra[side], 0);
    }

    std::vector<std::array<int, 2>> whole;
};

TEST_F(DuelTest, EveryScriptAddsUpToItsEndAndComesOutTheSameAgain) {
    std::vector<int> skills;
    for (const Json& row : tables.GetAll("robot_skill")) skills.push_back(row.Get<int>("id"));
    for (int seed = 0; seed < 200; ++seed) {
        SCOPED_TRACE(seed);
        // Moves the list on by 5 for each seed, so that other skills come to its front and its
        // end, where the two machines take 6 each.
        std::rotate(skills.begin(), skills.begin() + 5, skills.end());
        Contestant one = With({skills.begin(), skills.begin() + 6}, 3), two = With({skills.end() - 6, skills.end()}, 3);
        for (Contestant* side : {&one, &two}) {
            for (const eRobotProperty property : {Dodge, Crit}) side->numbers[property] = 25;
            side->numbers[MaxAtk] = 130;
        }
        const Fight fight = FightOut(book, one, two, seed);
        Follower follower(one, two);
        for (const auto& round : fight.rounds) {
            EXPECT_THAT(round, testing::Not(IsEmpty()));
            for (const ScriptAction& action : round) follower.Follow(action);
        }
        // Sides are numbered from 1 and the vectors from 0: if side 1 wins, the loser is at 2 - 1
        // = 1, and if side 2 wins, at 0.
        EXPECT_EQ(follower.hp[2 - fight.winner], 0);
        EXPECT_GT(follower.hp[fight.winner - 1], 0);
        EXPECT_EQ(ToJsonText(fight.rounds), ToJsonText(FightOut(book, one, two, seed).rounds));
    }
}

}  // namespace
}  // namespace selvarn::server
