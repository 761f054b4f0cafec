/*
 * Counts cards the measured side has played, over the battle or the current round, and multiplies
 * by the power's value. CountPlays and NameCards take the same pair, a kind and a number, so the
 * count and the wording describe the same cards. CardPowerEV33 takes that pair from the power's
 * variable or from a type fixed at construction; the small classes at the end differ only in that
 * fixed type.
 */
#include "client/battle/powers/values/PlayedValues.h"

#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/PowerTexts.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"

namespace selvarn {
namespace {

// typeOrId has no meaning without kind, since the same integer can be a type or a card id. Kinds
// other than these two count 0. The side is a reference, so callers must check HasSide first.
int CountPlays(const BattleActorCtr& side, ePowerArea area, eVariType kind, int typeOrId) {
    if (kind == eVariType::CardType) return side.Plays().GetPlayCountByType(area, typeOrId);
    return kind == eVariType::CardId ? side.Plays().GetPlayCountById(area, typeOrId) : 0;
}

// Must branch as CountPlays does, or the text would name other cards than those counted. Other
// kinds give an empty name.
std::string NameCards(eVariType kind, int typeOrId) {
    if (kind == eVariType::CardType) return JsonCardModel::GetCardTypeDesc(typeOrId);
    return kind == eVariType::CardId ? PowerTexts::CardName(typeOrId) : "";
}

}  // namespace

std::string CardPowerEV39::GetNumAboutDesc() {
    const std::string cards = NameCards(curPowerInfo->GetVariType(true), GetCardTypeInfo());
    return I18n::GetText("本场战斗每打出过") + std::to_string(GetNumInfoOne()) + I18n::GetText("张") +
           PowerTexts::Highlight(cards) + "，";
}

// Without attackCard the result is 0 even when a side is present. At 0.5, 5 matching plays in the
// battle give 2.
int CardPowerEV39::getCountNum(bool) {
    if (!attackCard || !HasSide()) return 0;
    return FloorTimes(CountPlays(*selfActor, ePowerArea::All, curPowerInfo->GetVariType(true), GetCardTypeInfo()));
}

int CardPowerEV39::GetCardTypeInfo() const { return curPowerInfo->VariValue; }

std::string CardPowerEV33::GetNumAboutDesc() {
    return I18n::GetText("本回合每打出过") + std::to_string(GetNumInfoOne()) + I18n::GetText("张") +
           NameCards(GetVariType(), GetCardTypeInfo()) + "，";
}

// Unlike CardPowerEV39 this does not ask for attackCard, so a power carried by a skill counts too.
int CardPowerEV33::getCountNum(bool) {
    return HasSide() ? FloorTimes(CountPlays(*selfActor, ePowerArea::Cur, GetVariType(), GetCardTypeInfo())) : 0;
}

// The argument of value_or is evaluated even when fixedType is set, so Init must have run for the
// fixed classes as well.
int CardPowerEV33::GetCardTypeInfo() const { return fixedType.value_or(curPowerInfo->VariValue); }

// Goes together with GetCardTypeInfo: a fixed number is always read as a type, never as a card id,
// whatever kind the power's variable has.
eVariType CardPowerEV33::GetVariType() const {
    return fixedType ? eVariType::CardType : curPowerInfo->GetVariType(true);
}

CardPowerEV33::CardPowerEV33() = default;

CardPowerEV33::CardPowerEV33(int cardType) : fixedType(cardType) {}

// The power's variable is overruled here: with a value of 2 and 3 such cards played this round,
// getCountNum gives 6.
CardPowerEV2::CardPowerEV2() : CardPowerEV33(ToInt(eCardType::WaiGong)) {}

CardPowerEV3::CardPowerEV3() : CardPowerEV33(ToInt(eCardType::NeiGong)) {}

// Sub-types, and the factions further down, are passed as plain integers and counted by
// GetPlayCountByType just like main types. The number alone must tell them apart there.
CardPowerEV9::CardPowerEV9() : CardPowerEV33(ToInt(eCardSubType::DaoJian)) {}

CardPowerEV10::CardPowerEV10() : CardPowerEV33(ToInt(eCardSubType::QuangZhang)) {}

CardPowerEV11::CardPowerEV11() : CardPowerEV33(ToInt(eCardSubType::AnQi)) {}

CardPowerEV12::CardPowerEV12() : CardPowerEV33(ToInt(eCardSubType::GunBang)) {}

CardPowerEV13::CardPowerEV13() : CardPowerEV33(ToInt(eCardSubType::ZhenQi)) {}

CardPowerEV14::CardPowerEV14() : CardPowerEV33(ToInt(eCardSubType::Bing)) {}

CardPowerEV15::CardPowerEV15() : CardPowerEV33(ToInt(eCardSubType::Huo)) {}

CardPowerEV16::CardPowerEV16() : CardPowerEV33(ToInt(eCardSubType::Du)) {}

CardPowerEV26::CardPowerEV26() : CardPowerEV33(ToInt(eCardFaction::HaoXia)) {}

CardPowerEV27::CardPowerEV27() : CardPowerEV33(ToInt(eCardFaction::CiKe)) {}

CardPowerEV28::CardPowerEV28() : CardPowerEV33(ToInt(eCardFaction::YouXia)) {}

CardPowerEV29::CardPowerEV29() : CardPowerEV33(ToInt(eCardFaction::QiZong)) {}

}  // namespace selvarn
