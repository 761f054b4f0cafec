/*
 * Registers `BulletCtr` as a scene component; `Init` ignores its arguments and just calls
 * `NotBuiltYet` with its own name.
 */
#include "client/battle/BulletCtr.h"

#include "client/core/NotBuiltYet.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(BulletCtr);

void BulletCtr::Init(const Ref<KSkelPeopleCtr>&, Shared<ActorAttackInfo>, int, int,
                     Action<Shared<ActorAttackInfo>, int, int>) {
    NotBuiltYet("BulletCtr::Init");
}

}  // namespace selvarn
