#pragma once

#include <vector>

#include "server/storage/Accounts.h"

namespace selvarn::server {

class Request;
struct ArenaOpponent;

/// The arena's ranking. Made-up players fill it from the start, and each account joins at its end.
class Ladder {
public:
    explicit Ladder(Request& request);

    /// The player's own, who joins with this.
    int GetOwnRank();
    /// How many stand on it.
    int Count();
    /// Those from `first` to `last`, with their machines as they are now.
    std::vector<ArenaOpponent> List(int first, int last);
    /// The player takes the opponent's place, and the other way round. Nothing when the opponent stands below.
    void Overtake(const ArenaOpponent& opponent);

private:
    ArenaOpponent Describe(std::int64_t member);
    int GetRank(std::int64_t member);

    Request& request;
    /// An account's id; a made-up player's position from 1, negated.
    std::int64_t self;
};

}  // namespace selvarn::server
