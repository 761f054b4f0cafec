#pragma once

#include "engine/base/Color.h"
#include "engine/tween/Tween.h"
#include "engine/widgets/Button.h"

namespace selvarn {

class KImage;

/// The game's button: it shrinks and turns grey under the finger, interactable or not. It always returns to the scale
/// and colour that it had when it woke.
///
/// Fields: `pressScale`, `pressColor` (a grey level), `timer` (seconds), and those of `Button`.
class KButton : public Button {
public:
    /// Shows the button with or without colour. Does nothing unless its node has a `KImage`.
    void HaveColor(bool have);
    /// From 0, no colour, to 1.
    void HaveColor(float level);
    Ref<KImage> GetImage();

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void DeclareFields(Fields& fields) override;

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Tween TweenTo(Vec2 scale, const Color& color);

    float pressScale = 0.95f;
    float pressColor = 0.785f;
    float timer = 0.1f;

    Vec2 normalScale{1};
    Color normalColor;
    Vec2 realPressScale;
    Color realPressColor;
    Tween press;
    bool isHeld = false;
    Ref<KImage> img;
};

}  // namespace selvarn
