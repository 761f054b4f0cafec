/*
 * Runs the party of a dreamland run from its start or restoration to its end. A new run adds the
 * heroes, then their weapons, deck, talents and extras; a restored one fills the same parts from a
 * saved record. The parts hold the live state, and playerData is the record, brought up to date by
 * UpdateHeroes before it is turned into text. Saves that are sent count in unconfirmedSaves until
 * they are answered, and savedText keeps the last text sent or loaded for HasSaved to compare.
 */
#include "client/dreamland/party/DreamPlayerMng.h"

#include <algorithm>

#include "client/battle/CardModel.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/dreamland/run/RunEnd.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/KNetName.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/KLangeage.h"
#include "client/tables/cards/DeckRows.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/messages/KMoveInfoMng.h"

namespace selvarn {
namespace {

constexpr int kDesertFoodPerStep = 2;

/// The cards that `MapAffix::kStartCards` draws from: those of no faction.
constexpr int kStartCardsType = 100;

// The cast drops any fraction. A result below 1 makes the callers here deal nothing.
int GetAffixCount(int type) { return static_cast<int>(DreamMapMng::Instance().GetAffixes().GetMapAffixValue(type)); }

/// Up to `count` different ones.
template <class T>
std::vector<T> Pick(const std::vector<T>& items, int count, const Shared<SeededRandom>& random) {
    std::vector<T> picked;
    // Returning here also leaves `random` untouched, so an absent affix does not shift the draws
    // that come after it.
    if (count < 1 || items.empty()) return picked;
    for (const int index : KTool::RangeIntMore(static_cast<int>(items.size()), count, random)) {
        picked.push_back(items[index]);
    }
    return picked;
}

/// Goods that the tables no longer have could be neither shown nor used. The run goes on without them.
void DropUnknownGoods(CacheDreamlandPlayerData& data) {
    // A piece must still be the one that the tables give for its set and slot; one whose id has
    // moved elsewhere is dropped too.
    const auto isUnknown = [](const Shared<CacheMapEquip>& piece) {
        return MapEquipGenMng::Instance().GetEquip(piece->suit, piece->pos) != piece->id;
    };
    std::erase_if(data.equips, isUnknown);
    for (const auto& hero : data.heros) std::erase_if(hero->listEquip, isUnknown);
    std::erase_if(data.maps, [](const auto& map) { return !TplItem::GetTpl(map->Tid); });
    // Walks the keys rather than the map itself, because the loop removes entries.
    for (const int id : data.dicItem.Keys()) {
        if (!TplItem::GetTpl(data.dicItem.At(id)->Tid)) data.dicItem.Remove(id);
    }
    const Shared<MapTaskModel>& contract = data.hetongInfo;
    // One known reward is enough to keep the contract; it goes only when neither its card nor its
    // item is found.
    if (contract && !TplCard::GetTpl(contract->cardId) && !TplItem::GetTpl(contract->equipId))
        data.hetongInfo = nullptr;
}

}  // namespace

DreamPlayerMng::DreamPlayerMng() {
    KNetMng::Instance().OpEvent(KNetName::CallBack::SetDreamlandPlayerInfoRes,
                                {this, &DreamPlayerMng::CallBackSavePlayerData}, false);
}

// Beginning.

void DreamPlayerMng::Init() {
    // Empties these four parts only. The record, savedText and the count of unconfirmed saves stay
    // as they are for the caller to replace.
    heroes.Clear();
    deck.Clear();
    equipment.Clear();
    weapons.Clear();
}

void DreamPlayerMng::Init(const std::string& name, const std::vector<int>& heroIds, const Shared<DreamInfo>& info) {
    const GamePlayerMng& account = GamePlayerMng::Instance();
    Init();
    // The record has to exist before the steps below, which write to its baseInfo.
    playerData = MakeShared<CacheDreamlandPlayerData>(account.model->DreamlandAchieve);
    if (info->Id == TplDreamland::DaMo) playerData->cutFoodNum = kDesertFoodPerStep;

    // The heroes come first because the deck, the talents and the affix sets all ask for the
    // team's faction.
    for (const int heroId : heroIds) AddHero(heroId);
    TakeTeamWeapons(info->TeamIndex);
    DealStartingDeck(heroIds);
    // Goes through the enum by number with both ends included, so whatever is numbered between Hp
    // and Mp gets its talent bonus as well.
    for (int number = ToInt(ePlayerProperty::Hp); number <= ToInt(ePlayerProperty::Mp); ++number) {
        const auto property = static_cast<ePlayerProperty>(number);
        ChangeProperty(property, account.talents.GetPlayerExtraInfo(heroes.GetHeroFac(), property));
    }
    CachePlayerBase& base = *playerData->baseInfo;
    // Read after the loop, so that the Hp from talents is part of the starting value.
    base.StartHp.value = numbers.GetCurHp();
    base.Name = name;
    base.Level.value = 1;
    playerData->UpdateHeroes(*this);

    ExtraSave(*info);
    ExtraMapDeal(info->GetDreamlandSeed());
}

void DreamPlayerMng::TakeTeamWeapons(int teamIndex) {
    const std::vector<int>& weaponIds = GamePlayerMng::Instance().teams.GetTeam(teamIndex)->WeaponIds;
    for (std::size_t slot = 0; slot < weaponIds.size(); ++slot) {
        const Shared<JsonWeaponModel> weapon = weapons.Take(slot, weaponIds[slot], 0);
        // A slot without a weapon is skipped but still counted, so the weapons after it keep their
        // own slots.
        if (!weapon) continue;
        ChangeProperty(ePlayerProperty::Gold, weapon->GetProperty(ePlayerProperty::Gold));
        ChangeProperty(ePlayerProperty::Food, weapon->GetProperty(ePlayerProperty::Food));
    }
}

void DreamPlayerMng::DealStartingDeck(const std::vector<int>& heroIds) {
    std::vector<int> ids;
    // At this tutorial stage the deck is fixed, and the chosen heroes have no say in it.
    if (KGuideManager::Instance().GetCurProgress() == GuideStage::kFirstRun) {
        ids.assign(KGuideManager::firstFightingCards.begin(), KGuideManager::firstFightingCards.end());
    } else {
        ids = TplOriginDeck::GetTeamDeck(heroes.GetHeroFac(), heroIds);
    }
    for (const auto& card : CardLoadMng::Instance().SpawnCard(ids)) deck.OpCard(card);
}

void DreamPlayerMng::ExtraSave(const DreamInfo& info) {
    if (info.extraCard) deck.OpCard(info.extraCard->Restore());
    if (info.extraEquip) equipment.AddEquip(MakeShared<EquipModel>(*info.extraEquip));
    if (info.extraGold < 1) return;
    // The sum is added to the gold but also noted by itself: with 100 gold and 30 extra, Gold
    // becomes 130 and extraGold 30.
    playerData->baseInfo->Gold.value += info.extraGold;
    playerData->baseInfo->extraGold = info.extraGold;
}

void DreamPlayerMng::ExtraMapDeal(std::int64_t seed) {
    // The start cards, the upgrades and the sets share this generator in that order. Adding or
    // moving a draw changes what a given seed yields in the later steps.
    const auto random = KTool::GetRandom(seed);
    CardLoadMng& cards = CardLoadMng::Instance();
    std::vector<int> ids;
    for (int left = GetAffixCount(MapAffix::kStartTraps); left > 0; --left)
        ids.push_back(cards.SpawnCardRangeByXianJing());
    for (int left = GetAffixCount(MapAffix::kStartCards); left > 0; --left) {
        ids.push_back(cards.SpawnCardRangeByType(false, random, kStartCardsType, 0));
    }
    for (const auto& card : cards.SpawnCard(ids)) deck.OpCard(card);

    // Runs after the affix cards have joined the deck, so that those can be upgraded too.
    for (const auto& card : Pick(deck.GetAllCards(), GetAffixCount(MapAffix::kStartUpgrades), random))
        card->SetHaveLevel(true);

    const int suitCount = GetAffixCount(MapAffix::kStartSets);
    if (suitCount < 1) return;
    const auto dreamland = DreamMapMng::Instance().Info->DreamlandInfo();
    // A chosen set is given whole: two sets of five pieces would add ten. The pieces are spawned
    // from the seed itself, not from the shared generator.
    for (const int suitId : Pick(dreamland->GetSuitsByFaction(heroes.GetHeroFac()), suitCount, random)) {
        for (const int itemId : TplSuit::GetEquipments(suitId)) {
            equipment.AddEquip(MapEquipGenMng::Instance().SpawnEquip(itemId, seed));
        }
    }
}

void DreamPlayerMng::Init(const Shared<CacheDreamlandPlayerData>& data) {
    Init();
    // A record without heroes counts as no run. The parts have been emptied by then and stay so.
    if (!data || data->heros.empty()) return;
    // Has to precede the Restore calls, which would otherwise read the unknown goods into the live
    // parts.
    DropUnknownGoods(*data);
    heroes.Restore(*data);
    weapons.Restore(*data);
    equipment.Restore(*data);
    deck.Restore(*data);
    playerData = data;
    // Taken after the unknown goods are gone and before CheckDead can change anything, so it
    // describes the record just as it was loaded.
    savedText = ToJsonText(data);
    // Comes last because it does nothing without playerData, and because it may end the run.
    CheckDead();
}

void DreamPlayerMng::RefreshPlayerRes(const Shared<CacheDreamlandPlayerData>& old,
                                      const Shared<CacheDreamlandPlayerData>& fresh) {
    if (!old || !playerData || !fresh) return;
    // Cooldowns are carried over by position, not by id, so both records must list the heroes in
    // the same order. If the old one has three and the fresh one four, the fourth keeps its own;
    // the weapons below follow the same rule.
    for (std::size_t index = 0; index < std::min(old->heros.size(), fresh->heros.size()); ++index) {
        fresh->heros[index]->skillCd = old->heros[index]->skillCd;
    }
    for (std::size_t slot = 0; slot < std::min(old->weapons.size(), fresh->weapons.size()); ++slot) {
        fresh->weapons[slot]->cd = old->weapons[slot]->cd;
    }
    // The fresh record replaces the local state, so saves still waiting for an answer no longer
    // matter.
    unconfirmedSaves = 0;
    Init(fresh);
}

bool DreamPlayerMng::HasSaved(const Shared<CacheDreamlandPlayerData>& record) const {
    // An unanswered save gives false even when the texts are equal.
    return unconfirmedSaves == 0 && ToJsonText(record) == savedText;
}

void DreamPlayerMng::KeepAfterReconnection() {
    weapons.Restore(*playerData);
    // However many saves were unanswered, one with the current state replaces them. The count is
    // zeroed before saving adds to it: 3 becomes 0, then 1.
    if (std::exchange(unconfirmedSaves, 0) > 0) SaveDreamlandPlayerJson();
}

void DreamPlayerMng::EnterDream(int dreamId) {
    if (!playerData) return;
    playerData->seeBonfire = dreamId != TplDreamland::GuMu;
    playerData->lookAds = false;
    playerData->foodType = PartySupplies::GetFoodOf(dreamId);
    playerData->foodState = 0;
}

void DreamPlayerMng::End() {
    // With no record, SaveDreamlandPlayerJson, SetDead, CheckDead and EnterDream return at once,
    // while GetPlayerDataJson throws.
    playerData = nullptr;
    unconfirmedSaves = 0;
    heroes.Clear();
    deck.Clear();
    equipment.Clear();
    equipment.CancelEquipTanHao();
}

// Saving.

void DreamPlayerMng::SaveDreamlandPlayerJson(bool send) {
    if (!playerData) return;
    const std::string text = GetPlayerDataJson();
    GamePlayerMng::Instance().dreamlands.SetDreamlandPlayer(text);
    // Without sending, only the account's local copy changes; savedText stays, so HasSaved goes on
    // comparing with the last text sent or loaded.
    if (!send) return;
    savedText = text;
    ++unconfirmedSaves;
    KNetMng::Instance().RequireInfo(KNetName::Require::SetDreamlandPlayerInfoReq, Json::Object({{"PlayerInfo", text}}),
                                    true);
}

// Stops at 0, since an answer can still arrive after RefreshPlayerRes or End has reset the count.
void DreamPlayerMng::CallBackSavePlayerData(const Json&) { unconfirmedSaves = std::max(unconfirmedSaves - 1, 0); }

std::string DreamPlayerMng::GetPlayerDataJson() {
    if (!playerData) throw Error("there is no run to save");
    return ToJsonText(GetPlayData());
}

Shared<CacheDreamlandPlayerData> DreamPlayerMng::GetPlayData() {
    // Brings the record up to date first. The caller gets the shared record itself, not a copy, or
    // null when there is no run.
    if (playerData) playerData->UpdateHeroes(*this);
    return playerData;
}

// What concerns several topics.

std::string DreamPlayerMng::GetName() const { return playerData ? playerData->baseInfo->Name : ""; }

Shared<GameHeroModel> DreamPlayerMng::AddHero(int heroId) {
    const Shared<GameHeroModel> owned = GamePlayerMng::Instance().heroes.GetHero(heroId);
    if (!owned) return nullptr;
    // The run works with this copy, but the method returns the account's hero, or null if the
    // account does not have him.
    const auto hero = MakeShared<DreamHeroModel>(owned);
    heroes.OpDreamHero(hero);
    ChangeProperty(ePlayerProperty::Gold, hero->GetPlayerProperty(ePlayerProperty::Gold, false));
    ChangeProperty(ePlayerProperty::Food, hero->GetPlayerProperty(ePlayerProperty::Food, false));
    heroes.ChangeCharacter(1, hero->GetTplHero()->char1);
    heroes.ChangeCharacter(2, hero->GetTplHero()->char2);
    return owned;
}

bool DreamPlayerMng::ChangeProperty(ePlayerProperty property, int change) {
    switch (property) {
        case ePlayerProperty::Hp:
            numbers.ChangeUserHp(change);
            return true;
        case ePlayerProperty::Ap:
            numbers.ChangeUserAp(change);
            return true;
        case ePlayerProperty::Atk:
            numbers.ChangeUserAtk(change);
            return true;
        case ePlayerProperty::Def:
            numbers.ChangeUserDef(change);
            return true;
        case ePlayerProperty::Mp:
            numbers.ChangeUserMp(change);
            return true;
        case ePlayerProperty::Food: {
            const bool changed = supplies.ChangeFood(change);
            // Checked after the change whether or not it went through; the result still tells only
            // about the change.
            supplies.CheckFoodType();
            return changed;
        }
        case ePlayerProperty::Gold:
            return supplies.ChangeGold(change);
        default:
            // A property without a case changes nothing and still reports success.
            return true;
    }
}

void DreamPlayerMng::EnterBattle() {
    heroes.CutSkillCutCd(1);
    weapons.CutWeaponCd();
}

void DreamPlayerMng::SetDead() {
    if (!playerData) return;
    // This empties the Hp and saves, but does not end the run. CheckDead does that, for instance
    // when the saved record is next restored.
    numbers.LoseAllHp();
    SaveDreamlandPlayerJson();
}

void DreamPlayerMng::CheckDead() {
    if (!playerData) return;
    // The item is looked for before death is settled. It restores full Hp and is used up, so each
    // one revives the party once, and the check below then returns.
    if (numbers.GetCurHp() < 1 && bag.HaveDreamItem(TplItem::shiziJia)) {
        numbers.FullHp();
        bag.RemoveDreamItem(TplItem::shiziJia);
        KEventSingleton::RunEvent(ePlayerProperty::Hp);
    }
    if (numbers.GetCurHp() > 0) return;
    numbers.LoseAllHp();
    // Reached only when no Hp is left after the chance of revival, so the run ends as lost.
    DreamMapMng::Instance().GetEnd().EndDreamGame({.isWon = false});
    KMoveInfoMng::Instance().ShowInfo(KLangeage::GetStr(KLangeage::Common_HeroDead));
}

}  // namespace selvarn
