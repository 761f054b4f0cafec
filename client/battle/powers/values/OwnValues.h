#pragma once

#include "client/battle/powers/values/CardPowerEV.h"

namespace selvarn {

// The value types that need nothing but the power and its own card.

/// The value itself.
class CardPowerEV0 : public CardPowerEV {
public:
    /// A value between 0 and 1 reads as a percentage.
    std::string GetDescEffectValue() override;
    int GetNoBattlingLeftNumInfo() override;
    std::string GetCurNumDesc() override;
};

/// Evolution: the value for each time that the card has been played.
class CardPowerEV34 : public CardPowerEV {
public:
    /// The keyword, and its explanation.
    static std::string GetNumDesc();
    static std::string GetExplainInfoReal();
};

}  // namespace selvarn
