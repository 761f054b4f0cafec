/*
 * Keeps a hero's equipment, card and cooldown for the length of a run. The constructors take the
 * starting card from the base class, and from then on the card methods look at dreamCard alone.
 * Equipment is held by slot, one piece in each, and feeds the set checks and the property sums.
 * GetDreamJsonInfo and SetDreamJsonInfo carry this state to and from the saved run.
 */
#include "client/dreamland/party/DreamHeroModel.h"

#include <algorithm>
#include <utility>

#include "client/battle/CardModel.h"
#include "client/battle/SkillModel.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/net/records/HeroRecords.h"

namespace selvarn {

// The account's record is copied, so that the run's hero has a record object of his own.
DreamHeroModel::DreamHeroModel(const Shared<GameHeroModel>& hero)
    : GameHeroModel(MakeShared<JsonHeroModel>(*hero->GetJosnModel())) {
    InitCard();
}

DreamHeroModel::DreamHeroModel(Shared<TplHero> row) : GameHeroModel(std::move(row)) { InitCard(); }

void DreamHeroModel::InitCard() {
    // The call is qualified because the override would return dreamCard, which is still empty
    // here. The faction is that of the team as it stands now; in AddHero this hero has not joined
    // it yet.
    const Shared<CardModel> card = GameHeroModel::GetCard(DreamPlayerMng::Instance().heroes.GetIsMpFaction());
    if (card && card->Tid > 0) dreamCard = MakeShared<CardModel>(*card);
}

bool DreamHeroModel::IsExiseEquip(eEquipPos slot) const { return dicEquip.Contains(slot); }

bool DreamHeroModel::IsExiseEquip(const Shared<EquipModel>& piece) const {
    return std::ranges::any_of(dicEquip, [&piece](const auto& worn) { return worn.second->Same(piece); });
}

Shared<EquipModel> DreamHeroModel::GetEquip(eEquipPos slot) const { return dicEquip.GetOr(slot); }

Shared<EquipModel> DreamHeroModel::GetEquip(int itemId) const {
    for (const auto& [slot, piece] : dicEquip) {
        if (piece->Tid == itemId) return piece;
    }
    return nullptr;
}

std::vector<Shared<EquipModel>> DreamHeroModel::GetEquips() const { return dicEquip.Values(); }

Shared<EquipModel> DreamHeroModel::DressEquip(const Shared<EquipModel>& piece) {
    // Puts the new piece in and hands back the old one in one step; a slot that was empty gives
    // null.
    return std::exchange(dicEquip[piece->GetPosType()], piece);
}

Shared<EquipModel> DreamHeroModel::DisDressEquip(eEquipPos slot) {
    // Fetched before the removal, so that the returned pointer keeps the piece alive.
    Shared<EquipModel> piece = GetEquip(slot);
    dicEquip.Remove(slot);
    return piece;
}

void DreamHeroModel::DisDressEquip(const Shared<EquipModel>& piece) { DisDressEquip(piece->GetPosType()); }

int DreamHeroModel::GetSuitCount(int suitId) const {
    int count = 0;
    for (const auto& [slot, piece] : dicEquip) count += piece->suit == suitId ? 1 : 0;
    return count;
}

bool DreamHeroModel::HaveSuitOne() const { return AreOneSuit(eEquipPos::Helmet, eEquipPos::Ornament); }

bool DreamHeroModel::HaveSuitTwo() const {
    return AreOneSuit(eEquipPos::Cloth, eEquipPos::Glove) && AreOneSuit(eEquipPos::Cloth, eEquipPos::Shoes);
}

bool DreamHeroModel::AreOneSuit(eEquipPos first, eEquipPos second) const {
    // Both slots are checked first, since an empty one has no piece whose set could be read.
    return IsExiseEquip(first) && IsExiseEquip(second) && GetEquip(first)->suit == GetEquip(second)->suit;
}

int DreamHeroModel::GetAddInfo(ePlayerProperty property) const {
    int sum = GameHeroModel::GetAddInfo(property);
    for (const auto& [slot, piece] : dicEquip) sum += piece->GetPlayerProperty(property);
    return sum;
}

Shared<CardModel> DreamHeroModel::GetCard(bool) { return dreamCard; }

// Without the null check, a null card would match a hero who has lost his.
bool DreamHeroModel::IsHaveCard(const Shared<CardModel>& card) const { return card && card == dreamCard; }

void DreamHeroModel::RemoveCard(const Shared<CardModel>&) { dreamCard = nullptr; }

Shared<CacheMapHeroInfo> DreamHeroModel::GetDreamJsonInfo() const {
    const auto info = MakeShared<CacheMapHeroInfo>();
    info->id = GetId();
    info->skillCd = skill->GetCurCd();
    for (const auto& [slot, piece] : dicEquip) info->listEquip.push_back(MakeShared<CacheMapEquip>(*piece));
    if (dreamCard) info->card = MakeShared<CacheMapCard>(*dreamCard);
    return info;
}

void DreamHeroModel::SetDreamJsonInfo(const CacheMapHeroInfo& info) {
    skill->SetCurCd(info.skillCd);
    // Nothing is undressed first, so this suits a hero without equipment. If two saved pieces
    // share a slot, the later one stays.
    for (const auto& piece : info.listEquip) DressEquip(MakeShared<EquipModel>(*piece));
    // Replaces the card from InitCard even with null, so a card lost during the run stays lost
    // after loading.
    dreamCard = info.card ? info.card->Restore() : nullptr;
}

}  // namespace selvarn
