#pragma once

#include "engine/render/Graphic.h"

namespace selvarn {

/// Draws nothing, whatever its colour, and takes the pointer over its whole rectangle.
class Empty4Raycast : public Graphic {};

}  // namespace selvarn
