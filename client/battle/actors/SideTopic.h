#pragma once

#include "engine/base/lifetime/Ref.h"
#include "engine/scene/Component.h"

namespace selvarn {

class BattleActorCtr;

/// One topic of a side of a battle: what the side hands out for it, on the side's own node.
class SideTopic : public Component {
public:
    void Init(const Ref<BattleActorCtr>& owner);

protected:
    Ref<BattleActorCtr> side;
};

}  // namespace selvarn
