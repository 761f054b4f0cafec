#include "engine/base/Random.h"

#include <cmath>
#include <random>

namespace selvarn::Random {
namespace {

std::mt19937_64& Generator() {
    static std::mt19937_64 generator(std::random_device{}());
    return generator;
}

}  // namespace

void Seed(std::uint64_t seed) { Generator().seed(seed); }

// The standard's distributions differ between libraries, so the ranges are formed here.
int Range(int min, int max) {
    if (max <= min) return min;
    const auto width = static_cast<std::uint64_t>(std::int64_t{max} - min);
    return static_cast<int>(min + static_cast<std::int64_t>(Generator()() % width));
}

float Range(float min, float max) { return std::lerp(min, max, static_cast<float>(Fraction())); }

double Fraction() { return static_cast<double>(Generator()() >> 11) * 0x1p-53; }

}  // namespace selvarn::Random
