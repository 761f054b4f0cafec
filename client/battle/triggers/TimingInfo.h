#pragma once

#include <optional>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Buff;
class CardModel;
class Value;

/// What a timing carries. A row may tie any reaction to any timing, so each reader gives none for anything else.
class TimingInfo {
public:
    TimingInfo() = delete;

    /// The argument of `RoundStart`, for a side that holds `armour` and loses it if `clears`.
    static Value RoundStart(int armour, bool clears);

    static Shared<CardModel> CardOf(const Value& info);
    static Shared<Buff> BuffOf(const Value& info);
    /// The armour that a round's start is about to take away; none for a start that leaves it.
    static std::optional<int> ClearedArmourOf(const Value& info);
};

}  // namespace selvarn
