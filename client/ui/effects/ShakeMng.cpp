/*
 * Passes shakes on to a `Shaker` on the shaken node, added at the first shake and reused later.
 * That reuse lets a new shake find the running one.
 */
#include "client/ui/effects/ShakeMng.h"

#include "client/core/tools/KTool.h"
#include "client/ui/effects/Shaker.h"
#include "engine/scene/Node.h"

namespace selvarn {
namespace {

constexpr float kInterfaceSeconds = 0.15f;

}  // namespace

ShakeMng::ShakeMng() = default;

void ShakeMng::StartShake(int power) {
    KTool::GetUIParent()->GetOrAddComponent<Shaker>()->StartShake(power, kInterfaceSeconds, Ease::Linear);
}

void ShakeMng::StartShake(const Ref<Node>& target, int power, float time) {
    target->GetOrAddComponent<Shaker>()->StartShake(power, time, Ease::OutCirc);
}

}  // namespace selvarn
