#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "server/storage/EventRecords.h"
#include "server/storage/MachineRecords.h"
#include "server/storage/Possessions.h"

namespace selvarn::server {

struct PlayerStatistics {
    /// In seconds.
    std::int64_t OnlineTime = 0;
    int FirstTopUpHero = 0;
    SELVARN_JSON(OnlineTime, FirstTopUpHero);
};

/// The account record, as it is stored and as the client receives it under "Player"; the client's `JsonPlayerModel`
/// tells what each member means. Times are Unix seconds. What the player owns changes through a `Ledger`.
/// A stored record that lacks a member gets the default given here, so a feature adds its members with no migration.
struct Player {
    std::string Id;
    std::string Account;
    int ServerId = 0;
    std::int64_t CreateTime = 0;
    /// The one that lay ahead of the clock, and holds again once it has passed; 0 for none.
    std::int64_t CreateTimeAhead = 0;
    std::int64_t LoginTime = 0;
    /// Empty until the role is created.
    std::string Name;
    int HeadId = 0;
    int Diamond = 0;
    int Gold = 0;
    Stamina Ap;
    /// The points of it that came after the day's first refill and first potions. They are spent last, and earn less:
    /// see `Run::isLean`.
    int LeanStamina = 0;
    int PotionsToday = 0;
    /// A machine's black fire.
    Stamina Energy;

    std::map<int, Stack> Items;
    std::map<int, Hero> Heroes;
    std::map<int, Story> StoryInfo;
    std::map<int, Card> Cards;
    std::map<int, Weapon> Weapons;
    std::vector<Team> Teams;
    std::vector<TreasureMap> Maps;

    server::Machine Machine;
    MachineBag Equips;
    ExploreEvent Explore;
    Arena ArenaInfo;
    server::Expedition Expedition;
    /// The latest first.
    std::vector<server::Replay> Replay;

    std::map<int, DreamlandProgress> Dreamlands;
    /// The saved run: the map's JSON text and the run state's. Both are empty when there is none.
    std::array<std::string, 2> DreamlandData;
    DailyChallenge DailyDreamland;
    std::vector<int> DefeatBoss;
    std::string Guide;
    /// The furthest `GuideStage` that `Guide` has ever been at.
    int TutorialStage = 0;
    /// How many runs have ended with the gifts of the tutorial's first one.
    int FirstRuns = 0;
    int GuideReward = 0;
    /// Counts those that nothing else would tell from others of the same second.
    int Draws = 0;
    /// 1 until the end of the tutorial brings the rest of the starting collection.
    int IsBeginner = 0;
    int SevenDayLastFetch = 0;
    int CanSignIn = 0;
    /// The `DayOf` of the last sign-in.
    std::int64_t SignInDay = 0;
    /// 1 once the present run's contract has been fulfilled.
    int ContractPaid = 0;
    int AchievePoint = 0;
    PlayerStatistics Statistics;

    // `GrowLists` gives each of these an entry for every row of its table.
    std::vector<int> Achievement;
    std::vector<std::vector<int>> DreamlandAchieve;
    std::vector<int> AchieveFetch;
    std::vector<int> DreamlandFetch;
    std::vector<int> Teaching;
    std::vector<int> TopUpInfo;
    /// The uses that are left today.
    std::vector<int> SpecialShopInfo;
    /// The `DayOf` which those are: the last on which the player was seen.
    std::int64_t SpecialShopDay = 0;
    std::vector<GiftPackState> GiftPackShopInfo;
    VipGifts Vip;
    MailBox MailInfo;
    BountyBoard Tasks;
    LibraryRoom DrawHeroInfo;
    TownShop Shop;
    /// By place.
    std::map<int, SteleSlot> Stele;
    /// The studies that a day allows.
    int SteleMaxNum = 9;

    server::ServerConfig ServerConfig;

    SELVARN_JSON(Id, Account, ServerId, CreateTime, CreateTimeAhead, LoginTime, Name, HeadId, Diamond, Gold, Ap,
                 LeanStamina, PotionsToday, Energy, Items, Heroes, StoryInfo, Cards, Weapons, Teams, Maps, Machine,
                 Equips, Explore, ArenaInfo, Expedition, Replay, Dreamlands, DreamlandData, DailyDreamland, DefeatBoss,
                 Guide, TutorialStage, FirstRuns, GuideReward, Draws, IsBeginner, SevenDayLastFetch, CanSignIn,
                 SignInDay, ContractPaid, AchievePoint, Statistics, Achievement, DreamlandAchieve, AchieveFetch,
                 DreamlandFetch, Teaching, TopUpInfo, SpecialShopInfo, SpecialShopDay, GiftPackShopInfo, Vip, Stele,
                 SteleMaxNum, MailInfo, Tasks, DrawHeroInfo, Shop, ServerConfig);
};

}  // namespace selvarn::server
