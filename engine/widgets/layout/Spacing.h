#pragma once

#include <string_view>

#include "engine/base/Math.h"

namespace selvarn {

class FieldContext;

/// One of the two directions; also the index of that direction in a `Vec2`.
enum Axis { kHorizontal = 0, kVertical = 1 };

/// The free room inside the edges of a rectangle. In a template: "all", "x y" or "left bottom right top".
struct Padding {
    Vec2 leftBottom;
    Vec2 rightTop;

    Vec2 Total() const { return leftBottom + rightTop; }
    Rect Inside(const Rect& rect) const { return {rect.min + leftBottom, rect.max - rightTop}; }
};

/// Where something lies in room that it does not fill, as fractions from the lower left corner. In a template: center,
/// top, bottom, left, right, top-left, top-right, bottom-left or bottom-right.
struct Alignment {
    Vec2 fraction{0.5f};
};

void ParseField(std::string_view text, Padding& field, FieldContext& context);
void ParseField(std::string_view text, Alignment& field, FieldContext& context);

}  // namespace selvarn
