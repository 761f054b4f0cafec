#pragma once

#include <string>

#include "client/battle/BattleEnums.h"
#include "client/battle/EffectEnums.h"
#include "client/battle/TriggerChain.h"
#include "engine/base/Object.h"
#include "engine/base/Ref.h"

namespace selvarn {

class BattleActorCtr;
class JsonCardModel;
class KSkelPeopleCtr;
class TplSuit;
class Value;

/// The bonus of a whole set that one hero wears, for one battle. It hears the timings of both sides, and fires at most
/// once in a chain and `TplSuit::maxValue` times in a round.
class BattleSuitEffectCtr : public Object {
public:
    /// For the hero at `index` of the team. A set that has no row gives no bonus.
    BattleSuitEffectCtr(int suitId, bool left, int index);

    void Trigger(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain);
    /// Its name and its bonus, for the hero's tooltip.
    std::string GetSuitDesc() const;

    /// Floats the set's name over the side's first hero.
    static void TriggerSuit(bool left, int suitId);
    /// Counts a play towards the card's evolution; twice with set 35. `ctr` may be none.
    static void CardJinHua(const Ref<BattleActorCtr>& ctr, const Shared<JsonCardModel>& card, bool anim);

    // The sets that only change a number elsewhere. Their pieces may be spread over the team.
    /// The stacks that a dodge spends.
    static int suit31Deal(bool isLeft, int power);
    /// The stacks that a burn spends.
    static int suit61Deal(bool isLeft, int count);
    /// The unspent rage that is carried into the next round.
    static int suit62Deal(bool isLeft, int curLan);
    /// The stacks that a freeze spends.
    static int suit63Deal(bool isLeft, int count);
    /// The stacks that a poison spends.
    static int suit64Deal(bool isLeft, int count);

    int suitType;
};

}  // namespace selvarn
