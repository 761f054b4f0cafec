/*
 * Changes how a bearer's cards count or play, by reacting to condition checks, cards reaching the
 * hand and cards being played. `Buff23` and `Buff27` set flags for as long as they last and undo
 * them in `removeBuff`; in those calls a last argument of false sets the flag and true takes it
 * away. The others pay for each reaction with a stack through `DealBuff`.
 */
#include "client/battle/triggers/buffs/CardBuffs.h"

#include <utility>

#include "client/battle/BattleActions.h"
#include "client/battle/CardModel.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/dreamland/CardLoadMng.h"

namespace selvarn {

ConditionBuff::ConditionBuff(eTriggerCondition condition) : granted(condition) {}

void ConditionBuff::DealTriggerCondition(eTriggerCondition condition, bool isSelf) {
    if (isSelf && condition == granted) DealBuff(1);
}

Buff19::Buff19() : ConditionBuff(eTriggerCondition::Rolling) {}

Buff20::Buff20() : ConditionBuff(eTriggerCondition::Violent) {}

Buff21::Buff21() : ConditionBuff(eTriggerCondition::ShunDown) {}

Buff22::Buff22() : ConditionBuff(eTriggerCondition::Chase) {}

// A second buff only lengthens this one, so the hand is not marked again.
void Buff23::AddBuff(const Shared<Buff>& other) { AddRoundsOf(*other); }

void Buff23::Init() {
    for (const auto& card : GetActor()->Cards().GetListHand()) MarkCard(card);
}

void Buff23::AddHandCard(const Shared<CardModel>& card) {
    if (!card) return;
    MarkCard(card);
    DealBuffUI();
}

void Buff23::removeBuff() {
    Buff::removeBuff();
    // Walks the remembered cards and not the hand, so that marked cards which have since left it
    // are unmarked too.
    for (const auto& card : std::exchange(ids, {})) card->OpBattlingSpeicalEffect(eCardSpeicalType::IsAllType, true);
}

void Buff23::MarkCard(const Shared<JsonCardModel>& card) {
    ids.push_back(card);
    card->OpBattlingSpeicalEffect(eCardSpeicalType::IsAllType, false);
}

void Buff26::PlayCard(const Shared<CardModel>& card, bool isSelf, bool isStart) {
    if (!isSelf || !isStart || !card || card->HaveBattleSpeicalEffect(eCardSpeicalType::IsFengKuang)) return;
    // Spent before the copy is made, so a copy that fails still costs the stack.
    DealBuff(1);
    const Shared<JsonCardModel> copy = CardLoadMng::Instance().CopyOneCard(card);
    if (!copy) return;
    copy->SetHaveLevel(card->GetHaveLevel());
    copy->OpBattlingSpeicalEffect(eCardSpeicalType::NeedRemove, false);
    // So that the copy is not copied in turn.
    copy->OpBattlingSpeicalEffect(eCardSpeicalType::IsFengKuang, false);
    BattleActions::PlayCard(GetActor(), copy, PlayKind::Queued);
}

std::string Buff26::GetBuffCountInfo() const { return GetStackText(); }

void Buff27::Init() { GetActor()->OpSpecialEffect(eBattleSpecialType::IsRemoveType, false); }

void Buff27::removeBuff() {
    GetActor()->OpSpecialEffect(eBattleSpecialType::IsRemoveType, true);
    Buff::removeBuff();
}

}  // namespace selvarn
