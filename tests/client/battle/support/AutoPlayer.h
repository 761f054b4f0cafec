#pragma once

#include <vector>

#include "client/core/tools/SeededRandom.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class BattleInitData;
class UnseenScreen;

/// Plays whole battles over random decks, skills, sets and enemies of the loaded tables. It plays any card that it may,
/// often before the last attack is over, and ends the round when there is none.
class AutoPlayer {
public:
    static constexpr int kLastRound = 200;

    struct Options {
        /// Checks the sides after every frame, and that the battle has freed all that it held.
        bool checks = true;
        bool figures = false;
    };

    /// What came of one battle.
    struct Outcome {
        /// The ids of the cards that both sides played, in order.
        std::vector<int> plays;
        int rounds = 0;
        int playerHp = 0;
        int enemyHp = 0;

        bool operator==(const Outcome&) const = default;
    };

    AutoPlayer(const Ref<UnseenScreen>& screen, const Options& options);

    /// Steps the engine until that seed's battle is over or has reached `kLastRound`, and then ends it.
    /// Throws when it stalls or fails a check.
    Outcome Play(int seed);
    /// Only makes that seed's sides and figures.
    Shared<BattleInitData> DrawBattle(int seed);

private:
    Outcome Fight();
    /// One frame of the player's round.
    void Act();
    bool PlayAnyCard();
    void Step();
    void CheckSides() const;

    Ref<UnseenScreen> screen;
    Options options;
    std::vector<int> cardIds;
    std::vector<int> heroIds;

    // Of the running battle.
    SeededRandom random{0};
    int tick = 0;
    int playsThisRound = 0;
    /// No debt of energy can be deeper than the dearest card paid for.
    int dearestCost = 0;
};

}  // namespace selvarn
