#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// The quality of heroes and cards. `None` names the empty star.
SELVARN_ENUM(eThreeQuationType, Default = 0, Blue = 1, Purple = 2, Orange = 3, None = 4);

/// The quality of items and treasure maps.
SELVARN_ENUM(eFiveQuationType, None = 0, White = 1, Green = 2, Blue = 3, Purple = 4, Orange = 5);

/// From a quality of the first kind to the one of the same colour of the second.
inline constexpr int kFiveQuationAdd = 2;

}  // namespace selvarn
