/*
 * Pays two kinds of dreamland rewards: for a step that the player has passed, and for points
 * collected in a dreamland. Both handlers look up the row, test that the reward is earned, claim
 * it, and only then award the goods and reply.
 */
#include "server/features/Features.h"
#include "server/rules/Counters.h"
#include "server/rules/Ledger.h"
#include "server/rules/Points.h"

namespace selvarn::server {
namespace {

/// The steps from this one on are played again and again, and have no reward to fetch.
constexpr int kFirstFullStep = 5;

void FetchStepReward(Request& request) {
    const int stepId = request.body.Get<int>("TplId");
    const Json* step = request.tables.Find("dreamland_progress", stepId);
    if (!step || step->GetOr("progress", 0) >= kFirstFullStep) throw Refusal("没有这份奖励");

    auto& dreamlands = request.GetPlayer().Dreamlands;
    const auto reached = dreamlands.find(step->Get<int>("dreamlandId"));
    // Progress must lie beyond the step: a step with progress 2 needs 3 or more. A dreamland that
    // the player's record lacks is refused in the same way.
    if (reached == dreamlands.end() || reached->second.Progress <= step->GetOr("progress", 0)) {
        throw Refusal("尚未通关");
    }
    // A reference into the player's record, so the reply below carries the list as it stands after
    // the claim.
    std::vector<int>& fetched = reached->second.AwardFetch;
    Ledger::Claim(fetched, GetAwardPosition(reached->first, stepId));
    Ledger(request).Award(ReadGoods((*step)["reward"]));
    request.Send(CallBack::LandAwardFetchRes, Json::Object({{"Result", 1}, {"AwardFetch", fetched}}));
}

/// Both lanes ask only for points, as the client shows them.
void FetchPointReward(Request& request) {
    const int rewardId = request.body.Get<int>("AwardId");
    const Json* reward = request.tables.Find("dreamland_reward", rewardId);
    if (!reward) throw Refusal("没有这份奖励");

    Player& player = request.GetPlayer();
    // A row without `point` asks for 0. The count covers only the dreamland that the row names.
    if (CountGoalPoints(request.tables, player, reward->Get<int>("dreamland")) < reward->GetOr("point", 0)) {
        throw Refusal("挑战点不足");
    }
    // One list serves the rewards of all dreamlands, indexed by id - 1, whereas each dreamland
    // keeps a list of its own for its steps.
    Ledger::Claim(player.DreamlandFetch, rewardId - 1);
    Ledger(request).Award(ReadGoods((*reward)["reward"]));
    request.Confirm(CallBack::FetchDreamlandAwardRes);
}

}  // namespace

void AddDreamlandRewardRoutes(Routes& routes) {
    routes.On(Require::LandAwardFetchReq, FetchStepReward);
    routes.On(Require::FetchDreamlandAwardReq, FetchPointReward);
}

}  // namespace selvarn::server
