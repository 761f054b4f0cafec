/*
 * Works out achievement points and the VIP level from the player's record, without changing it.
 * For achievements, each page compares what was reached with a list of thresholds, and every
 * threshold met earns a fixed number of points. The VIP level instead weighs a few amounts by the
 * rates in the tables and looks up the sum. The counters are read by position, so the record's
 * lists must have been grown to the size of the tables first.
 */
#include "server/rules/Points.h"

#include <algorithm>
#include <bit>
#include <cmath>

#include "client/tables/dreamland/eDreamGoalType.h"
#include "engine/base/Enum.h"
#include "server/content/Tables.h"
#include "server/rules/Counters.h"
#include "server/storage/Player.h"

namespace selvarn::server {
namespace {

constexpr int kStepPoints = 5;
/// Of a card, and of a hero's meridians.
constexpr int kSmallStepPoints = 2;

const std::vector<int> kStars = {1, 2, 3, 4, 5};
const std::vector<int> kCardStars = {1, 2, 3};
/// Everyone has the first star of a card that new accounts know.
const std::vector<int> kKnownCardStars = {2, 3};
// Thresholds for the number of open meridian points, not points that are earned.
const std::vector<int> kOpenMeridianPoints = {5, 10, 15, 20, 21};
const std::vector<int> kGoalPoints = {20, 40, 60, 80, 100};

// Counts the thresholds met: with {5, 10, 15, 20, 21} and 12 reached, it is 2. Below the first one
// it is 0.
int CountSteps(const std::vector<int>& steps, int reached) {
    return static_cast<int>(std::ranges::count_if(steps, [=](int step) { return step <= reached; }));
}

int PointsOfHeroes(const Player& player) {
    int points = 0;
    for (const auto& [id, hero] : player.Heroes) {
        // Each set bit of Meridian is one opened point. The cast is needed because `std::popcount`
        // takes only unsigned types.
        const int opened = std::popcount(static_cast<unsigned>(hero.Meridian));
        // A hero with 3 stars and 12 opened points earns 5 * 3 here and 2 * 2 below, 19 in all.
        points += kStepPoints * CountSteps(kStars, hero.Star);
        points += kSmallStepPoints * CountSteps(kOpenMeridianPoints, opened);
    }
    return points;
}

int PointsOfCards(const Tables& tables, const Player& player) {
    int steps = 0;
    for (const auto& [id, card] : player.Cards) {
        const Json* row = tables.Find("card", id);
        // At 3 stars a known card has made 2 steps and any other 3, which is 4 points against 6. A
        // card that the tables lack earns nothing.
        if (row) steps += CountSteps(row->GetOr("origin", 0) == 1 ? kKnownCardStars : kCardStars, card.Star);
    }
    return kSmallStepPoints * steps;
}

int PointsOfWeapons(const Player& player) {
    int steps = 0;
    for (const auto& [id, weapon] : player.Weapons) steps += CountSteps(kStars, weapon.Star);
    return kStepPoints * steps;
}

int GetGoalCount(const Player& player, const Json& goal) {
    // Dreamland ids count from 1. `at` throws when the list is too short, so GrowLists has to have
    // run on this record.
    return player.DreamlandAchieve.at(goal.Get<int>("dreamland") - 1).at(GetGoalPosition(goal.Get<int>("id")));
}

int GetClearedDifficulty(const Tables& tables, const Player& player, int dreamlandId) {
    for (const Json& goal : tables.GetAll("dreamland_event")) {
        const bool isHere = goal.GetOr("dreamland", 0) == dreamlandId;
        // All goals of this type count the same.
        if (isHere && goal.GetOr("type", eDreamGoalType::None) == eDreamGoalType::ClearDifficulty) {
            return GetGoalCount(player, goal);
        }
    }
    return 0;
}

int PointsOfDreamlands(const Tables& tables, const Player& player) {
    int steps = 0;
    for (const Json& dreamland : tables.GetAll("dreamland")) {
        const int id = dreamland.Get<int>("id");
        steps += CountSteps(kStars, GetClearedDifficulty(tables, player, id));
        // Difficulty 3 with 45 goal points makes 3 + 2 steps, so this dreamland brings 25 points.
        steps += CountSteps(kGoalPoints, CountGoalPoints(tables, player, id));
    }
    return kStepPoints * steps;
}

int PointsOfStatistics(const Tables& tables, const Player& player) {
    int steps = 0;
    auto count = player.Achievement.begin();
    for (const Json& row : tables.GetAll("achievement"))
        steps += CountSteps(row.GetOr<std::vector<int>>("number", {}), *count++);
    return kStepPoints * steps;
}

/// What a row of tpl_vip_exp counts, by its id.
std::int64_t GetVipAmount(const Player& player, int source, std::int64_t now) {
    constexpr std::int64_t kDaySeconds = 24 * 60 * 60;
    const auto count = [&](Achievement achievement) { return player.Achievement.at(ToInt(achievement) - 1); };
    switch (source) {
        case 1:
            // Whole days only: 36 hours after the account was made, this is 1.
            return (now - player.CreateTime) / kDaySeconds;
        case 2:
            return count(Achievement::SignIns);
        case 3:
            return std::ssize(player.Heroes);
        case 4:
            // Only cards that have reached the last star of the list, 3, are counted.
            return std::ranges::count_if(player.Cards,
                                         [](const auto& card) { return card.second.Star >= kCardStars.back(); });
        case 5:
            return std::ranges::count_if(player.Weapons, [](const auto& weapon) { return weapon.second.Star > 0; });
        case 6:
            return count(Achievement::MapsUsed);
        case 7:
            return count(Achievement::LeavesSpent);
        default:
            return 0;
    }
}

}  // namespace

int CountGoalPoints(const Tables& tables, const Player& player, int dreamlandId) {
    int points = 0;
    for (const Json& goal : tables.GetAll("dreamland_event")) {
        if (goal.GetOr("dreamland", 0) != dreamlandId) continue;
        // A goal without a "num" needs 0, so it is finished from a count of 0 on.
        if (GetGoalCount(player, goal) >= goal.GetOr("num", 0)) points += goal.GetOr("point", 0);
    }
    return points;
}

int CountAchievementPoints(const Tables& tables, const Player& player) {
    return PointsOfHeroes(player) + PointsOfCards(tables, player) + PointsOfWeapons(player) +
           PointsOfDreamlands(tables, player) + PointsOfStatistics(tables, player);
}

int GetVipLevel(const Tables& tables, const Player& player, std::int64_t now) {
    int points = 0;
    for (const Json& source : tables.GetAll("vip_exp")) {
        const auto amount = static_cast<float>(GetVipAmount(player, source.Get<int>("id"), now));
        // Each source is rounded down by itself, so fractions never add up: two sources of 3.5
        // give 6, not 7.
        points += static_cast<int>(std::floor(source.GetOr("rate", 0.0f) * amount));
    }
    const auto reached = [=](const Json& level) { return level.GetOr("exp", 0) <= points; };
    const auto& levels = tables.GetAll("vip");
    // The index of the last level reached. With levels at 0, 100 and 300 and 150 points, the
    // search stops at index 2 and the result is 1. Rows must rise in "exp", and the first must be
    // within reach of everyone, or the result would be -1.
    return static_cast<int>(std::ranges::find_if_not(levels, reached) - levels.begin()) - 1;
}

}  // namespace selvarn::server
