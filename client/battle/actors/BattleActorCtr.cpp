#include "client/battle/actors/BattleActorCtr.h"

#include "client/battle/actors/BACSkelCtr.h"
#include "client/battle/actors/SideCards.h"
#include "client/battle/triggers/BACTriggerCtr.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "engine/scene/Node.h"

namespace selvarn {

BattleActorCtr::BattleActorCtr() = default;

void BattleActorCtr::Init(const Shared<BattleActorModel>& newModel) {
    model = newModel;
    animCtr = GetNode()->AddComponent<BACSkelCtr>();
    triggerCtr = GetNode()->AddComponent<BACTriggerCtr>();
    cards = GetNode()->AddComponent<SideCards>();
    animCtr->Init(this);
    triggerCtr->Init(IsUser());
    cards->Init(this);
    dicNormalPlayCards = {{ePowerArea::Cur, {}}, {ePowerArea::All, {}}};
    dicSpecialPlayCards = dicNormalPlayCards;
}

Ref<BattleActorCtr> BattleActorCtr::SetAnim(const std::vector<Ref<KSkelPeopleCtr>>& figures) {
    animCtr->SetAnim(figures);
    return this;
}

void BattleActorCtr::InitBattingStart(const Ref<Node>& parent, const Ref<IBattleScreen>& screen) {
    rootUICtr = screen;
    GetNode()->SetParent(parent);
    animCtr->BattlingStart();
}

void BattleActorCtr::BattleStart() {
    InitHandCard();
    BattingStartAdd();
}

void BattleActorCtr::BattingStartAdd() {}

void BattleActorCtr::Dead() { AllHeroPlayAnim(eAnimState::Dead); }

void BattleActorCtr::Reviving() {
    animCtr->ResetAnimState();
    triggerCtr->ResetAnimState();
    AllHeroPlayAnim(eAnimState::Standby);
    animCtr->Reviving();
}

void BattleActorCtr::End() {
    animCtr->End();
    triggerCtr->End();
    model->End();
    model = nullptr;
    GetNode()->Destroy();
}

const Shared<BattleActorModel>& BattleActorCtr::Model() const { return model; }

const Ref<BACTriggerCtr>& BattleActorCtr::GetTrigger() const { return triggerCtr; }

eHeroFaction BattleActorCtr::GetFac() const { return model->faction; }

bool BattleActorCtr::IsUser() const { return false; }

void BattleActorCtr::OpSpecialEffect(eBattleSpecialType type, bool remove) {
    if (model) model->OpSpeicalEffect(type, remove);
}

bool BattleActorCtr::HaveSpecialEffect(eBattleSpecialType type) const {
    return model && model->HaveSpeicalEffect(type);
}

void BattleActorCtr::WantEndRound(bool) {}

void BattleActorCtr::WantEscape() {}

bool BattleActorCtr::GetWantEscale() const { return false; }

bool BattleActorCtr::IsChangingState() const { return false; }

std::string BattleActorCtr::GetSuits(int) const { return {}; }

bool BattleActorCtr::HaveSuit(int) const { return false; }

Ref<KSkelPeopleCtr> BattleActorCtr::GetFirstOne() const { return animCtr->GetFirstOne(); }

Ref<KSkelPeopleCtr> BattleActorCtr::GetPeopleByIndex(int index) const { return animCtr->GetPeopleByIndex(index); }

Vec2 BattleActorCtr::GetFirstPos(Space space) const { return animCtr->GetFirstPos(space); }

Vec2 BattleActorCtr::GetLocalScale() const { return {1, 1}; }

Vec2 BattleActorCtr::GetBBPos(int) const { return {1, 1}; }

bool BattleActorCtr::IsAttacking() const { return animCtr->IsAttacking(); }

void BattleActorCtr::AllHeroPlayAnim(eAnimState state) {
    animCtr->AllHeroPlayAnim(state);
    triggerCtr->AllHeroPlayAnim(state);
}

void BattleActorCtr::PlayAttack(const Shared<ActorAttackInfo>& info) { animCtr->PlayAttack(info); }

void BattleActorCtr::PlayAttack(const Shared<ActorAttackInfo>& info, int index) { animCtr->PlayAttack(info, index); }

void BattleActorCtr::PlaySkillAnim(int index) {
    if (const auto figure = animCtr->GetSkel(index)) figure->PlayBuff(eBuffType::zengyi);
}

void BattleActorCtr::PlayAnim(int index, eAnimState state) {
    if (const auto figure = animCtr->GetSkel(index)) figure->PlayAnim(state);
}

void BattleActorCtr::PlayBuffEffect(bool isDebuff) {
    PlayFigureEffect(isDebuff ? eBuffType::jianyi : eBuffType::zengyi);
}

void BattleActorCtr::PlayFigureEffect(eBuffType effect) {
    if (const auto figure = GetFirstOne()) figure->PlayBuff(effect);
}

void BattleActorCtr::AddZhenfaAnim(const Shared<BattleZhenFaCtr>&) {}

}  // namespace selvarn
