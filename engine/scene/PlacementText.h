#pragma once

#include <optional>
#include <string_view>
#include <utility>

#include "engine/base/Math.h"

namespace selvarn {

// How templates and art write points and sides. A text that does not fit throws.

float ParseNumber(std::string_view text);
/// "x y", or one number for both.
Vec2 ParsePoint(std::string_view text);
/// "left bottom right top", "x y" for both corners, or one number for all: the lower left pair and the upper right one.
std::pair<Vec2, Vec2> ParseCorners(std::string_view text);

/// The fractions of a rectangle that "center", "top", "bottom-left" and the like stand for; nothing for another text.
std::optional<Vec2> FindNamedPoint(std::string_view name);

}  // namespace selvarn
