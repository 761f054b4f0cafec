/*
 * Changes the health and armour kept in the side's model and lets the battle react. A gain is
 * first adjusted by the side, then written, then announced by a timing and a number on screen; one
 * adjusted to 0 or less is written silently. Armour and health are separate here: neither cut
 * spills into the other.
 */
#include "client/battle/actors/SideHealth.h"

#include <algorithm>

#include "client/battle/actors/BattleActorCtr.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/i18n/I18n.h"
#include "engine/base/Log.h"

namespace selvarn {

int SideHealth::GetCurHp() const { return side->model->CurHp; }

int SideHealth::GetMaxHp() const { return side->model->MaxHp; }

void SideHealth::OpCurHp(int hp, Change change) {
    side->model->CurHp = change == Change::Set ? hp : side->model->CurHp + hp;
}

// A negative amount is logged and its sign turned, so -5 still costs 5. Both the health and the
// round's damage are updated before CutHpTrigger runs.
void SideHealth::CutHp(eHurtType, int hp) {
    if (hp < 0) {
        Log::Error(I18n::GetText("减玩家气血，传个负数参数进来"));
        hp = -hp;
    }
    side->model->CurHp -= hp;
    side->model->curRoundGetDamage += hp;
    side->CutHpTrigger();
}

int SideHealth::AddCurHp(int value, Shown shown, const TriggerChain& chain) {
    if (value == 0) return 0;
    const int amount = side->ExtraOpCurHp(value);
    // With 28 of 30 health and an amount of 5, health becomes 30, yet the timing, the display and
    // the return value carry 5.
    side->model->CurHp = std::min(side->model->CurHp + amount, side->model->MaxHp);
    if (amount <= 0) return amount;
    side->Trigger(eTimingType::AddHp, eActorType::Self, amount, true, chain);
    if (shown == Shown::Now) side->ShowHudInfo(eBattleResoultType::Hp, amount, HealGlow::None);
    return amount;
}

int SideHealth::GetExtraHp() const { return side->model->ExtraHp; }

void SideHealth::OpExtraHp(int extra, Change change) {
    side->model->ExtraHp = std::max(change == Change::Set ? extra : side->model->ExtraHp + extra, 0);
}

// OpExtraHp stops at 0: a cut of 8 from 5 leaves 0, and the other 3 are dropped.
void SideHealth::CutExtraHp(int hp, Reactions reactions) {
    OpExtraHp(-hp, Change::Add);
    if (reactions == Reactions::Fire && GetExtraHp() < 1)
        side->Trigger(eTimingType::ExtraHpZero, eActorType::Self, {}, true);
}

int SideHealth::AddExtraHp(int value, Reactions reactions, const TriggerChain& chain) {
    if (value == 0) return 0;
    const int amount = side->ExtraOpExtraHp(value);
    OpExtraHp(amount, Change::Add);
    if (amount <= 0) return amount;
    if (reactions == Reactions::Fire) side->Trigger(eTimingType::AddExtraHp, eActorType::Self, amount, true, chain);
    side->ShowHudInfo(eBattleResoultType::OpExtraHp, amount);
    side->Figures().PlayEffect(eBuffType::hujia);
    return amount;
}

}  // namespace selvarn
