#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

namespace selvarn {

/// Slides a layer of scenery to the left while the heroes walk.
///
/// Fields: `moveSpeed` (units a second), `loop`, `LoopScale` (the layer's length in strips).
class KMoveAnim : public Component {
public:
    /// Takes the present position as the layer's start.
    void Init();
    /// A layer that has slid its whole length first jumps back to its start, or without `loop` is hidden.
    void StartMove();
    /// The layer stays where it is.
    void StopMove();

    void DeclareFields(Fields& fields) override;

private:
    int moveSpeed = 500;
    bool loop = true;
    int LoopScale = 1;

    float resetLength = 0;
    Vec2 startPos;
    Tween tw;
};

}  // namespace selvarn
