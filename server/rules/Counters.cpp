/*
 * Counts what players do, and works out where entries stand in their lists. Raising an achievement
 * also moves on the open bounties with the same goal, both through one capped addition. A raise
 * sends nothing, so the two senders have to be called after it.
 */
#include "server/rules/Counters.h"

#include <algorithm>
#include <limits>

#include "client/net/KNetName.h"
#include "engine/base/Lists.h"
#include "server/Request.h"

namespace selvarn::server {
namespace {

constexpr int kStepsOfFirstDreamland = 10;
constexpr int kStepsOfOthers = 8;

/// What a bounty of each type counts, from type 1.
constexpr std::array kBountyGoals = {Achievement::Battles,     Achievement::RunsWon,      Achievement::Bosses,
                                     Achievement::Floors,      Achievement::StaminaSpent, Achievement::Recruits,
                                     Achievement::SteleStudies};

bool Counts(const Bounty& bounty, Achievement achievement) {
    // Type 1 is at position 0. A bounty of type 0 would be at -1, so the index is checked before
    // the array is read.
    const int position = bounty.Type - 1;
    return bounty.Status == 0 && HasIndex(kBountyGoals, position) && kBountyGoals[position] == achievement;
}

}  // namespace

void Raise(int& counter, std::int64_t amount) {
    // The sum is taken in 64 bits before it is capped: 2147483640 and 100 give 2147483647.
    const std::int64_t raised = counter + std::max<std::int64_t>(amount, 0);
    counter = static_cast<int>(std::min<std::int64_t>(raised, std::numeric_limits<int>::max()));
}

void Raise(Player& player, Achievement achievement, std::int64_t amount) {
    const int position = static_cast<int>(achievement) - 1;
    // A list too short for the achievement is not grown, but the bounties still count.
    if (position < std::ssize(player.Achievement)) Raise(player.Achievement[position], amount);
    for (Bounty& bounty : player.Tasks.Task) {
        if (Counts(bounty, achievement)) Raise(bounty.Progress, amount);
    }
}

void SendAchievements(Request& request) {
    const Player& player = request.GetPlayer();
    request.Send(KNetName::CallBack::GetAchieveRes, Json::Object({{"Achievement", player.Achievement},
                                                                  {"DreamlandAchieve", player.DreamlandAchieve},
                                                                  {"AchievePoint", player.AchievePoint}}));
}

void SendBounties(Request& request) {
    request.Send(KNetName::CallBack::GetTaskRes, Json::Object({{"TaskModel", request.GetPlayer().Tasks}}));
}

int GetAwardPosition(int dreamlandId, int rowId) {
    // Row 20 of dreamland 3 comes after 10 + 8 * 1 = 18 earlier steps, so its position is 20 - 18
    // - 1 = 1.
    const int earlierSteps = dreamlandId == 1 ? 0 : kStepsOfFirstDreamland + kStepsOfOthers * (dreamlandId - 2);
    return rowId - earlierSteps - 1;
}

// Rows run on through the dreamlands: row 21 is at position 20, and row 22 starts again at 0.
int GetGoalPosition(int rowId) { return (rowId - 1) % kGoalsPerDreamland; }

}  // namespace selvarn::server
