/*
 * Takes in equipment, spreads it over the heroes and counts sets. A piece lies either in the page
 * of spare ones, keyed by item id, or on a hero, and queries for what is owned look in both. A new
 * arrival raises the level of an owned piece, is dressed along with the other spares, or is put
 * into the page; the team's numbers are refreshed afterwards. `Restore` and `Save` handle the
 * spare pieces only.
 */
#include "client/dreamland/party/PartyEquipment.h"

#include <algorithm>
#include <array>
#include <functional>
#include <span>

#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/PartyHeroes.h"
#include "client/dreamland/party/PartyNumbers.h"
#include "client/i18n/I18n.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/messages/KMoveInfoMng.h"

namespace selvarn {
namespace {

// The two groups are kept or taken off as a whole: `HaveSuitOne` decides for this pair,
// `HaveSuitTwo` for the three below.
constexpr std::array kPairSlots = {eEquipPos::Helmet, eEquipPos::Ornament};
constexpr std::array kTrioSlots = {eEquipPos::Cloth, eEquipPos::Glove, eEquipPos::Shoes};

void Announce(std::string_view name, std::string_view news) {
    KMoveInfoMng::Instance().ShowInfo(KExtend::ChangeStrColor(name, ColorConst::GreenLow) + I18n::GetText(news));
}

bool Complete(int pieces, int suitId) {
    // The first test keeps a set whose required count is 0 from passing as complete without a
    // piece.
    return pieces > 0 && TplSuit::GetTpl(suitId) && pieces >= TplSuit::GetSuitCount(suitId);
}

/// Set by set: the one with the most pieces first, and of two alike the one with the higher id.
PartyEquipment::Pieces SortForDressing(PartyEquipment::Pieces pieces) {
    // Counts only the pieces handed in, not those still worn. Spare pieces of the sets 4, 2, 2 and
    // 9 come out as 2, 2, 9, 4.
    std::map<int, int> counts;
    for (const auto& piece : pieces) ++counts[piece->suit];
    std::ranges::stable_sort(pieces, std::greater(), [&counts](const Shared<EquipModel>& piece) {
        return std::pair(counts.at(piece->suit), piece->suit);
    });
    return pieces;
}

Shared<DreamHeroModel> FindWithFreeSlot(const std::vector<Shared<DreamHeroModel>>& heroes, eEquipPos slot) {
    const auto found = std::ranges::find_if(heroes, [slot](const auto& hero) { return !hero->IsExiseEquip(slot); });
    return found == heroes.end() ? nullptr : *found;
}

}  // namespace

PartyEquipment::PartyEquipment(const Shared<CacheDreamlandPlayerData>& record, const PartyHeroes& heroes,
                               PartyNumbers& numbers)
    : playerData(record), heroes(heroes), numbers(numbers) {}

void PartyEquipment::Clear() { dicEquipPage.Clear(); }

void PartyEquipment::Restore(const CacheDreamlandPlayerData& saved) {
    for (const auto& piece : saved.equips) dicEquipPage.Set(piece->id, MakeShared<EquipModel>(*piece));
}

void PartyEquipment::Save(CacheDreamlandPlayerData& record) const {
    record.equips.clear();
    for (const auto& [id, piece] : dicEquipPage) record.equips.push_back(MakeShared<CacheMapEquip>(*piece));
}

// True means that the kind was owned before, even if that piece was at its highest level and
// gained nothing. The new piece itself is then dropped.
bool PartyEquipment::AddEquip(const Shared<EquipModel>& piece, EquipArrival arrival) {
    if (!piece || !playerData) return false;
    if (arrival.heard) KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_get_Good);
    const Shared<EquipModel> owned = GetEquip(piece->Tid);
    if (owned) {
        if (owned->UpgradeLevel()) Announce(owned->GetGoodName(), " 等级+1");
    } else if (arrival.worn && IsAutoEquip()) {
        // Asked before the piece goes in, so the news appears only when this piece completes the
        // set, not for each later arrival.
        const bool hadSuit = HaveSuit(piece->suit);
        CheckAddEquip(piece);
        if (!hadSuit && HaveSuit(piece->suit)) Announce(piece->GetSuitName(), "套装已集齐");
    } else {
        dicEquipPage.Set(piece->Tid, piece);
    }
    numbers.UpdateUserInfo();
    return bool(owned);
}

