/*
 * Fills the bounty board as time passes and draws what goes on it. Refill and removal share one
 * clock, the board's `RefreshTime`: removal from a full board starts it, and each refill moves it
 * on. `DrawBounty` leaves the board as it is, so its caller has to put the result there.
 */
#include "server/rules/Bounties.h"

#include <algorithm>

#include "server/Request.h"
#include "server/rules/Counters.h"
#include "server/rules/Dice.h"

namespace selvarn::server {
namespace {

constexpr int kSlots = 3;
constexpr std::int64_t kSecondsToRefill = 6 * 3600;
constexpr int kStudyType = 7;

/// The stele is closed at first, so only who has studied there is asked to do so again.
bool IsWithinReach(const Player& player, const Json& row) {
    constexpr int kPosition = static_cast<int>(Achievement::SteleStudies) - 1;
    const std::vector<int>& counts = player.Achievement;
    return row.GetOr("type", 0) != kStudyType || (kPosition < std::ssize(counts) && counts[kPosition] > 0);
}

}  // namespace

void RefillBounties(const Context& context, Player& player) {
    BountyBoard& board = player.Tasks;
    // With an empty board, a clock at 0:00 and the time at 13:00, bounties come for 6:00 and
    // 12:00. The clock then stands at 12:00, so the last hour already counts for the third.
    while (board.Task.size() < kSlots && board.RefreshTime + kSecondsToRefill <= context.now) {
        const auto bounty = DrawBounty(context, player, 0);
        if (!bounty) return;
        board.Task.push_back(*bounty);
        board.RefreshTime += kSecondsToRefill;
    }
}

void RemoveBounty(const Context& context, Player& player, int taskId) {
    BountyBoard& board = player.Tasks;
    // Once a slot is empty the clock is running, and a further removal must not set it back. The
    // size has to be read before the bounty goes.
    if (board.Task.size() == kSlots) board.RefreshTime = context.now;
    std::erase_if(board.Task, [=](const Bounty& bounty) { return bounty.TaskId == taskId; });
}

std::optional<Bounty> DrawBounty(const Context& context, const Player& player, int refreshNum) {
    const std::vector<Bounty>& board = player.Tasks.Task;
    std::vector<const Json*> others;
    for (const Json& row : context.tables.GetAll("task")) {
        const bool isNew = !std::ranges::count(board, row.Get<int>("id"), &Bounty::TaskId);
        if (isNew && IsWithinReach(player, row)) others.push_back(&row);
    }
    if (others.empty()) return {};
    // The board's size sets apart the draws of one refill, which share the second and the
    // `refreshNum` 0.
    Dice dice(context, player, "bounty", {std::ssize(board), refreshNum});
    const Json& row = *dice.Pick(others);
    return Bounty{.TaskId = row.Get<int>("id"), .Type = row.GetOr("type", 0), .RefreshNum = refreshNum};
}

}  // namespace selvarn::server
