/*
 * Builds short pieces of text from fixed words or the card table, and keeps no state of its own.
 */
#include "client/battle/powers/PowerTexts.h"

#include "client/i18n/I18n.h"
#include "client/tables/cards/TplCard.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"

namespace selvarn {

// Translation comes first, because a coloured string would no longer match the word to look up.
std::string PowerTexts::Keyword(std::string_view word) { return Highlight(I18n::GetText(word)); }

std::string PowerTexts::Highlight(std::string_view text) {
    return KExtend::ChangeStrColor(text, ColorConst::cardDescRed);
}

// An amount of exactly 0 counts as a gain.
std::string PowerTexts::GainOrLose(float amount) { return I18n::GetText(amount < 0 ? "失去" : "获得"); }

std::string PowerTexts::Energy(bool isMp) { return I18n::GetText(isMp ? "真气" : "怒气"); }

std::string PowerTexts::CardName(int cardId) {
    const auto row = TplCard::GetTpl(cardId);
    return row ? row->GetName() : "";
}

std::string PowerTexts::ExplainDiscard() { return Keyword("丢弃") + I18n::GetText(":将卡牌移至弃牌堆"); }

std::string PowerTexts::ExplainRemove() { return Keyword("移除") + I18n::GetText(":从本局战斗中移除卡牌"); }

}  // namespace selvarn
