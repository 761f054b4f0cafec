/*
 * Runs one shake at a time on its node. The old tween is ended before the new one starts, so that
 * shakes do not build on a displaced position.
 */
#include "client/ui/effects/Shaker.h"

#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/tween/Tweens.h"

namespace selvarn {

SELVARN_COMPONENT(Shaker);

void Shaker::StartShake(int strength, float time, Ease ease) {
    EndShake();
    // The reach is the field `length` times the strength.
    tween = Tweens::Shake(GetNode(), Vec2(length * static_cast<float>(strength)), time, power, random).SetEase(ease);
}

void Shaker::EndShake() { tween.Kill(Completion::Run); }

void Shaker::DeclareFields(Fields& fields) {
    Component::DeclareFields(fields);
    fields.Add("power", power);
    fields.Add("random", random);
    fields.Add("length", length);
}

}  // namespace selvarn
