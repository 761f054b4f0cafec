#pragma once

#include "engine/base/Object.h"
#include "engine/base/Ref.h"

namespace selvarn {

class BattleActorCtr;

/// All that one action has changed, on both sides.
class DealPowerResultModel : public Object {
public:
    explicit DealPowerResultModel(const Ref<BattleActorCtr>& attacker);

    Ref<BattleActorCtr> attacker;
};

}  // namespace selvarn
