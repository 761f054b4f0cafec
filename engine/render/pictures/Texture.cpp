/*
 * Holds the size of a picture and decodes its pixels on demand. A texture made from file bytes
 * reads just the header at construction and calls `readFile` again for each decode, while one made
 * from a `Bitmap` keeps the pixels itself. `GetAlpha` goes through `Decode` once and then answers
 * from the cached `alphas`.
 */
#include "engine/render/pictures/Texture.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

// Takes 64 bits so that an unsigned side beyond the range of `int` is refused here, not turned
// negative by the cast.
int CheckedSide(std::int64_t side, const std::string& name) {
    if (side < 1 || side > Texture::kMaxSide) {
        throw Error("the texture {} has a side of {} pixels; 1 to {} are allowed", name, side, Texture::kMaxSide);
    }
    return static_cast<int>(side);
}

}  // namespace

Texture::Texture(std::string name, std::string_view file, std::function<std::string()> readAgain)
    : Asset(std::move(name)), readFile(std::move(readAgain)) {
    const std::optional<glm::uvec2> size = Bitmap::GetFileSize(file);
    if (!size) throw Error("the texture {} is neither a PNG file nor a packed one", GetName());
    width = CheckedSide(size->x, GetName());
    height = CheckedSide(size->y, GetName());
}

Texture::Texture(std::string name, Bitmap bitmap)
    : Asset(std::move(name)),
      width(CheckedSide(bitmap.width, GetName())),
      height(CheckedSide(bitmap.height, GetName())),
      pixels(std::move(bitmap)) {
    // `GetAlpha` indexes the bytes by width and height, so a bitmap of another length must not get
    // in.
    if (std::ssize(pixels.bytes) != width * height * Bitmap::kChannels) {
        throw Error("the texture {} has {} bytes for {} x {} pixels", GetName(), pixels.bytes.size(), width, height);
    }
    pixels.MultiplyAlphaIn();
}

float Texture::GetAlpha(Vec2 coordinates) const {
    // A failed decode fills the cache too, so its clear picture is not tried again here.
    if (alphas.empty()) {
        const Bitmap bitmap = Decode();
        alphas.resize(static_cast<std::size_t>(width) * height);
        for (std::size_t i = 0; i < alphas.size(); ++i) alphas[i] = bitmap.bytes[i * Bitmap::kChannels + 3];
    }
    // With a width of 4, 0.5 gives column 2; 1.0 gives 4, which the clamp brings back to 3.
    const int x = std::clamp(static_cast<int>(coordinates.x * width), 0, width - 1);
    const int y = std::clamp(static_cast<int>(coordinates.y * height), 0, height - 1);
    return alphas[y * width + x] / 255.0f;
}

Bitmap Texture::Decode(std::vector<std::uint8_t> memory) const {
    if (!readFile) return pixels;
    try {
        const std::string file = readFile();
        // An empty size also compares unequal, so a file that is no longer a picture ends up here
        // too. The stored size must stay true, since callers may already have used it.
        if (Bitmap::GetFileSize(file) != glm::uvec2(width, height)) throw Error("its file has changed");
        return Bitmap::Unpack(file, std::move(memory));
    } catch (const Error& error) {
        Log::Error("the texture {} cannot be shown: {}", GetName(), error.what());
        return Bitmap::Filled(width, height, kClear);
    }
}

}  // namespace selvarn