void PartyEquipment::CheckAddEquip(const Shared<EquipModel>& piece) {
    if (!piece || !playerData) return;
    // Has to be asked before the undressing below, which may free that slot again. The mark stays
    // until `CancelEquipTanHao`.
    if (!FindWithFreeSlot(heroes.GetHeroes(), piece->GetPosType())) isShowEquipTanHao = true;
    // The new piece enters the page first, so that it is sorted and dressed on equal terms with
    // the old ones.
    dicEquipPage.Set(piece->Tid, piece);
    UndressIncompleteSets();
    // Runs over a sorted copy, so taking pieces out of the page does not disturb the loop. Each
    // goes to the first hero in team order whose slot is free; one that finds none stays spare.
    for (const Shared<EquipModel>& spare : SortForDressing(dicEquipPage.Values())) {
        const Shared<DreamHeroModel> hero = FindWithFreeSlot(heroes.GetHeroes(), spare->GetPosType());
        if (!hero) continue;
        hero->DressEquip(spare);
        dicEquipPage.Remove(spare->Tid);
    }
    // Comes after the last piece is back on, so that the check does not meet a half-dressed team.
    numbers.CheckDeadEquipChange();
}

// A hero may keep one group and lose the other. Empty slots give no piece and are passed over.
void PartyEquipment::UndressIncompleteSets() {
    const auto undress = [this](DreamHeroModel& hero, std::span<const eEquipPos> slots) {
        for (const eEquipPos slot : slots) {
            if (const auto piece = hero.DisDressEquip(slot)) dicEquipPage.Set(piece->Tid, piece);
        }
    };
    for (const auto& hero : heroes.GetHeroes()) {
        if (!hero->HaveSuitOne()) undress(*hero, kPairSlots);
        if (!hero->HaveSuitTwo()) undress(*hero, kTrioSlots);
    }
}

void PartyEquipment::RemoveEquip(const Shared<EquipModel>& piece) {
    if (!piece) return;
    // The page is searched by item id, the heroes for the piece itself, and only if the page had
    // none.
    if (!dicEquipPage.Remove(piece->Tid)) {
        for (const auto& hero : heroes.GetHeroes()) {
            if (hero->IsExiseEquip(piece)) hero->DisDressEquip(piece);
        }
    }
    numbers.UpdateUserInfo();
}

Shared<EquipModel> PartyEquipment::GetEquip(int itemId) const {
    if (const auto spare = dicEquipPage.GetOr(itemId)) return spare;
    for (const auto& hero : heroes.GetHeroes()) {
        if (const auto worn = hero->GetEquip(itemId)) return worn;
    }
    return nullptr;
}

PartyEquipment::Pieces PartyEquipment::GetSpare() const { return dicEquipPage.Values(); }

PartyEquipment::Pieces PartyEquipment::GetAllEquip() const {
    Pieces pieces = GetSpare();
    for (const auto& hero : heroes.GetHeroes()) {
        for (const auto& worn : hero->GetEquips()) pieces.push_back(worn);
    }
    return pieces;
}

PartyEquipment::Pieces PartyEquipment::GetUpgradable() const {
    Pieces pieces = GetAllEquip();
    std::erase_if(pieces, [](const auto& piece) { return piece->IsMaxLevel(); });
    return pieces;
}

OrderedMap<int, Shared<EquipModel>> PartyEquipment::GetEquipments() const {
    OrderedMap<int, Shared<EquipModel>> pieces;
    for (const auto& piece : GetAllEquip()) pieces.Set(piece->Tid, piece);
    return pieces;
}

std::vector<int> PartyEquipment::GetAllEquipIds() const { return GetEquipments().Keys(); }

// Keyed by the place in the team. Heroes who wear nothing have no entry.
std::map<int, PartyEquipment::Pieces> PartyEquipment::GetHeroEquipped() const {
    std::map<int, Pieces> worn;
    for (int index = 0; index < heroes.GetHeroLength(); ++index) {
        if (auto pieces = heroes.GetHero(index)->GetEquips(); !pieces.empty()) worn[index] = std::move(pieces);
    }
    return worn;
}

// Adds up the whole team, so a set may be split among heroes: two pieces on one and one on another
// make 3.
int PartyEquipment::EquipSuitCount(int suitId) const {
    int count = 0;
    for (const auto& hero : heroes.GetHeroes()) count += hero->GetSuitCount(suitId);
    return count;
}

bool PartyEquipment::HaveEquipSuit(int suitId) const { return Complete(EquipSuitCount(suitId), suitId); }

// Worn and spare together. With two worn and one spare of a set of three, `HaveSuit` is true while
// `HaveEquipSuit` is still false.
int PartyEquipment::HaveSuitCount(int suitId) const {
    int count = EquipSuitCount(suitId);
    for (const auto& [id, piece] : dicEquipPage) count += piece->suit == suitId ? 1 : 0;
    return count;
}

bool PartyEquipment::HaveSuit(int suitId) const { return Complete(HaveSuitCount(suitId), suitId); }

// Unlike the other queries, this one answers true without a run.
bool PartyEquipment::IsAutoEquip() const { return !playerData || playerData->autoChangeEquip; }

void PartyEquipment::OpAutoEquip(bool on) {
    if (playerData) playerData->autoChangeEquip = on;
}

bool PartyEquipment::GetIsShowEquipTanHao() const { return isShowEquipTanHao; }

void PartyEquipment::CancelEquipTanHao() { isShowEquipTanHao = false; }

}  // namespace selvarn
