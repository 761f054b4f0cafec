/*
 * Turns coverage into signed distances from a shape's edge, and gathers such blocks in one larger
 * field. FromCoverage runs one transform towards the shape and one towards its outside, and uses
 * no state of the object. Write copies a finished block into the field and widens the range of
 * changed rows, which TakeChangedRows hands over and resets.
 */
#include "engine/render/DistanceField.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace selvarn {
namespace {

constexpr float kFar = 1e9f;

/// The distance transform of Felzenszwalb and Huttenlocher: every cell becomes the least sum of another cell's value
/// and the square of the way to it.
class DistanceTransform {
public:
    DistanceTransform(int width, int height) : width(width), height(height), hull(std::max(width, height)) {}

    void Apply(std::vector<float>& grid) {
        // Squared ways along the two axes add up, so a pass down the columns and one along the
        // rows give the full distance.
        for (int x = 0; x < width; ++x) ApplyToLine(grid.data() + x, width, height);
        for (int y = 0; y < height; ++y) ApplyToLine(grid.data() + y * width, 1, width);
    }

private:
    /// One of the lower envelope, which it forms from `from` on.
    struct Parabola {
        float place;
        float value;
        float from;
    };

    // Each cell stands for a parabola that rises from its value. The first loop stacks those that
    // are lowest somewhere, the second reads off the lowest at each cell. The hull holds copies of
    // the values, so the cells can be overwritten in place.
    void ApplyToLine(float* cells, int stride, int count) {
        Parabola* const first = hull.data();
        Parabola* end = first;
        for (int i = 0; i < count; ++i) {
            Parabola next{static_cast<float>(i), cells[i * stride], -kFar};
            if (next.value >= kFar) continue;
            for (; end != first; --end) {
                const Parabola& last = end[-1];
                // Where the two cross: equal values at places 0 and 4 give 2. Unless that lies
                // beyond the start of the last one, the last is lowest nowhere and is dropped.
                next.from = ((next.value - last.value) / (next.place - last.place) + next.place + last.place) / 2;
                if (next.from > last.from) break;
            }
            *end++ = next;
        }
        // A column without a near cell stays far here, and the pass along the rows fills it.
        if (end == first) return;

        const Parabola* lowest = first;
        for (int i = 0; i < count; ++i) {
            const float place = static_cast<float>(i);
            while (lowest + 1 != end && lowest[1].from < place) ++lowest;
            cells[i * stride] = lowest->value + (place - lowest->place) * (place - lowest->place);
        }
    }

    int width;
    int height;
    std::vector<Parabola> hull;
};

}  // namespace

std::vector<std::uint8_t> DistanceField::FromCoverage(std::span<const std::uint8_t> coverage, int width, int spread) {
    // Squared distances. A partly covered pixel tells how far its middle is from the edge.
    std::vector<float> toShape(coverage.size());
    std::vector<float> toOutside(coverage.size());
    for (std::size_t i = 0; i < coverage.size(); ++i) {
        const float depth = coverage[i] / 255.0f - 0.5f;
        toShape[i] = coverage[i] == 0 ? kFar : depth < 0 ? depth * depth : 0;
        toOutside[i] = coverage[i] == 255 ? kFar : depth > 0 ? depth * depth : 0;
    }
    // The height follows from the size, so the width must be positive and the coverage made of
    // whole rows.
    DistanceTransform transform(width, static_cast<int>(coverage.size()) / width);
    transform.Apply(toShape);
    transform.Apply(toOutside);

    std::vector<std::uint8_t> distances(coverage.size());
    for (std::size_t i = 0; i < distances.size(); ++i) {
        const float depth = std::sqrt(toOutside[i]) - std::sqrt(toShape[i]);
        // The edge lies at 128. With a spread of 4, a depth of 2 gives 191, and 4 or more gives
        // 255.
        distances[i] = static_cast<std::uint8_t>(std::clamp(128 + depth * 127.5f / spread, 0.0f, 255.0f));
    }
    return distances;
}

void DistanceField::Write(int x, int y, int width, std::span<const std::uint8_t> distances) {
    const int height = static_cast<int>(distances.size()) / width;
    for (int row = 0; row < height; ++row) {
        std::ranges::copy(distances.subspan(row * width, width), &bytes[(y + row) * kSide + x]);
    }
    // Joined to what is still waiting: rows 10 to 20 and then 50 to 60 become 10 to 60, with those
    // between.
    changed = {std::min(changed.first, y), std::max(changed.end, y + height)};
}

DistanceField::Rows DistanceField::TakeChangedRows() { return std::exchange(changed, {}); }

}  // namespace selvarn
