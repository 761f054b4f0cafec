// The conditions under which a card's powers run.

#include <algorithm>

#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/battle/triggers/BuffType.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/cards/TplBuff.h"
#include "client/tables/cards/TplGeneralCard.h"

namespace selvarn {
namespace {

// The share of health that `CheckVolient` compares with. `CheckRolling` applies the same limit to
// the opponent.
constexpr float kHalfHealth = 0.5f;
/// A learned hand holds more cards than this.
constexpr int kLearnedHandSize = 5;

// Sorts the ids so that equal ones become neighbours: 7, 3, 7 becomes 3, 7, 7 and fails. An empty
// pile or a single card passes.
template <class Cards>
bool AreAllDifferent(const Cards& cards) {
    std::vector<int> ids;
    for (const Shared<JsonCardModel>& card : cards) ids.push_back(card->GetTid());
    std::sort(ids.begin(), ids.end());
    return std::adjacent_find(ids.begin(), ids.end()) == ids.end();
}

}  // namespace

// `result` is null when the question is asked outside the dealing of a card, as
// `HaveSpecialCondition` does. `Chase` and `OtherFlame` then have less to go by and can only hold
// through buffs.
bool BattleActorCtr::IsConditionOk(const Shared<JsonCardModel>& card, eTriggerCondition condition,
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
            // The opponent's armour counts only while a result is at hand. Without one, the side's
            // own buff is the only way.
            return IsHaveBuff(BuffType::kChase) || (result && GetOpponent()->GetExtraHp() > 0);
        case Carom:
            return CheckCarom(card);
        case OnlyOne:
            return CheckPoolIsOnlyOne();
        case ShunDown:
            // The buff stands in for the state of the hand. `Rolling` and `Violent` below have
            // such a substitute too.
            return CheckShunDown() || IsHaveBuff(BuffType::kShunDown);
        case Rolling:
            return CheckRolling() || IsHaveBuff(BuffType::kRolling);
        case Violent:
            return CheckVolient() || IsHaveBuff(BuffType::kViolent);
        case LearnedMore:
            return CheckLearnedMore();
        case Master:
            return CheckMaster(card);
        case OtherIce:
            return GetOpponent()->IsHaveBuff(TplBuff::iceType);
        case OtherDrug:
            return GetOpponent()->IsHaveBuff(TplBuff::drugType);
        case OtherFlame:
            // An earlier hit of this card may have spent the last stack.
            return (result && result->HaveTrigger(eBuffTriggerType::Fire)) ||
                   GetOpponent()->IsHaveBuff(TplBuff::fireType);
        case HandTiming:
            return CheckHandTimiting(card);
        case ZhenFaMaster:
            return GetZhenFaCount() > 0;
    }
    return false;
}

bool BattleActorCtr::HaveSpecialCondition(const Shared<JsonCardModel>& card) {
    for (const eTriggerCondition condition : EnumValues<eTriggerCondition>()) {
        // `Now` holds for every card, so it would make each card that carries it look special.
        if (condition == eTriggerCondition::Now) continue;
        if (card->HaveSpeicalEffect(condition) && IsConditionOk(card, condition, nullptr)) return true;
    }
    return false;
}

bool BattleActorCtr::CardHaveSpeicalEffect(const Shared<JsonCardModel>& card, eCardSpeicalType type) {
    return card && card->HaveBattleSpeicalEffect(type);
}

bool BattleActorCtr::CheckRoundStart() const { return GetPlayCountByType(ePowerArea::Cur, 0) < 1; }

// The first card has no predecessor and fails. `IsRemoveType` turns off this condition and
// `CheckMaster`, the two that compare sub types.
bool BattleActorCtr::CheckCarom(const Shared<JsonCardModel>& card) const {
    return card && preCardModel && card->SameSubType(preCardModel) &&
           !HaveSpecialEffect(eBattleSpecialType::IsRemoveType);
}

// Looks at the draw pile alone, not at the hand or the discards. An empty pile passes.
bool BattleActorCtr::CheckPoolIsOnlyOne() const { return AreAllDifferent(model->GetPoolCard(eCardPoolType::Pool)); }

bool BattleActorCtr::CheckHandIsOnlyOne() const { return AreAllDifferent(model->ListHand); }

// Holds for a count of 0 or 1, so a card that is still counted in the hand does not spoil it.
bool BattleActorCtr::CheckShunDown() const { return GetListHaneCountNOZero() <= 1; }

// Asks for the opponent's health only. A `kViolent` buff on the opponent does not count, because
// that is checked in `IsConditionOk` and not in `CheckVolient`.
bool BattleActorCtr::CheckRolling() { return GetOpponent()->CheckVolient(); }

bool BattleActorCtr::CheckVolient() const { return model->CurHpLesstham(kHalfHealth); }

// Six cards are enough, five are not.
bool BattleActorCtr::CheckLearnedMore() const { return GetListHaneCountNOZero() > kLearnedHandSize; }

bool BattleActorCtr::CheckMaster(const Shared<JsonCardModel>& card) const {
    if (!card || HaveSpecialEffect(eBattleSpecialType::IsRemoveType)) return false;
    const int subType = static_cast<int>(card->GetSubType());
    const CardList others = GetListHandUnLessCard(card);
    // Holds also when there is no other card, since nothing then contradicts it.
    return std::all_of(others.begin(), others.end(), [&](const auto& other) { return other->IsBelongType(subType); });
}

bool BattleActorCtr::CheckHandTimiting(const Shared<JsonCardModel>& card) {
    const Shared<TplGeneralCard> script = card ? card->Gen() : nullptr;
    if (!script) return false;
    // Other timings are counted on the card itself. Damage is read from the model of the watched
    // side, so it also counts when it came before the card was drawn.
    if (script->timing != eTimingType::GetDamage) return card->GetTimingCount() > 0;
    // Any target other than `Self` means the opponent.
    const auto& watched = script->timingTarget == eActorType::Self ? model : GetOpponent()->model;
    return watched->curRoundGetDamage > 0;
}

}  // namespace selvarn
