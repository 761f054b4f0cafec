#include "client/battle/triggers/Buff.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

bool Buff::CanAdd(const Shared<Buff>&) const {
    NotBuiltYet("Buff::CanAdd");
    return {};
}

void Buff::AddBuff(const Shared<Buff>&) { NotBuiltYet("Buff::AddBuff"); }

void Buff::Init() { NotBuiltYet("Buff::Init"); }

bool Buff::IsDebuff() const { return false; }

void Buff::RealStartRound() { NotBuiltYet("Buff::RealStartRound"); }

void Buff::RealEndRound() { NotBuiltYet("Buff::RealEndRound"); }

void Buff::AddHandCard(const Shared<CardModel>&) { NotBuiltYet("Buff::AddHandCard"); }

void Buff::PlayCard(const Shared<CardModel>&, bool, bool) { NotBuiltYet("Buff::PlayCard"); }

float Buff::GetNowValue(int) {
    NotBuiltYet("Buff::GetNowValue");
    return {};
}

eHurtType Buff::GetChangeHurtType() const {
    NotBuiltYet("Buff::GetChangeHurtType");
    return {};
}

void Buff::DealTriggerCondition(eTriggerCondition, bool) { NotBuiltYet("Buff::DealTriggerCondition"); }

void Buff::removeBuff() { NotBuiltYet("Buff::removeBuff"); }

std::string Buff::GetDesc() const {
    NotBuiltYet("Buff::GetDesc");
    return {};
}

std::string Buff::GetBuffCountInfo() const {
    NotBuiltYet("Buff::GetBuffCountInfo");
    return {};
}

Shared<Sprite> Buff::GetIcon() const {
    NotBuiltYet("Buff::GetIcon");
    return {};
}

std::string Buff::GetIconStr() const {
    NotBuiltYet("Buff::GetIconStr");
    return {};
}

void Buff::DealBuff(int) { NotBuiltYet("Buff::DealBuff"); }

void Buff::SetBuff(Shared<TplBuff>) { NotBuiltYet("Buff::SetBuff"); }

void Buff::SetActor(bool) { NotBuiltYet("Buff::SetActor"); }

Ref<BattleActorCtr> Buff::GetActor() const {
    NotBuiltYet("Buff::GetActor");
    return {};
}

std::string Buff::GetName() const {
    NotBuiltYet("Buff::GetName");
    return {};
}

int Buff::GetBuffType() const {
    NotBuiltYet("Buff::GetBuffType");
    return {};
}

int Buff::GetRound() const {
    NotBuiltYet("Buff::GetRound");
    return {};
}

int Buff::GetStack(int) const {
    NotBuiltYet("Buff::GetStack");
    return {};
}

bool Buff::RoundSame(const Shared<Buff>&) const {
    NotBuiltYet("Buff::RoundSame");
    return {};
}

bool Buff::StackSame(const Shared<Buff>&) const {
    NotBuiltYet("Buff::StackSame");
    return {};
}

void Buff::AddStack(int) { NotBuiltYet("Buff::AddStack"); }

void Buff::StackAddScale(float) { NotBuiltYet("Buff::StackAddScale"); }

void Buff::CutStackCount(int) { NotBuiltYet("Buff::CutStackCount"); }

float Buff::SomeGetNowValue(int) {
    NotBuiltYet("Buff::SomeGetNowValue");
    return {};
}

void Buff::StartRound() { NotBuiltYet("Buff::StartRound"); }

void Buff::EndRound() { NotBuiltYet("Buff::EndRound"); }

void Buff::cutRoundCount() { NotBuiltYet("Buff::cutRoundCount"); }

void Buff::SetBuffUI(const Ref<BuffItemUICtr>&) { NotBuiltYet("Buff::SetBuffUI"); }

void Buff::UpdateBuffUI() { NotBuiltYet("Buff::UpdateBuffUI"); }

void Buff::DealBuffUI() { NotBuiltYet("Buff::DealBuffUI"); }

void Buff::AddRoundsOf(const Buff&) { NotBuiltYet("Buff::AddRoundsOf"); }

void Buff::AddValueOf(const Buff&) { NotBuiltYet("Buff::AddValueOf"); }

float Buff::PulseOnUse(float, int) {
    NotBuiltYet("Buff::PulseOnUse");
    return {};
}

std::string Buff::GetStackText() const {
    NotBuiltYet("Buff::GetStackText");
    return {};
}

std::string Buff::GetPercentText(float) {
    NotBuiltYet("Buff::GetPercentText");
    return {};
}

}  // namespace selvarn
