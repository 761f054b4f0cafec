/*
 * Builds its floats, integers and weighted positions from raw 64-bit draws by its own arithmetic,
 * since the standard library's distributions may differ between implementations.
 */
#include "tools/driver/monkey/Dice.h"

#include <cmath>
#include <numeric>

namespace selvarn {

float Dice::Between(float min, float max) {
    // The top 24 bits fit a float exactly, so the share stays below 1.
    return std::lerp(min, max, static_cast<float>(generator() >> 40) * 0x1p-24f);
}

int Dice::From(int first, int last) { return first + static_cast<int>(generator() % (last - first + 1)); }

std::size_t Dice::Weigh(std::span<const float> weights) {
    float left = Between(0, std::accumulate(weights.begin(), weights.end(), 0.0f));
    for (std::size_t index = 0; index + 1 < weights.size(); ++index) {
        if ((left -= weights[index]) < 0) return index;
    }
    return weights.size() - 1;
}

}  // namespace selvarn
