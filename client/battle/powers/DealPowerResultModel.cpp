#include "client/battle/powers/DealPowerResultModel.h"

#include "client/battle/BattleActorCtr.h"

namespace selvarn {

DealPowerResultModel::DealPowerResultModel(const Ref<BattleActorCtr>& attacker) : attacker(attacker) {}

}  // namespace selvarn
