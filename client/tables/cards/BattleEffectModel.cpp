/*
 * Builds, compares and checks single powers, and searches lists of them. The setters return the
 * object so that a power can be put together in one chain, and they accept any value; `FindFault`
 * is the separate step that tests the result. The static functions over a `PowerList` rest on the
 * per-power tests and expect no null entries.
 */
#include "client/tables/cards/BattleEffectModel.h"

#include <algorithm>

#include <fmt/format.h>

namespace selvarn {
namespace {

constexpr int kLastCommonPower = 55;
constexpr int kFirstSpecialPower = 101;
constexpr int kLastSpecialPower = 107;
constexpr int kLastValueType = 41;

// The numbers 56 to 100 lie between the two ranges and are refused.
bool IsPower(int type) {
    return (type >= 0 && type <= kLastCommonPower) || (type >= kFirstSpecialPower && type <= kLastSpecialPower);
}

bool IsValueType(int type) { return type >= 0 && type <= kLastValueType && type != ToInt(eEffectValueType::Error); }

// An enum field can hold a number that none of its members has, so the value is checked as an
// integer.
template <class E>
bool IsMember(E value) {
    return IsEnumMember<E>(ToInt(value));
}

}  // namespace

BattleEffectModel::BattleEffectModel(int effectType) : EffectType(effectType) {}

BattleEffectModel& BattleEffectModel::SetTriggerTime(eTriggerCondition condition) {
    TriggerCon = condition == eTriggerCondition::None ? eTriggerCondition::Now : condition;
    return *this;
}

BattleEffectModel& BattleEffectModel::SetOpActor(eActorType side) {
    OpActor = side;
    return *this;
}

BattleEffectModel& BattleEffectModel::SetVariType(eVariType type, int value) {
    VariType = type;
    VariValue = value;
    return *this;
}

BattleEffectModel& BattleEffectModel::SetEffectValueInfo(int valueType, eActorType side, float value) {
    EffectValueType = valueType;
    EffectValueActor = side;
    NowEffectValue = value;
    return *this;
}

// With value type 33 and a variable set, `GetVariType(false)` gives `None` and `GetVariType(true)`
// the variable. With value type 5 both give the variable.
eVariType BattleEffectModel::GetVariType(bool real) const {
    return !real && std::ranges::count(canUseVari, EffectValueType) ? eVariType::None : VariType;
}

// Any other side stays as it is, and so does `EffectValueActor`: the number is still measured
// where it was.
void BattleEffectModel::ChangeActor() {
    if (OpActor == eActorType::Self) {
        OpActor = eActorType::Other;
    } else if (OpActor == eActorType::Other) {
        OpActor = eActorType::Self;
    }
}

// Only `Self` rules damage out, so a damage power whose target is still `None` counts.
bool BattleEffectModel::HaveDamage() const {
    return std::ranges::count(damageEffect, EffectType) && OpActor != eActorType::Self;
}

// Unlike `HaveDamage`, this ignores the target, so damage to one's own side grows too.
bool BattleEffectModel::GrowsByDefault() const {
    return std::ranges::count(damageEffect, EffectType) || EffectType == kHeal || EffectType == hujia;
}

// A difference in `Text` alone does not count either. The values are compared exactly, without a
// tolerance.
bool BattleEffectModel::HaveChange(const BattleEffectModel& other) const {
    return EffectType != other.EffectType || VariType != other.VariType || VariValue != other.VariValue ||
           TriggerCon != other.TriggerCon || NowEffectValue != other.NowEffectValue ||
           EffectValueType != other.EffectValueType;
}

// Reports the first fault only, starting with the power: type 60 gives "there is no power 60" even
// if its sides are wrong too. The amounts `VariValue` and `NowEffectValue` are not checked.
std::string BattleEffectModel::FindFault() const {
    if (!IsPower(EffectType)) return fmt::format("there is no power {}", EffectType);
    if (!IsValueType(EffectValueType)) return fmt::format("there is no value type {}", EffectValueType);
    if (!IsMember(TriggerCon)) return fmt::format("there is no condition {}", ToInt(TriggerCon));
    if (!IsMember(VariType)) return fmt::format("there is no kind of variable {}", ToInt(VariType));
    for (const eActorType side : {OpActor, EffectValueActor}) {
        if (!IsMember(side)) return fmt::format("there is no side {}", ToInt(side));
    }
    return "";
}

bool BattleEffectModel::GetHaveDamage(const Shared<BattleEffectModel>& power) { return power->HaveDamage(); }

bool BattleEffectModel::GetHaveDamage(const PowerList& powers) {
    return std::ranges::any_of(powers, [](const auto& power) { return power->HaveDamage(); });
}

bool BattleEffectModel::ToOtherDamage(const PowerList& powers) { return GetHaveDamage(powers); }

// Expects an index of 0 or more: with two powers, 0 and 1 pass and 2 does not.
bool BattleEffectModel::HavePowerInfo(const PowerList& powers, int index) { return index < std::ssize(powers); }

// Compare the result with 0 and do not use it as a truth value: 0 means the first power, and -1 is
// true.
int BattleEffectModel::HaveBattleEffect(const PowerList& powers, int effectType) {
    const auto found = std::ranges::find_if(powers, [&](const auto& power) { return power->EffectType == effectType; });
    return found == powers.end() ? -1 : static_cast<int>(found - powers.begin());
}

}  // namespace selvarn
