#pragma once

#include "engine/base/lifetime/Event.h"
#include "engine/widgets/Control.h"

namespace selvarn {

class ToggleGroup;

/// A control that a click switches on and off.
///
/// Fields: `on`, `mark` (the node that shows while it is on; by default the one named "mark"), `group` (by default a
/// `ToggleGroup` on its parent), and those of `Control`.
class Toggle : public Control, public ClickHandler {
public:
    /// After every change, also by `SetOn`.
    Event<bool> onValueChanged;

    bool IsOn() const { return on; }
    /// In a group, the one that was on goes off first.
    void SetOn(bool value);

    void DeclareFields(Fields& fields) override;
    void OnPointerClick(const PointerEvent& event) override;

protected:
    void Awake() override;
    void OnEnable() override;

private:
    void JoinGroup();

    bool on = false;
    Ref<Node> mark;
    Ref<ToggleGroup> group;
};

/// Keeps at most one of its toggles on.
///
/// Fields: `allowNone` (whether a click can switch the last one off).
class ToggleGroup : public Component {
public:
    /// Empty when none is on.
    Ref<Toggle> GetChosen() const { return chosen; }

    void DeclareFields(Fields& fields) override;

private:
    friend class Toggle;

    bool allowNone = false;
    Ref<Toggle> chosen;
};

}  // namespace selvarn
