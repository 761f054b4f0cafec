#include "client/screens/dreamland/lobby/ProgressGetItemUICtr.h"

#include "client/game/GamePlayerMng.h"
#include "client/screens/dreamland/lobby/DreamlandProgressRewardUICtr.h"
#include "client/tables/dreamland/TplDreamland.h"

namespace selvarn {

int ProgressGetItemUICtr::GetDiffState(int curProgress, const Shared<TplDreamlandProgress>& step) {
    const bool hasReward = step->progress < TplDreamlandProgress::NormalProgress && !step->reward.empty();
    if (!hasReward || step->progress >= curProgress) return kNothingToClaim;

    const std::vector<int> flags = GamePlayerMng::Instance().GetDreamlandAwardFetch(step->dreamlandId);
    const int index = DreamlandProgressRewardUICtr::GetIndex(step->dreamlandId, step->id);
    return index >= 0 && index < std::ssize(flags) && flags[index] == 1 ? kClaimed : kClaimable;
}

}  // namespace selvarn
