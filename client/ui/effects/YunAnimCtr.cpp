/*
 * Moves the node with two tweens of equal speed: one from where it was placed to `maxWidth`, then
 * an endless loop of full crossings.
 */
#include "client/ui/effects/YunAnimCtr.h"

#include <cmath>

#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/tween/Tweens.h"

namespace selvarn {

SELVARN_COMPONENT(YunAnimCtr);

void YunAnimCtr::DeclareFields(Fields& fields) {
    KUIBase::DeclareFields(fields);
    fields.Add("moveSpeed", moveSpeed);
    fields.Add("maxWidth", maxWidth);
}

void YunAnimCtr::Start() {
    // From x 0 the defaults give 750 / 15 = 50 seconds; a full crossing takes 1500 / 15 = 100.
    const float secondsToEdge = std::abs(GetNode()->GetAnchoredPosition().x - maxWidth) / moveSpeed;
    Tweens::MoveLocalX(GetNode(), maxWidth, secondsToEdge)
        .SetEase(Ease::Linear)
        .OnComplete({this, &YunAnimCtr::AnimgInfo});
}

void YunAnimCtr::AnimgInfo() {
    const float onePageTime = maxWidth * 2 / moveSpeed;
    GetNode()->SetLocalX(-maxWidth);
    Tweens::MoveLocalX(GetNode(), maxWidth, onePageTime).SetEase(Ease::Linear).SetLoop(Loop::Restart);
}

}  // namespace selvarn
