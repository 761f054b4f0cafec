#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/json/Json.h"

// The members of the account record, under the keys that the client reads. Times are Unix seconds.

namespace selvarn::server {

/// An amount of goods.
struct Stack {
    int Tid = 0;
    int Num = 0;
    SELVARN_JSON(Tid, Num);

    bool operator==(const Stack&) const = default;
};

/// A counter that grows back by a point every `RecoveryTime` minutes, up to `MaxNum`.
struct Stamina {
    int Num = 0;
    /// When the last point came back.
    std::int64_t LastTime = 0;
    int MaxNum = 0;
    int RecoveryTime = 0;
    int BuyApNum = 0;
    int BuyEnergyNum = 0;
    /// Whether the next refill is lean: see `Player::LeanStamina`.
    bool LeanRefill = false;
    SELVARN_JSON(Num, LastTime, MaxNum, RecoveryTime, BuyApNum, BuyEnergyNum, LeanRefill);

    bool IsFull() const { return Num >= MaxNum; }
    /// Adds the points that have come back by now, and tells whether the client's copy is out of date. A time that
    /// lies ahead, as after a wrong clock, is pulled back to now.
    bool Recover(std::int64_t now);
};

/// A mail. It always carries goods: the client shows no other.
struct Letter {
    std::string Title;
    std::string From;
    /// When it was sent.
    std::int64_t Time = 0;
    std::string Desc;
    std::vector<Stack> ItemList;
    SELVARN_JSON(Title, From, Time, Desc, ItemList);
};

struct MailBox {
    /// Oldest first. The client names a letter by its place.
    std::vector<Letter> Mail;
    SELVARN_JSON(Mail);
};

/// A task of the bounty board.
struct Bounty {
    int TaskId = 0;
    /// What it counts: the `type` of its row.
    int Type = 0;
    int Progress = 0;
    /// 0 until its reward has been fetched.
    int Status = 0;
    int RefreshNum = 0;
    SELVARN_JSON(TaskId, Type, Progress, Status, RefreshNum);
};

struct BountyBoard {
    std::vector<Bounty> Task;
    /// When the first slot became empty.
    std::int64_t RefreshTime = 0;
    SELVARN_JSON(Task, RefreshTime);
};

/// A place of the stele, where heroes study a card.
struct SteleSlot {
    /// The card's fragments. Their number is set when a study begins.
    Stack Award;
    /// Empty, like the two below, until a study begins.
    std::vector<int> HeroList;
    std::int64_t FinishTime = 0;
    int Status = 0;
    /// How long a study takes, in seconds.
    int SteleTime = 0;
    /// Today's studies whose fragments have been fetched.
    int FinishNum = 0;
    SELVARN_JSON(Award, HeroList, FinishTime, Status, SteleTime, FinishNum);

    /// From the start of a study until its fragments have been fetched.
    bool IsBusy() const { return Status == 1; }
};

/// The room of the library that the player searches.
struct LibraryRoom {
    static constexpr int kCells = 9;

    /// 1 for each cell that has been opened.
    std::vector<int> Pos = std::vector<int>(kCells);
    int Count = 0;
    /// The number of the room.
    int RefreshNum = 1;
    /// How many rooms before it hid no orange hero, in a row.
    int PlainRooms = 0;
    SELVARN_JSON(Pos, Count, RefreshNum, PlainRooms);
};

/// What one counter of the shop in town sells at one place.
struct Offer {
    Stack BuyItem;
    /// In tenths of the full price.
    int Discount = 10;
    /// 1 when an advert pays for it.
    int IsAdds = 0;
    /// 1 once it has been sold.
    int Status = 0;
    SELVARN_JSON(BuyItem, Discount, IsAdds, Status);
};

struct TownShop {
    /// When new goods come.
    std::int64_t RefreshTime = 0;
    /// How often a counter has got new goods.
    int Restocks = 0;
    /// By counter.
    std::map<int, std::vector<Offer>> Offers;
    SELVARN_JSON(RefreshTime, Restocks, Offers);
};

struct Hero {
    static constexpr int kHighestStar = 5;
    /// His meridian points are two lines of ten, and the last one, which joins them.
    static constexpr int kPointsOfLine = 10, kLastPoint = 2 * kPointsOfLine;

