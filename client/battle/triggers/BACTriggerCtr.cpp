#include "client/battle/triggers/BACTriggerCtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void BACTriggerCtr::Init(bool) { NotBuiltYet("BACTriggerCtr::Init"); }

void BACTriggerCtr::End() { NotBuiltYet("BACTriggerCtr::End"); }

Ref<BattleActorCtr> BACTriggerCtr::GetActor() const {
    NotBuiltYet("BACTriggerCtr::GetActor");
    return {};
}

void BACTriggerCtr::TriggerInfo(eTimingType, eActorType, const Value&, const TriggerChain&) {
    NotBuiltYet("BACTriggerCtr::TriggerInfo");
}

void BACTriggerCtr::AddBuff(const Shared<Buff>&, const TriggerChain&) { NotBuiltYet("BACTriggerCtr::AddBuff"); }

void BACTriggerCtr::RemoveBuff(const Shared<Buff>&) { NotBuiltYet("BACTriggerCtr::RemoveBuff"); }

bool BACTriggerCtr::RemoveBuff(int, int) {
    NotBuiltYet("BACTriggerCtr::RemoveBuff");
    return {};
}

void BACTriggerCtr::DealBuff(int, int) { NotBuiltYet("BACTriggerCtr::DealBuff"); }

void BACTriggerCtr::ClearInfo() { NotBuiltYet("BACTriggerCtr::ClearInfo"); }

std::vector<Shared<Buff>> BACTriggerCtr::GetBuffs(int) const {
    NotBuiltYet("BACTriggerCtr::GetBuffs");
    return {};
}

int BACTriggerCtr::GetBuffStack(int) const {
    NotBuiltYet("BACTriggerCtr::GetBuffStack");
    return {};
}

bool BACTriggerCtr::IsHaveBuff(int) const {
    NotBuiltYet("BACTriggerCtr::IsHaveBuff");
    return {};
}

float BACTriggerCtr::GetBuffNowValue(int, int) {
    NotBuiltYet("BACTriggerCtr::GetBuffNowValue");
    return {};
}

eHurtType BACTriggerCtr::GetHurtChangeBuff(bool) {
    NotBuiltYet("BACTriggerCtr::GetHurtChangeBuff");
    return {};
}

void BACTriggerCtr::AddPet(int, int, bool) { NotBuiltYet("BACTriggerCtr::AddPet"); }

void BACTriggerCtr::AddPet(const Shared<JsonCardModel>&) { NotBuiltYet("BACTriggerCtr::AddPet"); }

void BACTriggerCtr::RemovePet(int, int) { NotBuiltYet("BACTriggerCtr::RemovePet"); }

std::vector<int> BACTriggerCtr::getPetList() const {
    NotBuiltYet("BACTriggerCtr::getPetList");
    return {};
}

int BACTriggerCtr::getSuitPetIndex() const {
    NotBuiltYet("BACTriggerCtr::getSuitPetIndex");
    return {};
}

void BACTriggerCtr::RangeKillPet() { NotBuiltYet("BACTriggerCtr::RangeKillPet"); }

void BACTriggerCtr::PetAddRound(int) { NotBuiltYet("BACTriggerCtr::PetAddRound"); }

void BACTriggerCtr::AllHeroPlayAnim(eAnimState) { NotBuiltYet("BACTriggerCtr::AllHeroPlayAnim"); }

void BACTriggerCtr::ResetAnimState() { NotBuiltYet("BACTriggerCtr::ResetAnimState"); }

void BACTriggerCtr::AddZhenFa(const Shared<CardModel>&, const Shared<TplCardFormation>&, int) {
    NotBuiltYet("BACTriggerCtr::AddZhenFa");
}

void BACTriggerCtr::RangeCopyZhenFa(int) { NotBuiltYet("BACTriggerCtr::RangeCopyZhenFa"); }

void BACTriggerCtr::CopyAllZhenFa() { NotBuiltYet("BACTriggerCtr::CopyAllZhenFa"); }

