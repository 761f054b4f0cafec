#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Math.h"

namespace selvarn {

/// A picture in memory: red, green, blue and alpha in a byte each, the top row first, the alpha not multiplied in.
struct Bitmap {
    static constexpr int kChannels = 4;

    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> bytes;

    static Bitmap Filled(int width, int height, const Color& color);
    /// What a PNG file's header says, at no cost; nothing when it has none.
    static std::optional<glm::uvec2> GetPngSize(std::string_view png);
    /// Throws when it is no whole PNG file.
    static Bitmap FromPng(std::string_view png);
    /// The bytes of a PNG file.
    std::string ToPng() const;

    /// Counted from the upper left corner; a place outside throws.
    Color GetPixel(int x, int y) const;
    void SetPixel(int x, int y, const Color& color);
};

}  // namespace selvarn
