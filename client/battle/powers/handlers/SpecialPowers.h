#pragma once

#include "client/battle/powers/DealCardPower.h"

namespace selvarn {

// The powers of scripted opponents: their cards, their skills and their timed specials.

/// Only holds a number. A card that has it cannot be cancelled.
class DealCardPower101 : public DealCardPower {
public:
    /// Without its fraction; 0 for a card without this power.
    static int GetNum(const Shared<JsonCardModel>& card);
};

/// An enemy flees, a moment later.
class DealCardPower102 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Kills. It is no hit, so nothing protects from it and nothing reacts.
class DealCardPower103 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Copies the card whose timing has fired its skill.
class DealCardPower104 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Stuns, which ends the target's round. An enemy also loses its hand.
class DealCardPower105 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Forces a random kind of damage, any but the plain one, on each damaging card of the hand.
class DealCardPower106 : public DealCardPower {
public:
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Discards all but the first card of each id.
class DealCardPower107 : public DealCardPower {
public:
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

}  // namespace selvarn
