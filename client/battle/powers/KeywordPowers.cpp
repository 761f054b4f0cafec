/*
 * Returns the fixed lines for powers that show as keywords. The methods are static and read
 * nothing from a handler, so a line can be had without binding a power.
 */
#include "client/battle/powers/KeywordPowers.h"

#include "client/dreamland/DreamPlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"

namespace selvarn {
namespace {

// Colours the word alone, and the explanation after it stays plain. The colon is part of the text
// that callers look up, not of the keyword.
std::string Keyword(std::string_view word) {
    return KExtend::ChangeStrColor(I18n::GetText(word), ColorConst::cardDescRed);
}

}  // namespace

// Gives the same text as PowerTexts::ExplainRemove, so a change of wording belongs in both.
std::string DealCardPower15::GetExplainInfoH() { return Keyword("移除") + I18n::GetText(":从本局战斗中移除卡牌"); }

std::string DealCardPower25::GetRealInfo() { return Keyword("虹吸"); }

std::string DealCardPower26::GetRealInfo() { return Keyword("化形") + I18n::GetText(":此卡随时都是所有类型和阵营"); }

std::string DealCardPower28::GetRealInfo() { return Keyword("内劲") + I18n::GetText(":此牌的伤害为穿刺伤害"); }

std::string DealCardPower29::GetRealInfo() {
    // The sentence stops short of the amount, and GetCutDesc completes it.
    return Keyword("共鸣") + I18n::GetText(":每打出一张同职业卡牌，此牌消耗的") + GetCutDesc();
}

std::string DealCardPower29::GetCutDesc() {
    // The player's faction decides which energy is named: inner energy falls by 2, rage by 1.
    return I18n::GetText(DreamPlayerMng::Instance().GetIsMpFaction() ? "真气-2" : "怒气-1");
}

std::string DealCardPower30::GetRealInfo() { return Keyword("破甲"); }

std::string DealCardPower40::GetRealInfo() { return Keyword("循环") + I18n::GetText(":此牌在打出后立即回到牌堆顶"); }

std::string DealCardPower41::GetRealInfo() {
    return Keyword("固有") + I18n::GetText(":每局战斗开始时，额外将此牌放入手牌");
}

std::string DealCardPower42::GetRealInfo() { return I18n::GetText("伤害翻倍"); }

std::string DealCardPower47::GetRealInfo() { return Keyword("连携") + I18n::GetText(":抽1张同名牌并免费打出"); }

std::string DealCardPower51::GetRealInfo() {
    return Keyword("虚无") + I18n::GetText(":回合结束时，若卡牌还在手中，移除此牌");
}

std::string DealCardPower52::GetRealInfo() { return Keyword("透支") + I18n::GetText(":当怒气不足时，可透支使用怒气"); }

std::string DealCardPower55::GetRealInfo() { return Keyword("聚气") + ":每消耗X真气，此牌消耗的真气减少X/2"; }

}  // namespace selvarn
