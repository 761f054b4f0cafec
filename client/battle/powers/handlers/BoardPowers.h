#pragma once

#include "client/battle/powers/DealCardPower.h"

namespace selvarn {

// The powers that act on formations, summons, heroes and the order of rounds.

/// Kills random summons.
class DealCardPower22 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Destroys random formations, and their cards with them.
class DealCardPower23 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Only a text: no rule seals a hero.
class DealCardPower24 : public DealCardPower {
public:
    std::string getRealDescInfo() override;
};

/// Counts random formations down by one.
class DealCardPower31 : public DealCardPower {
public:
    int GetEvType() const;
    /// How many of that many formations.
    int GetRealNumH(int formationCount);
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Lets every summon stay one round longer.
class DealCardPower32 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Another round after this one, with a smaller hand.
class DealCardPower39 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Copies formations that are not copies themselves.
class DealCardPower54 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

}  // namespace selvarn
