/*
 * Fills in a hit: its basic facts at construction, the shield's part afterwards through SetMpInfo.
 */
#include "client/core/AttackInfo.h"

namespace selvarn {

AttackInfo::AttackInfo(eHurtType type, int damage, eActorType target, bool isCalcul)
    : type(type), damage(damage), isCalcul(isCalcul), target(target) {}

void AttackInfo::SetMpInfo(int spent, int absorbed) {
    mp = spent;
    mpDun = absorbed;
}

}  // namespace selvarn
