#include "server/rules/Counters.h"

#include <algorithm>
#include <limits>

#include "server/storage/Player.h"

namespace selvarn::server {
namespace {

constexpr int kStepsOfFirstDreamland = 10;
constexpr int kStepsOfOthers = 8;

}  // namespace

void Raise(int& counter, std::int64_t amount) {
    const std::int64_t raised = counter + std::max<std::int64_t>(amount, 0);
    counter = static_cast<int>(std::min<std::int64_t>(raised, std::numeric_limits<int>::max()));
}

void Raise(Player& player, Achievement achievement, std::int64_t amount) {
    const int position = static_cast<int>(achievement) - 1;
    if (position < std::ssize(player.Achievement)) Raise(player.Achievement[position], amount);
}

int GetAwardPosition(int dreamlandId, int rowId) {
    const int earlierSteps = dreamlandId == 1 ? 0 : kStepsOfFirstDreamland + kStepsOfOthers * (dreamlandId - 2);
    return rowId - earlierSteps - 1;
}

int GetGoalPosition(int rowId) { return (rowId - 1) % kGoalsPerDreamland; }

}  // namespace selvarn::server
