#include "client/battle/powers/DealCardPower.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

DealCardPower::DealCardPower() {}

DealCardPower::~DealCardPower() {}

void DealCardPower::Init(const Shared<BattleEffectModel>&) { NotBuiltYet("DealCardPower::Init"); }

void DealCardPower::Init(const Shared<JsonCardModel>&, int, const Ref<BattleActorCtr>&) {
    NotBuiltYet("DealCardPower::Init");
}

void DealCardPower::Init(const Shared<BattleEffectModel>&, const Ref<BattleActorCtr>&) {
    NotBuiltYet("DealCardPower::Init");
}

void DealCardPower::SetReturnResoultModel(const Shared<DealPowerResultModel>&) {
    NotBuiltYet("DealCardPower::SetReturnResoultModel");
}

void DealCardPower::SetTriggers(const TriggerChain&) { NotBuiltYet("DealCardPower::SetTriggers"); }

TriggerChain DealCardPower::GettTriggers() {
    NotBuiltYet("DealCardPower::GettTriggers");
    return {};
}

void DealCardPower::Deal(const Ref<BattleActorCtr>&, const Shared<JsonCardModel>&, int,
                         const Shared<DealPowerResultModel>&) {
    NotBuiltYet("DealCardPower::Deal");
}

void DealCardPower::Deal(const Ref<BattleActorCtr>&, const Shared<BattleEffectModel>&,
                         const Shared<DealPowerResultModel>&) {
    NotBuiltYet("DealCardPower::Deal");
}

void DealCardPower::Deal(const Ref<BattleActorCtr>&, const Shared<BattleEffectModel>&) {
    NotBuiltYet("DealCardPower::Deal");
}

void DealCardPower::DealSkill(const Ref<BattleActorCtr>&, const Shared<SkillModel>&, const Shared<BattleEffectModel>&,
                              const Shared<DealPowerResultModel>&, const Value&, const TriggerChain&) {
    NotBuiltYet("DealCardPower::DealSkill");
}

int DealCardPower::GetNumInt() {
    NotBuiltYet("DealCardPower::GetNumInt");
    return {};
}

int DealCardPower::GetBaseNumInt() {
    NotBuiltYet("DealCardPower::GetBaseNumInt");
    return {};
}

float DealCardPower::GetBaseNumFloat() {
    NotBuiltYet("DealCardPower::GetBaseNumFloat");
    return {};
}

int DealCardPower::GetNoBattlingLeftNumInfo() {
    NotBuiltYet("DealCardPower::GetNoBattlingLeftNumInfo");
    return {};
}

bool DealCardPower::IsMp() {
    NotBuiltYet("DealCardPower::IsMp");
    return {};
}

bool DealCardPower::IsMp(eActorType) {
    NotBuiltYet("DealCardPower::IsMp");
    return {};
}

bool DealCardPower::GetIsAllHandCard() {
    NotBuiltYet("DealCardPower::GetIsAllHandCard");
    return {};
}

std::vector<int> DealCardPower::GetLeftValueInfo(eCardRightType) {
    NotBuiltYet("DealCardPower::GetLeftValueInfo");
    return {};
}

std::vector<int> DealCardPower::GetBattlingLeftNumInfo(eCardRightType) {
    NotBuiltYet("DealCardPower::GetBattlingLeftNumInfo");
    return {};
}

bool DealCardPower::GetIsCardLeft(eCardRightType) {
    NotBuiltYet("DealCardPower::GetIsCardLeft");
    return {};
}

std::vector<int> DealCardPower::GetBattlingDamage() {
    NotBuiltYet("DealCardPower::GetBattlingDamage");
    return {};
}

std::string DealCardPower::GetRealDescInfo() {
    NotBuiltYet("DealCardPower::GetRealDescInfo");
    return {};
}

std::string DealCardPower::getRealDescInfo() {
    NotBuiltYet("DealCardPower::getRealDescInfo");
    return {};
}

std::string DealCardPower::GetCurNumInfo() {
    NotBuiltYet("DealCardPower::GetCurNumInfo");
    return {};
}

std::string DealCardPower::GetExplainInfo(const std::string&) {
    NotBuiltYet("DealCardPower::GetExplainInfo");
    return {};
}

std::string DealCardPower::GetEffectName() {
    NotBuiltYet("DealCardPower::GetEffectName");
    return {};
}

std::string DealCardPower::getNumDesc() {
    NotBuiltYet("DealCardPower::getNumDesc");
    return {};
}

std::string DealCardPower::getTargetOpDesc(bool) {
    NotBuiltYet("DealCardPower::getTargetOpDesc");
    return {};
}

std::string DealCardPower::GetNumTarget() {
    NotBuiltYet("DealCardPower::GetNumTarget");
    return {};
}

std::string DealCardPower::GetNormalNumDesc() {
    NotBuiltYet("DealCardPower::GetNormalNumDesc");
    return {};
}

bool DealCardPower::HaveExplore(eTriggerCondition) {
    NotBuiltYet("DealCardPower::HaveExplore");
    return {};
}

std::string DealCardPower::RemoveFacSubOther(std::string) {
    NotBuiltYet("DealCardPower::RemoveFacSubOther");
    return {};
}

void DealCardPower::Deal(const Ref<BattleActorCtr>&, eActorType) { NotBuiltYet("DealCardPower::Deal"); }

}  // namespace selvarn
