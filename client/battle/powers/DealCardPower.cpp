#include "client/battle/powers/DealCardPower.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void DealCardPower::Init(const Shared<JsonCardModel>&, int, const Ref<BattleActorCtr>&) {
    NotBuiltYet("DealCardPower::Init");
}

void DealCardPower::Init(const Shared<BattleEffectModel>&, const Ref<BattleActorCtr>&) {
    NotBuiltYet("DealCardPower::Init");
}

void DealCardPower::SetReturnResoultModel(const Shared<DealPowerResultModel>&) {
    NotBuiltYet("DealCardPower::SetReturnResoultModel");
}

std::vector<int> DealCardPower::GetLeftValueInfo(eCardRightType) {
    NotBuiltYet("DealCardPower::GetLeftValueInfo");
    return {-1};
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

}  // namespace selvarn
