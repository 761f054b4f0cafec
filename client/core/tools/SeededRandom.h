#pragma once

#include <array>

namespace selvarn {

/// Knuth's subtractive generator. Saved floors are rebuilt from their seeds, so neither its numbers nor the count of
/// samples that an operation takes may ever change.
class SeededRandom {
public:
    explicit SeededRandom(int seed);

    /// From 0 up to but not including 1.
    double NextDouble();
    /// From 0 up to but not including `max`, which must not be negative. Always takes a sample.
    int Next(int max);
    /// From `min` up to but not including `max`, which must not be less. Takes no sample when there is no choice.
    int Next(int min, int max);

private:
    std::array<int, 56> table{};  // Entry 0 takes no part.
    int inext = 0;
    int inextp = 31;
};

}  // namespace selvarn
