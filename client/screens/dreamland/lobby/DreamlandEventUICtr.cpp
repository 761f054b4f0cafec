#include "client/screens/dreamland/lobby/DreamlandEventUICtr.h"

#include <algorithm>

#include "client/game/GamePlayerMng.h"
#include "client/screens/dreamland/lobby/EventGetItemUICtr.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"

namespace selvarn {

bool DreamlandEventUICtr::HaveInfo(int dreamId) {
    const int points = GamePlayerMng::Instance().GetDreamlandEventPoint(dreamId);
    return std::ranges::any_of(TplDreamlandReward::GetTpl(dreamId), [&](const Shared<TplDreamlandReward>& reward) {
        return EventGetItemUICtr::GetState(points, reward) == EventGetItemUICtr::kClaimable;
    });
}

}  // namespace selvarn
