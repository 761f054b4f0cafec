/*
 * Words the keywords that describe their own card and deals those that have something to do when
 * the card is played. Two deals only leave a mark on the shared result, and one sets a special
 * effect on the card itself. The other keywords have no deal here: their effect depends on code
 * that looks for the power on the card, as `HaveDouble` does for doubled damage. Explanations pass
 * through `ExplainWith` together with the text gathered before them.
 */
#include "client/battle/powers/handlers/KeywordPowers.h"

#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/battle/powers/PowerTexts.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"

namespace selvarn {

std::string DealCardPower15::GetExplainInfoH() { return PowerTexts::ExplainRemove(); }

std::string DealCardPower15::getRealDescInfo() {
    return GetSubjectDesc() + PowerTexts::Keyword("移除") + I18n::GetText("此牌");
}

std::string DealCardPower15::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, GetExplainInfoH());
}

// Only marks the result. The card is not moved here, so the remaining powers of the same action
// can still refer to it.
void DealCardPower15::Deal(const Ref<BattleActorCtr>&, eActorType) { ReturnResultModel->SetNeedRemove(); }

std::string DealCardPower26::GetRealInfo() {
    return PowerTexts::Keyword("化形") + I18n::GetText(":此卡随时都是所有类型和阵营");
}

std::string DealCardPower26::getRealDescInfo() { return PowerTexts::Keyword("化形"); }

std::string DealCardPower26::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, GetRealInfo());
}

std::string DealCardPower26::GetEffectName() { return getRealDescInfo(); }

void DealCardPower26::Deal(const Ref<BattleActorCtr>&, eActorType) {
    // The effect is set on the card, not on a side, so without a card there is nothing to do.
    if (cardInfo) cardInfo->OpBattlingSpeicalEffect(eCardSpeicalType::IsAllType, false);
}

std::string DealCardPower28::GetRealInfo() {
    return PowerTexts::Keyword("内劲") + I18n::GetText(":此牌的伤害为穿刺伤害");
}

std::string DealCardPower28::getRealDescInfo() { return PowerTexts::Keyword("内劲"); }

std::string DealCardPower28::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, GetRealInfo());
}

std::string DealCardPower40::GetRealInfo() {
    return PowerTexts::Keyword("循环") + I18n::GetText(":此牌在打出后立即回到牌堆顶");
}

std::string DealCardPower40::getRealDescInfo() { return PowerTexts::Keyword("循环"); }

std::string DealCardPower40::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, GetRealInfo());
}

std::string DealCardPower40::GetEffectName() { return getRealDescInfo(); }

// Leaves a mark as the removal keyword does; the card itself stays where it is during this deal.
void DealCardPower40::Deal(const Ref<BattleActorCtr>&, eActorType) { ReturnResultModel->SetEnterPool(); }

std::string DealCardPower41::GetRealInfo() {
    return PowerTexts::Keyword("固有") + I18n::GetText(":每局战斗开始时，额外将此牌放入手牌");
}

std::string DealCardPower41::getRealDescInfo() { return PowerTexts::Keyword("固有"); }

std::string DealCardPower41::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, GetRealInfo());
}

std::string DealCardPower41::GetEffectName() { return getRealDescInfo(); }

std::string DealCardPower42::GetRealInfo() { return I18n::GetText("伤害翻倍"); }

// Looks the power up on the card, then tests that power's own trigger condition for the given
// side. A card without the power gives false before any condition is tested, and a card with it
// gives false while the condition fails. It needs no bound handler, so damage can be worked out
// without dealing this power.
bool DealCardPower42::HaveDouble(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side) {
    if (!card || !side) return false;
    const auto power = card->GetBattleEffect(ToInt(eCardSpecialPower::DoubleDamage));
    return power && side->Conditions().IsConditionOk(card, power->TriggerCon, nullptr);
}

std::string DealCardPower42::getRealDescInfo() { return GetRealInfo(); }

std::string DealCardPower51::GetRealInfo() {
    return PowerTexts::Keyword("虚无") + I18n::GetText(":回合结束时，若卡牌还在手中，移除此牌");
}

std::string DealCardPower51::getRealDescInfo() { return PowerTexts::Keyword("虚无"); }

std::string DealCardPower51::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, GetRealInfo());
}

}  // namespace selvarn
