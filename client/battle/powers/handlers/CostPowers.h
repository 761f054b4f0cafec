#pragma once

#include "client/battle/powers/DealCardPower.h"

namespace selvarn {

// The powers that change what cards cost. Those without a deal have their rules in the code that plays a card.

/// Changes the cost of the hand cards that its variable names, or without a variable that of its own card.
class DealCardPowerCost : public DealCardPower {
protected:
    std::string GetCostDesc(const std::string& amount);
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Written for a cost in rage.
class DealCardPower11 : public DealCardPowerCost {
public:
    static constexpr int kType = 11;

    /// What it adds to the cost of its own card.
    static int GetUseNum(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side);
    std::string getRealDescInfo() override;
};

/// Written for a cost in inner energy.
class DealCardPower12 : public DealCardPowerCost {
public:
    static constexpr int kType = 12;

    /// What it adds to the cost of its own card.
    static int GetUseNum(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side);
    std::string getRealDescInfo() override;
};

/// Only a text: no rule keeps its promise.
class DealCardPower27 : public DealCardPower {
public:
    std::string getRealDescInfo() override;
};

/// Cheaper in the hand with every card of its faction that is played.
class DealCardPower29 : public DealCardPower {
public:
    static std::string GetRealInfo();
    static std::string GetCutDesc();
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;
    std::string GetEffectName() override;
};

/// Costs a share of all the energy that the side has.
class DealCardPower34 : public DealCardPower {
public:
    static constexpr int kType = 34;

    static int GetUseNum(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side);
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Moves the cost of each hand card to anywhere between nothing and its double.
class DealCardPower49 : public DealCardPower {
public:
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// May be paid with energy that is not there.
class DealCardPower52 : public DealCardPower {
public:
    static std::string GetRealInfo();
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;
};

/// Cheaper in the hand by half of the energy that is spent.
class DealCardPower55 : public DealCardPower {
public:
    static std::string GetRealInfo();
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;
    std::string GetEffectName() override;
};

}  // namespace selvarn
