#pragma once

#include <cstdint>

/// The global random generator. It starts from an unpredictable state unless it is seeded. Main thread only.
namespace selvarn::Random {

/// The same seed gives the same draws on every machine.
void Seed(std::uint64_t seed);

/// From `min` up to but not including `max`; `min` when the range is empty.
int Range(int min, int max);
/// From `min` to `max`.
float Range(float min, float max);
/// From 0 up to but not including 1.
double Fraction();

}  // namespace selvarn::Random