bool BACTriggerCtr::RemoveZhenFa(const Shared<BattleZhenFaCtr>&) {
    NotBuiltYet("BACTriggerCtr::RemoveZhenFa");
    return {};
}

void BACTriggerCtr::RangeKillZhenFa() { NotBuiltYet("BACTriggerCtr::RangeKillZhenFa"); }

std::vector<Shared<BattleZhenFaCtr>> BACTriggerCtr::GetNoCopyZhenFa() const {
    NotBuiltYet("BACTriggerCtr::GetNoCopyZhenFa");
    return {};
}

std::vector<Shared<BattleZhenFaCtr>> BACTriggerCtr::GetNewAllZhenFa() const {
    NotBuiltYet("BACTriggerCtr::GetNewAllZhenFa");
    return {};
}

const std::vector<Shared<BattleZhenFaCtr>>& BACTriggerCtr::GetAllZhenFa() const {
    NotBuiltYet("BACTriggerCtr::GetAllZhenFa");
    return listZhenFa;
}

void BACTriggerCtr::AddFanZhi(const Shared<JsonCardModel>&) { NotBuiltYet("BACTriggerCtr::AddFanZhi"); }

void BACTriggerCtr::RemoveFanZhi() { NotBuiltYet("BACTriggerCtr::RemoveFanZhi"); }

std::vector<Shared<IOtherCard>> BACTriggerCtr::GetTriggerIds() const {
    NotBuiltYet("BACTriggerCtr::GetTriggerIds");
    return {};
}

void BACTriggerCtr::UpdateTopCard() { NotBuiltYet("BACTriggerCtr::UpdateTopCard"); }

void BACTriggerCtr::UpdateCardNumInfo() { NotBuiltYet("BACTriggerCtr::UpdateCardNumInfo"); }

void BACTriggerCtr::AddTopCardAnim(const Shared<IOtherCard>&) { NotBuiltYet("BACTriggerCtr::AddTopCardAnim"); }

void BACTriggerCtr::AddTopCardAnim(const Shared<JsonCardModel>&) { NotBuiltYet("BACTriggerCtr::AddTopCardAnim"); }

void BACTriggerCtr::AddTopBuffInfo(const Shared<Buff>&, bool) { NotBuiltYet("BACTriggerCtr::AddTopBuffInfo"); }

void BACTriggerCtr::UpdateTopBuffInfo() { NotBuiltYet("BACTriggerCtr::UpdateTopBuffInfo"); }

void BACTriggerCtr::BuffTrigger(eTimingType, eActorType, const Value&) { NotBuiltYet("BACTriggerCtr::BuffTrigger"); }

void BACTriggerCtr::PetTrigger(eTimingType, eActorType, const Value&) { NotBuiltYet("BACTriggerCtr::PetTrigger"); }

void BACTriggerCtr::ZhenFaTrigger(eTimingType, eActorType, const Value&, const TriggerChain&) {
    NotBuiltYet("BACTriggerCtr::ZhenFaTrigger");
}

void BACTriggerCtr::FanZhiTrigger(eTimingType, eActorType, const Value&, const TriggerChain&) {
    NotBuiltYet("BACTriggerCtr::FanZhiTrigger");
}

bool BACTriggerCtr::IsRemoved(const Shared<Buff>&) const {
    NotBuiltYet("BACTriggerCtr::IsRemoved");
    return {};
}

bool BACTriggerCtr::IsLive(const Shared<Buff>&, int) const {
    NotBuiltYet("BACTriggerCtr::IsLive");
    return {};
}

std::vector<Shared<BattlePetCtr>> BACTriggerCtr::GetLivePets() const {
    NotBuiltYet("BACTriggerCtr::GetLivePets");
    return {};
}

void BACTriggerCtr::AddCopies(const std::vector<Shared<BattleZhenFaCtr>>&) { NotBuiltYet("BACTriggerCtr::AddCopies"); }

}  // namespace selvarn
