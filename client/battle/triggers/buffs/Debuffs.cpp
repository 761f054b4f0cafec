/*
 * Holds the harmful buffs: `Buff9` deals damage in shrinking ticks, and the two built on
 * `ShareDebuff` answer with a capped share that costs a stack when used. Each passes the count
 * through a set's function before the base `DealBuff` spends it.
 */
#include "client/battle/triggers/buffs/Debuffs.h"

#include <algorithm>

#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/battle/triggers/BattleSuitEffectCtr.h"
#include "client/core/tools/KTool.h"
#include "client/tables/cards/TplBuff.h"

namespace selvarn {

bool Buff9::IsDebuff() const { return true; }

std::string Buff9::GetBuffCountInfo() const { return GetStackText(); }

void Buff9::DelBuff(int count, const Shared<DealPowerResultModel>& result) {
    float damage = 0;
    // Each tick counts one stack fewer: `value1` 2, 5 stacks and a count of 3 give 2 * (5 + 4 + 3)
    // = 24. The stacks themselves must not be spent until this sum is done.
    for (int tick = 0; tick < std::min(count, tpl->stack); ++tick) {
        damage += tpl->value1 * static_cast<float>(tpl->stack - tick);
    }
    if (damage > 0) {
        const Ref<BattleActorCtr> bearer = GetActor();
        const AttackInfo hit =
            bearer->Damage().GetHurtByConDamage(eHurtType::Drug, KTool::FloatCelling(damage), eActorType::Self);
        // Hands on the chain of the action under way, so that reactions already marked there do
        // not fire again.
        bearer->Trigger(eTimingType::GetDamage, eActorType::Self, hit, false, result ? result->triggers : nullptr);
    }
    Buff::DealBuff(BattleSuitEffectCtr::suit64Deal(isLeft, count));
}

void ShareDebuff::AddBuff(const Shared<Buff>& other) {
    Buff::AddBuff(other);
    UpdateBuffUI();
}

bool ShareDebuff::IsDebuff() const { return true; }

float ShareDebuff::GetNowValue(BuffUse mode) {
    const float share = GetShare(mode);
    // `DealBuff` is virtual, so the set's function of the actual debuff applies here too.
    if (mode == BuffUse::Use && share > 0) DealBuff(1);
    return share;
}

std::string ShareDebuff::GetBuffCountInfo() const { return GetPercentText(GetShare(BuffUse::Peek)); }

const float Buff10::MaxInfo = TplBuff::kMaxBurn;

void Buff10::DealBuff(int count) { Buff::DealBuff(BattleSuitEffectCtr::suit61Deal(isLeft, count)); }

float Buff10::GetShare(BuffUse mode) const {
    return std::clamp(tpl->value1 * static_cast<float>(GetStack(mode)), 0.0f, MaxInfo);
}

const float Buff11::MaxInfo = TplBuff::kMaxFreeze;

void Buff11::DealBuff(int count) { Buff::DealBuff(BattleSuitEffectCtr::suit63Deal(isLeft, count)); }

float Buff11::GetShare(BuffUse mode) const {
    return std::min(tpl->value1 * static_cast<float>(GetStack(mode)), MaxInfo);
}

}  // namespace selvarn
