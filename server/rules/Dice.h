#pragma once

#include <cstdint>
#include <initializer_list>
#include <random>
#include <vector>

namespace selvarn::server {

/// Draws that are the same on every machine for the same seeds.
class Dice {
public:
    explicit Dice(std::initializer_list<std::int64_t> seeds) {
        std::seed_seq source(seeds);
        generator.seed(source);
    }

    /// Both ends may come. `most` is at least `fewest`.
    int Between(int fewest, int most) { return fewest + static_cast<int>(generator() % (most - fewest + 1)); }
    bool Hits(int percent) { return Between(1, 100) <= percent; }
    /// The same for a chance in thousandths.
    bool Succeeds(int chance) { return Between(1, 1000) <= chance; }
    /// One of the entries, of which there is at least one.
    template <class T>
    const T& Pick(const std::vector<T>& entries) {
        return entries.at(Between(0, static_cast<int>(entries.size()) - 1));
    }

private:
    std::mt19937 generator;
};

}  // namespace selvarn::server
