/*
 * Holds a picture either as PNG bytes or as plain pixels. The constructors settle and check the
 * size, for a PNG from its header alone, and the costly decoding waits until `Decode` or
 * `GetAlpha` is called.
 */
#include "engine/render/Texture.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

using namespace std::string_view_literals;

/// The signature, and the length and name of the first chunk, which goes on with the width and the height.
constexpr std::string_view kPngStart = "\x89PNG\r\n\x1A\n\0\0\0\rIHDR"sv;

std::int64_t ReadBigEndian(std::string_view bytes) {
    std::int64_t number = 0;
    // `char` may be signed, and a byte from 0x80 up would then set all the higher bits. Four bytes
    // fit the 64-bit result without turning negative.
    for (const char byte : bytes) number = number << 8 | static_cast<std::uint8_t>(byte);
    return number;
}

int CheckedSide(std::int64_t side, const std::string& name) {
    if (side < 1 || side > Texture::kMaxSide) {
        throw Error("the texture {} has a side of {} pixels; 1 to {} are allowed", name, side, Texture::kMaxSide);
    }
    return static_cast<int>(side);
}

}  // namespace

Texture::Texture(std::string name, std::string file) : Asset(std::move(name)), png(std::move(file)) {
    // Past the start there must be eight more bytes, four for each side.
    if (!png.starts_with(kPngStart) || png.size() < kPngStart.size() + 8) {
        throw Error("the texture {} is no PNG file", GetName());
    }
    const std::string_view sides = std::string_view(png).substr(kPngStart.size());
    width = CheckedSide(ReadBigEndian(sides.substr(0, 4)), GetName());
    height = CheckedSide(ReadBigEndian(sides.substr(4, 4)), GetName());
}

Texture::Texture(std::string name, Bitmap bitmap)
    : Asset(std::move(name)),
      width(CheckedSide(bitmap.width, GetName())),
      height(CheckedSide(bitmap.height, GetName())),
      pixels(std::move(bitmap)) {
    if (std::ssize(pixels.bytes) != width * height * Bitmap::kChannels) {
        throw Error("the texture {} has {} bytes for {} x {} pixels", GetName(), pixels.bytes.size(), width, height);
    }
}

float Texture::GetAlpha(Vec2 coordinates) const {
    // The first call decodes the picture and keeps one byte for each pixel; later calls just look
    // it up.
    if (alphas.empty()) {
        const Bitmap bitmap = Decode();
        alphas.resize(static_cast<std::size_t>(width) * height);
        for (std::size_t i = 0; i < alphas.size(); ++i) alphas[i] = bitmap.bytes[i * Bitmap::kChannels + 3];
    }
    // A coordinate of 1 would fall just outside: at a width of 4 it gives 4, which is clamped to
    // 3.
    const int x = std::clamp(static_cast<int>(coordinates.x * width), 0, width - 1);
    const int y = std::clamp(static_cast<int>(coordinates.y * height), 0, height - 1);
    return alphas[y * width + x] / 255.0f;
}

Bitmap Texture::Decode() const {
    if (png.empty()) return pixels;
    try {
        return Bitmap::FromPng(png);
    } catch (const Error& error) {
        Log::Error("the texture {} cannot be shown: {}", GetName(), error.what());
        // A file can have a good header and broken data, which shows only here. The substitute has
        // the declared size, so that `GetAlpha` can index it as usual.
        return Bitmap::Filled(width, height, kClear);
    }
}

}  // namespace selvarn
