#pragma once

#include <cstdint>
#include <initializer_list>
#include <random>
#include <string>
#include <string_view>
#include <vector>

namespace selvarn::server {

class Database;
struct Context;
struct Player;

/// Draws that are the same on every machine for the same seeds.
class Dice {
public:
    explicit Dice(std::initializer_list<std::int64_t> seeds) {
        std::seed_seq source(seeds);
        generator.seed(source);
    }
    /// For what the player draws at this moment. The server's secret is among the seeds, so no client can tell
    /// beforehand when to ask. `purpose` and `which` tell his draws of one second apart: what one of them shows gives
    /// no other away.
    Dice(const Context& context, const Player& player, std::string_view purpose,
         std::initializer_list<std::int64_t> which = {});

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
    /// For another generator. It is not negative.
    std::int64_t DrawSeed() {
        const auto high = static_cast<std::int64_t>(generator() >> 1);
        return high << 32 | static_cast<std::int64_t>(generator());
    }

private:
    std::mt19937 generator;
};

/// The secret that the database keeps for the draws. A new database gets one.
std::string LoadDrawSecret(Database& database);

}  // namespace selvarn::server
