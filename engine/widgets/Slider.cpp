/*
 * Keeps a number within limits and shows it by moving anchors. Pointer presses and drags go
 * through `FollowPointer`, which turns a position into a value, and like `SetRange` and `Awake` it
 * ends in `SetValue`. That is where the value is limited, shown and announced, in this order, so
 * listeners find the nodes up to date.
 */
#include "engine/widgets/Slider.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"

namespace selvarn {

SELVARN_COMPONENT(Slider);

/// Takes the drags of a slider that has a handle.
class Slider::Grip : public Component, public DragHandler {
public:
    void OnDrag(const PointerEvent& event) override {
        if (auto* slider = GetNode()->FindComponent<Slider>()) slider->FollowPointer(event);
    }
};

void Slider::SetValue(float wanted) {
    // `clamp` would let a NaN through, and as it differs from itself it would count as a change
    // each time.
    if (std::isnan(wanted)) wanted = min;
    // Limits apply after rounding, so 7.6 with a maximum of 7 becomes 8, then 7. With reversed
    // limits the result is `min`.
    const float allowed = std::clamp(whole ? std::round(wanted) : wanted, min, std::max(min, max));
    const bool changed = std::exchange(value, allowed) != allowed;
    // Needed even when the value stays: 5 moves from half to a quarter when the range 0 to 10
    // becomes 0 to 20.
    Show();
    if (changed) onValueChanged.Raise(allowed);
}

void Slider::SetRange(float newMin, float newMax) {
    min = newMin;
    max = newMax;
    SetValue(value);
}

float Slider::GetFraction() const { return max > min ? (value - min) / (max - min) : 0; }

void Slider::DeclareFields(Fields& fields) {
    Control::DeclareFields(fields);
    fields.Add("value", value);
    fields.Add("min", min);
    fields.Add("max", max);
    fields.Add("whole", whole);
    fields.Add("fill", fill);
    fields.Add("handle", handle);
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    FollowPointer(event);
}

void Slider::Awake() {
    if (!fill) fill = GetNode()->FindRecursive("fill");
    if (!handle) handle = GetNode()->FindRecursive("handle");
    if (handle) {
        // Only a slider with a handle gets the drag handler.
        GetNode()->GetOrAddComponent<Grip>();
    } else {
        SetTinting(false);
    }
    SetValue(value);
}

void Slider::FollowPointer(const PointerEvent& event) {
    if (!handle || !IsUsable()) return;
    const Ref<Node> track = handle->GetParent();
    const Rect rect = track->GetRect();
    // With a track from -100 to 100 and limits 0 and 10, a pointer at 50 gives 150 / 200 of the
    // range, 7.5. Positions past the ends are limited by `SetValue`.
    if (rect.Size().x > 0) SetValue(min + (max - min) * (event.PositionIn(*track).x - rect.min.x) / rect.Size().x);
}

void Slider::Show() {
    const float fraction = GetFraction();
    if (fill) {
        fill->SetAnchors({0, fill->GetAnchorMin().y}, {fraction, fill->GetAnchorMax().y});
        // Its inset would turn it inside out.
        fill->SetActive(fill->GetSize().x > 0);
    }
    if (handle) handle->SetAnchors({fraction, handle->GetAnchorMin().y}, {fraction, handle->GetAnchorMax().y});
}

}  // namespace selvarn
