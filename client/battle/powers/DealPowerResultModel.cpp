/*
 * Gathers the outcome of one action as a flat list of sums, next to a separate account of hits and
 * a set of marks. Writers of sums go through FindOrAdd, which makes a missing entry, while GetInfo
 * reads without making one. Marks are never cleared, so they last as long as the model.
 */
#include "client/battle/powers/DealPowerResultModel.h"

#include <algorithm>

#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"

namespace selvarn {

DealPowerResultModel::DealPowerResultModel(const Ref<BattleActorCtr>& attacker)
    : attacker(attacker), other(DreamBattleMng::Instance().GetAnotherCtr(attacker)) {}

void DealPowerResultModel::OpInfo(eActorType side, eBattleResoultType kind, int value) {
    // A value of 0 still makes an entry, which then shows up in the list.
    FindOrAdd(side, kind) += value;
}

int DealPowerResultModel::GetInfo(eActorType side, eBattleResoultType kind) const {
    for (const Entry& entry : dic) {
        if (entry.side == side && entry.kind == kind) return entry.value;
    }
    return 0;
}

const std::vector<DealPowerResultModel::Entry>& DealPowerResultModel::GetInfo() const { return dic; }

void DealPowerResultModel::SetDodge(bool dodged) {
    // Assigns where OpInfo adds, so two dodges in a row leave 1, the value that GetDodge tests
    // for.
    FindOrAdd(eActorType::Other, eBattleResoultType::Dodge) = dodged ? 1 : 0;
}

bool DealPowerResultModel::GetDodge() const { return GetInfo(eActorType::Other, eBattleResoultType::Dodge) == 1; }

void DealPowerResultModel::SetState(eAnimState animation) { state = animation; }

void DealPowerResultModel::SetNeedRemove() { isNeedRemove = true; }

void DealPowerResultModel::SetEnterPool() { isEnterPool = true; }

void DealPowerResultModel::SetGetDamageInfo(eHurtType type, int lost, eActorType side) {
    // Compares with the target of the previous hit, so this must come before target is set. Losses
    // of 5 and 3 on Other, then 4 on Self, leave damage at 8, with 8 in otherLoss and 4 in
    // ownLoss.
    if (target == side || target == eActorType::None) damage += lost;
    hurtType = type;
    target = side;
    Loss& loss = side == eActorType::Self ? ownLoss : otherLoss;
    loss = {type, loss.health + lost};
}

const DealPowerResultModel::Loss& DealPowerResultModel::GetLoss(eActorType side) const {
    return side == eActorType::Self ? ownLoss : otherLoss;
}

// The shift binds before the &, so Ice, which is 2, tests the mask 4.
bool DealPowerResultModel::HaveTrigger(eBuffTriggerType mark) const { return (buffTrigegr & 1u << ToInt(mark)) != 0; }

void DealPowerResultModel::SetTrigger(eBuffTriggerType mark) { buffTrigegr |= 1u << ToInt(mark); }

void DealPowerResultModel::AttackEnd() { attacker->AttackEnd(); }

int& DealPowerResultModel::FindOrAdd(eActorType side, eBattleResoultType kind) {
    auto entry = std::ranges::find(dic, side, &Entry::side);
    for (; entry != dic.end() && entry->side == side; ++entry) {
        if (entry->kind == kind) return entry->value;
    }
    // Here entry stands just past the side's run, or at the end for a new side, which keeps a
    // side's entries together. A later insert can move the list, so the returned reference must be
    // used at once.
    return dic.insert(entry, {side, kind, 0})->value;
}

}  // namespace selvarn
