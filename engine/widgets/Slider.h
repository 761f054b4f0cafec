#pragma once

#include "engine/base/lifetime/Event.h"
#include "engine/widgets/Control.h"

namespace selvarn {

/// A value between two limits, shown from left to right. With a handle the player can set it; without, it is a
/// progress bar, which leaves drags to the list that it may be in.
///
/// The fill and the handle move within their parents' rectangles.
///
/// Fields: `value`, `min`, `max`, `whole` (whole numbers only), `fill` and `handle` (nodes; by default those of these
/// names), and those of `Control`.
class Slider : public Control {
public:
    /// After every change, also by `SetValue`.
    Event<float> onValueChanged;

    float GetValue() const { return value; }
    /// Takes the nearest value within the limits.
    void SetValue(float wanted);

    float GetMin() const { return min; }
    float GetMax() const { return max; }
    void SetRange(float newMin, float newMax);

    /// From 0 at the lower limit to 1 at the upper one.
    float GetFraction() const;

    void DeclareFields(Fields& fields) override;
    void OnPointerDown(const PointerEvent& event) override;

protected:
    void Awake() override;

private:
    class Grip;

    void FollowPointer(const PointerEvent& event);
    void Show();

    float value = 0;
    float min = 0;
    float max = 1;
    bool whole = false;
    Ref<Node> fill;
    Ref<Node> handle;
};

}  // namespace selvarn
