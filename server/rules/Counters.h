#pragma once

#include <cstdint>

// The account's lists of counts and flags, in which the client finds an entry by its position alone.

namespace selvarn::server {

class Request;
struct Player;

/// The rows of tpl_achievement. Some of them also make up the VIP level, and the bounties count others.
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
    WeaponsForged = 11,
    MeridianPoints = 12,
    Recruits = 13,
    BountiesClaimed = 14,
    SteleStudies = 15,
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
/// To be called where the thing happens: it counts for the achievement and for the open bounties that ask for it.
void Raise(Player& player, Achievement achievement, std::int64_t amount);

// A client learns what has been counted from these alone.

void SendAchievements(Request& request);
void SendBounties(Request& request);

/// Where a dreamland's list of flags has that of a row of tpl_dreamland_progress.
int GetAwardPosition(int dreamlandId, int rowId);
/// Where its list of counters has that of a row of tpl_dreamland_event.
int GetGoalPosition(int rowId);

}  // namespace selvarn::server
