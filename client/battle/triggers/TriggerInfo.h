#pragma once

#include <vector>

#include "engine/base/Shared.h"

namespace selvarn {

struct TriggerInfo;

/// The marks of all the reactions that one action has set off. Everything that the action causes shares the one list.
using TriggerChain = Shared<std::vector<TriggerInfo>>;

/// The mark that a reaction leaves on a chain, so that it fires only once in it.
struct TriggerInfo {
    static constexpr int kSuit = 1;
    static constexpr int kCounter = 2;
    static constexpr int kSkill = 3;
    static constexpr int kFormation = 4;
    static constexpr int kExtraStacks = 5;

    TriggerInfo(int type, int id);

    bool SameInfo(int type, int id) const;
    /// Whether the reaction may still fire, that is whether its mark is NOT there. There need be no chain.
    static bool HaveTrigger(const TriggerChain& chain, int type, int id);

    /// The kind of reaction, and which one of that kind.
    int triggerType = 0;
    int keyId = 0;
};

}  // namespace selvarn
