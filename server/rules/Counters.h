#pragma once

#include <cstdint>

// The account's lists of counts and flags, in which the client finds an entry by its position alone.

namespace selvarn::server {

struct Player;

/// The rows of tpl_achievement that this server counts. Some of them also make up the VIP level.
enum class Achievement {
    Battles = 1,
    Bosses = 2,
    RunsWon = 3,
    Floors = 4,
    RunsLost = 5,
    CardsGained = 6,
    PiecesGained = 7,
    GoldGained = 8,
    FoodEaten = 9,
    DailiesWon = 10,
    LeavesSpent = 16,
    StaminaSpent = 17,
    GoldSpent = 18,
    MapsUsed = 19,
    DaysPlayed = 20,
    SignIns = 21,
};

inline constexpr int kGoalsPerDreamland = 21;

/// The amount may come from a client, so it neither lowers the counter nor makes it wrap.
void Raise(int& counter, std::int64_t amount);
/// Nothing for an achievement that the table lacks.
void Raise(Player& player, Achievement achievement, std::int64_t amount);

/// Where a dreamland's list of flags has that of a row of tpl_dreamland_progress.
int GetAwardPosition(int dreamlandId, int rowId);
/// Where its list of counters has that of a row of tpl_dreamland_event.
int GetGoalPosition(int rowId);

}  // namespace selvarn::server
