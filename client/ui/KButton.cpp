/*
 * Animates a button between its resting look and its pressed one. `Awake` records the resting
 * scale and colour and works out the pressed ones, a press and a release tween between them, and
 * hiding during a press restores the resting look at once.
 */
#include "client/ui/KButton.h"

#include "client/assets/KImage.h"
#include "client/ui/KExtend.h"
#include "engine/render/Graphic.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/HoverLight.h"

namespace selvarn {

SELVARN_COMPONENT(KButton);

void KButton::HaveColor(bool have) { HaveColor(have ? 1.0f : 0.0f); }

void KButton::HaveColor(float level) {
    if (GetImage()) img->SetFadeLevel(level);
}

Ref<KImage> KButton::GetImage() {
    // Looks again on the next call when the node has no `KImage` yet; once found, it is kept.
    if (!img) img = GetNode()->GetComponent<KImage>();
    return img;
}

void KButton::OnPointerDown(const PointerEvent& event) {
    Button::OnPointerDown(event);
    press.Kill();  // Of another finger.
    press = TweenTo(realPressScale, realPressColor);
    isHeld = true;
}

void KButton::OnPointerUp(const PointerEvent& event) {
    Button::OnPointerUp(event);
    isHeld = false;
    // The press tween must end first, or it and the release tween would both drive the scale and
    // colour.
    press.Kill(Completion::Run);
    TweenTo(normalScale, normalColor);
}

void KButton::DeclareFields(Fields& fields) {
    Button::DeclareFields(fields);
    fields.Add("pressScale", pressScale);
    fields.Add("pressColor", pressColor);
    fields.Add("timer", timer);
}

void KButton::Awake() {
    Button::Awake();
    // The base's own tinting would compete with the tweens for the colour.
    SetTinting(false);
    GetNode()->GetOrAddComponent<HoverLight>();
    normalScale = GetNode()->GetLocalScale();
    if (const Ref<Graphic> image = GetTargetGraphic()) normalColor = image->GetColor();
    // Worked out once, so a later change of `pressScale` or `pressColor` has no effect. A resting
    // scale of 2 gives 1.9 with the default 0.95. The grey replaces the colour and keeps only its
    // alpha.
    realPressScale = normalScale * pressScale;
    realPressColor = {pressColor, pressColor, pressColor, normalColor.a};
}

void KButton::OnEnable() {
    Button::OnEnable();
    KExtend::ForceRebuildLayoutImmediate(GetNode());
}

void KButton::OnDisable() {
    Button::OnDisable();
    // A hidden button hears of no release, and would show again small and grey.
    if (!std::exchange(isHeld, false)) return;
    press.Kill();
    GetNode()->SetLocalScale(normalScale);
    if (const Ref<Graphic> image = GetTargetGraphic()) image->SetColor(normalColor);
}

// Scale and tint run side by side over `timer` seconds; a button without a target graphic only
// scales.
Tween KButton::TweenTo(Vec2 scale, const Color& color) {
    const Sequence both = Sequence(this).Append(Tweens::Scale(GetNode(), scale, timer).SetEase(Ease::Linear));
    if (const Ref<Graphic> image = GetTargetGraphic())
        both.Join(Tweens::Tint(image, color, timer).SetEase(Ease::Linear));
    return both;
}

}  // namespace selvarn
