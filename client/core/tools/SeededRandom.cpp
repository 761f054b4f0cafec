/*
 * Produces a repeatable sequence from a seed by subtracting entries of a ring of 55 numbers. The
 * constructor fills and mixes the ring; after that each sample replaces one entry and moves both
 * positions on, so results depend on every earlier call. Both whole-number draws scale a sample of
 * `NextDouble`.
 */
#include "client/core/tools/SeededRandom.h"

#include <limits>

#include "engine/base/Error.h"

namespace selvarn {
namespace {

constexpr int kMBig = std::numeric_limits<int>::max();
constexpr int kMSeed = 161803398;
constexpr int kLag = 55;

/// In 32 bits, wrapping; a negative result is raised by `kMBig`.
int Difference(int a, int b) {
    const int difference = a - b;
    return difference < 0 ? difference + kMBig : difference;
}

}  // namespace

SeededRandom::SeededRandom(int seed) {
    // Only the distance from zero counts: seeds 5 and -5 start the same sequence.
    int mj = seed < 0 ? kMSeed + seed : kMSeed - seed;
    int mk = 1;
    table[kLag] = mj;
    for (int i = 1; i < kLag; ++i) {
        // 21 and 55 share no factor, so the steps 21, 42, 8 and so on reach each entry from 1 to
        // 54 once. Entry 55 is already filled.
        int& entry = table[21 * i % kLag];
        entry = mk;
        mk = Difference(mj, mk);
        mj = entry;
    }
    for (int round = 0; round < 4; ++round) {
        // Works in place, so the order matters: from `i` = 25 on, the second operand has already
        // been renewed in this round.
        for (int i = 1; i <= kLag; ++i) table[i] = Difference(table[i], table[1 + (i + 30) % kLag]);
    }
}

double SeededRandom::NextDouble() {
    // Positions run from 1 to 55 and then return to 1. The first sample combines entries 1 and 32.
    inext = inext % kLag + 1;
    inextp = inextp % kLag + 1;
    table[inext] = Difference(table[inext], table[inextp]);
    return table[inext] * (1.0 / kMBig);
}

int SeededRandom::Next(int max) {
    if (max < 0) throw Error("a random number below {} was asked for", max);
    return static_cast<int>(NextDouble() * max);
}

int SeededRandom::Next(int min, int max) {
    if (max < min) throw Error("a random number from {} up to {} was asked for", min, max);
    const auto span = static_cast<unsigned>(max - min);
    // A sample of 0.5 for 3 up to 7 gives 3 + 2 = 5.
    return span <= 1 ? min : min + static_cast<int>(static_cast<unsigned>(NextDouble() * span));
}

}  // namespace selvarn
