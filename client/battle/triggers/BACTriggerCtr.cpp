/*
 * Holds what lies on one side of the battle, passes timings to it and keeps the screen's strip up
 * to date. Summons and counters are kept by card id, formations in a list that may hold copies.
 * `TriggerInfo` walks each kind in a snapshot but checks that an entry is still held before it
 * reacts, so reactions can change the collections freely. Methods that add or remove something
 * refresh the strip afterwards, except `End`, which only clears.
 */
#include "client/battle/triggers/BACTriggerCtr.h"

#include <algorithm>

#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/IBattleScreen.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/BattleFanZhiCtr.h"
#include "client/battle/triggers/BattlePetCtr.h"
#include "client/battle/triggers/BattleZhenFaCtr.h"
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

void BACTriggerCtr::End() {
    listZhenFa.clear();
    dicFanZhi.Clear();
    // The loop runs over a list of its own, so a summon may change the map while it ends.
    for (const auto& pet : GetPets()) pet->End();
    dicPet.Clear();
}

// Timings. Each kind is walked in a snapshot, because a reaction may add or remove any of them.

void BACTriggerCtr::TriggerInfo(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain) {
    // Each walk takes its snapshot when it starts, so a formation laid by a summon's reaction is
    // already offered this same timing. Summons are not given the chain.
    PetTrigger(timing, source, info);
    ZhenFaTrigger(timing, source, info, chain);
    FanZhiTrigger(timing, source, info, chain);
}

void BACTriggerCtr::PetTrigger(eTimingType timing, eActorType source, const Value& info) {
    for (const int id : dicPet.Keys()) {
        // Looked up again for each id: if the reaction of summon 4 removes summon 7, the entry of
        // 7 is empty and is skipped. The local handle keeps a summon alive while it removes
        // itself.
        const Shared<BattlePetCtr> pet = dicPet.GetOr(id);
        if (pet && pet->TimingTarget() == source) pet->TriggerInfo(timing, info);
    }
}

void BACTriggerCtr::ZhenFaTrigger(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain) {
    for (const auto& formation : GetNewAllZhenFa()) {
        // The snapshot still holds formations that an earlier one has just removed; the second
        // test keeps those from firing.
        if (formation->TimingTarget() == source && Contains(listZhenFa, formation))
            formation->Trigger(timing, info, chain);
    }
}

void BACTriggerCtr::FanZhiTrigger(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain) {
    for (const int id : dicFanZhi.Keys()) {
        // After a reaction has cleared the counters, the remaining ids find nothing and the walk
        // runs out without effect.
        const Shared<BattleFanZhiCtr> counter = dicFanZhi.GetOr(id);
        if (counter && counter->GetActorType() == source) counter->TriggerInfo(timing, info, chain);
    }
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
    // With 3 rounds from the row for this star and 1 extra on the card, a new summon stays 4
    // rounds, and one already alive gets 4 more.
    const int rounds = row->GetRealRound(card->GetStar()) + card->GetZhaoHuanRound();
    // This also reserves the id's place in the order, even when the summon then finds no room.
    if (const Shared<BattlePetCtr> alive = dicPet[row->id]) {
        // The living summon keeps its star, slot and figure; those of the new card are not used.
        alive->AddRoundCount(rounds);
        UpdateTopCard();
    } else if (std::ssize(GetPets()) < TplCardSummon::MaxCount) {
        Summon(card, row, rounds);
    }
}

void BACTriggerCtr::Summon(const Shared<JsonCardModel>& card, const Shared<TplCardSummon>& row, int rounds) {
    const Shared<TplHero> hero = TplHero::GetTpl(row->id);
    // The id's entry stays empty then, which the other methods treat as no summon.
    if (!hero) return;

    const auto pet = MakeShared<BattlePetCtr>();
    Ref<KSkelPeopleCtr> figure;
    if (side->Figures().GetFirstOne()) {  // A side that isn't drawn has no figures for its summons either.
        figure = KSkelMng::Instance().GetPeopleAnimObj(hero, hero->model, {.shadow = true});
        figure->SetClick({pet.Get(), &BattlePetCtr::BtnPetDesc});
    }
    // The slot is chosen before the summon enters the map, because `getSuitPetIndex` looks at the
    // summons that are already there.
    pet->Init(side->IsUser(), figure, card->GetStar(), row, rounds, card->GetHaveLevel(), getSuitPetIndex());
    dicPet.Set(row->id, pet);
    UpdateTopCard();
}

