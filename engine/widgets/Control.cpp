/*
 * Works out one shade from the control's flags and puts it on the target graphic. State changes
 * store their flag first and then call RefreshTint, which starts afresh from the current flags, so
 * no earlier shade has to be remembered.
 */
#include "engine/widgets/Control.h"

#include "engine/render/Graphic.h"
#include "engine/scene/Fields.h"

namespace selvarn {
namespace {

constexpr Color kPressedShade{0.785f, 0.785f, 0.785f, 1};
constexpr Color kFadedShade{0.785f, 0.785f, 0.785f, 0.5f};

}  // namespace

void Control::SetInteractable(bool value) {
    interactable = value;
    RefreshTint();
}

Ref<Graphic> Control::GetTargetGraphic() const { return target ? target : GetNode()->GetComponent<Graphic>(); }

void Control::SetTargetGraphic(const Ref<Graphic>& graphic) {
    // RefreshTint reaches only the current target, so the old graphic must go back to white before
    // the switch or it would keep its shade.
    if (const Ref<Graphic> old = GetTargetGraphic()) old->SetShade(kWhite);
    target = graphic;
    RefreshTint();
}

void Control::SetTinting(bool value) {
    tinting = value;
    RefreshTint();
}

void Control::DeclareFields(Fields& fields) {
    Component::DeclareFields(fields);
    fields.Add("interactable", interactable);
    fields.Add("target", target);
    fields.Add("tint", tinting);
}

void Control::OnPointerDown(const PointerEvent&) {
    pressed = true;
    RefreshTint();
}

void Control::OnPointerUp(const PointerEvent&) {
    pressed = false;
    RefreshTint();
}

void Control::OnEnable() { RefreshTint(); }

void Control::OnDisable() {
    pressed = false;
    RefreshTint();
}

void Control::RefreshTint() {
    const Ref<Graphic> graphic = GetTargetGraphic();
    if (!graphic) return;
    Color shade = kWhite;
    // Faded wins over pressed: a press on a control that is not interactable leaves it faded.
    if (tinting && IsActiveAndEnabled()) shade = !interactable ? kFadedShade : pressed ? kPressedShade : kWhite;
    graphic->SetShade(shade);
}

}  // namespace selvarn
