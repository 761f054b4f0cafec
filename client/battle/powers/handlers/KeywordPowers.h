#pragma once

#include "client/battle/powers/DealCardPower.h"

namespace selvarn {

// The keywords that say something about their own card. Those without a deal are looked for in the card's powers.
// `GetRealInfo` explains a keyword, whichever card has it.

/// The card leaves the battle once it is played.
class DealCardPower15 : public DealCardPower {
public:
    static std::string GetExplainInfoH();
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// The card counts as every type and faction.
class DealCardPower26 : public DealCardPower {
public:
    static std::string GetRealInfo();
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;
    std::string GetEffectName() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// The card's damage pierces.
class DealCardPower28 : public DealCardPower {
public:
    static std::string GetRealInfo();
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;
};

/// The card returns to the top of the draw pile.
class DealCardPower40 : public DealCardPower {
public:
    static std::string GetRealInfo();
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;
    std::string GetEffectName() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// The card starts every battle in the hand.
class DealCardPower41 : public DealCardPower {
public:
    static std::string GetRealInfo();
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;
    std::string GetEffectName() override;
};

/// Doubles the card's damage while its condition holds.
class DealCardPower42 : public DealCardPower {
public:
    static std::string GetRealInfo();
    /// False without a card or without a side.
    static bool HaveDouble(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side);
    std::string getRealDescInfo() override;
};

/// The card leaves the battle if it is still in the hand at the end of a round.
class DealCardPower51 : public DealCardPower {
public:
    static std::string GetRealInfo();
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;
};

}  // namespace selvarn
