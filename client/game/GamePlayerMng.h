#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class AchieveInfo;
class CacheDreamlandMapData;
class CacheDreamlandPlayerData;
class DailyDreamlandModel;
class EventModel;
class GameHeroModel;
class GiftPackModel;
class JsonApModel;
class JsonArenaInfoModel;
class JsonCardModel;
class JsonDreamlandModel;
class JsonEquipModel;
class JsonHeroModel;
class JsonItemModel;
class JsonMachineModel;
class JsonMailModel;
class JsonMapModel;
class JsonPlayerModel;
class JsonReplayModel;
class JsonSteleModel;
class JsonStoryModel;
class JsonTaskModel;
class JsonTeamModel;
class JsonWeaponModel;
class Sprite;
class TplAchievement;
class TplAchievementAwards;
class TplDreamlandEvent;
class TplDreamlandReward;
class TplVip;
struct RollingMsgModel;

enum class eAchieveType;
enum class eBagType;
enum class eCardFaction;
enum class eDreamGoalType;
enum class eEventType;
enum class eGoodType;
enum class eHeroFaction;
enum class eHeroIconType;
enum class eMapEventEffectType;
enum class eMapEventType;
enum class ePlayerProperty;
enum class eThreeQuationType;

/// The client's copy of the account: the server's record, a model of each owned hero, and what their talents add up to.
///
/// The server is the authority. The handlers of its pushes and replies call the writers here, which check no amounts,
/// send no requests and raise no events. Queries answer from the record each time, and what it lacks reads as none, 0,
/// false or empty. The lists that they give are new, but the records in them are the account's own.
///
/// It outlives a logout. Before the first `Init`, whatever needs the record throws.
/// Each section after the first has its own source file in `player/`.
class GamePlayerMng : public Singleton<GamePlayerMng> {
public:
    using Goods = std::vector<Shared<JsonItemModel>>;
    using Maps = std::vector<Shared<JsonMapModel>>;
    /// By id.
    using Heroes = OrderedMap<int, Shared<GameHeroModel>>;
    using Weapons = OrderedMap<int, Shared<JsonWeaponModel>>;

    /// Leaves a query by quality or by type of equipment unrestricted.
    static constexpr int kAny = -1;

    /// The state of a VIP level's gift.
    enum VipGift { kNoVipGift, kVipGiftWaits, kVipGiftTaken };

    // ---- The account ----

    /// Builds everything anew from the record, and loads the tutorial's state from it. The tables must be loaded.
    void Init(Shared<JsonPlayerModel> record);

    const std::string& GetName() const;
    void SetName(std::string name);
    /// The player's square portrait.
    Shared<Sprite> GetHeadIcon() const;
    /// A player who has chosen no head, id 0, gets the first hero's.
    static Shared<Sprite> GetHeadIcon(eHeroIconType type, int headId);

    /// Both add a signed change. "Dammon" are the diamonds, which the screens call gold leaves.
    void OpGold(int change);
    void OpDammon(int change);
    bool HaveDammon(int amount) const;
    void SetAp(Shared<JsonApModel> ap);

    /// The account record; none before the first `Init`. Other code reads and writes its members freely.
    Shared<JsonPlayerModel> model;

    // ---- Possessions ----

    /// Adds the counts to the bag, which keeps none of these objects.
    void AddGood(const Goods& goods);
    /// A stack that falls below 1 leaves the bag.
    void RemoveGood(const Goods& goods);
    void RemoveGood(const Shared<JsonItemModel>& good);
    /// None unless the player has at least one.
    Shared<JsonItemModel> GetGood(int goodsId) const;
    int GetGoodNum(int goodsId) const;
    bool HaveGood(int goodsId) const;
    /// A hero's souls, a card's fragments and a weapon's drawings.
    Shared<JsonItemModel> GetHeroItem(int heroId) const;
    Shared<JsonItemModel> GetCardItem(int cardId) const;
    Shared<JsonItemModel> GetWeaponItem(int weaponId) const;
    bool HaveHeroItem(int heroId) const;
    /// `quality` is the number of an `eFiveQuationType`.
    Goods GetGoods(eGoodType type, int quality = kAny) const;
    /// In the order of the ids, without those that the player has none of.
    Goods GetGoods(const std::vector<int>& goodsIds) const;
    /// A page of the bag: by falling quality, then by falling count label. Labels are texts, so "9" is before "10".
    Goods GetGoods(eBagType page) const;
    bool GetHaveBagGood() const;
    /// The fragments beyond those that the remaining stars will take; negative for too few, and 0 when not owned.
    int CardItemIsEnough(int cardId) const;
    int HeroItemIsEnough(int heroId) const;
    /// A new stack of `count` for each card, or else each hero, of that quality that can spare so many fragments.
    Goods GetItems(eThreeQuationType quality, bool isCard, int count, int excludedGoodsId) const;

