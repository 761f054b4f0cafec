#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace selvarn {

/// Makes a node at the top of the scene fill the screen, with the reference size's width or height in its own units.
/// It follows when the window is resized.
///
/// Fields: `reference`, `match`.
class CanvasScaler : public Component {
public:
    static constexpr float kMatchWidth = 0;
    static constexpr float kMatchHeight = 1;

    Vec2 GetReferenceResolution() const { return reference; }
    void SetReferenceResolution(Vec2 size);

    /// `kMatchWidth`, `kMatchHeight` (the default), or a blend between them.
    float GetMatch() const { return match; }
    void SetMatch(float value);

    /// Screen pixels to one of the canvas's units.
    float GetScaleFactor() const;

    void DeclareFields(Fields& fields) override;

protected:
    void Awake() override { Fit(); }
    void OnEnable() override { Fit(); }
    void Update() override { Fit(); }

private:
    void Fit();

    Vec2 reference{1334, 750};
    float match = kMatchHeight;
};

}  // namespace selvarn
