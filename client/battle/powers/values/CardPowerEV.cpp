/*
 * Turns a power's configured value into the number that a deal uses and into the pieces of its
 * text. The Init variants all end in Init, and one of them must run first, because the value is
 * read through curPowerInfo without a null check. GetRealEffectValue and GetCurNumDesc both go
 * through the virtual getCountNum, so a subclass that overrides it changes the dealt number and
 * the live tag together. The rounding helpers at the end serve those overrides.
 */
#include "client/battle/powers/values/CardPowerEV.h"

#include <algorithm>
#include <cstdlib>

#include "client/battle/actors/BattleActorCtr.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/KLangeage.h"
#include "client/ui/ColorConst.h"
#include "engine/base/Strings.h"

namespace selvarn {

void CardPowerEV::Init(const Shared<BattleEffectModel>& power) { curPowerInfo = power; }

void CardPowerEV::InitSpecialCardHaveActor(const Ref<BattleActorCtr>& side, const Shared<BattleEffectModel>& power) {
    selfActor = side;
    Init(power);
}

void CardPowerEV::InitCardHaveActor(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card,
                                    int powerIndex) {
    selfActor = side;
    InitCardNoActor(card, powerIndex);
}

// Leaves selfActor as it was, so on a new object HasSide stays false and counts that need a side
// give 0. The card must not be null.
void CardPowerEV::InitCardNoActor(const Shared<JsonCardModel>& card, int powerIndex) {
    attackCard = card;
    Init(card->GetPowerByIndex(powerIndex));
}

// attackCard is not set on this path. Subclasses that test it then fall back to a shorter phrase
// or a count of 0.
void CardPowerEV::InitSkill(const Ref<BattleActorCtr>& side, const Shared<BattleEffectModel>& power,
                            const Shared<SkillModel>& ofSkill) {
    skill = ofSkill;
    InitSpecialCardHaveActor(side, power);
}

int CardPowerEV::GetRealEffectValue() { return getCountNum(false); }

float CardPowerEV::GetBaseInfoFloat() const { return curPowerInfo->NowEffectValue; }

// Rounding is downwards, not towards zero: -1.5 becomes -2, and GetDescEffectValue then prints 2.
int CardPowerEV::GetBaseInfoInt() const { return KTool::FloatFloor(GetBaseInfoFloat()); }

int CardPowerEV::GetEvValueType() const { return curPowerInfo->EffectValueType; }

// 0.5 gives 2 and 0.3 gives 3, while 0 is caught before the division. A negative value keeps its
// sign, so -0.5 gives -2.
int CardPowerEV::GetNumInfoOne() const {
    const float value = GetBaseInfoFloat();
    return value > 1 || value == 0 ? 1 : static_cast<int>(1 / value);
}

// 0.3 gives 4 here, where GetNumInfoOne gives 3. With FloorTimes, 4 is the first count that yields
// 1, since 0.3 times 3 is still below it.
int CardPowerEV::GetNumInfoOneUp() const {
    const float value = GetBaseInfoFloat();
    return value > 1 || value <= 0 ? 1 : KTool::FloatCelling(1 / value);
}

// The lower limit applies before the fraction is dropped: 2.7 gives 2, and both 0.5 and -3 give 1.
int CardPowerEV::GetNumInfoMin1() const { return static_cast<int>(std::max(GetBaseInfoFloat(), 1.0f)); }

// The floor comes before the sign is removed, so 0.125 reads 12% but -0.125 reads 13%.
std::string CardPowerEV::GetEV100Str() const {
    return std::to_string(std::abs(KTool::FloatFloor(GetBaseInfoFloat() * 100))) + '%';
}

std::string CardPowerEV::getTargetEffectDesc(bool enemy) const {
    const eActorType side = curPowerInfo->EffectValueActor;
    return enemy && side == eActorType::Self ? "" : KLangeage::TranInfoToStr(side);
}

std::string CardPowerEV::AddKuoHao(const std::string& text) { return "【" + text + "】"; }

std::string CardPowerEV::GetExplainInfo(const std::string&) { return ""; }

std::string CardPowerEV::GetDescEffectValue() { return std::to_string(std::abs(GetBaseInfoInt())); }

int CardPowerEV::GetNoBattlingLeftNumInfo() { return 0; }

std::string CardPowerEV::GetNumAboutDesc() { return ""; }

eCardDescType CardPowerEV::GetDescType() { return eCardDescType::Normal; }

int CardPowerEV::getCountNum(bool) { return GetBaseInfoInt(); }

// Passing true lets an override show a different figure in the tag from the one dealt, as
// CardPowerEV22 does.
std::string CardPowerEV::GetCurNumDesc() {
    const std::string tag = I18n::GetText("【当前:") + std::to_string(std::abs(getCountNum(true))) + "】";
    return KTool::ChangeStrColor(tag, ColorConst::cardDescOrange);
}

// Both the side and its model must exist. Overrides test this before they dereference selfActor.
bool CardPowerEV::HasSide() const { return selfActor && selfActor->Model(); }

// The product is rounded, not the value: 0.5 for 5 things is 2.5 and gives 2, where CeilTimes
// gives 3.
int CardPowerEV::FloorTimes(int count) const {
    return KTool::FloatFloor(GetBaseInfoFloat() * static_cast<float>(count));
}

int CardPowerEV::CeilTimes(int count) const {
    return KTool::FloatCelling(GetBaseInfoFloat() * static_cast<float>(count));
}

// This is a plain substring search, so an explanation is dropped only if it appears word for word
// in the earlier text.
std::string CardPowerEV::ExplainOnce(const std::string& previous, const std::string& explanation) {
    return Contains(previous, explanation) ? "" : explanation;
}

eCardDescType ShareEV::GetDescType() { return eCardDescType::Detail; }

std::string ShareEV::DescribeShare(std::string_view phrase) const {
    return AddKuoHao(I18n::GetText(phrase) + GetEV100Str());
}

std::string ShareEV::DescribeShareOfSide(std::string_view measure) const {
    return getTargetEffectDesc(false) + I18n::GetText(measure) + GetEV100Str() + I18n::GetText("的");
}

// Pairs with the "for every" number in the phrase: 0.5 prints 1 here and 2 there, and 3 prints 3
// here and 1 there.
std::string PerUnitEV::GetDescEffectValue() { return std::to_string(GetNumInfoMin1()); }

eCardDescType PerUnitEV::GetDescType() { return eCardDescType::Front; }

}  // namespace selvarn
