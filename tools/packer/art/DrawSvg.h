#pragma once

#include <string_view>

#include "engine/render/pictures/Bitmap.h"

namespace selvarn::packer {

/// Draws an SVG file, stretched to that many pixels. The alpha is multiplied in. Throws when it is no SVG.
Bitmap DrawSvg(std::string_view svg, int width, int height);

}  // namespace selvarn::packer