    /// A card that is owned already keeps its record.
    void AddCard(Shared<JsonCardModel> card);
    bool IsHaveCard(int cardId) const;
    Shared<JsonCardModel> GetCard(int cardId) const;
    std::vector<Shared<JsonCardModel>> GetCards() const;

    /// Adds a new weapon, or brings the owned one's record up to date.
    void SetWeapon(Shared<JsonWeaponModel> weapon);
    /// Sets an owned weapon's cooldown, or without `isSet` adds to it.
    void ChangeWeaponCd(int weaponId, int cd, bool isSet);
    bool IsHaveWeapon(int weaponId) const;
    Shared<JsonWeaponModel> GetWeapon(int weaponId) const;
    /// The record's own map.
    Weapons& GetAllWeapon() const;
    /// Of those that have a star.
    int GetWeaponCount() const;
    /// Those that have a star and are not worn out.
    Weapons GetAllCanEquipWeapon(const std::vector<int>& excludedIds = {}) const;
    /// The ids of the weapons whose drawings are in the bag.
    std::vector<int> GetAllWeaponItemId() const;
    /// Whether the player has the weapon, and drawings for all of its remaining stars.
    bool IsWeaponMaxStar(int weaponId) const;

    /// Appends the treasure maps, or with `replace` makes them the only ones.
    void OpMap(Maps maps, bool replace);
    /// Those that have not expired, in the bag's order.
    Maps GetAllMaps() const;
    Maps GetConDreamMaps(int dreamId) const;
    bool HaveDreamMap(int dreamId) const;
    /// The position of this very object in the record, by which the server knows the map; -1 when it is not there.
    int GetMapIndex(const Shared<JsonMapModel>& map) const;

    // ---- Heroes, teams and stories ----

    /// Makes a new model, in place of any earlier one. After a new hero the caller calls `UpdateTalent`.
    /// A hero that the table lacks is logged and left out.
    void UpdateHero(Shared<JsonHeroModel> hero);
    /// Both do nothing for a hero that is not owned. "Hun" is the war soul.
    void HeroUpgradeStar(int heroId, int star);
    void HeroUpgradeHun(int heroId, int level);
    Shared<GameHeroModel> GetHero(int heroId) const;
    bool HaveHero(int heroId) const;
    /// 1 for a hero that is not owned.
    int GetHeroStar(int heroId) const;
    int GetHaveHeroCount() const;
    const Heroes& GetHeros() const;
    Heroes GetHeros(eHeroFaction faction, eThreeQuationType minQuality, bool withNeutral) const;
    /// Those that do not belong to the faction.
    Heroes GetHerosUnLess(eHeroFaction faction) const;
    /// The ids of the faction's owned heroes, sorted.
    std::vector<int> GetHaveHeros(eHeroFaction faction) const;
    /// The sorted ids of those `heroes` that belong to the faction and that this region offers, and how many are owned.
    std::vector<int> GetAllHeros(eHeroFaction faction, bool withNeutral, const Heroes& heroes, int& haveCount) const;
    /// The order of every list of heroes: owned, enough souls, a story reward waiting, a meridian point to open, higher
    /// quality, lower id. Throws for an id that the table lacks.
    std::vector<int> SortHero(const std::vector<int>& heroIds) const;
    /// Whether this region and build offer them.
    bool DoesFactionOpened(eHeroFaction faction) const;
    bool DoesSkinOpened() const;

    void UpdateArmyHero(std::vector<Shared<JsonTeamModel>> teams);
    /// Fills every team that has a leader up with the companions.
    void CheckArmyInfo();
    /// By position in the record, not by `Index`. Throws beyond the end.
    Shared<JsonTeamModel> GetTeam(int position) const;
    /// The hero ids of the team with that `Index`.
    std::vector<int> GetArmyHeros(int index) const;
    /// Those of all teams that have a leader, one team after the other.
    std::vector<int> GetArmyHeroIds() const;
    /// What the player is told on giving a team the same weapon twice.
    static std::string strWarming();

    void UpdateStroy(OrderedMap<int, Shared<JsonStoryModel>> stories);
    /// Marks a story's reward as taken.
    void FetchStoryStroy(int storyId);
    Shared<JsonStoryModel> GetStroyModel(int storyId) const;
    /// 0 under way, 1 its reward is waiting, 2 finished.
    int GetStroyStatus(int storyId) const;
    /// The number of owned heroes who have finished all their stories.
    int GetHeroFinshStoryCount() const;

