#pragma once

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/vec2.hpp>

namespace selvarn {

using Vec2 = glm::vec2;

/// An upright rectangle. Y points up, so `min` is its lower left corner.
struct Rect {
    Vec2 min;
    Vec2 max;

    Vec2 Size() const { return max - min; }
    Vec2 Center() const { return (min + max) * 0.5f; }
    bool IsEmpty() const { return max.x <= min.x || max.y <= min.y; }
    bool Contains(Vec2 point) const {
        return point.x >= min.x && point.x <= max.x && point.y >= min.y && point.y <= max.y;
    }
    /// The point at that fraction of the width and the height.
    Vec2 At(Vec2 fraction) const { return min + Size() * fraction; }
    Rect Intersection(const Rect& other) const { return {glm::max(min, other.min), glm::min(max, other.max)}; }
    Rect Union(const Rect& other) const { return {glm::min(min, other.min), glm::max(max, other.max)}; }

    bool operator==(const Rect&) const = default;
};

/// A map from one plane to another: where the two axes and the origin come to lie.
struct Affine {
    Vec2 x{1, 0};
    Vec2 y{0, 1};
    Vec2 origin;

    /// Scales, then turns counter-clockwise, then moves.
    static Affine From(Vec2 position, float degrees, Vec2 scale);

    Vec2 Apply(Vec2 point) const { return x * point.x + y * point.y + origin; }
    Vec2 ApplyToDirection(Vec2 direction) const { return x * direction.x + y * direction.y; }
    /// The upright rectangle around the image of `rect`.
    Rect Bounds(const Rect& rect) const;

    /// Negative when the map mirrors, zero when it flattens the plane.
    float Determinant() const { return x.x * y.y - x.y * y.x; }
    /// A map that flattens the plane has no inverse; it gives one that sends every point to the origin.
    Affine Inverse() const;

    /// First `inner`, then this.
    Affine operator*(const Affine& inner) const {
        return {ApplyToDirection(inner.x), ApplyToDirection(inner.y), Apply(inner.origin)};
    }
    bool operator==(const Affine&) const = default;
};

/// Turned counter-clockwise about the origin.
Vec2 Rotated(Vec2 vector, float degrees);

/// The turn of at most 180 degrees either way that leads from one angle to the other.
float ShortestTurn(float fromDegrees, float toDegrees);

}  // namespace selvarn
