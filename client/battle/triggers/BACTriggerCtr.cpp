#include "client/battle/triggers/BACTriggerCtr.h"

#include <algorithm>

#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/IBattleScreen.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/BattleFanZhiCtr.h"
#include "client/battle/triggers/BattlePetCtr.h"
#include "client/battle/triggers/BattleZhenFaCtr.h"
#include "client/battle/triggers/BuffType.h"
#include "client/battle/triggers/TimingInfo.h"
#include "client/battle/triggers/buffs/DamageBuffs.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/tables/cards/BoardCardRows.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

Ref<IBattleScreen> GetScreen() { return DreamBattleMng::Instance().UICtr(); }

}  // namespace

void BACTriggerCtr::Init(bool left) {
    isLeft = left;
    End();
}

void BACTriggerCtr::End() {
    listZhenFa.clear();
    dicFanZhi.Clear();
    listBuff.clear();
    listRemoveBuff.clear();
    for (const auto& pet : GetLivePets()) pet->End();
    dicPet.Clear();
}

Ref<BattleActorCtr> BACTriggerCtr::GetActor() const { return DreamBattleMng::Instance().GetActorCtr(isLeft); }

// Timings. Each kind is walked in a snapshot, because a reaction may add or remove any of them.

void BACTriggerCtr::TriggerInfo(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain) {
    BuffTrigger(timing, source, info);
    PetTrigger(timing, source, info);
    ZhenFaTrigger(timing, source, info, chain);
    FanZhiTrigger(timing, source, info, chain);
}

void BACTriggerCtr::BuffTrigger(eTimingType timing, eActorType source, const Value& info) {
    if (listBuff.empty()) return;
    if (buffLock) return OfferToBuffs(timing, source, info);

    buffLock = true;
    try {
        OfferToBuffs(timing, source, info);
    } catch (...) {
        buffLock = false;
        throw;
    }
    buffLock = false;
    for (const auto& removed : listRemoveBuff) std::erase(listBuff, removed);
    listRemoveBuff.clear();
}

void BACTriggerCtr::OfferToBuffs(eTimingType timing, eActorType source, const Value& info) {
    const auto forEach = [this](const auto& step) {
        for (const auto& buff : std::vector(listBuff)) {
            if (Holds(buff)) step(*buff);
        }
    };
    const bool own = source == eActorType::Self;
    const bool isSelf = source != eActorType::Other;

    switch (timing) {
        case eTimingType::RoundStart:
            if (own) forEach([](Buff& buff) { buff.StartRound(); });
            break;
        case eTimingType::RoundEndFont:
            if (own) forEach([](Buff& buff) { buff.EndRound(); });
            break;
        case eTimingType::AddHandCard:
            if (own) forEach([drawn = TimingInfo::CardOf(info)](Buff& buff) { buff.AddHandCard(drawn); });
            break;
        case eTimingType::PlayCardStart:
        case eTimingType::PlayCardEnd:
            forEach([&, played = TimingInfo::CardOf(info)](Buff& buff) {
                buff.PlayCard(played, isSelf, timing == eTimingType::PlayCardStart);
            });
            break;
        case eTimingType::DealTriggerCondition: {
            const auto condition = static_cast<eTriggerCondition>(KTool::TranToInt(info));
            forEach([&](Buff& buff) { buff.DealTriggerCondition(condition, isSelf); });
            break;
        }
        default:
            break;
    }
}

void BACTriggerCtr::PetTrigger(eTimingType timing, eActorType source, const Value& info) {
    for (const int id : dicPet.Keys()) {
        const Shared<BattlePetCtr> pet = dicPet.GetOr(id);
        if (pet && pet->TimingTarget() == source) pet->TriggerInfo(timing, info);
    }
}

void BACTriggerCtr::ZhenFaTrigger(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain) {
    for (const auto& formation : GetNewAllZhenFa()) {
        if (formation->TimingTarget() == source && Contains(listZhenFa, formation))
            formation->Trigger(timing, info, chain);
    }
}

void BACTriggerCtr::FanZhiTrigger(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain) {
    for (const int id : dicFanZhi.Keys()) {
        const Shared<BattleFanZhiCtr> counter = dicFanZhi.GetOr(id);
        if (counter && counter->GetActorType() == source) counter->TriggerInfo(timing, info, chain);
    }
}

// Buffs.

void BACTriggerCtr::AddBuff(const Shared<Buff>& buff, const TriggerChain& chain) {
    GetActor()->Trigger(eTimingType::GetBuff, eActorType::Self, buff, true, chain);
    for (const auto& held : GetBuffs(buff->GetBuffType())) {
        if (!held->CanAdd(buff)) continue;
        held->AddBuff(buff);
        AddTopBuffInfo(buff, false);
        return;
    }
    listBuff.push_back(buff);
    AddTopBuffInfo(buff, true);
}

void BACTriggerCtr::RemoveBuff(const Shared<Buff>& buff) {
    listRemoveBuff.push_back(buff);
    UpdateTopBuffInfo();
}