    bool IsOpen(int point) const { return (Meridian >> point & 1) != 0; }
    /// The column of a point in the tables of the meridians.
    static std::string GetColumn(int point);

    int Tid = 0;
    int Star = 1;
    int ZhanHunLevel = 1;
    /// A bit for each open point.
    int Meridian = 0;
    std::vector<int> Skins;
    int CurrentSkin = 0;
    SELVARN_JSON(Tid, Star, ZhanHunLevel, Meridian, Skins, CurrentSkin);
};

struct Story {
    /// The `type` of its row: it counts the runs finished, the battles won or the bosses beaten with the hero.
    static constexpr int kRuns = 1, kBattles = 2, kBosses = 3;

    int TargetNum = 0;
    int FinishNum = 0;
    int Fetch = 0;
    SELVARN_JSON(TargetNum, FinishNum, Fetch);
};

struct Card {
    static constexpr int kHighestStar = 3;

    int Tid = 0;
    int Star = 1;
    SELVARN_JSON(Tid, Star);
};

struct Weapon {
    static constexpr int kFullDurability = 10;
    static constexpr std::int64_t kSecondsPerPoint = 4 * 3600;

    int Tid = 0;
    int Star = 1;
    int Durability = kFullDurability;
    /// When the next point of durability comes back.
    std::int64_t LastTime = 0;
    SELVARN_JSON(Tid, Star, Durability, LastTime);

    /// As for `Stamina`: the next point is never further away than the time that it takes.
    bool Recover(std::int64_t now);
    /// Takes a point, if it has one.
    void Wear(std::int64_t now);
};

/// 0 is an empty slot. The first hero leads.
struct Team {
    static constexpr std::size_t kCount = 4;

    int Index = 0;
    std::array<int, 3> HeroIds{};
    std::array<int, 3> WeaponIds{};
    SELVARN_JSON(Index, HeroIds, WeaponIds);
};

struct TreasureMap {
    /// The goods id.
    int Tid = 0;
    int Num = 1;
    /// From 1, white, to 5.
    int Quality = 1;
    int Star = 1;
    std::int64_t Seed = 0;
    /// When it expires.
    std::int64_t Time = 0;
    SELVARN_JSON(Tid, Num, Quality, Star, Seed, Time);
};

struct DreamlandProgress {
    /// The first progress at which the daily challenge can be taken here.
    static constexpr int kDailyProgress = 6;

    int Tid = 0;
    int Progress = 0;
    std::vector<int> AwardFetch;
    SELVARN_JSON(Tid, Progress, AwardFetch);

    bool OffersDaily() const { return Progress >= kDailyProgress; }
};

struct DailyChallenge {
    /// 0 until the client has asked for one.
    int DreamlandId = 0;
    std::int64_t Seed = 0;
    /// 0 until it has been played.
    int Status = 0;
    /// When it was drawn.
    std::int64_t Last = 0;
    SELVARN_JSON(DreamlandId, Seed, Status, Last);
};

struct GiftPackState {
    /// The purchases or claims that are open.
    int Num = 0;
    int LeftDays = 0;
    /// When the pack was last bought or brought something; 0 for never.
    std::int64_t LastFetch = 0;
    /// The `DayOf` on which all purchases open again; 0 while none is used up.
    std::int64_t RenewalDay = 0;
    SELVARN_JSON(Num, LeftDays, LastFetch, RenewalDay);
};

struct VipGifts {
    /// By level, from 0.
    std::vector<int> VipFetch;
    SELVARN_JSON(VipFetch);
};

}  // namespace selvarn::server
