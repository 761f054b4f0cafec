#pragma once

#include <vector>

#include "client/tables/BattleEnums.h"
#include "client/tables/EffectEnums.h"

namespace selvarn {

class BattleSuitEffectCtr;
class Value;

/// What one set's bonus does at one timing. `BattleSuitEffectCtr` carries it out.
struct SuitRule {
    /// When the set counts as fired, which shows its name, uses up its limit and marks the chain.
    enum class Fires {
        /// Before the effect, which therefore cannot set it off again.
        First,
        After,
        /// Whether or not the condition holds.
        Always,
        Never,
    };

    /// The rules of that set. Some sets have none, and change a number elsewhere instead.
    static std::vector<SuitRule> Of(int suitId);

    bool Hears(eTimingType heard, eActorType from) const;

    int suitId;
    /// For both, `None` is any.
    eTimingType timing;
    eActorType source;
    /// Null when there is none. `info` is what the timing carries.
    bool (*condition)(BattleSuitEffectCtr& suit, const Value& info);
    void (*effect)(BattleSuitEffectCtr& suit, const Value& info);
    Fires fires;
    /// The screen's numbers are redrawn after the effect.
    bool refreshes = false;
};

}  // namespace selvarn
