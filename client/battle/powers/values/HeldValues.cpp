/*
 * Counts things the measured side holds at this moment and multiplies the count by the power's
 * value. Each class pairs a phrase for the text with a getCountNum that asks the side's cards,
 * trigger or buffs, and gives 0 when HasSide fails. Whether the product goes through FloorTimes or
 * CeilTimes differs by class and changes the dealt number.
 */
#include "client/battle/powers/values/HeldValues.h"

#include <algorithm>
#include <cmath>

#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/PowerTexts.h"
#include "client/i18n/I18n.h"
#include "client/tables/CardEnums.h"
#include "client/tables/cards/TplBuff.h"
#include "engine/base/Strings.h"

namespace selvarn {

std::string CardPowerEV4::GetNumAboutDesc() { return DescribeShare("等同于手牌中陷阱牌数量的"); }

int CardPowerEV4::getCountNum(bool) {
    return HasSide() ? FloorTimes(selfActor->Cards().GetHandTypeCardCount(ToInt(eCardType::XianJin))) : 0;
}

std::string CardPowerEV5::GetNumAboutDesc() { return DescribeShare("等同于拥有的召唤兽数量的"); }

int CardPowerEV5::getCountNum(bool) { return HasSide() ? FloorTimes(selfActor->GetTrigger().GetPetCount()) : 0; }

std::string CardPowerEV40::GetNumAboutDesc() { return DescribeShare("等同于当前激活阵法卡数量的"); }

// Rounding up means one formation is enough for a result: 0.5 with 3 formations gives 2, where
// FloorTimes would give 1.
int CardPowerEV40::getCountNum(bool) { return HasSide() ? CeilTimes(selfActor->GetTrigger().GetZhenFaCount()) : 0; }

// The threshold is rounded up to match the floor in getCountNum: for 0.3 the text says 4 cards,
// and 4 is the first pile size that yields 1.
std::string CardPowerEV17::GetNumAboutDesc() {
    return I18n::GetText("废牌堆中每有") + std::to_string(GetNumInfoOneUp()) + I18n::GetText("张牌") + ',';
}

int CardPowerEV17::getCountNum(bool) {
    return HasSide() ? FloorTimes(selfActor->Cards().GetPoolCardCount(eCardPoolType::Giveup)) : 0;
}

std::string CardPowerEV22::GetNumAboutDesc() {
    // A negative value would make GetNumInfoOne negative, -2 for -0.5, so the phrase uses 1
    // instead.
    const int cards = GetBaseInfoFloat() < 0 ? 1 : GetNumInfoOne();
    return I18n::GetText("手牌中每有") + std::to_string(cards) + I18n::GetText("张牌") + ',';
}

int CardPowerEV22::getCountNum(bool desc) {
    if (!HasSide()) return 0;
    // This branch serves only the tag. It returns the plain count of matching cards, without the
    // power's value: 2 matching cards show 2 even at a value of 3. The dealt number always takes
    // the line below.
    if (desc && curPowerInfo->GetVariType(false) == eVariType::CardType) {
        return selfActor->Cards().GetHandTypeCardCount(curPowerInfo->VariValue);
    }
    return FloorTimes(selfActor->Cards().GetListHaneCountNOZero());
}

// The phrase names 1 card whatever the value is, unlike its neighbours, which work the number out.
std::string CardPowerEV41::GetNumAboutDesc() { return I18n::GetText("本回合每丢弃1张牌，"); }

int CardPowerEV41::getCountNum(bool) { return HasSide() ? CeilTimes(selfActor->Cards().GetDiscardNum()) : 0; }

// Keeps the fraction and ignores the sign, where PerUnitEV does neither: -2.5 prints 2.5 instead
// of 1. Sizes below 1 still print 1.
std::string BuffStackEV::GetDescEffectValue() { return FormatFloat(std::max(std::abs(GetBaseInfoFloat()), 1.0f)); }

// Without a card the per-stack sentence is replaced by the short text. With one, the side is named
// only if it is not the power's own.
std::string BuffStackEV::DescribeStacks(std::string_view buffName, std::string_view withoutCard) const {
    if (!attackCard) return I18n::GetText(withoutCard);
    return getTargetEffectDesc(true) + I18n::GetText("每有") + std::to_string(GetNumInfoOneUp()) + I18n::GetText("层") +
           PowerTexts::Keyword(buffName) + "，";
}

std::string CardPowerEV19::GetNumAboutDesc() { return DescribeStacks("灼烧", "灼烧层数相关"); }

// Burn rounds up while freeze and poison round down: at 0.5, 3 stacks give 2 for burn and 1 for
// the others.
int CardPowerEV19::getCountNum(bool) {
    return HasSide() ? CeilTimes(selfActor->Buffs().GetBuffStack(TplBuff::fireType)) : 0;
}

std::string CardPowerEV20::GetNumAboutDesc() { return DescribeStacks("冰冻", "冰冻层数相关"); }

int CardPowerEV20::getCountNum(bool) {
    return HasSide() ? FloorTimes(selfActor->Buffs().GetBuffStack(TplBuff::iceType)) : 0;
}

std::string CardPowerEV21::GetNumAboutDesc() { return DescribeStacks("中毒", "中毒层数相关"); }

int CardPowerEV21::getCountNum(bool) {
    return HasSide() ? FloorTimes(selfActor->Buffs().GetBuffStack(TplBuff::drugType)) : 0;
}

}  // namespace selvarn