void BACTriggerCtr::RemovePet(int, int id) {
    // Emptied rather than erased to keep its place in the order. An unknown id changes nothing,
    // and the slot number passed first is not needed.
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

int BACTriggerCtr::GetPetCount() const { return static_cast<int>(GetPets().size()); }

int BACTriggerCtr::getSuitPetIndex() const {
    const auto pets = GetPets();
    for (int slot = 0; slot < TplCardSummon::MaxCount; ++slot) {
        // With slots 0 and 2 taken, slot 0 fails the test and slot 1 is returned. A slot is free
        // again as soon as its summon's entry is empty.
        if (std::none_of(pets.begin(), pets.end(), [slot](const auto& pet) { return pet->GetIndex() == slot; }))
            return slot;
    }
    return 0;
}

void BACTriggerCtr::RangeKillPet() {
    const auto pets = GetPets();
    if (pets.empty()) return;
    // Drawn from the live summons, so an empty entry can't be hit.
    pets[KTool::RangeInt(static_cast<int>(pets.size()))]->RemoveSelf();
    UpdateTopCard();
}

void BACTriggerCtr::PetAddRound(int count) {
    for (const auto& pet : GetPets()) pet->AddRoundCount(count);
    // Empty entries count here too, so the strip may be redrawn although no summon is alive.
    if (!dicPet.IsEmpty()) UpdateTopCard();
}

void BACTriggerCtr::AllHeroPlayAnim(eAnimState state) {
    for (const auto& pet : GetPets()) pet->AllHeroPlayAnim(state);
}

void BACTriggerCtr::ResetAnimState() {
    for (const auto& pet : GetPets()) pet->ResetAnimState();
}

std::vector<Shared<BattlePetCtr>> BACTriggerCtr::GetPets() const {
    // A list of its own, in the map's order and not by slot. Its handles keep the summons alive
    // even if the map lets go of them.
    std::vector<Shared<BattlePetCtr>> pets = dicPet.Values();
    std::erase(pets, nullptr);
    return pets;
}

// Formations.

void BACTriggerCtr::AddZhenFa(const Shared<CardModel>& card, const Shared<TplCardFormation>& formation, int num) {
    const auto laid = MakeShared<BattleZhenFaCtr>();
    laid->Init(side->IsUser(), card, formation, num);
    listZhenFa.push_back(laid);
    UpdateTopCard();
    UpdateCardNumInfo();
    // Comes last because the formation may fire at once: by then it is in the list, so
    // `RemoveZhenFa` can find it if it removes itself.
    laid->CheckDeal({});
}

void BACTriggerCtr::RangeCopyZhenFa(int count) {
    const auto originals = GetNoCopyZhenFa();
    if (originals.empty()) return;
    std::vector<Shared<BattleZhenFaCtr>> drawn;
    // The indices belong to `originals`, which doesn't change while the drawn ones are collected.
    for (const int index : KTool::RangeIntMore(static_cast<int>(originals.size()), count))
        drawn.push_back(originals[index]);
    AddCopies(drawn);
}

void BACTriggerCtr::CopyAllZhenFa() {
    const auto originals = GetNoCopyZhenFa();
    if (!originals.empty()) AddCopies(originals);
}

void BACTriggerCtr::AddCopies(const std::vector<Shared<BattleZhenFaCtr>>& originals) {
    // `originals` must not be the side's own list, because adding to that list while walking it
    // would invalidate the loop. Both callers pass a filtered copy.
    for (const auto& original : originals) listZhenFa.push_back(original->Copy());
    UpdateTopCard();
    UpdateCardNumInfo();
}

// The result tells a caller whether this call really took the formation away; the screen is
// refreshed either way.
bool BACTriggerCtr::RemoveZhenFa(const Shared<BattleZhenFaCtr>& formation) {
    // A copy of the handle, which may be an element of the list.
    const bool held = std::erase(listZhenFa, Shared<BattleZhenFaCtr>(formation)) > 0;
    UpdateTopCard();
    UpdateCardNumInfo();
    return held;
}

void BACTriggerCtr::RangeKillZhenFa() {
    if (listZhenFa.empty()) return;
    // Copies can be drawn here as well, unlike in `RangeCopyZhenFa`. The local handle keeps the
    // formation alive while it takes itself off the list.
    const Shared<BattleZhenFaCtr> victim = listZhenFa[KTool::RandomNext({}, 0, static_cast<int>(listZhenFa.size()))];
    victim->RemoveSelf(false);
}

std::vector<Shared<BattleZhenFaCtr>> BACTriggerCtr::GetNoCopyZhenFa() const {
    std::vector<Shared<BattleZhenFaCtr>> originals = listZhenFa;
    std::erase_if(originals, [](const auto& formation) { return formation->IsCopy(); });
    return originals;
}

std::vector<Shared<BattleZhenFaCtr>> BACTriggerCtr::GetNewAllZhenFa() const { return listZhenFa; }

// Refers to the live list, so it must not be walked while formations fire; `GetNewAllZhenFa` is
// for that.
const std::vector<Shared<BattleZhenFaCtr>>& BACTriggerCtr::GetAllZhenFa() const { return listZhenFa; }

int BACTriggerCtr::GetZhenFaCount() const { return static_cast<int>(listZhenFa.size()); }

// Counters.

void BACTriggerCtr::AddFanZhi(const Shared<JsonCardModel>& card) {
    // A second card with the same id is ignored: it neither replaces the counter nor raises its
    // star, and no card flies into the strip.
    if (dicFanZhi.Contains(card->GetTid())) return;
    const auto counter = MakeShared<BattleFanZhiCtr>();
    counter->Init(side->IsUser(), card->GetStar(), TplCardCounter::GetTpl(card->GetTid()));
    dicFanZhi.Add(card->GetTid(), counter);
    AddTopCardAnim(card);
}

void BACTriggerCtr::RemoveFanZhi() {
    dicFanZhi.Clear();
    UpdateTopCard();
}

// The screen.

std::vector<Shared<IOtherCard>> BACTriggerCtr::GetTriggerIds() const {
    // The strip's order differs from the order of reactions, in which summons come first. Only
    // live summons are added, so the strip has no gaps.
    std::vector<Shared<IOtherCard>> cards(listZhenFa.begin(), listZhenFa.end());
    for (const auto& [id, counter] : dicFanZhi) cards.push_back(counter);
    for (const auto& pet : GetPets()) cards.push_back(pet);
    return cards;
}

void BACTriggerCtr::UpdateTopCard() { GetScreen()->UpdateTopBuffCard(side->IsUser()); }

void BACTriggerCtr::UpdateCardNumInfo() { GetScreen()->UpdateCardNumInfo(); }

void BACTriggerCtr::AddTopCardAnim(const Shared<JsonCardModel>& card) {
    GetScreen()->AddTopBuffCardAnim(side->IsUser(), card);
}

}  // namespace selvarn
