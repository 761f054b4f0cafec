#pragma once

#include <string>
#include <vector>

#include "client/battle/TriggerChain.h"
#include "client/battle/triggers/SuitRules.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/EffectEnums.h"
#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Ref.h"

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

    // What the rules of SuitRules.cpp work with.

    /// The wearer's side.
    Ref<BattleActorCtr> GetCur() const;
    /// The chain of the timing in hand, for all that the bonus causes. A timing that this raises replaces it.
    TriggerChain GetChain();
    /// Whether cards are paid with inner energy.
    bool IsMp() const;
    /// Whether conditions on the type of a card fail for now.
    bool HaveIsRemove() const;
    // Each floats its number.
    void OpAtk(int change);
    void OpDef(int change);
    /// Gives `steps` times the set's value in rage, or what that is worth in inner energy.
    void OpLan(int steps);
    /// Gives exactly that much energy.
    void OpLanConNum(int amount);
    void ShowHudInfo(eBattleResoultType type, int num);
    void UpdateLeftUI();

    int suitType;
    bool isLeft;
    /// The set's value, and that without its fraction.
    float valueFloat = 0;
    int valueInt = 0;

private:
    void Apply(const SuitRule& rule, const Value& info);
    /// Shows the set's name, counts the firing and marks the chain.
    void TriggerSuit();

    /// The set's rules.
    std::vector<SuitRule> dicDeal;
    Shared<TplSuit> suit;
    /// The wearer.
    Ref<KSkelPeopleCtr> people;
    /// The firings since its side's last round end.
    int curTrigger = 0;
    TriggerChain triggerInfos;
};

}  // namespace selvarn
