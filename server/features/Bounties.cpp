/*
 * Serves the player's board of bounties: shows it, pays for a finished bounty, or swaps an
 * unfinished one for a ball. The handlers work on the list in the player's record, and FindBounty
 * points straight into it. Showing and fetching refill the board before they use it, while a
 * refresh takes it as it stands.
 */
#include "server/rules/Bounties.h"

#include "server/features/Features.h"
#include "server/rules/Counters.h"
#include "server/rules/Ledger.h"

namespace selvarn::server {
namespace {

constexpr int kBountyBall = 16;

void TellBounties(Request& request) {
    RefillBounties(request, request.GetPlayer());
    SendBounties(request);
}

/// The bounty of that id on the sender's board, or null.
Bounty* FindBounty(Request& request, std::string_view key) {
    std::vector<Bounty>& board = request.GetPlayer().Tasks.Task;
    const auto found = std::ranges::find(board, request.body.Get<int>(key), &Bounty::TaskId);
    // This points at an element of the vector, so it must not be used after a call that adds or
    // removes bounties.
    return found == board.end() ? nullptr : &*found;
}

bool IsFinished(const Request& request, const Bounty& bounty) {
    return bounty.Progress >= request.tables.Get("task", bounty.TaskId).Get<int>("number");
}

void FetchBounty(Request& request) {
    Player& player = request.GetPlayer();
    RefillBounties(request, player);
    const Bounty* bounty = FindBounty(request, "FetchTaskId");
    if (!bounty || !IsFinished(request, *bounty)) {
        // A slot whose time has run out still offers its last bounty. The answer brings the new one.
        request.Warn("这份悬赏无法领取");
        return SendBounties(request);
    }
    // Read before the removal, which changes the list that `bounty` points into.
    const int reward = request.tables.Get("task", bounty->TaskId).Get<int>("awards");
    RemoveBounty(request, player, bounty->TaskId);
    Raise(player, Achievement::BountiesClaimed, 1);
    request.Send(CallBack::FetchTaskRes, Json::Object({{"TaskModel", player.Tasks}}));
    Ledger(request).Award({{kGoldLeaves, reward}});
}

void RefreshBounty(Request& request) {
    Bounty* bounty = FindBounty(request, "RefreshTaskId");
    if (!bounty) throw Refusal("没有这份悬赏");
    if (IsFinished(request, *bounty)) throw Refusal("悬赏已完成，请先领取奖励");
    // Drawn before the charge, so that a refusal for want of another bounty costs no ball.
    const auto other = DrawBounty(request, request.GetPlayer(), bounty->RefreshNum + 1);
    if (!other) throw Refusal("没有别的悬赏了");
    // If the charge throws, the old bounty is still in place. The assignment after it overwrites
    // the same element, so the new one takes over its position on the board.
    Ledger(request).Charge({{kBountyBall, 1}});
    *bounty = *other;
    request.Send(CallBack::RefreshTaskRes, Json::Object({{"TaskModel", request.GetPlayer().Tasks}}));
}

}  // namespace

void AddBountyRoutes(Routes& routes) {
    routes.On(Require::GetTaskReq, TellBounties);
    routes.On(Require::FetchTaskReq, FetchBounty);
    routes.On(Require::RefreshTaskReq, RefreshBounty);
}

}  // namespace selvarn::server
