#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "client/tables/DreamEnums.h"
#include "client/tables/HeroEnums.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CacheDreamlandPlayerData;
class CachePlayerBase;
class CardModel;
class DreamHeroModel;
class DreamInfo;
class EquipModel;
class GameHeroModel;
class Json;
class JsonCardModel;
class JsonItemModel;
class JsonMapModel;
class JsonWeaponModel;
class MapBattteInfo;
class MapTaskModel;
class SkillModel;
class TplExp;
enum class ePowerArea;

/// The hero team while a dreamland run is in progress: its heroes, numbers, possessions and history. All numbers live
/// in the saved record itself, so saving is only writing that out. Nothing here shows a change: `DreamMapMng` does.
///
/// Without a run, queries answer 0, false or none, and writers do nothing, unless they say otherwise.
/// Each section after the first has its own source file in `party/`.
class DreamPlayerMng : public Singleton<DreamPlayerMng> {
public:
    using Cards = std::vector<Shared<CardModel>>;
    using Pieces = std::vector<Shared<EquipModel>>;

    /// The cards that the player's side draws for each new hand.
    static constexpr int maxHandCount = 5;
    /// What one point of rage is worth in inner energy.
    static constexpr int MpIsApPower = 4;
    /// The most of either energy that a side can hold in a battle.
    static constexpr int LanMaxValue = 999999;

    // ---- Beginning, saving and ending ----

    /// Empties the team, the deck, the bag and the weapon slots.
    void Init();
    /// A new run of those of the heroes whom the player owns. `DreamMapMng::Info` must be set, for its affixes.
    void Init(const std::string& name, const std::vector<int>& heroIds, const Shared<DreamInfo>& info);
    /// Continues a saved run, whose record becomes the live one. A record without heroes leaves the team empty.
    /// A team that was saved dead is revived, or ends the run.
    void Init(const Shared<CacheDreamlandPlayerData>& data);
    /// Takes over the server's copy after a reconnection, but keeps the cooldowns of the old state.
    void RefreshPlayerRes(const Shared<CacheDreamlandPlayerData>& old, const Shared<CacheDreamlandPlayerData>& fresh);
    /// Whether the server has confirmed every save, and that record of its is the last of them.
    bool HasSaved(const Shared<CacheDreamlandPlayerData>& record) const;
    /// In place of `RefreshPlayerRes`: goes on as it is with the account's new record, and repeats a save that is lost.
    void KeepAfterReconnection();
    /// Resets what lasts for one floor.
    void EnterDream(int dreamId, bool nextFloor);
    void End();

    /// Writes the record into the account, and with `send` to the server as well.
    void SaveDreamlandPlayerJson(bool send);
    void CallBackSavePlayerData(const Json& reply);
    /// Throws without a run.
    std::string GetPlayerDataJson();
    /// The live record, brought up to date.
    Shared<CacheDreamlandPlayerData> GetPlayData();

    // ---- Heroes and weapons ----

    /// By his place in the team; none beyond its end.
    Shared<DreamHeroModel> GetHero(int index) const;
    /// The team itself, in its order.
    std::vector<Shared<DreamHeroModel>>& GetHeroes();
    int GetHeroLength() const;
    std::vector<int> GetHeroIds() const;
    Shared<DreamHeroModel> GetHeroById(int heroId) const;
    bool HaveHeroById(int heroId) const;
    /// He joins, with his gold, food and character. Gives the account's hero; none for one who is not owned.
    Shared<GameHeroModel> AddHero(int heroId);
    /// Appends him, and nothing more.
    void OpDreamHero(const Shared<DreamHeroModel>& hero);
    /// That of the team's main hero.
    eHeroFaction GetHeroFac() const;
    /// Whether the team's cards are paid with inner energy rather than rage.
    bool GetIsMpFaction() const;
    /// Whether a team of these heroes pays with inner energy, as it does under a QiZong main hero.
    static bool IsMp(const std::vector<int>& heroIds);
    /// The player's.
    std::string GetName() const;
    /// One for each hero.
    std::vector<Shared<SkillModel>> GetSkills() const;
    void CutSkillCutCd(int battles);
    /// Lowers the cooldowns of the heroes' skills and of the weapons by one battle.
    void EnterBattle();

    /// The three slots: a weapon's id, or 0.
    const std::vector<int>& GetWeapons() const;
    bool HaveWeapon(eWeaponType type) const;
    /// The account's record, which holds its cooldown; none unless the run carries it.
    Shared<JsonWeaponModel> GetWeapon(eWeaponType type) const;
    void CutWeaponCd(int battles = 1);

    // ---- Numbers ----

