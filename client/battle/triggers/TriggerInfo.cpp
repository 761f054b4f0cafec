/*
 * Keeps a chain's marks in a plain list of type and id pairs, so equal ids of different kinds stay
 * apart.
 */
#include "client/battle/triggers/TriggerInfo.h"

#include <algorithm>

namespace selvarn {

TriggerInfo::TriggerInfo(int type, int id) : triggerType(type), keyId(id) {}

bool TriggerInfo::SameInfo(int type, int id) const { return triggerType == type && keyId == id; }

bool TriggerInfo::HaveTrigger(const TriggerChain& chain, int type, int id) {
    if (!chain) return true;
    return std::ranges::none_of(chain->list, [&](const TriggerInfo& mark) { return mark.SameInfo(type, id); });
}

// A chain passed in grows in place; a caller that passed null must keep the result.
TriggerChain TriggerInfo::Mark(TriggerChain chain, int type, int id) {
    if (!chain) chain = MakeShared<TriggerMarks>();
    chain->list.emplace_back(type, id);
    return chain;
}

}  // namespace selvarn
