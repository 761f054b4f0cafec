// How a handler words its power. Nothing here runs during a play.

#include "client/battle/powers/DealCardPower.h"
#include "client/battle/powers/PowerTexts.h"
#include "client/battle/powers/values/CardPowerEV.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/KLangeage.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/ui/ColorConst.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

// The break goes in when both parts have text, so "" and "b" give "b" with no blank line above it.
std::string JoinLines(std::string first, std::string_view second) {
    if (!first.empty() && !second.empty()) first += "\r\n";
    return first += second;
}

}  // namespace

// An empty body silences the whole power, its condition and current number included. A power with
// a Text of its own gets no condition in front, because that text replaces the usual sentence. The
// current number follows in both cases.
std::string DealCardPower::GetRealDescInfo() {
    const std::string body = getRealDescInfo();
    if (body.empty()) return "";
    return (curPowerInfo->Text.empty() ? GetConditionDesc() + body : FillInText(body)) + GetCurNumInfo();
}

// The part that handlers put before their own words. It is empty unless the value is described up
// front, and in that case getNumDesc leaves the description out.
std::string DealCardPower::getRealDescInfo() {
    return ev && ev->GetDescType() == eCardDescType::Front ? ev->GetNumAboutDesc() : "";
}

std::string DealCardPower::GetCurNumInfo() { return ev ? ev->GetCurNumDesc() : ""; }

// The explanations given so far come in as previous, and ExplainCondition uses them to avoid
// saying the same thing twice.
std::string DealCardPower::GetExplainInfo(const std::string& previous) {
    return JoinLines(ExplainCondition(previous), ev ? ev->GetExplainInfo(previous) : "");
}

std::string DealCardPower::GetEffectName() { return ""; }

std::string DealCardPower::getNumDesc() {
    // Without ev the type counts as None and ends in the default, so the cases may use ev
    // unchecked.
    switch (ev ? ev->GetDescType() : eCardDescType::None) {
        case eCardDescType::Normal:
            return ev->GetDescEffectValue() + ev->GetNumAboutDesc();
        case eCardDescType::Front:
            return ev->GetDescEffectValue();
        case eCardDescType::Detail:
            return ev->GetNumAboutDesc();
        default:
            return "?";
    }
}

std::string DealCardPower::getTargetOpDesc(bool hideSelf) {
    return hideSelf && targetType == eActorType::Self ? "" : KLangeage::TranInfoToStr(targetType);
}

std::string DealCardPower::GetNumTarget() { return KLangeage::TranInfoToStr(curPowerInfo->EffectValueActor); }

std::string DealCardPower::GetPowerDesc() { return PowerTexts::Energy(IsMp()); }

// Gives the word for all when the whole hand is meant, and else the count with its measure word,
// such as 3张.
std::string DealCardPower::GetNormalNumDesc() {
    return GetIsAllHandCard() ? I18n::GetText("所有") : std::to_string(GetNumInt()) + I18n::GetText("张");
}

// Goes by the order of the enumerators: Chase to Master with both ends, and whatever follows
// HandPassive. A condition added in those ranges becomes a highlighted keyword in GetConditionDesc
// and gets an explanation from ExplainCondition.
bool DealCardPower::HaveExplore(eTriggerCondition condition) {
    return (condition >= eTriggerCondition::Chase && condition <= eTriggerCondition::Master) ||
           condition > eTriggerCondition::HandPassive;
}

// Puts the card's own profession and faction in place of the words for "same profession" and "same
// faction". It looks for the translated words, so the text must be translated already. Without a
// card, or where the kind is None, the general words stay.
std::string DealCardPower::RemoveFacSubOther(std::string text) {
    if (!cardInfo) return text;
    const auto replace = [&](std::string_view word, auto kind) {
        if (kind == decltype(kind)::None) return;
        text = ReplaceAll(text, I18n::GetText(word), PowerTexts::Highlight(KLangeage::TranInfoToStr(kind)));
    };
    replace("同职业", cardInfo->GetSubType());
    replace("同阵营", cardInfo->GetFaction());
    return text;
}

// VariValue is a card type or a card id, depending on the kind of variable. Other kinds have no
// name.
std::string DealCardPower::GetVariableName() const {
    if (GetCardVariable() == eVariType::CardType) return JsonCardModel::GetCardTypeDesc(curPowerInfo->VariValue);
    return GetCardVariable() == eVariType::CardId ? PowerTexts::CardName(curPowerInfo->VariValue) : "";
}

std::string DealCardPower::GetPercentDesc() const { return ev ? ev->GetEV100Str() : "?"; }

// Names the base version outright, so that an override of getRealDescInfo can use this without
// ending up in itself again.
std::string DealCardPower::GetSubjectDesc() { return DealCardPower::getRealDescInfo() + getTargetOpDesc(true); }

std::string DealCardPower::ExplainWith(const std::string& previous, std::string_view line) {
    return JoinLines(DealCardPower::GetExplainInfo(previous), line);
}

std::string DealCardPower::FillInText(std::string_view body) const {
    // The body goes in first, so that a [value] or [share] inside it is filled in by the next
    // steps.
    std::string text = ReplaceAll(curPowerInfo->Text, "[body]", body);
    text = ReplaceAll(text, "[value]", ev ? ev->GetDescEffectValue() : "?");
    text = ReplaceAll(text, "[share]", GetPercentDesc());
    return TplMapEvent::TranInfoStr(text, ColorConst::cardDescRed);
}

std::string DealCardPower::GetConditionDesc() {
    const eTriggerCondition condition = curPowerInfo->TriggerCon;
    // These two conditions are worded from the timing in the card's script, and the others from
    // the condition itself.
    const bool watchesFromHand =
        condition == eTriggerCondition::HandTiming || condition == eTriggerCondition::HandPassive;
    const std::string text =
        RemoveFacSubOther(watchesFromHand ? GetHandTimingDesc() : KLangeage::TranTriggerConditionToStr(condition));
    return HaveExplore(condition) ? PowerTexts::Highlight(text + ':') : text;
}

std::string DealCardPower::GetHandTimingDesc() const {
    const auto script = cardInfo ? cardInfo->Gen() : nullptr;
    // These two value types name the timing themselves.
    if (!script || IsValueType(eEffectValueType::Chufashiji) || IsValueType(eEffectValueType::Chufacishu)) return "";
    // The side is named when it is the other one; any other target goes without a name.
    const std::string side =
        script->timingTarget == eActorType::Other ? KLangeage::TranInfoToStr(eActorType::Other) : "";
    return I18n::GetText("本回合若") + side + KLangeage::TranInfoToStr(script->timing, script->timingValue) + ':';
}

std::string DealCardPower::ExplainCondition(const std::string& previous) {
    const eTriggerCondition condition = curPowerInfo->TriggerCon;
    if (!HaveExplore(condition)) return "";
    // Where it has been given before, it has the card's own words in it.
    const std::string meaning = RemoveFacSubOther(KLangeage::GetExplainInfo(condition, previous));
    if (meaning.empty() || Contains(previous, meaning)) return "";
    return PowerTexts::Highlight(RemoveFacSubOther(KLangeage::TranTriggerConditionToStr(condition))) + ':' + meaning;
}

}  // namespace selvarn
