#pragma once

#include "client/tables/EffectEnums.h"

namespace selvarn {

class BattleActorCtr;
class Value;

/// What the `timingValue` of a formation, a counter or a summon asks for. `holder` is the side that it lies on.
class BoardTiming {
public:
    BoardTiming() = delete;

    /// For `UseHandCount` the value is the number of cards played, and for `PlayCardEnd` a type of card, or 0 for any.
    /// Other timings always match.
    static bool Matches(eTimingType timing, int timingValue, const Value& info, const BattleActorCtr& holder);
    /// `DamgeMore`: the side has taken that many times its highest health in this round.
    static bool TookHeavyDamage(int timingValue, const BattleActorCtr& holder);
};

}  // namespace selvarn
