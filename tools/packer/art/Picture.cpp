#include "tools/packer/art/Picture.h"

#include "engine/render/pictures/Bitmap.h"
#include "tools/packer/RunProgram.h"

namespace selvarn::packer {

Recipe Picture::GetRecipe() const {
    return {.key = Recipe::KeyOf("picture 2", fmt::format("{} {} {}", width, height, svg)),
            .place = place,
            .make = [picture = *this] {
                const std::string png = RunProgram({"rsvg-convert", "--width", std::to_string(picture.width),
                                                    "--height", std::to_string(picture.height)},
                                                   picture.svg);
                return Bitmap::Unpack(png).Pack();
            }};
}

}  // namespace selvarn::packer
