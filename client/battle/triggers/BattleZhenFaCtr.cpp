#include "client/battle/triggers/BattleZhenFaCtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void BattleZhenFaCtr::Init(bool, const Shared<CardModel>&, const Shared<TplCardFormation>&, int) {
    NotBuiltYet("BattleZhenFaCtr::Init");
}

Shared<BattleEffectModel> BattleZhenFaCtr::getEffectModel(const Shared<TplCardFormation>&) {
    NotBuiltYet("BattleZhenFaCtr::getEffectModel");
    return {};
}

Shared<BattleZhenFaCtr> BattleZhenFaCtr::Copy() const {
    NotBuiltYet("BattleZhenFaCtr::Copy");
    return {};
}

void BattleZhenFaCtr::Trigger(eTimingType, const Value&, const TriggerChain&) {
    NotBuiltYet("BattleZhenFaCtr::Trigger");
}

void BattleZhenFaCtr::DealEffect(const TriggerChain&) { NotBuiltYet("BattleZhenFaCtr::DealEffect"); }

void BattleZhenFaCtr::CutNum() { NotBuiltYet("BattleZhenFaCtr::CutNum"); }

void BattleZhenFaCtr::CheckDeal(const TriggerChain&) { NotBuiltYet("BattleZhenFaCtr::CheckDeal"); }

bool BattleZhenFaCtr::RemoveSelf(bool) {
    NotBuiltYet("BattleZhenFaCtr::RemoveSelf");
    return {};
}

int BattleZhenFaCtr::GetSelectInfo() const {
    NotBuiltYet("BattleZhenFaCtr::GetSelectInfo");
    return {};
}

std::string BattleZhenFaCtr::GetCurInfo() const {
    NotBuiltYet("BattleZhenFaCtr::GetCurInfo");
    return {};
}

int BattleZhenFaCtr::GetTId() const {
    NotBuiltYet("BattleZhenFaCtr::GetTId");
    return {};
}

int BattleZhenFaCtr::GetStar() const {
    NotBuiltYet("BattleZhenFaCtr::GetStar");
    return {};
}

int BattleZhenFaCtr::GetNum() const {
    NotBuiltYet("BattleZhenFaCtr::GetNum");
    return {};
}

bool BattleZhenFaCtr::GetHaveLevel() const {
    NotBuiltYet("BattleZhenFaCtr::GetHaveLevel");
    return {};
}

void BattleZhenFaCtr::SetCopy(bool) { NotBuiltYet("BattleZhenFaCtr::SetCopy"); }

bool BattleZhenFaCtr::IsCopy() const {
    NotBuiltYet("BattleZhenFaCtr::IsCopy");
    return {};
}

Shared<CardModel> BattleZhenFaCtr::GetCard() const {
    NotBuiltYet("BattleZhenFaCtr::GetCard");
    return {};
}

Ref<BattleActorCtr> BattleZhenFaCtr::GetActor() const {
    NotBuiltYet("BattleZhenFaCtr::GetActor");
    return {};
}

eActorType BattleZhenFaCtr::TimingTarget() const {
    NotBuiltYet("BattleZhenFaCtr::TimingTarget");
    return {};
}

void BattleZhenFaCtr::SetUI(const Ref<BaseCardUICtr>&) { NotBuiltYet("BattleZhenFaCtr::SetUI"); }

Ref<BaseCardUICtr> BattleZhenFaCtr::GetUI() const {
    NotBuiltYet("BattleZhenFaCtr::GetUI");
    return {};
}

}  // namespace selvarn
