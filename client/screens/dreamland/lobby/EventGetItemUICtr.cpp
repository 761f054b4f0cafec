#include "client/screens/dreamland/lobby/EventGetItemUICtr.h"

#include "client/game/GamePlayerMng.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"

namespace selvarn {

int EventGetItemUICtr::GetState(int points, const Shared<TplDreamlandReward>& reward) {
    if (!reward) return kNoReward;
    if (GamePlayerMng::Instance().GetDreamlandEventState(*reward)) return kClaimed;
    return points < reward->point ? kOutOfReach : kClaimable;
}

}  // namespace selvarn
