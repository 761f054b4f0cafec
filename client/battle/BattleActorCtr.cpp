#include "client/battle/BattleActorCtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

bool BattleActorCtr::HaveSpecialEffect(eBattleSpecialType) const {
    NotBuiltYet("BattleActorCtr::HaveSpecialEffect");
    return false;
}

bool BattleActorCtr::GetIsMpFaction() const {
    NotBuiltYet("BattleActorCtr::GetIsMpFaction");
    return false;
}

}  // namespace selvarn
