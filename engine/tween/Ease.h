#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// How a motion is paced: an `In` form starts slowly, an `Out` form ends slowly.
SELVARN_ENUM(Ease, Linear, InQuad, OutQuad, InCubic, OutCubic, InQuart, OutQuart, InQuint, OutQuint, InCirc, OutCirc);

/// The share of the way that is done after that share of the time; both run from 0 to 1.
float ApplyEase(Ease ease, float time);

}  // namespace selvarn