    // The run's own value, plus those of its heroes with their equipment, and of its weapons.
    int GetMaxHp() const;
    int GetAtk() const;
    int GetDef() const;
    int GetAp() const;
    int GetMp() const;
    /// Whichever of the last two the team pays with.
    int GetPower() const;

    /// Health is kept as a loss below the maximum, so it rises and falls with that.
    int GetCurHp() const;
    void SetCurHp(int hp);
    /// A negative loss heals. True when the maximum has cut that short.
    bool ChangeCurHp(int loss);
    /// Gives the health that was missing, as a negative number.
    int FullHp();
    /// The maximum that the run began with.
    int GetStartHp() const;
    /// Saves the run with no health left.
    void SetDead();
    /// Without health left, spends a reviving charm or else ends the run.
    void CheckDead();
    /// Changing equipment never kills: it leaves 1 health.
    void CheckDeadEquipChange();

    /// False only when there is too little food or gold. `Hp` is the maximum. It raises no event.
    bool ChangeProperty(ePlayerProperty property, int change);
    // The run's own values, which stay at 0 or above.
    void ChangeUserHp(int change);
    void ChangeUserAp(int change);
    void ChangeUserAtk(int change);
    void ChangeUserDef(int change);
    void ChangeUserMp(int change);
    /// Raises the events of those five.
    void UpdateUserInfo();

    /// Takes nothing when there is too little.
    bool ChangeFood(int change);
    /// Brings `GetFoodState` up to date.
    void CheckFoodType();
    /// A negative amount is ignored.
    void SetCurFood(int food);
    /// The sign of `amount` does not count, nor does it in `EnoughGold`.
    bool EnoughFood(int amount) const;
    int GetFood() const;
    /// What the runs of that dreamland eat.
    static eFoodType GetFoodOf(int dreamId);
    eFoodType GetFoodType() const;
    /// The name of that kind.
    std::string GetFoodDesc() const;
    /// 1 while the team is starving, else 0.
    int GetFoodState() const;
    void OpFoodState(int state);
    /// The food that a step costs.
    int GetCutFood() const;
    /// Adds to it, or with `set` replaces it.
    void OpFoodCutNum(int amount, bool set);

    /// Takes nothing when there is too little.
    bool ChangeGold(int change);
    bool EnoughGold(int amount) const;
    int GetGold() const;

    int GetLevel() const;
    /// The row of the level.
    Shared<TplExp> GetCurExp() const;
    /// The experience gathered, and what the next level takes.
    std::array<int, 2> GetExp() const;
    /// True when a new level is due, which `UpgradeLevel` then takes.
    bool AddExp(int exp);
    void UpgradeLevel();

    // ---- Cards and items ----

    /// Appends it to the deck.
    void OpCard(const Shared<CardModel>& card);
    /// The same for a card that was gained on the way: it counts for the score, and some weapons act on it.
    void AddCard(const Shared<CardModel>& card);
    /// That very card, from the deck or from its hero.
    void RemoveCard(const Shared<JsonCardModel>& card);
    /// The deck's first card of that id, or else a hero's, or none.
    Shared<CardModel> HaveCard(int cardId) const;
    /// The deck's first card of that id, and those of the heroes.
    Cards GetCards(int cardId) const;
    /// The heroes' own cards; none in the tutorial's first run.
    Cards GetHeroCards() const;
    /// Those and the deck, by falling quality and then by id.
    Cards GetAllCards() const;
    bool HaveNoUpgradeCard() const;

    void AddDreamItem(int itemId, int count);
    void AddDreamItem(const std::vector<Shared<JsonItemModel>>& items, const std::vector<Shared<JsonMapModel>>& maps);
    bool HaveDreamItem(int itemId) const;
    /// Takes one out of the bag.
    void RemoveDreamItem(int itemId);
    Shared<JsonItemModel> GetItem(int itemId) const;
    /// The spare equipment, the items and the treasure maps.
    std::vector<Shared<JsonItemModel>> GetAllBag() const;

    // ---- Equipment ----

