#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/base/lifetime/Object.h"

namespace selvarn {

/// A square texture that holds shapes as distances, a byte to a pixel: a half on a shape's edge, more inside, less
/// outside. Such shapes are drawn with a clean edge at any size, and can be thickened. It fills while it is in use.
class DistanceField final : public Object {
public:
    static constexpr int kSide = 2048;

    /// Rows from `first` up to, not including, `end`.
    struct Rows {
        int first = kSide;
        int end = 0;
    };

    /// The distances of a shape given by how much of each pixel it covers. They reach `spread` pixels to either side.
    static std::vector<std::uint8_t> FromCoverage(std::span<const std::uint8_t> coverage, int width, int spread);

    /// Copies rows of `width` distances to that place, counted from the upper left corner.
    void Write(int x, int y, int width, std::span<const std::uint8_t> distances);

    std::span<const std::uint8_t> GetBytes() const { return bytes; }
    /// What was written since the last call.
    Rows TakeChangedRows();

private:
    std::vector<std::uint8_t> bytes = std::vector<std::uint8_t>(kSide * kSide);
    Rows changed;
};

}  // namespace selvarn
