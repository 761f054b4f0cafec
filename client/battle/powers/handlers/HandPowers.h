#pragma once

#include "client/battle/actors/BattleActorModel.h"
#include "client/battle/powers/DealCardPower.h"

namespace selvarn {

// The powers that take cards out of a hand or improve them there. Where just one of the player's cards is meant, the
// screen lets the player choose it, and makes the change itself.

/// Discards.
class DealCardPower14 : public DealCardPower {
public:
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Removes cards from the battle.
class DealCardPower38 : public DealCardPower {
public:
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Evolves cards, as if they had been played once more.
class DealCardPower44 : public DealCardPower {
public:
    /// Those that grow with their plays, but for its own card.
    CardList GetCanCard(CardList cards) const;
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Upgrades cards.
class DealCardPower45 : public DealCardPower {
public:
    /// Those that are neither upgraded nor traps.
    static CardList GetCanCard(CardList cards);
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Hands the next effect of its card's script on to the cards that its variable names.
class DealCardPower46 : public DealCardPower {
public:
    Shared<BattleEffectModel> GetAddPower() const;
    /// The line of that effect; empty without one.
    std::string GetEffectDescName();
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;

private:
    Shared<DealCardPower> BindAddPower() const;
};

}  // namespace selvarn
