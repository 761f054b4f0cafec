#pragma once

#include <optional>

#include "client/battle/actors/BattleActorModel.h"
#include "client/battle/powers/DealCardPower.h"

namespace selvarn {

// The powers that bring cards into a hand or a pile, and those that play cards for free.

/// Does nothing.
class DealCardPower0 : public DealCardPower {};

/// Draws cards: any, or those that its variable names.
class DealCardPower1 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
    CardList Draw(const Ref<BattleActorCtr>& side);
};

/// Makes new cards in the hand, which last only until they leave it.
class DealCardPower2 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Copies a card of the hand. The player chooses it.
class DealCardPower9 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;

private:
    /// 0 for any.
    int GetWantedType() const;
};

/// Copies random cards of the target's hand into that of the acting side.
class DealCardPower13 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Shuffles trap cards into a draw pile.
class DealCardPower21 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Draws cards and plays them for free.
class DealCardPower37 : public DealCardPower1 {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Draws a card of the same name and plays it for free, always for the acting side.
class DealCardPower47 : public DealCardPower {
public:
    static std::string GetRealInfo();
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;
    std::string GetEffectName() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Plays the first cards of the hand that its variable names, for free. Frozen ones stay.
class DealCardPower53 : public DealCardPower {
public:
    /// Those that it would play now. None without a side, or without a variable that selects cards.
    std::optional<CardList> GetCards(const Ref<BattleActorCtr>& side);
    std::string getRealDescInfo() override;
    std::string GetCurNumInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

}  // namespace selvarn
