/*
 * Turns a share of time into a share of the way: the `In` forms and `Linear` are computed
 * directly, each `Out` form from its `In` form.
 */
#include "engine/tween/Ease.h"

#include <cmath>

#include "engine/base/Error.h"

namespace selvarn {

float ApplyEase(Ease ease, float time) {
    // Turns the `In` curve half round about its middle: at 0.25 `OutQuad` gives 1 - 0.75 * 0.75 =
    // 0.4375, where `InQuad` gives 0.0625.
    const auto mirrored = [time](Ease in) { return 1 - ApplyEase(in, 1 - time); };
    switch (ease) {
        case Ease::Linear:
            return time;
        case Ease::InQuad:
            return time * time;
        case Ease::InCubic:
            return time * time * time;
        case Ease::InQuart:
            return time * time * time * time;
        case Ease::InQuint:
            return time * time * time * time * time;
        case Ease::InCirc:
            // Needs a time of at most 1, or the root is NaN.
            return 1 - std::sqrt(1 - time * time);
        case Ease::OutQuad:
            return mirrored(Ease::InQuad);
        case Ease::OutCubic:
            return mirrored(Ease::InCubic);
        case Ease::OutQuart:
            return mirrored(Ease::InQuart);
        case Ease::OutQuint:
            return mirrored(Ease::InQuint);
        case Ease::OutCirc:
            return mirrored(Ease::InCirc);
    }
    throw Error("there is no ease {}", ToInt(ease));
}

}  // namespace selvarn
