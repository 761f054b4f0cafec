#include "client/battle/triggers/BattlePetCtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void BattlePetCtr::Init(bool, const Ref<KSkelPeopleCtr>&, int, const Shared<TplCardSummon>&, int, bool, int) {
    NotBuiltYet("BattlePetCtr::Init");
}

void BattlePetCtr::End() { NotBuiltYet("BattlePetCtr::End"); }

void BattlePetCtr::RemoveSelf() { NotBuiltYet("BattlePetCtr::RemoveSelf"); }

void BattlePetCtr::AddRoundCount(int) { NotBuiltYet("BattlePetCtr::AddRoundCount"); }

void BattlePetCtr::TriggerInfo(eTimingType, const Value&) { NotBuiltYet("BattlePetCtr::TriggerInfo"); }

void BattlePetCtr::DealEffect(const Value&) { NotBuiltYet("BattlePetCtr::DealEffect"); }

void BattlePetCtr::wanziDeal(const Value&) { NotBuiltYet("BattlePetCtr::wanziDeal"); }

void BattlePetCtr::PlayAnim() { NotBuiltYet("BattlePetCtr::PlayAnim"); }

void BattlePetCtr::AllHeroPlayAnim(eAnimState) { NotBuiltYet("BattlePetCtr::AllHeroPlayAnim"); }

void BattlePetCtr::ResetAnimState() { NotBuiltYet("BattlePetCtr::ResetAnimState"); }

void BattlePetCtr::BtnPetDesc(Ref<KSkelPeopleCtr>, bool) { NotBuiltYet("BattlePetCtr::BtnPetDesc"); }

Ref<BattleActorCtr> BattlePetCtr::GetActor() const {
    NotBuiltYet("BattlePetCtr::GetActor");
    return {};
}

eActorType BattlePetCtr::TimingTarget() const {
    NotBuiltYet("BattlePetCtr::TimingTarget");
    return {};
}

int BattlePetCtr::GetIndex() const {
    NotBuiltYet("BattlePetCtr::GetIndex");
    return {};
}

int BattlePetCtr::GetTId() const {
    NotBuiltYet("BattlePetCtr::GetTId");
    return {};
}

int BattlePetCtr::GetStar() const {
    NotBuiltYet("BattlePetCtr::GetStar");
    return {};
}

int BattlePetCtr::GetNum() const {
    NotBuiltYet("BattlePetCtr::GetNum");
    return {};
}

bool BattlePetCtr::GetHaveLevel() const {
    NotBuiltYet("BattlePetCtr::GetHaveLevel");
    return {};
}

void BattlePetCtr::PlaceFigure() { NotBuiltYet("BattlePetCtr::PlaceFigure"); }

}  // namespace selvarn
