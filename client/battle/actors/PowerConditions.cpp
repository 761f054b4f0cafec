/*
 * Decides whether a trigger condition holds for a side's card at this moment. IsConditionOk maps
 * the condition to a check or a buff lookup, reading the live state of its own side and of the
 * opponent, and HaveSpecialCondition runs it over the conditions that a card carries. The checks
 * store nothing, so an answer holds until hand, health, buffs or plays change.
 */
#include "client/battle/actors/PowerConditions.h"

#include <algorithm>

#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/battle/triggers/BuffType.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/cards/TplBuff.h"
#include "client/tables/cards/TplGeneralCard.h"

namespace selvarn {
namespace {

constexpr float kHalfHealth = 0.5f;
/// A learned hand holds more cards than this.
constexpr int kLearnedHandSize = 5;

template <class Cards>
bool AreAllDifferent(const Cards& cards) {
    std::vector<int> ids;
    // Compares table ids, so two copies of one card count as equal: ids 7, 3, 7 sort to 3, 7, 7
    // and fail. An empty list passes.
    for (const Shared<JsonCardModel>& card : cards) ids.push_back(card->GetTid());
    std::sort(ids.begin(), ids.end());
    return std::adjacent_find(ids.begin(), ids.end()) == ids.end();
}

}  // namespace

bool PowerConditions::IsConditionOk(const Shared<JsonCardModel>& card, eTriggerCondition condition,
                                    const Shared<DealPowerResultModel>& result) {
    using enum eTriggerCondition;
    switch (condition) {
        case None:
        case Revolt:
            return false;
        case Now:
        case HandPassive:
            return true;
        case RoundStart:
            return CheckRoundStart();
        case Chase:
            // The opponent's extra health counts during a play alone, when there is a result; the
            // side's own buff counts at other times too.
            return side->Buffs().IsHaveBuff(BuffType::kChase) ||
                   (result && side->GetOpponent()->Health().GetExtraHp() > 0);
        case Carom:
            return CheckCarom(card);
        case OnlyOne:
            return CheckPoolIsOnlyOne();
        case ShunDown:
            // The buff stands in for the check here and in the next two cases, so either is
            // enough.
            return CheckShunDown() || side->Buffs().IsHaveBuff(BuffType::kShunDown);
        case Rolling:
            return CheckRolling() || side->Buffs().IsHaveBuff(BuffType::kRolling);
        case Violent:
            return CheckVolient() || side->Buffs().IsHaveBuff(BuffType::kViolent);
        case LearnedMore:
            return CheckLearnedMore();
        case Master:
            return CheckMaster(card);
        case OtherIce:
            return side->GetOpponent()->Buffs().IsHaveBuff(TplBuff::iceType);
        case OtherDrug:
            return side->GetOpponent()->Buffs().IsHaveBuff(TplBuff::drugType);
        case OtherFlame:
            // An earlier hit of this card may have spent the last stack.
            return (result && result->HaveTrigger(eBuffTriggerType::Fire)) ||
                   side->GetOpponent()->Buffs().IsHaveBuff(TplBuff::fireType);
        case HandTiming:
            return CheckHandTimiting(card);
        case ZhenFaMaster:
            return side->GetTrigger().GetZhenFaCount() > 0;
    }
    return false;
}

bool PowerConditions::HaveSpecialCondition(const Shared<JsonCardModel>& card) {
    for (const eTriggerCondition condition : EnumValues<eTriggerCondition>()) {
        // Now holds at any time, so it would make the answer true for whatever card carries it.
        if (condition == eTriggerCondition::Now) continue;
        // Without a result, Chase and OtherFlame go by the buffs alone.
        if (card->HaveSpeicalEffect(condition) && IsConditionOk(card, condition, nullptr)) return true;
    }
    return false;
}

bool PowerConditions::CardHaveSpeicalEffect(const Shared<JsonCardModel>& card, eCardSpeicalType type) {
    return card && card->HaveBattleSpeicalEffect(type);
}

bool PowerConditions::CheckRoundStart() const { return side->Plays().GetPlayCountByType(ePowerArea::Cur, 0) < 1; }

bool PowerConditions::CheckCarom(const Shared<JsonCardModel>& card) const {
    // With no card played before there is nothing to match, and the IsRemoveType effect turns the
    // condition off.
    return card && side->Plays().preCardModel && card->SameSubType(side->Plays().preCardModel) &&
           !side->HaveSpecialEffect(eBattleSpecialType::IsRemoveType);
}

bool PowerConditions::CheckPoolIsOnlyOne() const {
    return AreAllDifferent(side->model->GetPoolCard(eCardPoolType::Pool));
}

bool PowerConditions::CheckHandIsOnlyOne() const { return AreAllDifferent(side->model->ListHand); }

// A count of 0 passes as well as a single card.
bool PowerConditions::CheckShunDown() const { return side->Cards().GetListHaneCountNOZero() <= 1; }

// Asks for the opponent's health check directly, so a kViolent buff on the opponent does not
// count.
bool PowerConditions::CheckRolling() { return side->GetOpponent()->Conditions().CheckVolient(); }

bool PowerConditions::CheckVolient() const { return side->model->CurHpLesstham(kHalfHealth); }

bool PowerConditions::CheckLearnedMore() const { return side->Cards().GetListHaneCountNOZero() > kLearnedHandSize; }

bool PowerConditions::CheckMaster(const Shared<JsonCardModel>& card) const {
    if (!card || side->HaveSpecialEffect(eBattleSpecialType::IsRemoveType)) return false;
    const int subType = static_cast<int>(card->GetSubType());
    const CardList others = side->Cards().GetListHandUnLessCard(card);
    // The card itself has been left out; if it was the last one in hand, the list is empty and
    // all_of gives true.
    return std::all_of(others.begin(), others.end(), [&](const auto& other) { return other->IsBelongType(subType); });
}

bool PowerConditions::CheckHandTimiting(const Shared<JsonCardModel>& card) {
    const Shared<TplGeneralCard> script = card ? card->Gen() : nullptr;
    if (!script) return false;
    // Timings other than GetDamage are read from the card's own count. For GetDamage the damage
    // taken in this round decides, on the card's side if timingTarget is Self and on the
    // opponent's for other values.
    if (script->timing != eTimingType::GetDamage) return card->GetTimingCount() > 0;
    const auto& watched = script->timingTarget == eActorType::Self ? side->model : side->GetOpponent()->model;
    return watched->curRoundGetDamage > 0;
}

}  // namespace selvarn
