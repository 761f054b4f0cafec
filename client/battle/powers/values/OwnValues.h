#pragma once

#include "client/battle/powers/values/CardPowerEV.h"

namespace selvarn {

// The value itself, and the value types that grow with the history of the power's own card.

/// The value itself.
class CardPowerEV0 : public CardPowerEV {
public:
    /// A value between 0 and 1 reads as a percentage.
    std::string GetDescEffectValue() override;
    int GetNoBattlingLeftNumInfo() override;
    std::string GetCurNumDesc() override;
};

/// Evolution: for each time that the card has been played, rounded down.
class CardPowerEV34 : public CardPowerEV {
public:
    std::string GetExplainInfo(const std::string& previous) override;
    std::string GetNumAboutDesc() override;
    eCardDescType GetDescType() override;
    int getCountNum(bool desc) override;
    /// The keyword, and its explanation.
    static std::string GetNumDesc();
    static std::string GetExplainInfoReal();
};

/// A share of the amounts that the timing of the card or the skill has brought, rounded up.
class CardPowerEV35 : public PerUnitEV {
public:
    std::string GetDescEffectValue() override;
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// For each time that the card's timing has come, rounded up.
class CardPowerEV37 : public PerUnitEV {
public:
    std::string GetDescEffectValue() override;
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

/// For each dodge of the measured side in this battle, rounded up. Only a card can count so.
class CardPowerEV38 : public PerUnitEV {
public:
    std::string GetDescEffectValue() override;
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
};

}  // namespace selvarn
