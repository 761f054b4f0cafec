#include "tools/packer/art/Picture.h"

#include "tools/packer/RunProgram.h"

namespace selvarn::packer {

Recipe Picture::GetRecipe() const {
    return {.key = Recipe::KeyOf("picture 1", fmt::format("{} {} {}", width, height, svg)),
            .place = place,
            .make = [picture = *this](const std::vector<std::string>&) {
                return RunProgram({"rsvg-convert", "--width", std::to_string(picture.width), "--height",
                                   std::to_string(picture.height)},
                                  picture.svg);
            }};
}

}  // namespace selvarn::packer
