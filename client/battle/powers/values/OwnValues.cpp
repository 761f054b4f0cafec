/*
 * Supplies the plain value and the counts that grow with a card's or a skill's own history: plays,
 * timings and dodges. The plain type keeps the inherited getCountNum; the others multiply a
 * recorded count by the value. Most of those counts sit on attackCard, so the Init variant used
 * decides whether they can be anything but 0.
 */
#include "client/battle/powers/values/OwnValues.h"

#include "client/battle/SkillModel.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/PowerTexts.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

/// The timing that the card watches from the hand. A power can be handed to a card that has no script.
std::string DescribeTiming(const JsonCardModel& card) { return card.Gen() ? card.Gen()->GetTimingDesc() : ""; }

}  // namespace

// 0.25 reads 25%, while 0, 1 and larger values take the base wording. So do negative ones: -0.5 is
// floored to -1 and prints 1.
std::string CardPowerEV0::GetDescEffectValue() {
    const float value = GetBaseInfoFloat();
    return value > 0 && value < 1 ? FormatFloat(value * 100) + '%' : CardPowerEV::GetDescEffectValue();
}

// Works without a side, because the inherited getCountNum reads nothing but the power's value.
int CardPowerEV0::GetNoBattlingLeftNumInfo() { return GetRealEffectValue(); }

// The live number is the value already printed in the text, so there is no tag.
std::string CardPowerEV0::GetCurNumDesc() { return ""; }

std::string CardPowerEV34::GetExplainInfo(const std::string& previous) {
    return ExplainOnce(previous, GetExplainInfoReal());
}

std::string CardPowerEV34::GetNumAboutDesc() { return GetNumDesc(); }

eCardDescType CardPowerEV34::GetDescType() { return eCardDescType::Front; }

// Needs the card but no side, so it also counts outside a battle. At 0.5, 3 plays give 1 and the
// fourth makes it 2.
int CardPowerEV34::getCountNum(bool) { return attackCard ? FloorTimes(attackCard->GetPlayCount()) : 0; }

std::string CardPowerEV34::GetNumDesc() { return PowerTexts::Keyword("进化:"); }

std::string CardPowerEV34::GetExplainInfoReal() { return GetNumDesc() + I18n::GetText("每次打出此牌后进化"); }

std::string CardPowerEV35::GetDescEffectValue() { return GetEV100Str(); }

std::string CardPowerEV35::GetNumAboutDesc() {
    return attackCard ? DescribeTiming(*attackCard) + I18n::GetText("，此牌额外") : "";
}

// The skill is asked first and the card only without one. The record is an amount, not a number of
// times: at 0.5, a record of 7 gives 4.
int CardPowerEV35::getCountNum(bool) {
    if (skill) return CeilTimes(skill->GetTimingRecord());
    return attackCard ? CeilTimes(attackCard->GetTimingRecoreInfo()) : 0;
}

// The sign is kept: -2 prints -2, where the PerUnitEV wording would print 1.
std::string CardPowerEV37::GetDescEffectValue() { return std::to_string(GetBaseInfoInt()); }

std::string CardPowerEV37::GetNumAboutDesc() {
    if (!attackCard) return I18n::GetText("触发次数相关");
    return I18n::GetText("每") + DescribeTiming(*attackCard) + I18n::GetText(",此牌额外");
}

// Multiplies how often the timing came, where CardPowerEV35 multiplies the amounts it brought. At
// 0.5 the first time already gives 1.
int CardPowerEV37::getCountNum(bool) { return attackCard ? CeilTimes(attackCard->GetTimingCount()) : 0; }

std::string CardPowerEV38::GetDescEffectValue() { return std::to_string(GetBaseInfoInt()); }

std::string CardPowerEV38::GetNumAboutDesc() {
    if (!attackCard) return I18n::GetText("闪避次数相关");
    return I18n::GetText("本场战斗每") + PowerTexts::Keyword("闪避") + I18n::GetText("一次") +
           I18n::GetText(",此牌额外");
}

// HasSide covers the model as well, so Model() can be dereferenced after it. At 0.5, 3 dodges give
// 2.
int CardPowerEV38::getCountNum(bool) { return attackCard && HasSide() ? CeilTimes(selfActor->Model()->dodgeCount) : 0; }

}  // namespace selvarn
