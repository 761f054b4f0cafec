/*
 * Moves a layer left in one long linear tween that `StopMove` cuts short. The distance slid is
 * compared with the layer's length only when a walk starts, not during it. `Init` has to come
 * first: with `resetLength` still 0, each start would count as a finished length.
 */
#include "client/ui/effects/KMoveAnim.h"

#include <cmath>

#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr int kStripLength = 2230;
/// Farther than any walk goes.
constexpr float kDriftLength = 1'000'000;

}  // namespace

SELVARN_COMPONENT(KMoveAnim);

void KMoveAnim::Init() {
    // With a `LoopScale` of 2 this gives 4460.
    resetLength = static_cast<float>(LoopScale * kStripLength);
    startPos = GetNode()->GetLocalPosition();
}

void KMoveAnim::StartMove() {
    StopMove();
    const Ref<Node> layer = GetNode();
    if (std::abs(layer->GetLocalPosition().x - startPos.x) >= resetLength) {
        if (loop) {
            layer->SetLocalPosition(startPos);
        } else {
            layer->SetActive(false);
        }
    }
    const float goal = layer->GetLocalPosition().x - kDriftLength;
    tw = Tweens::MoveLocalX(layer, goal, std::abs(goal) / static_cast<float>(moveSpeed)).SetEase(Ease::Linear);
}

void KMoveAnim::StopMove() { tw.Kill(); }

void KMoveAnim::DeclareFields(Fields& fields) {
    Component::DeclareFields(fields);
    fields.Add("moveSpeed", moveSpeed);
    fields.Add("loop", loop);
    fields.Add("LoopScale", LoopScale);
}

}  // namespace selvarn
