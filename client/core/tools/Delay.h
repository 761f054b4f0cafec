#pragma once

#include "engine/tween/Tween.h"

namespace selvarn {

/// A callback after some game time. It runs whether or not anyone keeps the `Delay`.
class Delay {
public:
    Delay(float time, Action<> func);

    /// Ends it early: with `isComplete` the callback runs now, without it never. Nothing happens once it has ended.
    void kill(bool isComplete);

private:
    Tween tween;
};

}  // namespace selvarn
