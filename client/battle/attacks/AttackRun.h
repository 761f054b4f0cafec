#pragma once

#include "engine/scene/Component.h"

namespace selvarn {

class ActorAttackInfo;

/// The attacks that one figure makes before it is back in its place. It reports their hits and then its return, never
/// inside the call that hands it an attack. Destroying it cancels whatever it has not reported.
class AttackRun : public Component {
public:
    /// Begins with this attack. At its end it destroys itself and calls `onBack`.
    virtual void Init(const Shared<ActorAttackInfo>& info, Action<> onBack) = 0;
    /// Queues another attack.
    virtual void Continue(const Shared<ActorAttackInfo>& info) = 0;
};

}  // namespace selvarn
