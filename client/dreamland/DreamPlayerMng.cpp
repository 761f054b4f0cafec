/*
 * Answers questions about the hero team of a run from three pieces of state: the ordered
 * `listHero`, the item counts in `dicItem` and the script id in `autoCard`. The first hero decides
 * the team's faction and with it the kind of energy, while set counts are summed over the whole
 * team. Several members ask `DreamMapMng` whether a run is on and otherwise return a neutral
 * value, so they can be called outside one.
 */
#include "client/dreamland/DreamPlayerMng.h"

#include "client/core/NotBuiltYet.h"
#include "client/dreamland/DreamHeroModel.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/heroes/TplHero.h"

namespace selvarn {

Shared<CacheDreamlandPlayerData> DreamPlayerMng::GetPlayData() {
    NotBuiltYet("DreamPlayerMng::GetPlayData");
    return {};
}

void DreamPlayerMng::RefreshPlayerRes(const Shared<CacheDreamlandPlayerData>&,
                                      const Shared<CacheDreamlandPlayerData>&) {
    NotBuiltYet("DreamPlayerMng::RefreshPlayerRes");
}

bool DreamPlayerMng::IsMp(const std::vector<int>& heroIds) {
    // The first id is the main hero's. An empty list gives null rather than reading a front that
    // is not there.
    const Shared<TplHero> mainHero = heroIds.empty() ? nullptr : TplHero::GetTpl(heroIds.front());
    // Without a main hero, or without a row for him, the answer is false. Works from ids alone, so
    // unlike `GetIsMpFaction` it needs no team in `listHero`.
    return mainHero && mainHero->faction == eHeroFaction::QiZong;
}

Shared<CardModel> DreamPlayerMng::HaveCard(int) const {
    NotBuiltYet("DreamPlayerMng::HaveCard");
    return {};
}

int DreamPlayerMng::GetFightingCount() const {
    // The guard keeps calls from outside a run silent; they get 0.
    if (DreamMapMng::Instance().OnDreaming()) NotBuiltYet("DreamPlayerMng::GetFightingCount");
    return 0;
}

eFoodType DreamPlayerMng::GetFoodType() const {
    NotBuiltYet("DreamPlayerMng::GetFoodType");
    return eFoodType::Meat;
}

int DreamPlayerMng::GetFoodState() const {
    if (DreamMapMng::Instance().OnDreaming()) NotBuiltYet("DreamPlayerMng::GetFoodState");
    return 0;
}

int DreamPlayerMng::GetExtraBuffStack() const {
    if (DreamMapMng::Instance().OnDreaming()) NotBuiltYet("DreamPlayerMng::GetExtraBuffStack");
    return 0;
}

eMapEventEffectType DreamPlayerMng::GetAltarEffect() const {
    if (DreamMapMng::Instance().OnDreaming()) NotBuiltYet("DreamPlayerMng::GetAltarEffect");
    return eMapEventEffectType::None;
}

eHeroFaction DreamPlayerMng::GetHeroFac() const {
    // Follows the order of `listHero`: putting another hero first changes the faction, and the
    // energy that `GetIsMpFaction` reports.
    return listHero.empty() ? eHeroFaction::None : listHero.front()->GetTplHero()->faction;
}

bool DreamPlayerMng::GetIsMpFaction() const { return GetHeroFac() == eHeroFaction::QiZong; }

int DreamPlayerMng::GetMaxHp() const {
    NotBuiltYet("DreamPlayerMng::GetMaxHp");
    return 0;
}

int DreamPlayerMng::GetStartHp() const {
    NotBuiltYet("DreamPlayerMng::GetStartHp");
    return 0;
}

std::vector<Shared<JsonItemModel>> DreamPlayerMng::GetAllBag() const {
    NotBuiltYet("DreamPlayerMng::GetAllBag");
    return {};
}

Shared<EquipModel> DreamPlayerMng::GetEquip(int) const {
    NotBuiltYet("DreamPlayerMng::GetEquip");
    return nullptr;
}

int DreamPlayerMng::HaveSuitCount(int) const {
    NotBuiltYet("DreamPlayerMng::HaveSuitCount");
    return 0;
}

// Hands out the member itself, so a caller that adds, removes or reorders heroes changes the run's
// team.
std::vector<Shared<DreamHeroModel>>& DreamPlayerMng::GetHeroes() { return listHero; }

std::map<int, std::vector<Shared<EquipModel>>> DreamPlayerMng::GetHeroEquipped() const {
    std::map<int, std::vector<Shared<EquipModel>>> worn;
    for (int index = 0; index < std::ssize(listHero); ++index) {
        // Heroes without equipment get no key, so the keys can have gaps: if only the first and
        // third wear something, they are 0 and 2. Look a place up with `find`, not by counting
        // entries.
        if (auto pieces = listHero[index]->GetEquips(); !pieces.empty()) worn[index] = std::move(pieces);
    }
    return worn;
}

int DreamPlayerMng::EquipSuitCount(int suitId) const {
    int count = 0;
    // Adds up the heroes' own counts, so two pieces on one hero and one on another make 3.
    for (const auto& hero : listHero) count += hero->GetSuitCount(suitId);
    return count;
}

bool DreamPlayerMng::HaveEquipSuit(int suitId) const {
    const int count = EquipSuitCount(suitId);
    // The tests run from left to right: nothing worn is never a full set, and the size is asked
    // only for a set that has a row. With a size of 4, three worn pieces give false, four or more
    // give true.
    return count > 0 && TplSuit::GetTpl(suitId) && count >= TplSuit::GetSuitCount(suitId);
}

void DreamPlayerMng::EnterBattle() {
    if (DreamMapMng::Instance().OnDreaming()) NotBuiltYet("DreamPlayerMng::EnterBattle");
}

void DreamPlayerMng::RecordPlayCard(const Shared<JsonCardModel>&) {
    if (DreamMapMng::Instance().OnDreaming()) NotBuiltYet("DreamPlayerMng::RecordPlayCard");
}

void DreamPlayerMng::SetDead() { NotBuiltYet("DreamPlayerMng::SetDead"); }

void DreamPlayerMng::AddExp(int) { NotBuiltYet("DreamPlayerMng::AddExp"); }

std::vector<Shared<CardModel>> DreamPlayerMng::GetAllCards() const {
    NotBuiltYet("DreamPlayerMng::GetAllCards");
    return {};
}

void DreamPlayerMng::AddCard(const Shared<CardModel>&) { NotBuiltYet("DreamPlayerMng::AddCard"); }

void DreamPlayerMng::RemoveCard(const Shared<CardModel>&) { NotBuiltYet("DreamPlayerMng::RemoveCard"); }

void DreamPlayerMng::SetCurHp(int) {
    if (DreamMapMng::Instance().OnDreaming()) NotBuiltYet("DreamPlayerMng::SetCurHp");
}

// Reading does not reset it; the script stays until `SetAutoCard` is given another, or 0.
int DreamPlayerMng::GetAutoCard() const { return autoCard; }

void DreamPlayerMng::SetAutoCard(int scriptId) { autoCard = scriptId; }

// Tests for the key, not the count, and so relies on used-up items being erased. Code that writes
// to the public `dicItem` must leave no entry at zero.
bool DreamPlayerMng::HaveDreamItem(int itemId) const { return dicItem.contains(itemId); }

void DreamPlayerMng::RemoveDreamItem(int itemId) {
    const auto found = dicItem.find(itemId);
    // Takes one off and erases the entry once none is left: 2 becomes 1 and stays, 1 becomes 0 and
    // goes. An unknown id changes nothing, as the first test keeps the end iterator from being
    // read.
    if (found != dicItem.end() && --found->second < 1) dicItem.erase(found);
}

bool DreamPlayerMng::ChangeCurHp(int) {
    NotBuiltYet("DreamPlayerMng::ChangeCurHp");
    return false;
}

void DreamPlayerMng::CheckDead() { NotBuiltYet("DreamPlayerMng::CheckDead"); }

void DreamPlayerMng::SetAltarEffect(eMapEventEffectType) { NotBuiltYet("DreamPlayerMng::SetAltarEffect"); }

void DreamPlayerMng::OpRuChangJuan(bool) { NotBuiltYet("DreamPlayerMng::OpRuChangJuan"); }

bool DreamPlayerMng::ShowedHeTong() const {
    NotBuiltYet("DreamPlayerMng::ShowedHeTong");
    return false;
}

void DreamPlayerMng::SetShowHeTong() { NotBuiltYet("DreamPlayerMng::SetShowHeTong"); }

}  // namespace selvarn
