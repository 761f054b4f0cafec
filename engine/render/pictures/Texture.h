#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Asset.h"
#include "engine/base/Math.h"
#include "engine/render/pictures/Bitmap.h"

namespace selvarn {

/// A picture to draw from. It is decoded only when it is first drawn or asked for an alpha, so a run without a window
/// pays nothing for it. Texture coordinates go from 0 to 1, from the upper left corner.
class Texture final : public Asset {
public:
    /// The longest side, in pixels.
    static constexpr int kMaxSide = 4096;

    /// From the bytes of a PNG file or a packed one, which are not kept: `readAgain` gives them when they are to be
    /// decoded. Throws when the header is wrong or the picture is too large.
    Texture(std::string name, std::string_view file, std::function<std::string()> readAgain);
    Texture(std::string name, Bitmap pixels);

    int GetWidth() const { return width; }
    int GetHeight() const { return height; }
    Vec2 GetSize() const { return Vec2(width, height); }

    /// From 0 to 1, of the nearest pixel.
    float GetAlpha(Vec2 coordinates) const;

    /// With the alpha multiplied in. A file that turns out to be damaged is a logged error, and gives a clear picture.
    /// `memory` is as for `Bitmap::Unpack`.
    Bitmap Decode(std::vector<std::uint8_t> memory = {}) const;

private:
    int width = 0;
    int height = 0;
    std::function<std::string()> readFile;
    Bitmap pixels;                             // When there is no file.
    mutable std::vector<std::uint8_t> alphas;  // Made for the first `GetAlpha`.
};

}  // namespace selvarn
