#include "engine/render/pictures/DistanceField.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/Math.h"

namespace selvarn {
namespace {

constexpr float kFar = 1e6f;

/// Finds for every pixel the nearest point of a shape's edge. The pixels on the edge know theirs to a fraction of a
/// pixel, and two sweeps hand those points on from neighbour to neighbour.
class EdgeFinder {
public:
    EdgeFinder(std::span<const std::uint8_t> coverage, int width)
        : coverage(coverage), width(width), height(static_cast<int>(coverage.size()) / width), ways(coverage.size()) {
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < width; ++x) Seed(x, y);
        }
        Sweep(1);
        Sweep(-1);
    }

    /// In pixels.
    float GetDistance(std::size_t pixel) const { return std::sqrt(ways[pixel].squared); }

private:
    /// From a pixel's middle to the edge.
    struct Way {
        float x = kFar;
        float y = kFar;
        float squared = kFar * kFar;
    };

    int At(int x, int y) const { return coverage[std::clamp(y, 0, height - 1) * width + std::clamp(x, 0, width - 1)]; }

    void Seed(int x, int y) {
        const int own = coverage[y * width + x];
        if (own == 0 || (own == 255 && At(x - 1, y) && At(x + 1, y) && At(x, y - 1) && At(x, y + 1))) return;

        // The coverage rises across the edge, and tells how deep inside it the pixel's middle lies.
        const int rising = At(x + 1, y + 1) - At(x - 1, y - 1);
        const int falling = At(x + 1, y - 1) - At(x - 1, y + 1);
        const Vec2 slope(2 * (At(x + 1, y) - At(x - 1, y)) + rising + falling,
                         2 * (At(x, y + 1) - At(x, y - 1)) + rising - falling);
        const float depth = own / 255.0f - 0.5f;
        const Vec2 way = -depth * (slope == Vec2() ? Vec2(1, 0) : glm::normalize(slope));
        ways[y * width + x] = {way.x, way.y, depth * depth};
    }

    /// Down the rows for 1, up for -1.
    void Sweep(int step) {
        for (int y = step > 0 ? 0 : height - 1; y >= 0 && y < height; y += step) {
            Way* const row = &ways[y * width];
            if (y - step >= 0 && y - step < height) {
                const Way* const before = row - step * width;
                for (int x = 0; x < width; ++x) {
                    if (x > 0) Adopt(row[x], before[x - 1], -1, -step);
                    Adopt(row[x], before[x], 0, -step);
                    if (x + 1 < width) Adopt(row[x], before[x + 1], 1, -step);
                }
            }
            for (int x = 1; x < width; ++x) Adopt(row[x], row[x - 1], -1, 0);
            for (int x = width - 2; x >= 0; --x) Adopt(row[x], row[x + 1], 1, 0);
        }
    }

    /// Takes the way through the neighbour at that offset, when it is shorter.
    static void Adopt(Way& way, const Way& neighbour, int offsetX, int offsetY) {
        const float x = neighbour.x + offsetX;
        const float y = neighbour.y + offsetY;
        if (const float squared = x * x + y * y; squared < way.squared) way = {x, y, squared};
    }

    std::span<const std::uint8_t> coverage;
    int width;
    int height;
    std::vector<Way> ways;
};

}  // namespace

std::vector<std::uint8_t> DistanceField::FromCoverage(std::span<const std::uint8_t> coverage, int width, int spread) {
    const EdgeFinder edges(coverage, width);
    std::vector<std::uint8_t> distances(coverage.size());
    for (std::size_t i = 0; i < distances.size(); ++i) {
        const float depth = coverage[i] > 127 ? edges.GetDistance(i) : -edges.GetDistance(i);
        distances[i] = static_cast<std::uint8_t>(std::clamp(128 + depth * 127.5f / spread, 0.0f, 255.0f));
    }
    return distances;
}

void DistanceField::Write(int x, int y, int width, std::span<const std::uint8_t> distances) {
    const int height = static_cast<int>(distances.size()) / width;
    for (int row = 0; row < height; ++row) {
        std::ranges::copy(distances.subspan(row * width, width), &bytes[(y + row) * kSide + x]);
    }
    changed = {std::min(changed.first, y), std::max(changed.end, y + height)};
}

DistanceField::Rows DistanceField::TakeChangedRows() { return std::exchange(changed, {}); }

}  // namespace selvarn
