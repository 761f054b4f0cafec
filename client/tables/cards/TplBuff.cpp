/*
 * Looks up buff rows and writes the numbers of a buff into its name and description. The fields
 * `stack`, `round` and `stable` together decide what repeated applications add to, and the texts
 * build on that answer. `startRount` holds the rounds to multiply, so a description does not
 * shrink while `round` runs down.
 */
#include "client/tables/cards/TplBuff.h"

#include <algorithm>

#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/tables/KLangeage.h"
#include "client/ui/ColorConst.h"
#include "engine/base/Lists.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

// The kinds whose numbers are written in a way of their own.
constexpr int kWeaknessType = 4;
constexpr int kResistanceType = 6;
constexpr int kDamageCapType = 7;
constexpr int kLifeStealType = 24;

std::string Percent(float share) { return std::to_string(KTool::FloatFloor(share * 100)) + '%'; }

// `value1` means different things by kind: a share for two of them, the number of a hurt type for
// two others, and a plain number for the rest.
std::string DescribeValue1(const TplBuff& buff) {
    if (buff.type == kDamageCapType || buff.type == kLifeStealType) return Percent(buff.value1);
    if (buff.type == kWeaknessType || buff.type == kResistanceType) {
        return KLangeage::TranHurtTypeToStr(static_cast<eHurtType>(KTool::FloatFloor(buff.value1)), false);
    }
    return FormatFloat(buff.value1);
}

// The cap applies to the total, not to one stack: burn with 0.3 at 4 stacks makes 1.2 and shows
// 100%, and freeze with 0.2 at 4 stacks makes 0.8 and shows 50%.
std::string DescribeStackedValue1(const TplBuff& buff, int stacks) {
    const float total = buff.value1 * static_cast<float>(stacks);
    if (buff.type == TplBuff::drugType) return std::to_string(KTool::FloatFloor(total));
    if (buff.type == TplBuff::fireType) return Percent(std::min(total, TplBuff::kMaxBurn));
    return Percent(buff.type == TplBuff::iceType ? std::min(total, TplBuff::kMaxFreeze) : total);
}

std::string DescribeStackedValue2(const TplBuff& buff, int stacks) {
    const float total = buff.value2 * static_cast<float>(stacks);
    return Percent(buff.type == kResistanceType ? std::min(total, 1.0f) : total);
}

}  // namespace

SELVARN_TABLE(TplBuff);

TplBuff::TplBuff() {}

// A new field must be added to this list too, or copies would silently get its default.
TplBuff::TplBuff(const TplBuff& source)
    : TplRow(source),
      name(source.name),
      desc(source.desc),
      isDebuff(source.isDebuff),
      type(source.type),
      round(source.round),
      stack(source.stack),
      stable(source.stable),
      value1(source.value1),
      value2(source.value2),
      startRount(source.round) {}

Shared<TplBuff> TplBuff::GetTplById(int id) { return GetTpl(id); }

Shared<TplBuff> TplBuff::GetTplByType(int type) {
    return FindFirst([type](const TplBuff& row) { return row.type == type; });
}

void TplBuff::SetStack(int factor) { stack *= factor; }

void TplBuff::SetRound(int factor) {
    round *= factor;
    startRount = round;
}

// Stacks are tested first, so a buff with 2 stacks and 3 rounds adds stacks. Rounds add up only
// when the stack is unlimited.
int TplBuff::GetAddType() const {
    if (stack >= 1 && NeedCutStack()) return kAddsStacks;
    return stack == kUnlimited && round >= 1 ? kAddsRounds : kAddsNothing;
}

bool TplBuff::NeedCutStack() const { return stable == 0; }

bool TplBuff::IsNextCard() const { return Contains(nextCardInfo, type); }

bool TplBuff::TrimmingCutNum() const { return NeedCutStack() && Contains(timingCutNum, type); }

std::string TplBuff::GetTplName() const { return "buff"; }

std::string TplBuff::GetBuffName() const { return name; }

int TplBuff::GetDescAddNum(int count) {
    const int addType = GetAddType();
    if (addType == kAddsNothing) return 0;
    // `startRount` is not read from the table, so a row that was never copied still has 0 here and
    // takes its `round`. With 2 rounds, a count of 3 then gives 6.
    if (addType == kAddsRounds && startRount < 1) startRount = round;
    return std::max(1, count * (addType == kAddsRounds ? startRount : stack));
}

std::string TplBuff::GetName(int count) {
    return GetAddType() == kAddsNothing ? name : name + std::to_string(GetDescAddNum(count));
}

std::string TplBuff::GetExplainInfo(int count) {
    const int stacks = stack == kUnlimited ? stack : std::max(1, count * stack);
    std::string text = KTool::ChangeStrColor(GetName(count), ColorConst::cardDescRed) + ':' + desc;
    text = ReplaceAll(text, "[value1]", DescribeValue1(*this));
    text = ReplaceAll(text, "[stack*value2]", DescribeStackedValue2(*this, stacks));
    // The closing bracket is part of the match, so this leaves "[stack*value1]" intact for the
    // next line.
    text = ReplaceAll(text, "[stack]", std::to_string(stacks));
    text = ReplaceAll(text, "[stack*value1]", DescribeStackedValue1(*this, stacks));
    if (round == kUnlimited) return text;

    // When stacks add up instead, the duration stays that of one application, whatever the count.
    const int rounds = GetAddType() == kAddsRounds ? GetDescAddNum(count) : round;
    return text + I18n::GetText(",持续") + std::to_string(rounds) + I18n::GetText("回合");
}

}  // namespace selvarn
