/*
 * Plays each tutorial battle twice through the real tutorial scene, once with the cards that solve
 * it and once with a plausible mistake. A puzzle is sound if the first wins and the second does
 * not. Several mistakes use the same cards in another order, so the order within a round matters.
 */
#include "client/battle/teaching/ITutorialData.h"
#include "client/battle/teaching/TutorialLevelMng.h"
#include "client/tables/tutorial/TutorialRows.h"
#include "tests/client/battle/support/BattleTest.h"

namespace selvarn {
namespace {

/// The cards that are played in each round.
using Rounds = std::vector<std::vector<int>>;

class TeachingPuzzlesTest : public BattleTest {
protected:
    /// Whether the player wins so. He may also survive, and have learnt nothing yet.
    bool Wins(const Shared<TplTutorialEvent>& battle, const Rounds& rounds) {
        TutorialLevelMng& scene = TutorialLevelMng::Instance();
        scene.Enter(MakeShared<ITutorialData>(battle));
        StepUntil(Unowned([] { return Battle().IsBattling(); }));
        Settle();
        // The battle may end in the middle of a round. The cards and round ends that are left are
        // then skipped.
        for (const std::vector<int>& cards : rounds) {
            for (const int card : cards) {
                if (!Battle().BattleIsOver()) Play(card);
            }
            if (!Battle().BattleIsOver()) EndRound();
        }
        // Read before the scene is left, while both fighters can still be asked for their health.
        const bool isWon =
            Battle().BattleIsOver() && Right().Health().GetCurHp() <= 0 && Left().Health().GetCurHp() > 0;
        scene.Exit();
        StepFrames();
        return isWon;
    }
};

TEST_F(TeachingPuzzlesTest, EachIsWonByItsLessonAndLostWithoutIt) {
    const struct {
        int id;
        Rounds lesson, blunder;
    } cases[] = {
        {1, {{17, 17}, {1, 1}, {17, 17}, {1, 1}}, {{1, 1}, {1, 1}}},
        {2, {{3, 1, 4}}, {{17, 1, 1, 4}}},
        {3, {{4, 18, 3}}, {{18, 4, 3}}},
        {4, {{101, 17, 305, 4, 102}}, {{102, 101, 17, 305, 4}}},
        {5, {{7, 12, 122}}, {{17, 17, 17}}},
        {6, {{222, 128, 128}}, {{3, 222}}},
        {7, {{2001}}, {{2001, 17, 17}}},
        {8, {{4, 305, 1, 17, 214}}, {{214, 1, 17, 4, 305}}},
    };
    // Fails when a puzzle is added to the table without a lesson and a blunder here.
    ASSERT_EQ(std::ssize(cases), std::ssize(TplTutorialEvent::GetAll()));
    for (const auto& [id, lesson, blunder] : cases) {
        const auto battle = TplTutorialEvent::GetTpl(id);
        EXPECT_TRUE(Wins(battle, lesson)) << battle->desc;
        EXPECT_FALSE(Wins(battle, blunder)) << battle->desc;
    }
}

}  // namespace
}  // namespace selvarn
