#pragma once

#include "engine/base/lifetime/Delegate.h"
#include "engine/tween/Tween.h"
#include "engine/widgets/Button.h"

namespace selvarn {

/// A button that can be read before it is used. A press that lasts raises `onHold` with true, and with false when it
/// ends; it is no click then.
class HoldButton : public Button {
public:
    Action<bool> onHold;

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

protected:
    void OnDisable() override;

private:
    void BeginHold();
    void EndHold();

    Tween wait;
    bool isHeld = false;
    /// Of the last press, whose click comes after its release.
    bool wasHeld = false;
};

}  // namespace selvarn