bool BACTriggerCtr::RemoveBuff(int type, int count) {
    const auto buffs = GetBuffs(type);
    for (const auto& buff : buffs) buff->CutStackCount(count);
    return !buffs.empty();
}

void BACTriggerCtr::DealBuff(int type, int count) {
    for (const auto& buff : GetBuffs(type)) buff->DealBuff(count);
}

void BACTriggerCtr::ClearInfo() {
    listRemoveBuff.insert(listRemoveBuff.end(), listBuff.begin(), listBuff.end());
    listBuff.clear();
    UpdateTopBuffInfo();
}

std::vector<Shared<Buff>> BACTriggerCtr::GetBuffs(int type) const {
    std::vector<Shared<Buff>> buffs;
    for (const auto& buff : listBuff) {
        if (IsLive(buff, type)) buffs.push_back(buff);
    }
    return buffs;
}

int BACTriggerCtr::GetBuffStack(int type) const {
    for (const auto& buff : listBuff) {
        if (IsLive(buff, type)) return buff->GetStack(BattleActorCtr::kPeek);
    }
    return 0;
}

bool BACTriggerCtr::IsHaveBuff(int type) const { return GetBuffStack(type) != 0; }

float BACTriggerCtr::GetBuffNowValue(int type, int mode) {
    float sum = 0;
    for (const auto& buff : GetBuffs(type)) sum += buff->GetNowValue(mode);
    return sum;
}

eHurtType BACTriggerCtr::GetHurtChangeBuff(bool calcul) {
    const auto buffs = GetBuffs(BuffType::kHurtChange);
    return buffs.empty() ? eHurtType::None : buffs.back().As<Buff5>()->GetHurtType(calcul);
}

bool BACTriggerCtr::Holds(const Shared<Buff>& buff) const {
    return Contains(listBuff, buff) && !Contains(listRemoveBuff, buff);
}

bool BACTriggerCtr::IsLive(const Shared<Buff>& buff, int type) const {
    return (type == kAnyBuff || buff->GetBuffType() == type) && buff->GetStack(BattleActorCtr::kPeek) != 0 &&
           Holds(buff);
}

// Summons.

void BACTriggerCtr::AddPet(int tid, int star, bool haveLevel) {
    const Shared<CardModel> card = CardLoadMng::Instance().SpawnCard(tid);
    if (!card) return;
    card->SetStar(std::min(star, TplCard::MaxStar));
    card->SetHaveLevel(haveLevel);
    AddPet(card);
}

void BACTriggerCtr::AddPet(const Shared<JsonCardModel>& card) {
    const Shared<TplCardSummon> row = card ? TplCardSummon::GetTpl(card->GetTid()) : nullptr;
    if (!row) return;
    const int rounds = row->GetRealRound(card->GetStar()) + card->GetZhaoHuanRound();
    // This also reserves the id's place in the order, even when the summon then finds no room.
    if (const Shared<BattlePetCtr> alive = dicPet[row->id]) {
        alive->AddRoundCount(rounds);
        UpdateTopCard();
    } else if (std::ssize(GetLivePets()) < TplCardSummon::MaxCount) {
        Summon(card, row, rounds);
    }
}

void BACTriggerCtr::Summon(const Shared<JsonCardModel>& card, const Shared<TplCardSummon>& row, int rounds) {
    const Shared<TplHero> hero = TplHero::GetTpl(row->id);
    if (!hero) return;

    const auto pet = MakeShared<BattlePetCtr>();
    Ref<KSkelPeopleCtr> figure;
    if (GetActor()->GetFirstOne()) {  // A side that isn't drawn has no figures for its summons either.
        figure = KSkelMng::Instance().GetPeopleAnimObj(hero, hero->model, {.shadow = true});
        figure->SetClick({pet.Get(), &BattlePetCtr::BtnPetDesc});
    }
    pet->Init(isLeft, figure, card->GetStar(), row, rounds, card->GetHaveLevel(), getSuitPetIndex());
    dicPet.Set(row->id, pet);
    AddTopCardAnim(Shared<IOtherCard>(pet));
}

void BACTriggerCtr::RemovePet(int, int id) {
    if (Shared<BattlePetCtr>* entry = dicPet.Find(id)) *entry = nullptr;
    UpdateTopCard();
}

std::vector<int> BACTriggerCtr::getPetList() const {
    std::vector<int> ids;
    for (const auto& [id, pet] : dicPet) {
        if (pet) ids.push_back(id);
    }
    return ids;
}

int BACTriggerCtr::getSuitPetIndex() const {
    const auto pets = GetLivePets();
    for (int slot = 0; slot < TplCardSummon::MaxCount; ++slot) {
        if (std::none_of(pets.begin(), pets.end(), [slot](const auto& pet) { return pet->GetIndex() == slot; }))
            return slot;
    }
    return 0;
}

void BACTriggerCtr::RangeKillPet() {
    const auto pets = GetLivePets();
    if (pets.empty()) return;
    pets[KTool::RangeInt(static_cast<int>(pets.size()))]->RemoveSelf();
    UpdateTopCard();
}

