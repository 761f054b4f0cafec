// The equipment of `DreamPlayerMng`. A piece is either in the bag or on one hero.

#include <algorithm>
#include <span>

#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/i18n/I18n.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/messages/KMoveInfoMng.h"

namespace selvarn {
namespace {

constexpr std::array kPairSlots = {eEquipPos::Helmet, eEquipPos::Ornament};
constexpr std::array kTrioSlots = {eEquipPos::Cloth, eEquipPos::Glove, eEquipPos::Shoes};

void Announce(std::string_view name, std::string_view news) {
    KMoveInfoMng::Instance().ShowInfo(KExtend::ChangeStrColor(name, ColorConst::GreenLow) + I18n::GetText(news));
}

bool Complete(int pieces, int suitId) {
    return pieces > 0 && TplSuit::GetTpl(suitId) && pieces >= TplSuit::GetSuitCount(suitId);
}

/// Set by set: the one with the most pieces first, and of two alike the one with the higher id.
DreamPlayerMng::Pieces SortForDressing(DreamPlayerMng::Pieces pieces) {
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

bool DreamPlayerMng::AddEquip(const Shared<EquipModel>& piece, bool autoEquip, bool sound) {
    if (!piece || !playerData) return false;
    if (sound) KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_get_Good);
    const Shared<EquipModel> owned = GetEquip(piece->Tid);
    if (owned) {
        if (owned->UpgradeLevel()) Announce(owned->GetGoodName(), " 等级+1");
    } else if (autoEquip && IsAutoEquip()) {
        const bool hadSuit = HaveSuit(piece->suit);
        CheckAddEquip(piece);
        if (!hadSuit && HaveSuit(piece->suit)) Announce(piece->GetSuitName(), "套装已集齐");
    } else {
        dicEquipPage.Set(piece->Tid, piece);
    }
    UpdateUserInfo();
    return bool(owned);
}

void DreamPlayerMng::CheckAddEquip(const Shared<EquipModel>& piece) {
    if (!piece || !playerData) return;
    if (!FindWithFreeSlot(listHero, piece->GetPosType())) isShowEquipTanHao = true;
    dicEquipPage.Set(piece->Tid, piece);
    UndressIncompleteSets();
    for (const Shared<EquipModel>& spare : SortForDressing(dicEquipPage.Values())) {
        const Shared<DreamHeroModel> hero = FindWithFreeSlot(listHero, spare->GetPosType());
        if (!hero) continue;
        hero->DressEquip(spare);
        dicEquipPage.Remove(spare->Tid);
    }
    CheckDeadEquipChange();
}

void DreamPlayerMng::UndressIncompleteSets() {
    const auto undress = [this](DreamHeroModel& hero, std::span<const eEquipPos> slots) {
        for (const eEquipPos slot : slots) {
            if (const auto piece = hero.DisDressEquip(slot)) dicEquipPage.Set(piece->Tid, piece);
        }
    };
    for (const auto& hero : listHero) {
        if (!hero->HaveSuitOne()) undress(*hero, kPairSlots);
        if (!hero->HaveSuitTwo()) undress(*hero, kTrioSlots);
    }
}

void DreamPlayerMng::RemoveEquip(const Shared<EquipModel>& piece) {
    if (!piece) return;
    if (!dicEquipPage.Remove(piece->Tid)) {
        for (const auto& hero : listHero) {
            if (hero->IsExiseEquip(piece)) hero->DisDressEquip(piece);
        }
    }
    UpdateUserInfo();
}

Shared<EquipModel> DreamPlayerMng::GetEquip(int itemId) const {
    if (const auto spare = dicEquipPage.GetOr(itemId)) return spare;
    for (const auto& hero : listHero) {
        if (const auto worn = hero->GetEquip(itemId)) return worn;
    }
    return nullptr;
}

DreamPlayerMng::Pieces DreamPlayerMng::GetAllEquip(bool onlyUpgradable) const {
    Pieces pieces = dicEquipPage.Values();
    for (const auto& hero : listHero) {
        for (const auto& worn : hero->GetEquips()) pieces.push_back(worn);
    }
    if (onlyUpgradable) std::erase_if(pieces, [](const auto& piece) { return piece->IsMaxLevel(); });
    return pieces;
}

OrderedMap<int, Shared<EquipModel>> DreamPlayerMng::GetEquipments() const {
    OrderedMap<int, Shared<EquipModel>> pieces;
    for (const auto& piece : GetAllEquip(false)) pieces.Set(piece->Tid, piece);
    return pieces;
}

std::vector<int> DreamPlayerMng::GetAllEquipIds() const { return GetEquipments().Keys(); }

std::map<int, DreamPlayerMng::Pieces> DreamPlayerMng::GetHeroEquipped() const {
    std::map<int, Pieces> worn;
    for (int index = 0; index < GetHeroLength(); ++index) {
        if (auto pieces = listHero[index]->GetEquips(); !pieces.empty()) worn[index] = std::move(pieces);
    }
    return worn;
}

int DreamPlayerMng::EquipSuitCount(int suitId) const {
    int count = 0;
    for (const auto& hero : listHero) count += hero->GetSuitCount(suitId);
    return count;
}

bool DreamPlayerMng::HaveEquipSuit(int suitId) const { return Complete(EquipSuitCount(suitId), suitId); }

int DreamPlayerMng::HaveSuitCount(int suitId) const {
    int count = EquipSuitCount(suitId);
    for (const auto& [id, piece] : dicEquipPage) count += piece->suit == suitId ? 1 : 0;
    return count;
}

bool DreamPlayerMng::HaveSuit(int suitId) const { return Complete(HaveSuitCount(suitId), suitId); }

bool DreamPlayerMng::IsAutoEquip() const { return !playerData || playerData->autoChangeEquip; }

void DreamPlayerMng::OpAutoEquip(bool on) {
    if (playerData) playerData->autoChangeEquip = on;
}

bool DreamPlayerMng::GetIsShowEquipTanHao() const { return isShowEquipTanHao; }

void DreamPlayerMng::CancelEquipTanHao() { isShowEquipTanHao = false; }

}  // namespace selvarn
