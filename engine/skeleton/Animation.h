#pragma once

#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Math.h"

namespace selvarn {

/// How far one bone departs from its setup.
struct BonePose {
    Vec2 move;
    /// Degrees, counter-clockwise. Blending follows the numbers, so 0 to 360 is a whole turn.
    float turn = 0;
    Vec2 scale{1};
    /// Handed down to the bones below.
    float alpha = 1;
};

/// One entry for each bone of a figure, in the figure's order.
using Pose = std::vector<BonePose>;

/// Moves `pose` that fraction of the way to `target`, which has as many bones.
void BlendPose(Pose& pose, const Pose& target, float fraction);

/// How the motion arrives at a key. `step` holds the key before it until the last moment.
SELVARN_ENUM(KeyEase, smooth, linear, in, out, step);

struct PoseKey {
    float time = 0;
    KeyEase ease = KeyEase::smooth;
    Pose pose;
};

/// A named moment of an animation, such as the one at which a blow lands.
struct AnimationEvent {
    float time = 0;
    std::string name;
};

/// A run of poses and events, both ordered by time. Times are seconds.
struct Animation {
    std::string name;
    float duration = 0;
    /// At least one.
    std::vector<PoseKey> keys;
    std::vector<AnimationEvent> events;

    /// The pose at that time; the first or the last key's outside the keys.
    void Sample(float time, Pose& pose) const;
};

}  // namespace selvarn
