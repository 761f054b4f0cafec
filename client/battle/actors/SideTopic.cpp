/*
 * Stores the side that a topic works on; call it first.
 */
#include "client/battle/actors/SideTopic.h"

namespace selvarn {

void SideTopic::Init(const Ref<BattleActorCtr>& owner) { side = owner; }

}  // namespace selvarn
