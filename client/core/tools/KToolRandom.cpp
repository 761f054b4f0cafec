// The random draws. Saved floors depend on how many samples each of them takes.

#include <algorithm>

#include "client/core/tools/KTool.h"
#include "engine/base/Lists.h"
#include "engine/base/Random.h"

namespace selvarn {
namespace {

/// Draws until it has `count` distinct numbers, or has drawn `maxDraws` times.
std::vector<int> DrawDistinct(int max, int count, int maxDraws, const Shared<SeededRandom>& random) {
    // A repeated number is dropped but has still used up a draw, so the samples taken depend on
    // how often numbers repeat. When `max` is smaller than `count`, the draws run out and the list
    // stays short.
    std::vector<int> drawn;
    for (int draws = 0; draws < maxDraws && std::ssize(drawn) < count; ++draws) {
        const int number = KTool::RangeInt(max, random);
        if (!Contains(drawn, number)) drawn.push_back(number);
    }
    return drawn;
}

}  // namespace

// The cast keeps the low half of the seed, so seeds that differ only above it give equal
// sequences.
Shared<SeededRandom> KTool::GetRandom(std::int64_t seed) { return MakeShared<SeededRandom>(static_cast<int>(seed)); }

int KTool::RandomNext(const Shared<SeededRandom>& random, int min, int max) {
    return random ? random->Next(min, max) : Random::Range(min, max);
}

float KTool::RandomNext(const Shared<SeededRandom>& random, float min, float max) {
    // Takes a sample even when `min` equals `max`, which the whole-number overload does not.
    return random ? min + (max - min) * static_cast<float>(random->NextDouble()) : Random::Range(min, max);
}

int KTool::RangeInt(int max, const Shared<SeededRandom>& random) { return RandomNext(random, 0, max); }

std::vector<int> KTool::RangeInt(int max, int count, const Shared<SeededRandom>& random) {
    // With `max` 2 and `count` 3, these draws find at most 0 and 1; the loop below then adds a
    // repeat.
    std::vector<int> drawn = DrawDistinct(max, count, 101, random);
    while (std::ssize(drawn) < count) drawn.push_back(RangeInt(max, random));
    return drawn;
}

std::vector<int> KTool::RangeIntMore(int max, int count, const Shared<SeededRandom>& random) {
    // Without this check a `max` of 0 would yield the number 0, which is no valid index into an
    // empty list.
    return max < 1 ? std::vector<int>() : DrawDistinct(max, count, 100, random);
}

std::vector<int> KTool::SelectInt(std::vector<int> items, int count) {
    const int size = static_cast<int>(items.size());
    if (count >= size) return items;
    // Each place takes an item from those not yet placed, so no item is chosen twice. Only the
    // first `count` places need settling.
    for (int i = 0; i < count; ++i) std::swap(items[i], items[Random::Range(i, size)]);
    items.resize(std::max(count, 0));
    return items;
}

std::vector<int> KTool::ShuffledIndexes(int count) {
    SeededRandom random(static_cast<int>(Clock::TickCount()));
    std::vector<int> indexes;
    // Number `i` goes into one of the `i + 1` gaps among those already placed. Draws of 0, 0 and 1
    // build 0, then 1 0, then 1 2 0.
    for (int i = 0; i < count; ++i) indexes.insert(indexes.begin() + random.Next(i + 1), i);
    return indexes;
}

}  // namespace selvarn
