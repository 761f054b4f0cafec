#include "client/screens/dreamland/lobby/DreamlandProgressRewardUICtr.h"

#include <algorithm>

#include "client/game/GamePlayerMng.h"
#include "client/screens/dreamland/lobby/ProgressGetItemUICtr.h"
#include "client/tables/dreamland/TplDreamland.h"

namespace selvarn {

namespace {

constexpr int kStepsOfFirstDreamland = 10;
constexpr int kStepsOfOthers = 8;

}  // namespace

bool DreamlandProgressRewardUICtr::HaveInfo(int dreamId) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    if (dreamId > player.GetMaxDreamlandId()) return false;
    const int progress = player.GetDreamlandProgress(dreamId);
    return std::ranges::any_of(TplDreamlandProgress::GetTpls(dreamId), [&](const Shared<TplDreamlandProgress>& step) {
        return ProgressGetItemUICtr::GetDiffState(progress, step) == ProgressGetItemUICtr::kClaimable;
    });
}

int DreamlandProgressRewardUICtr::GetIndex(int dreamlandId, int id) {
    const int earlierSteps = dreamlandId == 1 ? 0 : kStepsOfFirstDreamland + kStepsOfOthers * (dreamlandId - 2);
    return id - earlierSteps - 1;
}

}  // namespace selvarn
