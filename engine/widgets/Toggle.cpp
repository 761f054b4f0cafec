/*
 * Switches a mark on and off and keeps a group's `chosen` in step with its toggles. Clicks and
 * code both go through `SetOn`, which updates the mark and the group before it raises the event.
 */
#include "engine/widgets/Toggle.h"

#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"

namespace selvarn {

SELVARN_COMPONENT(Toggle);
SELVARN_COMPONENT(ToggleGroup);

void Toggle::SetOn(bool value) {
    // Stops repeated calls from raising the event again.
    if (std::exchange(on, value) == value) return;
    if (mark) mark->SetActive(on);
    if (group && !on && group->chosen == this) group->chosen = nullptr;
    JoinGroup();
    onValueChanged.Raise(value);
}

void Toggle::DeclareFields(Fields& fields) {
    Control::DeclareFields(fields);
    fields.Add("on", on);
    fields.Add("mark", mark);
    fields.Add("group", group);
}

void Toggle::OnPointerClick(const PointerEvent&) {
    // In a group without `allowNone` a click can't switch off the toggle that is on, but
    // `SetOn(false)` still can.
    if (IsUsable() && !(on && group && !group->allowNone)) SetOn(!on);
}

void Toggle::Awake() {
    if (!mark) mark = GetNode()->FindRecursive("mark");
    if (mark) mark->SetActive(on);
    JoinGroup();
}

void Toggle::OnEnable() {
    Control::OnEnable();
    JoinGroup();
}

void Toggle::JoinGroup() {
    if (const Ref<Node> parent = GetNode()->GetParent(); parent && !group) group = parent->GetComponent<ToggleGroup>();
    if (!group || !on || group->chosen == this) return;
    // `chosen` must change before the old toggle goes off, or that toggle would still find itself
    // chosen and clear it. Its event comes before the new one's.
    if (const Ref<Toggle> before = std::exchange(group->chosen, this)) before->SetOn(false);
}

void ToggleGroup::DeclareFields(Fields& fields) {
    Component::DeclareFields(fields);
    fields.Add("allowNone", allowNone);
}

}  // namespace selvarn
