#pragma once

#include "client/battle/actors/SideTopic.h"
#include "client/tables/EffectEnums.h"

namespace selvarn {

class DealPowerResultModel;
class JsonCardModel;

/// The conditions under which the powers of a side's cards run.
class PowerConditions : public SideTopic {
public:
    /// `result` is none outside a play.
    bool IsConditionOk(const Shared<JsonCardModel>& card, eTriggerCondition condition,
                       const Shared<DealPowerResultModel>& result);
    /// Whether the card has a condition that holds now, so that its face lights up.
    bool HaveSpecialCondition(const Shared<JsonCardModel>& card);
    static bool CardHaveSpeicalEffect(const Shared<JsonCardModel>& card, eCardSpeicalType type);
    /// The side has played no card in this round.
    bool CheckRoundStart() const;
    /// The last card played had the same sub-type.
    bool CheckCarom(const Shared<JsonCardModel>& card) const;
    /// No card is there twice.
    bool CheckPoolIsOnlyOne() const;
    bool CheckHandIsOnlyOne() const;
    /// The side holds one card at most.
    bool CheckShunDown() const;
    /// The other side is below half its health.
    bool CheckRolling();
    /// The side is below half its own.
    bool CheckVolient() const;
    /// It holds more than five cards.
    bool CheckLearnedMore() const;
    /// All its other cards have this one's sub-type.
    bool CheckMaster(const Shared<JsonCardModel>& card) const;
    /// The timing that the card watches from the hand has come.
    bool CheckHandTimiting(const Shared<JsonCardModel>& card);
};

}  // namespace selvarn
