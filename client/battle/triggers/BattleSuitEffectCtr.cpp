#include "client/battle/triggers/BattleSuitEffectCtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

BattleSuitEffectCtr::BattleSuitEffectCtr(int, bool, int) { NotBuiltYet("BattleSuitEffectCtr::BattleSuitEffectCtr"); }

void BattleSuitEffectCtr::Trigger(eTimingType, eActorType, const Value&, const TriggerChain&) {
    NotBuiltYet("BattleSuitEffectCtr::Trigger");
}

std::string BattleSuitEffectCtr::GetSuitDesc() const {
    NotBuiltYet("BattleSuitEffectCtr::GetSuitDesc");
    return {};
}

void BattleSuitEffectCtr::TriggerSuit(bool, int) { NotBuiltYet("BattleSuitEffectCtr::TriggerSuit"); }

void BattleSuitEffectCtr::CardJinHua(const Ref<BattleActorCtr>&, const Shared<JsonCardModel>&, bool) {
    NotBuiltYet("BattleSuitEffectCtr::CardJinHua");
}

int BattleSuitEffectCtr::suit31Deal(bool, int) {
    NotBuiltYet("BattleSuitEffectCtr::suit31Deal");
    return {};
}

int BattleSuitEffectCtr::suit61Deal(bool, int) {
    NotBuiltYet("BattleSuitEffectCtr::suit61Deal");
    return {};
}

int BattleSuitEffectCtr::suit62Deal(bool, int) {
    NotBuiltYet("BattleSuitEffectCtr::suit62Deal");
    return {};
}

int BattleSuitEffectCtr::suit63Deal(bool, int) {
    NotBuiltYet("BattleSuitEffectCtr::suit63Deal");
    return {};
}

int BattleSuitEffectCtr::suit64Deal(bool, int) {
    NotBuiltYet("BattleSuitEffectCtr::suit64Deal");
    return {};
}

}  // namespace selvarn
