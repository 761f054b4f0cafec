#pragma once

#include "client/battle/powers/DealCardPower.h"

namespace selvarn {

class TplBuff;

// The powers that give buffs, or act on those that a side bears.

/// Gives the buff that its variable names. Its number multiplies the stacks or the rounds.
class DealCardPower10 : public DealCardPower {
public:
    /// The row of the first buff that the card gives, or none.
    static Shared<TplBuff> GetTplBuff(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side);
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Spends stacks of burn.
class DealCardPower35 : public DealCardPower {
public:
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Raises the stacks of one kind of buff by a share.
class DealCardPower36 : public DealCardPower {
public:
    /// The name in the last row of that kind; empty without one.
    static std::string TraBuffTypeToNameStr(int buffType);
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Makes the opponent's poison tick, whichever side is the target.
class DealCardPower48 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Clears all buffs, good and bad.
class DealCardPower50 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

}  // namespace selvarn
