/*
 * Turns a change code into the field of an effect that it overwrites; codes that belong to another
 * effect leave the power as it was.
 */
#include "client/tables/cards/EffectChange.h"

#include "client/core/tools/KTool.h"
#include "client/tables/cards/BattleEffectModel.h"

namespace selvarn {
namespace {

constexpr int kFirstSetPower = 2;
/// Its power, its variable and its number.
constexpr int kCodesPerEffect = 3;
constexpr int kFirstSetValueType = 11;

}  // namespace

int EffectChange::SetPowerCode(int index) { return kFirstSetPower + (index - 1) * kCodesPerEffect; }

// Rounds towards zero, so -2.5 gives -2 and 2.5 gives 2.
int EffectChange::GetWholeValue() const { return value < 0 ? KTool::FloatCelling(value) : KTool::FloatFloor(value); }

void EffectChange::Replace(int index, BattleEffectModel& power) const {
    const int setPower = SetPowerCode(index);
    if (code == setPower) power.EffectType = GetWholeValue();
    if (code == setPower + 1) power.VariValue = GetWholeValue();
    if (code == setPower + 2) power.NowEffectValue = value;
    // The value type codes follow one another, so effect 3 answers to 11 + 3 - 1 = 13.
    if (code == kFirstSetValueType + index - 1) power.EffectValueType = GetWholeValue();
}

}  // namespace selvarn
