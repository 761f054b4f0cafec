#pragma once

#include "client/battle/powers/values/CardPowerEV.h"

namespace selvarn {

// The value types that are made from the numbers of the measured side.

/// The value, and what the side's attack is above its opponent's defence.
/// Its text shows the live number, so a keyword takes the place of the tag.
class CardPowerEV1 : public CardPowerEV {
public:
    std::string GetDescEffectValue() override;
    int GetNoBattlingLeftNumInfo() override;
    int getCountNum(bool desc) override;
    std::string GetCurNumDesc() override;
};

/// The value, and what the side's defence is above its opponent's attack. Its text is made likewise.
class CardPowerEV31 : public CardPowerEV {
public:
    std::string GetExplainInfo(const std::string& previous) override;
    std::string GetDescEffectValue() override;
    int GetNoBattlingLeftNumInfo() override;
    int getCountNum(bool desc) override;
    std::string GetCurNumDesc() override;
    /// Its explanation.
    static std::string GetDesc();
};

/// A share of its health, rounded up.
class CardPowerEV6 : public ShareEV {
public:
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// A share of its highest health, rounded up.
class CardPowerEV7 : public ShareEV {
public:
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// A share of its armour, rounded up.
class CardPowerEV8 : public ShareEV {
public:
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// A share of the health that it has lost, rounded down.
class CardPowerEV32 : public ShareEV {
public:
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// A share of what its attack is above its opponent's defence, rounded down.
class CardPowerEV23 : public ShareEV {
public:
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// A share of the damage that it has dealt in this round, rounded down.
class CardPowerEV24 : public ShareEV {
public:
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// For each point of the energy that it pays with, rounded down. The text always says inner energy.
class CardPowerEV18 : public PerUnitEV {
public:
    std::string GetDescEffectValue() override;
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// For each point of its rage, rounded up.
class CardPowerEV30 : public PerUnitEV {
public:
    std::string GetDescEffectValue() override;
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// 1 for each time that it has lost the value's share of its highest health.
class CardPowerEV36 : public PerUnitEV {
public:
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

}  // namespace selvarn
