#include "client/battle/powers/values/CardPowerEV.h"

#include <cstdlib>

#include "client/core/KTool.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/ui/ColorConst.h"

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

void CardPowerEV::InitCardNoActor(const Shared<JsonCardModel>& card, int powerIndex) {
    attackCard = card;
    Init(card->GetPowerByIndex(powerIndex));
}

void CardPowerEV::InitSkill(const Ref<BattleActorCtr>& side, const Shared<BattleEffectModel>& power,
                            const Shared<SkillModel>& ofSkill) {
    skill = ofSkill;
    InitSpecialCardHaveActor(side, power);
}

int CardPowerEV::GetRealEffectValue() { return getCountNum(false); }

float CardPowerEV::GetBaseInfoFloat() const { return curPowerInfo->NowEffectValue; }

int CardPowerEV::GetBaseInfoInt() const { return KTool::FloatFloor(GetBaseInfoFloat()); }

int CardPowerEV::GetEvValueType() const { return curPowerInfo->EffectValueType; }

std::string CardPowerEV::GetEV100Str() const {
    return std::to_string(std::abs(KTool::FloatFloor(GetBaseInfoFloat() * 100))) + '%';
}

std::string CardPowerEV::GetExplainInfo(const std::string&) { return ""; }

std::string CardPowerEV::GetDescEffectValue() { return std::to_string(std::abs(GetBaseInfoInt())); }

int CardPowerEV::GetNoBattlingLeftNumInfo() { return 0; }

std::string CardPowerEV::GetNumAboutDesc() { return ""; }

eCardDescType CardPowerEV::GetDescType() { return eCardDescType::Normal; }

int CardPowerEV::getCountNum(bool) { return GetBaseInfoInt(); }

std::string CardPowerEV::GetCurNumDesc() {
    const std::string tag = I18n::GetText("【当前:") + std::to_string(std::abs(getCountNum(true))) + "】";
    return KTool::ChangeStrColor(tag, ColorConst::cardDescOrange);
}

}  // namespace selvarn
