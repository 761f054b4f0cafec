/*
 * Turns a picture into a recipe that is keyed by its pixel size and SVG text and draws it when
 * made.
 */
#include "tools/packer/art/Picture.h"

#include "tools/packer/art/DrawSvg.h"

namespace selvarn::packer {

Recipe Picture::GetRecipe() const {
    // The recipe keeps its own copy of the picture, so it may outlive this one.
    return {.key = Recipe::KeyOf("picture 3", fmt::format("{} {} {}", width, height, svg)),
            .place = place,
            .make = [picture = *this] { return DrawSvg(picture.svg, picture.width, picture.height).Pack(); }};
}

}  // namespace selvarn::packer