    // ---- Talents ----

    /// Adds up the talents of all owned heroes anew. Nothing else changes the values of this section.
    void UpdateTalent();
    /// The bonus on a property for a team of that faction, with what applies to every faction. Both are the same.
    int GetTalentSelfInfo(eHeroFaction faction, ePlayerProperty property) const;
    int GetPlayerExtraInfo(eHeroFaction faction, ePlayerProperty property) const;
    /// The price in a run's shop less the discount on the card's faction, which may be the greater.
    int GetCardRealPrice(const Shared<JsonCardModel>& card, int price) const;
    float GetCardExtraRange(eHeroFaction faction) const;
    /// Above 0, events of that type offer one more choice.
    float GetEventAddOneRange(eMapEventType type) const;
    /// What is added to an altar's option. That of `Lan` is instead the extra food of each new floor.
    int GetAltarEffectNum(eMapEventEffectType type) const;

    // Of two heroes with one of these talents, the one with the higher id counts.
    /// The share of extra experience from a boss.
    float bossAddExpNum = 0;
    /// The factor by which a change of food changes a run's health.
    int foodAddHp = 0;
    /// The shares off the mystery shop's prices, off a draw scroll's, and off the ore of a repair for each ore group.
    float shopCutScale = 0;
    float drawCutNum = 0;
    std::array<float, 3> dealWeaponCutNum = {};

    // ---- Dreamlands ----

    /// The last dreamland of this region and build.
    int GetMaxDreamlandId() const;
    /// -1 for a dreamland that has not been reached.
    int GetDreamlandProgress(int dreamId) const;
    bool GetIsOpenDream(int dreamId) const;
    int GetDreamlandMaxOpenId() const;
    int GetDreamlandMaxFloor(int dreamId) const;
    Shared<JsonDreamlandModel> GetDreamlandModel(int dreamId) const;
    /// Which progress rewards have been taken. Only a dreamland that has been reached keeps a new list.
    std::vector<int> GetDreamlandAwardFetch(int dreamId) const;
    void SetDreamlandAwardFetch(int dreamId, std::vector<int> fetched);

    /// A goal's position in its dreamland, from 1.
    static int GetDreamlandEventIndex(const TplDreamlandEvent& goal);
    /// A goal's counter.
    int GetDreamlandEventInfo(int dreamId, int position) const;
    int GetDreamlandEventInfoByEvent(const TplDreamlandEvent& goal) const;
    /// Of the first goal of that type, taking unfinished ones first.
    int GetDreamlandEventInfoByEvent(int dreamId, eDreamGoalType type) const;
    /// The points of the finished goals.
    int GetDreamlandEventPoint(int dreamId) const;
    int GetEnterDreamCount(int dreamId) const;
    /// Whether a reward for goal points has been taken.
    bool GetDreamlandEventState(const TplDreamlandReward& reward) const;
    void SetDreamlandEventState(int rewardId);

    Shared<DailyDreamlandModel> GetDailyDreamland() const;
    /// Does nothing before the first `Init`.
    void SetDreamDaily(Shared<DailyDreamlandModel> daily);
    /// The number of teaching battles done, and whether any is left.
    int DreamlandGetTutorialProgress(int dreamId) const;
    bool DreamlandHaveTutorial(int dreamId) const;

    /// The two JSON texts of the saved run. Empty ones mean that there is none.
    void SetDreamlandMap(std::string text);
    void SetDreamlandPlayer(std::string text);
    /// Read anew by every call. None for a text that is empty or unreadable; an unreadable run state is also logged.
    Shared<CacheDreamlandMapData> GetDreamlandMap() const;
    Shared<CacheDreamlandMapData> TranMapInfo(std::string_view text) const;
    Shared<CacheDreamlandPlayerData> GetDreamlandPlayer() const;

    // ---- VIP level and achievements ----

    /// The player's amount of what a row of `TplVipExp` counts.
    int GetVipExp(int source) const;
    int GetVipAllExp() const;
    /// None only when the table is empty. The last level is its own next.
    Shared<TplVip> GetCurVip() const;
    Shared<TplVip> GetNextVip() const;
    /// A `VipGift` for each level. Empty until the server has sent the VIP record.
    std::vector<int> GetVipState() const;

