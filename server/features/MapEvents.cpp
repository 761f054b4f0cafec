#include <algorithm>

#include "server/features/Features.h"
#include "server/rules/Counters.h"
#include "server/rules/Day.h"
#include "server/rules/Ledger.h"
#include "server/runs/Run.h"

namespace selvarn::server {
namespace {

/// In gold leaves.
constexpr int kContractFee = 30;

/// One claim a day, of the next day's first or second reward. The last day's are offered from then on.
void SignIn(Request& request) {
    Player& player = request.GetPlayer();
    const int awardType = request.body.Get<int>("AwardType");
    if (awardType != 1 && awardType != 2) throw Refusal("没有这个奖励");
    const std::int64_t today = DayOf(request.now);
    if (player.SignInDay == today) throw Refusal("今天已经领取过了");

    const int dayId = std::min(player.SevenDayLastFetch + 1, request.tables.GetHighestId("event_sevenday"));
    const Json* day = request.tables.Find("event_sevenday", dayId);
    if (!day) throw Refusal("没有这个奖励");
    Ledger(request).Award(ReadGoods((*day)[fmt::format("reward{}", awardType)]));
    player.SignInDay = today;
    player.CanSignIn = 0;
    ++player.SevenDayLastFetch;
    Raise(player, Achievement::SignIns, 1);
    request.Confirm(CallBack::DreamlandSighInRes);
}

/// A run has one contract. Its fee is all the answer that the client gets, which has taken the card already.
void FinishContract(Request& request) {
    if (request.body.Get<int>("CardId") < 1 && request.body.Get<int>("EuqipId") < 1) throw Refusal("悬赏有误");
    const std::optional<Run> run = Run::Load(request);
    if (!run || !run->hasContract) throw Refusal("没有这份悬赏");
    Ledger::Claim(request.GetPlayer().ContractPaid);
    Ledger(request).Award({{kGoldLeaves, run->isLean ? run->stamina / 2 : kContractFee}});
}

}  // namespace

void AddMapEventRoutes(Routes& routes) {
    routes.On(Require::DreamlandSighInReq, SignIn);
    routes.On(Require::FinishHeTong, FinishContract);
}

}  // namespace selvarn::server
