#pragma once

#include <array>
#include <string>

#include "tools/packer/Recipe.h"
#include "tools/packer/source/ContentError.h"

namespace selvarn::packer {

/// A finished SVG, ready to be rendered as one sprite.
struct Picture {
    /// The packed file.
    Recipe GetRecipe() const;

    std::string svg;
    Place place;
    /// In pixels.
    int width = 0;
    int height = 0;
    /// Pixels per canvas unit.
    float scale = 1;
    /// The nine-slice border in canvas units: left, bottom, right, top.
    std::array<float, 4> border{};
};

}  // namespace selvarn::packer