    /// The run holds one piece of each kind. True when it had this kind, whose piece has risen a level instead.
    bool AddEquip(const Shared<EquipModel>& piece, bool autoEquip, bool sound);
    /// Adds it, and dresses the team anew so that it wears whole sets where it can.
    void CheckAddEquip(const Shared<EquipModel>& piece);
    /// The piece of that kind, from the bag or from its hero.
    void RemoveEquip(const Shared<EquipModel>& piece);
    /// The piece of that item id, in the bag or on a hero; none when the run has none.
    Shared<EquipModel> GetEquip(int itemId) const;
    /// The bag's pieces, then the worn ones.
    Pieces GetAllEquip(bool onlyUpgradable) const;
    /// All of them, by their item id.
    OrderedMap<int, Shared<EquipModel>> GetEquipments() const;
    std::vector<int> GetAllEquipIds() const;
    /// The worn pieces by the hero's place in the team, for those who wear any.
    std::map<int, Pieces> GetHeroEquipped() const;
    /// The pieces of a set that the team wears, and whether they complete it.
    int EquipSuitCount(int suitId) const;
    bool HaveEquipSuit(int suitId) const;
    /// The same, with those in the bag.
    int HaveSuitCount(int suitId) const;
    bool HaveSuit(int suitId) const;
    /// Whether new pieces are put on by themselves; true without a run.
    bool IsAutoEquip() const;
    void OpAutoEquip(bool on);
    /// The mark on the bag: a new piece has found its slot taken on every hero.
    bool GetIsShowEquipTanHao() const;
    void CancelEquipTanHao();

    // ---- History and switches ----

    void DefeatNpc(const Shared<MapBattteInfo>& battle);
    /// Tells the server that the account has met this boss, unless it knows.
    void DefeatBoss(int bossId);
    /// Whether it has. Both need no run.
    bool SeedBoss(int npcId) const;
    void OpenDreamlandEvent(int floor, eMapEventType kind);
    /// How many of the opened events were fights.
    int GetFightingCount() const;
    /// The opened events of each floor.
    std::vector<int> GetMapItemOpenedCount() const;
    /// Draws one of the `count` stories that an event of that kind has, from 0. None comes twice while others are left.
    int DrawStory(eMapEventType kind, int count);
    void RecordPlayCard(const Shared<JsonCardModel>& card);

    /// The team has two values of character, `which` 1 and 2, that decide what encounters a hero offers it.
    void ChangeCharacter(int which, int value, bool set);
    int GetChar1() const;
    int GetChar2() const;
    /// Whether they meet that event's conditions; false for an event without a row.
    bool CharSuit(int eventId) const;

    // The contract, "HeTong".
    void AddTask(const Shared<MapTaskModel>& task);
    Shared<MapTaskModel> GetHeTong() const;
    void FinishHeTong();
    /// Whether a floor of this run has had the contract's event.
    bool ShowedHeTong() const;
    void SetShowHeTong();

    /// The altar's blessing, and whether it lasts for the floor or for the run.
    void SetAltarEffect(eMapEventEffectType effect);
    void SetAltarEffect(ePowerArea area);
    eMapEventEffectType GetAltarEffect() const;
    ePowerArea GetAltarArea() const;

    /// Whether this floor's bonfire has been found. Only the tomb needs one: elsewhere, and without a run, true.
    bool GetBonfire() const;
    void OpBonfire(bool seen);
    /// Whether this floor's advert has been watched.
    bool IsLookAds() const;
    void OpIsLookAds(bool taken);
    /// Whether the run has bought a shop's ticket.
    bool BuyRuChangJuan() const;
    void OpRuChangJuan(bool taken);
    /// The effect script that the next battle opens with, or 0.
    int GetAutoCard() const;
    void SetAutoCard(int scriptId);
    /// The stacks that every burn and freeze gains in this run.
    int GetExtraBuffStack() const;
    void OpExtraBuff(int stacks, bool set);

private:
    friend Singleton;
    friend CacheDreamlandPlayerData;
    DreamPlayerMng();

    void TakeTeamWeapons();
    void DealStartingDeck(const std::vector<int>& heroIds);
    /// What a new attempt keeps from a lost one.
    void ExtraSave(const DreamInfo& info);
    /// What the run's affixes do once, at its start.
    void ExtraMapDeal(std::int64_t seed);
    void RestoreWeapons(const CacheDreamlandPlayerData& data);

    /// Throws without a run.
    CachePlayerBase& Numbers() const;
    int AddUp(int own, ePlayerProperty property) const;
    /// Every hero's own card, whatever the tutorial's stage.
    Cards GetOwnCards() const;
    void UndressIncompleteSets();

    /// None without a run.
    Shared<CacheDreamlandPlayerData> playerData;
    /// The record as it was loaded or last sent, and how many sendings the server has not answered yet.
    std::string savedText;
    int unconfirmedSaves = 0;
    std::vector<Shared<DreamHeroModel>> listHero;
    /// The deck in the order of gain, without the heroes' own cards.
    Cards listCardInfo;
    /// The pieces that nobody wears, by their item id.
    OrderedMap<int, Shared<EquipModel>> dicEquipPage;
    std::vector<int> listWeapon;
    /// The account's team that began the run.
    int teamIndex = -1;
    bool isShowEquipTanHao = false;
};

}  // namespace selvarn
