#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Math.h"

namespace selvarn {

/// A picture in memory: red, green, blue and alpha in a byte each, the top row first, the alpha not multiplied
/// in unless that is said.
struct Bitmap {
    static constexpr int kChannels = 4;

    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> bytes;

    static Bitmap Filled(int width, int height, const Color& color);
    /// What the header of a PNG file or a packed one says, at no cost; nothing when it has none.
    static std::optional<glm::uvec2> GetFileSize(std::string_view file);
    /// Throws when it is no whole PNG file.
    static Bitmap FromPng(std::string_view png);
    /// The bytes of a PNG file.
    std::string ToPng() const;

    void MultiplyAlphaIn();
    /// To half its size in both directions, which must be at least 2 pixels. The alpha must be multiplied in.
    void Halve();

    /// The bytes of a packed file, which is as short as a PNG file and decoded ten times as fast.
    std::string Pack() const;
    /// From a packed file, which gives what was packed, or a PNG one, which gets its alpha multiplied in. Throws when
    /// it is damaged. Give it the bytes of a bitmap that is done with: new memory can take longer to get than the
    /// decoding.
    static Bitmap Unpack(std::string_view file, std::vector<std::uint8_t> memory = {});

    /// Counted from the upper left corner; a place outside throws.
    Color GetPixel(int x, int y) const;
    void SetPixel(int x, int y, const Color& color);
};

}  // namespace selvarn
