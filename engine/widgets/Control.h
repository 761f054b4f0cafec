#pragma once

#include "engine/input/PointerEvent.h"
#include "engine/scene/Component.h"

namespace selvarn {

class Graphic;

/// What buttons, toggles, sliders and input fields share: they can be switched off, and they show a press by tinting
/// one graphic. The tint leaves that graphic's own colour alone.
///
/// Fields: `interactable`, `target` (the graphic; by default the one on the same node), `tint` (false for none).
class Control : public Component, public PressHandler {
public:
    /// One that is not interactable looks faded and still takes the pointer, but does nothing.
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool value);

    /// Empty when the node has no graphic and none was named.
    Ref<Graphic> GetTargetGraphic() const;
    void SetTargetGraphic(const Ref<Graphic>& graphic);

    /// Switches the pressed and the faded look off or on.
    void SetTinting(bool value);

    void DeclareFields(Fields& fields) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

protected:
    void OnEnable() override;
    void OnDisable() override;

    /// Whether the player can use it now.
    bool IsUsable() const { return interactable && IsActiveAndEnabled(); }

private:
    void RefreshTint();

    Ref<Graphic> target;
    bool interactable = true;
    bool tinting = true;
    bool pressed = false;
};

}  // namespace selvarn
