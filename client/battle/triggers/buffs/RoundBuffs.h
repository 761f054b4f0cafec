#pragma once

// The buffs that give or take something once in each of their bearer's rounds.

#include "client/battle/triggers/Buff.h"

namespace selvarn {

/// Gives `value1` of something as its bearer's round starts. Merging adds the amounts.
class RoundGiftBuff : public Buff {
public:
    void AddBuff(const Shared<Buff>& other) override;
    std::string GetBuffCountInfo() const override;

protected:
    /// `value1`, rounded down.
    int GetAmount() const;
};

/// Attack, all of which it takes back when it ends.
class Buff2 : public RoundGiftBuff {
public:
    void RealStartRound() override;
    void removeBuff() override;

private:
    /// Given so far.
    int atk = 0;
};

/// Health, for a stack.
class Buff15 : public RoundGiftBuff {
public:
    void RealStartRound() override;
};

/// Energy, for a stack.
class Buff16 : public RoundGiftBuff {
public:
    void RealStartRound() override;
};

/// Armour, for a stack.
class Buff17 : public RoundGiftBuff {
public:
    void RealStartRound() override;
};

/// Each new hand has `value1` more cards.
class Buff12 : public Buff {
public:
    float GetNowValue(BuffUse mode) override;
    std::string GetBuffCountInfo() const override;
};

/// Each new hand has `value1` fewer cards.
class Buff13 : public Buff {
public:
    float GetNowValue(BuffUse mode) override;
    std::string GetBuffCountInfo() const override;
};

}  // namespace selvarn
