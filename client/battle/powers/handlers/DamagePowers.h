#pragma once

#include "client/battle/powers/DealCardPower.h"
#include "client/battle/triggers/BuffUse.h"

namespace selvarn {

enum class eBuffTriggerType;

// The five kinds of damage.

/// One hit: the acting side's modifiers shape it, the target takes it, and thorns and heals come back from it.
class DealCardPowerHurt : public DealCardPower {
public:
    virtual eHurtType GetBaseHurtType();
    /// Deals the hit to `side`, and records it.
    void HurtDamge(eHurtType baseType, const Ref<BattleActorCtr>& side, eActorType type);
    /// The damage before the target's modifiers. For `display` it uses up no buff.
    int CalculDamage(eHurtType hurtType, bool display, eActorType type);
    /// The kind that the hit carries, after keywords, buffs and what has been forced on the card.
    eHurtType DamageType(eHurtType baseType, bool display);
    bool GetIsCardLeft(eCardRightType kind) override;
    std::vector<int> GetBattlingDamage() override;
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;

private:
    bool HasUsed(eBuffTriggerType mark) const;
    /// How to read a buff of which one action spends only one stack.
    BuffUse GetBuffMode(eBuffTriggerType mark, bool display) const;
    /// 1, and 1 more each for the double-damage buff and the card's keyword.
    int GetDoubleFactor(bool display, eActorType type);
    /// The health that the acting side loses to the thorns of `side`, which has lost `hpLost`.
    int TakeThorns(const Ref<BattleActorCtr>& side, eHurtType hurtType, int hpLost);
    /// The health that the acting side regains from having taken `hpLost`.
    int HealFromHit(int hpLost);
};

/// Plain damage.
class DealCardPower16 : public DealCardPowerHurt {};

/// Fire.
class DealCardPower17 : public DealCardPowerHurt {
public:
    eHurtType GetBaseHurtType() override;
};

/// Ice.
class DealCardPower18 : public DealCardPowerHurt {
public:
    eHurtType GetBaseHurtType() override;
};

/// Poison.
class DealCardPower19 : public DealCardPowerHurt {
public:
    eHurtType GetBaseHurtType() override;
};

/// Damage that pierces armour.
class DealCardPower20 : public DealCardPowerHurt {
public:
    eHurtType GetBaseHurtType() override;
};

}  // namespace selvarn
