#pragma once

#include <vector>

#include "client/battle/TriggerChain.h"
#include "engine/base/lifetime/Object.h"

namespace selvarn {

/// The mark that a reaction leaves in a chain, so that it fires only once there. A value.
struct TriggerInfo {
    // The kinds of reaction, and what their `keyId` is.
    /// The set's id.
    static constexpr int kSuit = 1;
    /// The counter card's id.
    static constexpr int kCounter = 2;
    /// The skill's id.
    static constexpr int kSkill = 3;
    /// The formation's id.
    static constexpr int kFormation = 4;

    TriggerInfo(int type, int id);

    bool SameInfo(int type, int id) const;

    /// Whether that reaction may still fire: true when the mark is NOT there, or there is no chain.
    static bool HaveTrigger(const TriggerChain& chain, int type, int id);
    /// Leaves the mark in the chain, or in a new one when there is none, and gives that chain.
    static TriggerChain Mark(TriggerChain chain, int type, int id);

    int triggerType;
    int keyId;
};

/// An object, because scripts get a copy of a bare list, and the marks in that would be lost.
struct TriggerMarks : Object {
    std::vector<TriggerInfo> list;
};

}  // namespace selvarn
