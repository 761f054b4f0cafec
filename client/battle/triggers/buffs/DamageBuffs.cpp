/*
 * Answers the damage rules with numbers taken from `tpl` and, for some buffs, multiplied by the
 * stacks. The caller's `BuffUse` decides what asking costs: the texts on screen ask with `Peek`,
 * while `Use` makes `Buff8` and `Buff14` spend a stack. When a buff meets another of its kind, its
 * own override may add up rounds or `value1` in place of the base's merging.
 */
#include "client/battle/triggers/buffs/DamageBuffs.h"

#include <algorithm>

#include <fmt/format.h>

#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/BattleSuitEffectCtr.h"
#include "client/core/tools/KTool.h"
#include "client/tables/cards/TplBuff.h"
#include "engine/base/Strings.h"

namespace selvarn {

void Buff1::AddBuff(const Shared<Buff>& other) {
    if (other->GetStack(BuffUse::Peek) == TplBuff::kUnlimited) tpl->stack = TplBuff::kUnlimited;
    Buff::AddBuff(other);
}

float Buff1::GetNowValue(BuffUse) { return GetChance(); }

std::string Buff1::GetBuffCountInfo() const { return GetPercentText(GetChance()); }

// `suit31Deal` is handed the usual `power` and has the last word on how many stacks go.
void Buff1::DealBuff(int) { Buff::DealBuff(BattleSuitEffectCtr::suit31Deal(isLeft, power)); }

// Three stacks give 0.1 * 3 = 0.3. Unlimited is tested first, because its stack value is a marker
// and not an amount to multiply.
float Buff1::GetChance() const { return IsUnlimited() ? 1 : scale * static_cast<float>(GetStack(BuffUse::Peek)); }

float Buff3::GetNowValue(BuffUse mode) { return SomeGetNowValue(mode); }

std::string Buff3::GetBuffCountInfo() const { return tpl->stack >= 1 ? GetStackText() : ""; }

void HurtTypeBuff::Init() { type = static_cast<eHurtType>(static_cast<int>(tpl->value1)); }

std::string HurtTypeBuff::GetIconStr() const { return fmt::format("{}_{}", Buff::GetIconStr(), EnumName(type)); }

// `value2` takes no part in the test, so stacks that join count at this buff's own share.
bool HurtShareBuff::CanAdd(const Shared<Buff>& other) const {
    return RoundSame(other) && KTool::CompareFloat(tpl->value1, other->tpl->value1);
}

float HurtShareBuff::GetNowValue(BuffUse mode) { return PulseOnUse(GetShare(mode), mode); }

eHurtType HurtShareBuff::GetChangeHurtType() const { return type; }

std::string HurtShareBuff::GetBuffCountInfo() const { return GetPercentText(GetShare(BuffUse::Peek)); }

// A `value2` of 0.25 with 2 stacks gives 0.5. Both the rules and the text read this, so an
// override changes them together.
float HurtShareBuff::GetShare(BuffUse mode) const { return tpl->value2 * static_cast<float>(GetStack(mode)); }

void Buff4::Init() { type = static_cast<eHurtType>(KTool::FloatFloor(tpl->value1)); }

void Buff5::AddBuff(const Shared<Buff>& other) { AddRoundsOf(*other); }

eHurtType Buff5::GetHurtType(BuffUse mode) {
    if (type != eHurtType::None && mode != BuffUse::Peek) DealBuffUI();
    return type;
}

// Five stacks of 0.25 would make 1.25 and are held at 1.
float Buff6::GetShare(BuffUse mode) const { return std::min(HurtShareBuff::GetShare(mode), 1.0f); }

// The rounds may differ, since merging adds them up.
bool Buff7::CanAdd(const Shared<Buff>& other) const { return KTool::CompareFloat(tpl->value1, other->tpl->value1); }

void Buff7::AddBuff(const Shared<Buff>& other) { AddRoundsOf(*other); }

float Buff7::GetNowValue(BuffUse mode) { return PulseOnUse(tpl->value1, mode); }

std::string Buff7::GetBuffCountInfo() const { return GetPercentText(tpl->value1); }

float Buff8::GetNowValue(BuffUse mode) {
    if (mode == BuffUse::Use) CutStackCount(1);
    return 1;
}

std::string Buff8::GetBuffCountInfo() const { return GetStackText(); }

// The share is read before the stack goes: 3 stacks of 0.1 answer 0.3 and only then drop. A share
// of zero spends nothing.
float Buff14::GetNowValue(BuffUse mode) {
    const float share = GetValue(mode);
    if (mode == BuffUse::Use && share > 0) DealBuff(1);
    return share;
}

std::string Buff14::GetBuffCountInfo() const { return GetPercentText(GetValue(BuffUse::Peek)); }

float Buff14::GetValue(BuffUse mode) const { return tpl->value1 * static_cast<float>(GetStack(mode)); }

// Merging 2 with 3 leaves a single buff of 5, which keeps its own rounds.
void Buff18::AddBuff(const Shared<Buff>& other) { tpl->value1 += other->tpl->value1; }

float Buff18::GetNowValue(BuffUse mode) { return PulseOnUse(tpl->value1, mode); }

std::string Buff18::GetBuffCountInfo() const { return '+' + FormatFloat(tpl->value1); }

void Buff24::AddBuff(const Shared<Buff>& other) { tpl->value1 += other->tpl->value1; }

float Buff24::GetNowValue(BuffUse mode) { return PulseOnUse(tpl->value1, mode); }

void Buff25::AddBuff(const Shared<Buff>& other) { AddRoundsOf(*other); }

float Buff25::GetNowValue(BuffUse mode) { return SomeGetNowValue(mode); }

std::string Buff25::GetBuffCountInfo() const { return std::to_string(GetRound()); }

}  // namespace selvarn
