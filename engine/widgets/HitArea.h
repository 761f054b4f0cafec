#pragma once

#include "engine/render/Graphic.h"

namespace selvarn {

/// A graphic that draws nothing and is hit over its node's whole rectangle.
class HitArea : public Graphic {};

}  // namespace selvarn
