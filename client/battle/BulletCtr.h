#pragma once

#include "client/ui/KUIBase.h"

namespace selvarn {

class ActorAttackInfo;
class KSkelPeopleCtr;

/// A pooled projectile that carries one hit of an attack to the other side's front figure.
class BulletCtr : public KUIBase {
public:
    /// Starts at the attacker's bone "dandao". On arrival it calls `onHit` and goes back to its pool.
    void Init(const Ref<KSkelPeopleCtr>& attacker, Shared<ActorAttackInfo> info, int comboCount, int comboIndex,
              Action<Shared<ActorAttackInfo>, int, int> onHit);
};

}  // namespace selvarn
