#pragma once

#include <cstdint>
#include <iterator>
#include <random>
#include <span>

namespace selvarn {

/// The monkey's own random generator, apart from the game's. The same seed gives the same throws on every machine.
class Dice {
public:
    explicit Dice(std::uint64_t seed) : generator(seed) {}

    /// From `min` up to `max`.
    float Between(float min, float max);
    /// Both ends included.
    int From(int first, int last);
    bool Chance(float share) { return Between(0, 1) < share; }
    /// A position in the list, each as likely as its weight says. The list is not empty.
    std::size_t Weigh(std::span<const float> weights);

    template <class List>
    const auto& Pick(const List& list) {
        return list[generator() % std::size(list)];
    }

private:
    std::mt19937_64 generator;
};

}  // namespace selvarn
