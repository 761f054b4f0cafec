#include "client/battle/triggers/TriggerInfo.h"

#include <algorithm>

namespace selvarn {

TriggerInfo::TriggerInfo(int type, int id) : triggerType(type), keyId(id) {}

bool TriggerInfo::SameInfo(int type, int id) const { return triggerType == type && keyId == id; }

bool TriggerInfo::HaveTrigger(const TriggerChain& chain, int type, int id) {
    return !chain || std::ranges::none_of(*chain, [&](const TriggerInfo& mark) { return mark.SameInfo(type, id); });
}

}  // namespace selvarn
