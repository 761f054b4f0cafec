#pragma once

#include "client/battle/powers/values/CardPowerEV.h"

namespace selvarn {

// The value types that count what the measured side holds: cards, summons, formations and stacks of buffs.

/// A share of the traps in its hand, rounded down.
class CardPowerEV4 : public ShareEV {
public:
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// A share of its summons, rounded down.
class CardPowerEV5 : public ShareEV {
public:
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// A share of its formations, rounded up.
class CardPowerEV40 : public ShareEV {
public:
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// For each card in its discard pile, rounded down.
class CardPowerEV17 : public PerUnitEV {
public:
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// For each card in its hand, rounded down.
class CardPowerEV22 : public PerUnitEV {
public:
    std::string GetNumAboutDesc() override;
    /// The tag of a power that works on all held cards of one type says how many those are.
    int getCountNum(bool desc) override;
};

/// For each card that it has discarded in this round, rounded up.
class CardPowerEV41 : public PerUnitEV {
public:
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// The base of the value types that count the stacks of a buff.
class BuffStackEV : public PerUnitEV {
public:
    std::string GetDescEffectValue() override;

protected:
    /// The phrase for the buff of that name, or the short one where no card carries the power.
    std::string DescribeStacks(std::string_view buffName, std::string_view withoutCard) const;
};

/// For each stack of its burn, rounded up.
class CardPowerEV19 : public BuffStackEV {
public:
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// For each stack of its freeze, rounded down.
class CardPowerEV20 : public BuffStackEV {
public:
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// For each stack of its poison, rounded down.
class CardPowerEV21 : public BuffStackEV {
public:
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

}  // namespace selvarn
