#include "client/dreamland/party/DreamPlayerMng.h"

#include <algorithm>

#include "client/battle/CardModel.h"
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
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/KNetName.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/cards/DeckRows.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/goods/TplItem.h"
#include "client/tutorial/KGuideManager.h"

namespace selvarn {
namespace {

constexpr int kWeaponSlots = 3;
constexpr int kDesertFoodPerStep = 2;

/// The cards that `MapAffix::kStartCards` draws from: those of no faction.
constexpr int kStartCardsType = 100;

int GetAffixCount(int type) { return static_cast<int>(DreamMapMng::Instance().GetAffixes().GetMapAffixValue(type)); }

/// Up to `count` different ones.
template <class T>
std::vector<T> Pick(const std::vector<T>& items, int count, const Shared<SeededRandom>& random) {
    std::vector<T> picked;
    if (count < 1 || items.empty()) return picked;
    for (const int index : KTool::RangeIntMore(static_cast<int>(items.size()), count, random)) {
        picked.push_back(items[index]);
    }
    return picked;
}

/// Goods that the tables no longer have could be neither shown nor used. The run goes on without them.
void DropUnknownGoods(CacheDreamlandPlayerData& data) {
    const auto isUnknown = [](const Shared<CacheMapEquip>& piece) {
        return MapEquipGenMng::Instance().GetEquip(piece->suit, piece->pos) != piece->id;
    };
    std::erase_if(data.equips, isUnknown);
    for (const auto& hero : data.heros) std::erase_if(hero->listEquip, isUnknown);
    std::erase_if(data.maps, [](const auto& map) { return !TplItem::GetTpl(map->Tid); });
    for (const int id : data.dicItem.Keys()) {
        if (!TplItem::GetTpl(data.dicItem.At(id)->Tid)) data.dicItem.Remove(id);
    }
}

}  // namespace

DreamPlayerMng::DreamPlayerMng() {
    Init();
    KNetMng::Instance().OpEvent(KNetName::CallBack::SetDreamlandPlayerInfoRes,
                                {this, &DreamPlayerMng::CallBackSavePlayerData}, false);
}

void DreamPlayerMng::Init() {
    listHero.clear();
    listCardInfo.clear();
    dicEquipPage.Clear();
    listWeapon.assign(kWeaponSlots, 0);
}

void DreamPlayerMng::Init(const std::string& name, const std::vector<int>& heroIds, const Shared<DreamInfo>& info) {
    const GamePlayerMng& account = GamePlayerMng::Instance();
    teamIndex = info->TeamIndex;
    Init();
    playerData = MakeShared<CacheDreamlandPlayerData>(account.model->DreamlandAchieve);
    if (info->Id == TplDreamland::DaMo) playerData->cutFoodNum = kDesertFoodPerStep;

    for (const int heroId : heroIds) AddHero(heroId);
    TakeTeamWeapons();
    DealStartingDeck(heroIds);
    for (int number = ToInt(ePlayerProperty::Hp); number <= ToInt(ePlayerProperty::Mp); ++number) {
        const auto property = static_cast<ePlayerProperty>(number);
        ChangeProperty(property, account.talents.GetPlayerExtraInfo(GetHeroFac(), property));
    }
    Numbers().StartHp.value = GetCurHp();
    Numbers().Name = name;
    Numbers().Level.value = 1;
    playerData->UpdateHeroes(*this);

    ExtraSave(*info);
    ExtraMapDeal(info->GetDreamlandSeed());
}

void DreamPlayerMng::TakeTeamWeapons() {
    const GamePlayerMng& account = GamePlayerMng::Instance();
    const Shared<JsonTeamModel> team = account.teams.GetTeam(teamIndex);
    for (std::size_t slot = 0; slot < std::min(listWeapon.size(), team->WeaponIds.size()); ++slot) {
        const Shared<JsonWeaponModel> weapon = account.weapons.GetWeapon(team->WeaponIds[slot]);
        if (!weapon) continue;
        listWeapon[slot] = weapon->GetId();
        ChangeProperty(ePlayerProperty::Gold, weapon->GetProperty(ePlayerProperty::Gold));
        ChangeProperty(ePlayerProperty::Food, weapon->GetProperty(ePlayerProperty::Food));
        weapon->SetWeaponCd(0);
    }
}

void DreamPlayerMng::DealStartingDeck(const std::vector<int>& heroIds) {
    std::vector<int> ids;
    if (KGuideManager::Instance().GetCurProgress() == GuideStage::kFirstRun) {
        ids.assign(KGuideManager::firstFightingCards.begin(), KGuideManager::firstFightingCards.end());
    } else {
        ids = TplOriginDeck::GetTeamDeck(GetHeroFac(), heroIds);
    }
    for (const auto& card : CardLoadMng::Instance().SpawnCard(ids)) OpCard(card);
}

void DreamPlayerMng::ExtraSave(const DreamInfo& info) {
    if (info.extraCard) OpCard(info.extraCard->Restore());
    if (info.extraEquip) AddEquip(MakeShared<EquipModel>(*info.extraEquip), true, false);
    if (info.extraGold < 1) return;
    Numbers().Gold.value += info.extraGold;
    Numbers().extraGold = info.extraGold;
}

void DreamPlayerMng::ExtraMapDeal(std::int64_t seed) {
    const auto random = KTool::GetRandom(seed);
    CardLoadMng& cards = CardLoadMng::Instance();
    std::vector<int> ids;
    for (int left = GetAffixCount(MapAffix::kStartTraps); left > 0; --left)
        ids.push_back(cards.SpawnCardRangeByXianJing());
    for (int left = GetAffixCount(MapAffix::kStartCards); left > 0; --left) {
        ids.push_back(cards.SpawnCardRangeByType(false, random, kStartCardsType, 0));
    }
    for (const auto& card : cards.SpawnCard(ids)) OpCard(card);

    for (const auto& card : Pick(GetAllCards(), GetAffixCount(MapAffix::kStartUpgrades), random))
        card->SetHaveLevel(true);

    const int suitCount = GetAffixCount(MapAffix::kStartSets);
    if (suitCount < 1) return;
    const auto dreamland = DreamMapMng::Instance().Info->DreamlandInfo();
    for (const int suitId : Pick(dreamland->GetSuitsByFaction(GetHeroFac()), suitCount, random)) {
        for (const int itemId : TplSuit::GetEquipments(suitId)) {
            AddEquip(MapEquipGenMng::Instance().SpawnEquip(itemId, seed), true, false);
        }
    }
}

void DreamPlayerMng::Init(const Shared<CacheDreamlandPlayerData>& data) {
    Init();
    if (!data || data->heros.empty()) return;
    DropUnknownGoods(*data);
    for (const Shared<CacheMapHeroInfo>& saved : data->heros) {
        const Shared<GameHeroModel> owned = GamePlayerMng::Instance().heroes.GetHero(saved->id);
        if (!owned) continue;
        const auto hero = MakeShared<DreamHeroModel>(owned);
        hero->SetDreamJsonInfo(*saved);
        OpDreamHero(hero);
    }
    RestoreWeapons(*data);
    for (const auto& piece : data->equips) dicEquipPage.Set(piece->id, MakeShared<EquipModel>(*piece));
    for (const auto& card : data->cards) OpCard(card->Restore());
    playerData = data;
    savedText = ToJsonText(data);
    CheckDead();
}

void DreamPlayerMng::RestoreWeapons(const CacheDreamlandPlayerData& data) {
    for (std::size_t slot = 0; slot < std::min(listWeapon.size(), data.weapons.size()); ++slot) {
        const CacheMapWeapon& saved = *data.weapons[slot];
        const Shared<JsonWeaponModel> weapon = GamePlayerMng::Instance().weapons.GetWeapon(saved.id);
        if (!weapon) continue;
        listWeapon[slot] = saved.id;
        weapon->SetWeaponCd(saved.cd);
    }
}

void DreamPlayerMng::RefreshPlayerRes(const Shared<CacheDreamlandPlayerData>& old,
                                      const Shared<CacheDreamlandPlayerData>& fresh) {
    if (!old || !playerData || !fresh) return;
    for (std::size_t index = 0; index < std::min(old->heros.size(), fresh->heros.size()); ++index) {
        fresh->heros[index]->skillCd = old->heros[index]->skillCd;
    }
    for (std::size_t slot = 0; slot < std::min(old->weapons.size(), fresh->weapons.size()); ++slot) {
        fresh->weapons[slot]->cd = old->weapons[slot]->cd;
    }
    unconfirmedSaves = 0;
    Init(fresh);
}

bool DreamPlayerMng::HasSaved(const Shared<CacheDreamlandPlayerData>& record) const {
    return unconfirmedSaves == 0 && ToJsonText(record) == savedText;
}

void DreamPlayerMng::KeepAfterReconnection() {
    RestoreWeapons(*playerData);
    if (std::exchange(unconfirmedSaves, 0) > 0) SaveDreamlandPlayerJson(true);
}

eFoodType DreamPlayerMng::GetFoodOf(int dreamId) {
    if (dreamId == TplDreamland::HuaShan) return eFoodType::Ice;
    return dreamId == TplDreamland::DaMo ? eFoodType::Water : eFoodType::Meat;
}

void DreamPlayerMng::EnterDream(int dreamId, bool) {
    if (!playerData) return;
    playerData->seeBonfire = dreamId != TplDreamland::GuMu;
    playerData->lookAds = false;
    playerData->foodType = GetFoodOf(dreamId);
    playerData->foodState = 0;
}

void DreamPlayerMng::End() {
    playerData = nullptr;
    unconfirmedSaves = 0;
    listHero.clear();
    listCardInfo.clear();
    dicEquipPage.Clear();
    isShowEquipTanHao = false;
}

void DreamPlayerMng::SaveDreamlandPlayerJson(bool send) {
    if (!playerData) return;
    const std::string text = GetPlayerDataJson();
    GamePlayerMng::Instance().dreamlands.SetDreamlandPlayer(text);
    if (!send) return;
    savedText = text;
    ++unconfirmedSaves;
    KNetMng::Instance().RequireInfo(KNetName::Require::SetDreamlandPlayerInfoReq, Json::Object({{"PlayerInfo", text}}),
                                    true);
}

void DreamPlayerMng::CallBackSavePlayerData(const Json&) { unconfirmedSaves = std::max(unconfirmedSaves - 1, 0); }

std::string DreamPlayerMng::GetPlayerDataJson() {
    if (!playerData) throw Error("there is no run to save");
    return ToJsonText(GetPlayData());
}

Shared<CacheDreamlandPlayerData> DreamPlayerMng::GetPlayData() {
    if (playerData) playerData->UpdateHeroes(*this);
    return playerData;
}

}  // namespace selvarn
