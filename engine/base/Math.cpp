/*
 * Builds, bounds and inverts flat transforms, and does angle arithmetic in degrees.
 */
#include "engine/base/Math.h"

#include <cmath>
#include <numbers>

namespace selvarn {

Affine Affine::From(Vec2 position, float degrees, Vec2 scale) {
    const Vec2 right = Rotated({1, 0}, degrees);
    return {right * scale.x, Vec2(-right.y, right.x) * scale.y, position};
}

Rect Affine::Bounds(const Rect& rect) const {
    const Vec2 center = Apply(rect.Center());
    const Vec2 half = rect.Size() * 0.5f;
    // Absolute values find the farthest corner: a 2 by 2 square turned 45 degrees reaches 0.71 +
    // 0.71, about 1.41, each way.
    const Vec2 reach = glm::abs(x * half.x) + glm::abs(y * half.y);
    return {center - reach, center + reach};
}

Affine Affine::Inverse() const {
    const float determinant = Determinant();
    if (determinant == 0) return {{}, {}, {}};
    Affine inverse{Vec2(y.y, -x.y) / determinant, Vec2(-y.x, x.x) / determinant, {}};
    // Uses the inverse axes set just above, so that the old origin maps back to zero.
    inverse.origin = -inverse.ApplyToDirection(origin);
    return inverse;
}

Vec2 Rotated(Vec2 vector, float degrees) {
    if (degrees == 0) return vector;
    const float radians = degrees * (std::numbers::pi_v<float> / 180);
    const float cosine = std::cos(radians);
    const float sine = std::sin(radians);
    return {vector.x * cosine - vector.y * sine, vector.x * sine + vector.y * cosine};
}

// From 350 to 10 the difference is -340, which becomes a turn of 20.
float ShortestTurn(float fromDegrees, float toDegrees) { return std::remainder(toDegrees - fromDegrees, 360.0f); }

}  // namespace selvarn