    void UpdtaeAchieveInfo(const AchieveInfo& info);
    void UpdateRefreshDreamlandAchieve(std::vector<std::vector<int>> counters);
    /// One of the server's statistics counters, from 1.
    int GetAchievePoint(int counter) const;
    /// Those with the most steps reached come first. The statistics are the table's own rows, which this updates.
    std::vector<Shared<TplAchievement>> GetAchievements(eAchieveType type) const;
    /// The awards that have not been taken, and whether the points suffice for one of them.
    std::vector<Shared<TplAchievementAwards>> GetAchieveInfo() const;
    bool HaveAchieveGet() const;
    /// Marks an award as taken.
    void SetAchieveState(int awardId);

    // ---- Robot mode ----

    /// Opens the mode once the stele has enough stars and a hero has finished his stories; on the `Dev` build only.
    /// A `starCount` below 1 is counted here.
    void CheckOpenRobot(int starCount);
    Shared<JsonMachineModel> GetMachine() const;
    void UpdateMachine(Shared<JsonMachineModel> machine);
    Shared<JsonArenaInfoModel> GetArenaInfo() const;
    void UpdateArenaInfo(Shared<JsonArenaInfoModel> arena);
    void UpdateReplay(std::vector<Shared<JsonReplayModel>> replays);
    /// Replaces the pieces of the equipment store, when the account has one.
    void UpdateRobotEquip(OrderedMap<int, Shared<JsonEquipModel>> slots);
    Shared<JsonEquipModel> GetRobotEquipBySlotId(int slotId) const;
    /// The slot ids of the pieces of one type or `kAny`, and of those whose `Quality` is listed. Each has a table row.
    std::vector<int> GetRobotPageEquips(int type) const;
    std::vector<int> GetRobotAllPageEquips(const std::vector<int>& qualities) const;

    // ---- Store, tasks, mail and events ----

    /// The money paid so far, in the region's currency.
    float GetTopUpCount() const;
    /// Whether that product has never been bought.
    bool IsFirstTopUp(int topUpId) const;
    /// Whether both the gift and the hero of the first top-up have been claimed.
    bool IsFirstTopUpFetched() const;
    /// Whether the gift of the first top-up has been earned, and not claimed.
    bool HasTopUpGift() const;
    bool DoesFirstTopUpHeroOpened() const;
    int GetGiftPackNum(int packId) const;
    int GetGiftPackLeftDay(int packId) const;
    /// Whether it is a pack of limited total with neither purchases nor deliveries left.
    bool IsGiftPackInvalid(int packId) const;
    /// The advert views that a daily offer still has; and those of the offer of a task token or a stele token.
    int GetSpecialStoreWatchNum(int offerId) const;
    int GetBallAdsCount(int goodsId) const;
    /// Whether the first two daily offers, for which the store has a red dot, have views left.
    bool HasAdvertOffer() const;

    void UpdateTaskInfo(Shared<JsonTaskModel> tasks);
    /// Whether a task's reward is waiting.
    bool GetTaskStates() const;
    /// The mails that carry goods, all of which this client knows.
    std::vector<Shared<JsonMailModel>> GetEmails() const;
    bool HaveEmailGet() const;
    /// Those that are running.
    std::vector<Shared<EventModel>> GetEvents() const;
    /// Whether one is running. Throws for `None`.
    bool DoesEventExist(eEventType type) const;
    /// The server's broadcast. None also before the first `Init`.
    Shared<RollingMsgModel> GetRollingMsg() const;
    void SetRollingMsg(Shared<RollingMsgModel> message);
    void UpdateSteleInfo(OrderedMap<int, Shared<JsonSteleModel>> steles, int studyLimit);

private:
    friend Singleton;
    GamePlayerMng();

    /// Whether the region has the game's later additions: a faction, the skins and two dreamlands.
    static bool HasLaterContent();

    void AddTalent(int talentId, float first, float second);
    void AddFactionTalent(int talentId, float first, float second);
    void OpTalentSlefInfo(eHeroFaction faction, ePlayerProperty property, int value);
    void OpTalentCardPrice(eCardFaction faction, int value);
    void OpTalentCardRange(eHeroFaction faction, float value);
    void OpTalentEventSelectRange(eMapEventType type, float value);
    void OpTalentAltarNumInFo(eMapEventEffectType type, int value);

    Shared<GiftPackModel> GetGiftPack(int packId) const;

    Heroes dicHeroModel;

    // The talents that add up over the heroes.
    OrderedMap<eHeroFaction, OrderedMap<ePlayerProperty, int>> dicSelf;
    OrderedMap<eCardFaction, int> cardPriceCut;
    OrderedMap<eHeroFaction, float> cardRange;
    OrderedMap<eMapEventType, float> rangeAddOne;
    OrderedMap<eMapEventEffectType, int> altarEffect;
};

}  // namespace selvarn
