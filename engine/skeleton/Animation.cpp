/*
 * Computes the pose of a figure at a given time. `Sample` finds the keys on both sides of that
 * time, `Eased` bends the fraction between them, and `BlendPose` mixes the bones by it.
 */
#include "engine/skeleton/Animation.h"

#include <algorithm>

namespace selvarn {
namespace {

// At a quarter of the way, `smooth` gives 0.15625, `in` 0.0625 and `out` 0.4375.
float Eased(KeyEase ease, float t) {
    switch (ease) {
        case KeyEase::smooth:
            return t * t * (3 - 2 * t);
        case KeyEase::in:
            return t * t;
        case KeyEase::out:
            return t * (2 - t);
        case KeyEase::step:
            return 0;
        case KeyEase::linear:
            break;
    }
    return t;
}

}  // namespace

void BlendPose(Pose& pose, const Pose& target, float fraction) {
    for (size_t i = 0; i < pose.size(); ++i) {
        BonePose& bone = pose[i];
        const BonePose& goal = target[i];
        bone.move += (goal.move - bone.move) * fraction;
        bone.turn += (goal.turn - bone.turn) * fraction;
        bone.scale += (goal.scale - bone.scale) * fraction;
        bone.alpha += (goal.alpha - bone.alpha) * fraction;
    }
}

void Animation::Sample(float time, Pose& pose) const {
    // This is the first key strictly later than `time`. Between two keys the divisor below is
    // therefore above zero, and exactly on a key the fraction is 0.
    const auto next = std::ranges::upper_bound(keys, time, {}, &PoseKey::time);
    const PoseKey& from = next == keys.begin() ? *next : *std::prev(next);
    pose = from.pose;
    if (next == keys.begin() || next == keys.end()) return;
    BlendPose(pose, next->pose, Eased(next->ease, (time - from.time) / (next->time - from.time)));
}

}  // namespace selvarn