void BACTriggerCtr::PetAddRound(int count) {
    for (const auto& pet : GetLivePets()) pet->AddRoundCount(count);
    if (!dicPet.IsEmpty()) UpdateTopCard();
}

void BACTriggerCtr::AllHeroPlayAnim(eAnimState state) {
    for (const auto& pet : GetLivePets()) pet->AllHeroPlayAnim(state);
}

void BACTriggerCtr::ResetAnimState() {
    for (const auto& pet : GetLivePets()) pet->ResetAnimState();
}

std::vector<Shared<BattlePetCtr>> BACTriggerCtr::GetLivePets() const {
    std::vector<Shared<BattlePetCtr>> pets = dicPet.Values();
    std::erase(pets, nullptr);
    return pets;
}

// Formations.

void BACTriggerCtr::AddZhenFa(const Shared<CardModel>& card, const Shared<TplCardFormation>& formation, int num) {
    const auto laid = MakeShared<BattleZhenFaCtr>();
    laid->Init(isLeft, card, formation, num);
    listZhenFa.push_back(laid);
    UpdateTopCard();
    UpdateCardNumInfo();
    laid->CheckDeal({});
}

void BACTriggerCtr::RangeCopyZhenFa(int count) {
    const auto originals = GetNoCopyZhenFa();
    if (originals.empty()) return;
    std::vector<Shared<BattleZhenFaCtr>> drawn;
    for (const int index : KTool::RangeIntMore(static_cast<int>(originals.size()), count))
        drawn.push_back(originals[index]);
    AddCopies(drawn);
}

void BACTriggerCtr::CopyAllZhenFa() {
    const auto originals = GetNoCopyZhenFa();
    if (!originals.empty()) AddCopies(originals);
}

void BACTriggerCtr::AddCopies(const std::vector<Shared<BattleZhenFaCtr>>& originals) {
    for (const auto& original : originals) listZhenFa.push_back(original->Copy());
    UpdateTopCard();
    UpdateCardNumInfo();
}

bool BACTriggerCtr::RemoveZhenFa(const Shared<BattleZhenFaCtr>& formation) {
    // A copy of the handle, which may be an element of the list.
    const bool held = std::erase(listZhenFa, Shared<BattleZhenFaCtr>(formation)) > 0;
    UpdateTopCard();
    UpdateCardNumInfo();
    return held;
}

void BACTriggerCtr::RangeKillZhenFa() {
    if (listZhenFa.empty()) return;
    const Shared<BattleZhenFaCtr> victim = listZhenFa[KTool::RandomNext({}, 0, static_cast<int>(listZhenFa.size()))];
    victim->RemoveSelf(false);
}

std::vector<Shared<BattleZhenFaCtr>> BACTriggerCtr::GetNoCopyZhenFa() const {
    std::vector<Shared<BattleZhenFaCtr>> originals = listZhenFa;
    std::erase_if(originals, [](const auto& formation) { return formation->IsCopy(); });
    return originals;
}

std::vector<Shared<BattleZhenFaCtr>> BACTriggerCtr::GetNewAllZhenFa() const { return listZhenFa; }

const std::vector<Shared<BattleZhenFaCtr>>& BACTriggerCtr::GetAllZhenFa() const { return listZhenFa; }

// Counters.

void BACTriggerCtr::AddFanZhi(const Shared<JsonCardModel>& card) {
    if (dicFanZhi.Contains(card->GetTid())) return;
    const auto counter = MakeShared<BattleFanZhiCtr>();
    counter->Init(isLeft, card->GetStar(), TplCardCounter::GetTpl(card->GetTid()));
    dicFanZhi.Add(card->GetTid(), counter);
    AddTopCardAnim(card);
}

void BACTriggerCtr::RemoveFanZhi() {
    dicFanZhi.Clear();
    UpdateTopCard();
}

// The screen.

std::vector<Shared<IOtherCard>> BACTriggerCtr::GetTriggerIds() const {
    std::vector<Shared<IOtherCard>> cards(listZhenFa.begin(), listZhenFa.end());
    for (const auto& [id, counter] : dicFanZhi) cards.push_back(counter);
    for (const auto& pet : GetLivePets()) cards.push_back(pet);
    return cards;
}

void BACTriggerCtr::UpdateTopCard() { GetScreen()->UpdateTopBuffCard(isLeft); }

void BACTriggerCtr::UpdateCardNumInfo() { GetScreen()->UpdateCardNumInfo(); }

void BACTriggerCtr::AddTopCardAnim(const Shared<IOtherCard>&) { UpdateTopCard(); }

void BACTriggerCtr::AddTopCardAnim(const Shared<JsonCardModel>& card) { GetScreen()->AddTopBuffCardAnim(isLeft, card); }

void BACTriggerCtr::AddTopBuffInfo(const Shared<Buff>& buff, bool real) {
    GetScreen()->AddTopBuffInfo(isLeft, buff, real);
}

void BACTriggerCtr::UpdateTopBuffInfo() { GetScreen()->UpdateTopBuffInfo(isLeft); }

}  // namespace selvarn
