#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/lifetime/Object.h"
#include "engine/json/Json.h"

namespace selvarn {

class ConfigModel;            // ServerRecords.h
class StatModel;              // ServerRecords.h
class DailyDreamlandModel;    // DreamlandRecords.h
class JsonDreamlandModel;     // DreamlandRecords.h
class GiftPackModel;          // StoreRecords.h
class JsonDrawHeroInfoModel;  // StoreRecords.h
class JsonVipModel;           // StoreRecords.h
class JsonMailModelBig;       // ServiceRecords.h
class JsonTaskModel;          // ServiceRecords.h
class JsonHeroModel;          // HeroRecords.h
class JsonSteleModel;         // HeroRecords.h
class JsonStoryModel;         // HeroRecords.h
class JsonTeamModel;          // HeroRecords.h
class JosnEquipListModel;     // robot/MachineRecords.h
class JsonMachineModel;       // robot/MachineRecords.h
class JsonArenaInfoModel;     // robot/ActivityRecords.h
class JsonExpeditionModel;    // robot/ActivityRecords.h
class JsonExploreEventModel;  // robot/ActivityRecords.h
class JsonReplayModel;        // robot/ReplayRecords.h
class JsonApModel;
class JsonCardModel;
class JsonItemModel;
class JsonMapModel;
class JsonWeaponModel;

/// The client's copy of the account, which the server sends whole at a login. Pushes and replies then change single
/// members. Whoever holds a member record keeps it when it is replaced here.
///
/// What the server leaves out is empty or none, but `Ap`, `MailInfo` and both texts of `DreamlandData` are there. Times
/// are Unix seconds. A list "by id" has the entry of id n at position n - 1, and may be shorter than its table.
class JsonPlayerModel : public Object {
public:
    JsonPlayerModel();

    std::string Id;
    std::string Account;
    int ServerId = 0;
    std::int64_t CreateTime = 0;
    std::int64_t LoginTime = 0;
    std::int64_t LogoutTime = 0;
    /// Empty until the player has created a role.
    std::string Name;
    int Level = 0;
    int Diamond = 0;
    int Gold = 0;
    /// The hero whose portrait is the player's.
    int HeadId = 0;
    /// Stamina.
    Shared<JsonApModel> Ap;

    /// The bag, by goods id.
    OrderedMap<int, Shared<JsonItemModel>> Items;
    /// As of the login: a hero gained later is only among the player state's hero models.
    OrderedMap<int, Shared<JsonHeroModel>> Heroes;
    OrderedMap<int, Shared<JsonCardModel>> Cards;
    OrderedMap<int, Shared<JsonWeaponModel>> Weapons;
    std::vector<Shared<JsonTeamModel>> Teams;
    OrderedMap<int, Shared<JsonDreamlandModel>> Dreamlands;
    std::vector<Shared<JsonMapModel>> Maps;
    Shared<JsonTaskModel> Tasks;
    /// The saved run as two JSON texts: its map, and its state, which is empty when there is no such run.
    std::vector<std::string> DreamlandData;

    /// The counts of the statistics achievements, by id.
    std::vector<int> Achievement;
    /// The goal counters of each dreamland, by id. The last counter is the number of entries.
    std::vector<std::vector<int>> DreamlandAchieve;
    /// 1 for each fetched row of tpl_achievement_awards and of tpl_dreamland_reward, by id.
    std::vector<int> AchieveFetch;
    std::vector<int> DreamlandFetch;

    OrderedMap<int, Shared<JsonSteleModel>> Stele;
    /// The most studies, over all steles.
    int SteleMaxNum = 0;
    Shared<JsonMailModelBig> MailInfo;
    /// The tutorial's state, as JSON text.
    std::string Guide;
    std::vector<int> DefeatBoss;
    Shared<JsonVipModel> Vip;
    int AchievePoint = 0;
    Shared<JsonDrawHeroInfoModel> DrawHeroInfo;

    Shared<JsonMachineModel> Machine;
    Shared<JosnEquipListModel> Equips;
    /// What robot mode spends in place of stamina.
    Shared<JsonApModel> Energy;
    Shared<JsonExploreEventModel> Explore;
    /// The heroes' stories, by story id.
    OrderedMap<int, Shared<JsonStoryModel>> StoryInfo;
    std::vector<Shared<JsonReplayModel>> Replay;
    Shared<JsonArenaInfoModel> ArenaInfo;
    Shared<JsonExpeditionModel> Expedition;

    /// The teaching battles done in each dreamland, by id.
    std::vector<int> Teaching;
    /// The last claimed day of the seven-day sign-in, and 1 while today's can be claimed.
    int SevenDayLastFetch = 0;
    int CanSignIn = 0;
    /// By the id of the gift pack.
    std::vector<Shared<GiftPackModel>> GiftPackShopInfo;
    /// How often each top-up was bought, and how often each special offer is still to be had today, by id.
    std::vector<int> TopUpInfo;
    std::vector<int> SpecialShopInfo;
    /// 0 asks for the platform's rebate check.
    int RebateCheck = 0;
    Shared<DailyDreamlandModel> DailyDreamland;
    Shared<ConfigModel> ServerConfig;
    Shared<StatModel> Statistics;
    /// 0 until the reward for finishing the tutorial has been fetched.
    int GuideReward = 0;

    SELVARN_JSON(Id, Account, ServerId, CreateTime, LoginTime, LogoutTime, Name, Level, Diamond, Gold, HeadId, Ap,
                 Items, Heroes, Cards, Weapons, Teams, Dreamlands, Maps, Tasks, DreamlandData, Achievement,
                 DreamlandAchieve, AchieveFetch, DreamlandFetch, Stele, SteleMaxNum, MailInfo, Guide, DefeatBoss, Vip,
                 AchievePoint, DrawHeroInfo, Machine, Equips, Energy, Explore, StoryInfo, Replay, ArenaInfo, Expedition,
                 Teaching, SevenDayLastFetch, CanSignIn, GiftPackShopInfo, TopUpInfo, SpecialShopInfo, RebateCheck,
                 DailyDreamland, ServerConfig, Statistics, GuideReward);
};

// Compiled once, so that reading an account needs none of the headers of its members.
void ReadJson(const Json& json, JsonPlayerModel& player);
void WriteJson(Json& json, const JsonPlayerModel& player);

}  // namespace selvarn
