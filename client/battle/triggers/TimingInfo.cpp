/*
 * Packs and unpacks the loosely typed value that goes with a timing; a reader tests the type held
 * and gives null or none on a mismatch.
 */
#include "client/battle/triggers/TimingInfo.h"

#include <vector>

#include "client/battle/CardModel.h"
#include "client/battle/triggers/Buff.h"
#include "engine/base/Value.h"

namespace selvarn {

Value TimingInfo::RoundStart(int armour, bool clears) { return std::vector<int>{armour, clears ? 1 : 0}; }

Shared<CardModel> TimingInfo::CardOf(const Value& info) { return info.TryAs<Shared<CardModel>>().value_or(nullptr); }

Shared<Buff> TimingInfo::BuffOf(const Value& info) { return info.TryAs<Shared<Buff>>().value_or(nullptr); }

std::optional<int> TimingInfo::ClearedArmourOf(const Value& info) {
    const auto start = info.TryAs<std::vector<int>>();
    // {5, 0} gives none because the armour stays, while {5, 1} gives 5.
    if (!start || start->size() < 2 || (*start)[1] == 0) return std::nullopt;
    return start->front();
}

}  // namespace selvarn
