#pragma once

#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class BattleActorCtr;

/// One topic of a side of a battle, which the side owns and hands out.
class SideTopic : public Object {
public:
    void Init(const Ref<BattleActorCtr>& owner);

protected:
    Ref<BattleActorCtr> side;
};

}  // namespace selvarn
