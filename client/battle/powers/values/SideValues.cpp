/*
 * Computes card values from the live numbers of `selfActor`, such as health, attack or energy, and
 * puts into words where they come from. In each type `getCountNum` gives the number, while the
 * text methods only describe it. Each `getCountNum` asks `HasSide` before it touches the side;
 * without one, the two types with a base value return that value alone and the others return 0.
 * Comparisons with the other side go through `AttackLead` and `DefenceLead`, which also fall back
 * to 0 when there is no opponent to measure.
 */
#include "client/battle/powers/values/SideValues.h"

#include <algorithm>
#include <cmath>

#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/PowerTexts.h"
#include "client/i18n/I18n.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

// An opponent whose model is absent counts as none, so callers need only one null test before they
// read its numbers.
Ref<BattleActorCtr> OpponentOf(const Ref<BattleActorCtr>& side) {
    const Ref<BattleActorCtr> other = DreamBattleMng::Instance().GetAnotherCtr(side);
    return other && other->Model() ? other : nullptr;
}

/// By how much the side's attack is above its opponent's defence, and the other way round; never below 0.
int AttackLead(const Ref<BattleActorCtr>& side) {
    const Ref<BattleActorCtr> other = OpponentOf(side);
    // Attack 12 against defence 5 leads by 7; attack 5 against defence 12 gives 0, not -7, so a
    // weaker side never lowers the card's value.
    return other ? std::max(side->Damage().GetAtk(true) - other->Damage().GetDef(), 0) : 0;
}

// Not the negative of `AttackLead`, since it compares the other pair of numbers: with 10 attack
// and 10 defence against 3 attack and 4 defence, the leads are 6 and 7.
int DefenceLead(const Ref<BattleActorCtr>& side) {
    const Ref<BattleActorCtr> other = OpponentOf(side);
    return other ? std::max(side->Damage().GetDef() - other->Damage().GetAtk(true), 0) : 0;
}

int LostHp(const Ref<BattleActorCtr>& side) { return side->Health().GetMaxHp() - side->Health().GetCurHp(); }

/// What so many points of energy bring: a fraction reads as 1, for several points.
float AmountPerEnergy(float value) { return value != 0 && std::abs(value) < 1 ? std::copysign(1.0f, value) : value; }

}  // namespace

std::string CardPowerEV1::GetDescEffectValue() { return std::to_string(GetRealEffectValue()); }

int CardPowerEV1::GetNoBattlingLeftNumInfo() { return GetRealEffectValue(); }

// A base of 5 with 12 attack against 5 defence gives 5 + 7 = 12. Outside a battle the base of 5 is
// left.
int CardPowerEV1::getCountNum(bool) { return GetBaseInfoInt() + (HasSide() ? AttackLead(selfActor) : 0); }

std::string CardPowerEV1::GetCurNumDesc() { return ' ' + PowerTexts::Highlight(AddKuoHao(I18n::GetText("攻击相关"))); }

std::string CardPowerEV31::GetExplainInfo(const std::string& previous) { return ExplainOnce(previous, GetDesc()); }

std::string CardPowerEV31::GetDescEffectValue() { return std::to_string(GetRealEffectValue()); }

int CardPowerEV31::GetNoBattlingLeftNumInfo() { return GetRealEffectValue(); }

int CardPowerEV31::getCountNum(bool) { return GetBaseInfoInt() + (HasSide() ? DefenceLead(selfActor) : 0); }

std::string CardPowerEV31::GetCurNumDesc() { return ' ' + PowerTexts::Highlight(AddKuoHao(I18n::GetText("防御相关"))); }

std::string CardPowerEV31::GetDesc() {
    return PowerTexts::Keyword("防御相关:") + I18n::GetText("数值为己方防御减去敌方攻击，不低于0");
}

std::string CardPowerEV6::GetNumAboutDesc() { return DescribeShareOfSide("当前生命"); }

// Rounding up matters for small shares: half of 25 health counts as 13.
int CardPowerEV6::getCountNum(bool) { return HasSide() ? CeilTimes(selfActor->Health().GetCurHp()) : 0; }

std::string CardPowerEV7::GetNumAboutDesc() { return DescribeShareOfSide("生命上限"); }

int CardPowerEV7::getCountNum(bool) { return HasSide() ? CeilTimes(selfActor->Health().GetMaxHp()) : 0; }

std::string CardPowerEV8::GetNumAboutDesc() { return DescribeShareOfSide("当前护甲"); }

int CardPowerEV8::getCountNum(bool) { return HasSide() ? CeilTimes(selfActor->Health().GetExtraHp()) : 0; }

std::string CardPowerEV32::GetNumAboutDesc() { return DescribeShareOfSide("已失去生命值的"); }

// Rounded down, unlike the shares of current and highest health: half of 25 lost points counts as
// 12.
int CardPowerEV32::getCountNum(bool) { return HasSide() ? FloorTimes(LostHp(selfActor)) : 0; }

std::string CardPowerEV23::GetNumAboutDesc() { return DescribeShare("等同于当前攻击的"); }

int CardPowerEV23::getCountNum(bool) { return HasSide() ? FloorTimes(AttackLead(selfActor)) : 0; }

std::string CardPowerEV24::GetNumAboutDesc() { return DescribeShare("等同于本回合造成的总伤害的"); }

int CardPowerEV24::getCountNum(bool) { return HasSide() ? FloorTimes(selfActor->Model()->curRoundAttackDamage) : 0; }

// A base of 0.5 shows as 1, -0.25 as -1, and 3 stays 3.
std::string CardPowerEV18::GetDescEffectValue() { return FormatFloat(AmountPerEnergy(GetBaseInfoFloat())); }

std::string CardPowerEV18::GetNumAboutDesc() {
    // The sign is dropped here because the amount from `GetDescEffectValue` already carries it.
    return I18n::GetText("每有") + std::to_string(std::abs(GetNumInfoOne())) + I18n::GetText("点真气");
}

int CardPowerEV18::getCountNum(bool) { return HasSide() ? FloorTimes(selfActor->Energy().GetLan()) : 0; }

std::string CardPowerEV30::GetDescEffectValue() {
    // The cast cuts decimals off, so 2.5 shows as 2. A fraction such as 0.5 has become 1 before
    // the cast and therefore doesn't show as 0.
    return std::to_string(static_cast<int>(AmountPerEnergy(GetBaseInfoFloat())));
}

std::string CardPowerEV30::GetNumAboutDesc() {
    return I18n::GetText("每有") + std::to_string(std::abs(GetNumInfoOne())) + I18n::GetText("点怒气，");
}

int CardPowerEV30::getCountNum(bool) { return HasSide() ? CeilTimes(selfActor->Model()->CurAp) : 0; }

std::string CardPowerEV36::GetNumAboutDesc() {
    return I18n::GetText("每损失") + GetEV100Str() + I18n::GetText("的气血");
}

int CardPowerEV36::getCountNum(bool) {
    // The health that makes up one count. A tenth of 95 is rounded up to 10, so 35 lost points
    // give 35 / 10 = 3.
    const int step = HasSide() ? CeilTimes(selfActor->Health().GetMaxHp()) : 0;
    // Without a side, or with a share of 0, the step is 0 and must not be divided by.
    return step > 0 ? LostHp(selfActor) / step : 0;
}

}  // namespace selvarn
