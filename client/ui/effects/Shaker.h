#pragma once

#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

namespace selvarn {

/// Shakes its own node.
///
/// Fields: `power` (swings a second), `random` (degrees), `length` (units for each point of strength).
class Shaker : public Component {
public:
    /// Ends the running shake first.
    void StartShake(int strength, float time, Ease ease);
    /// Puts the node back at rest at once.
    void EndShake();

    void DeclareFields(Fields& fields) override;

private:
    Tween tween;
    int power = 100;
    float random = 90;
    float length = 10;
};

}  // namespace selvarn
