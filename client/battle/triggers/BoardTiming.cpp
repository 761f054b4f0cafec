/*
 * Tests what a timing carries, or the damage a side has taken, against timingValue, whose meaning
 * depends on the timing.
 */
#include "client/battle/triggers/BoardTiming.h"

#include "client/battle/CardModel.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/TimingInfo.h"
#include "client/core/tools/KTool.h"

namespace selvarn {

bool BoardTiming::Matches(eTimingType timing, int timingValue, const Value& info, const BattleActorCtr& holder) {
    if (timing == eTimingType::UseHandCount) return KTool::TranToInt(info) == timingValue;
    if (timing != eTimingType::PlayCardEnd) return true;

    const Shared<CardModel> card = TimingInfo::CardOf(info);
    if (!card) return false;
    // 0 accepts a card of any type, even while IsRemoveType makes the typed conditions fail.
    if (timingValue == 0) return true;
    return card->IsBelongType(timingValue) && !holder.HaveSpecialEffect(eBattleSpecialType::IsRemoveType);
}

bool BoardTiming::TookHeavyDamage(int timingValue, const BattleActorCtr& holder) {
    // With a highest health of 80 and a value of 2, 160 damage is enough.
    return holder.Model()->curRoundGetDamage >= holder.Health().GetMaxHp() * timingValue;
}

}  // namespace selvarn
