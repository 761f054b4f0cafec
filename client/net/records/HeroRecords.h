#pragma once

// The account's records of its heroes, and of what they are doing.

#include <array>
#include <cstdint>
#include <vector>

#include "engine/base/lifetime/Object.h"
#include "engine/json/JsonRecord.h"

namespace selvarn {

class JsonItemModel;
class TplHero;

/// A hero that the player owns. `GameHeroModel` computes everything from it.
class JsonHeroModel : public Object {
public:
    JsonHeroModel();
    /// For a hero that the player does not own.
    explicit JsonHeroModel(const TplHero& row);

    int Tid = 0;
    int Exp = 0;
    int Star = 0;
    /// The war-soul level.
    int ZhanHunLevel = 0;
    /// A bit for each opened point: 0 to 9 the Ren line, 10 to 19 the Du line, 20 the last point.
    int Meridian = 0;
    std::vector<int> Stroy;
    std::vector<int> Skins;
    /// The goods id of the skin that it wears, or 0.
    int CurrentSkin = 0;
    SELVARN_JSON(Tid, Exp, Star, ZhanHunLevel, Meridian, Stroy, Skins, CurrentSkin);
};

/// Three heroes, each with a weapon. An empty slot holds 0, and a team without a first hero is not in use.
class JsonTeamModel : public Object {
public:
    /// The number of teams that a player has.
    static constexpr int MaxTeamLength = 4;
    static constexpr int MaxHeroCount = 3;
    /// The partners, who fill a team's empty slots in this order.
    static constexpr std::array<int, 2> huobanId = {501, 502};

    JsonTeamModel();
    /// With all slots empty.
    explicit JsonTeamModel(int index);

    /// Appends a slot. False when the hero is there already, or the team has all its slots, even if empty ones.
    bool AddHero(int heroId);
    /// Removes the hero's slot altogether.
    void RemoveHero(int heroId);

    // A team without weapon slots gets them at the first of these calls. A slot that is not there throws.

    /// False when the team already carries that weapon.
    bool ChangeWeapon(int slot, int weaponId);
    void RemoveWeapon(int slot);
    int GetWeapon(int slot);
    /// The number of slots.
    int GetWeaponCount();

    int Index = 0;
    std::vector<int> HeroIds;
    std::vector<int> WeaponIds;
    SELVARN_JSON(Index, HeroIds, WeaponIds);

private:
    int& GetWeaponSlot(int slot);
};

/// The progress of one of a hero's stories.
class JsonStoryModel : public Object {
public:
    // The answers of `GetStatus`.
    static constexpr int kUnderWay = 0;
    static constexpr int kRewardReady = 1;
    static constexpr int kFetched = 2;

    int GetStatus() const;

    int Open = 0;
    int TargetNum = 0;
    int FinishNum = 0;
    int CurrentHero = 0;
    /// 1 once the reward has been taken.
    int Fetch = 0;
    SELVARN_JSON(Open, TargetNum, FinishNum, CurrentHero, Fetch);
};

/// A stele, at which heroes study for a time and bring back card fragments.
class JsonSteleModel : public Object {
public:
    // The answers of `GetSteleState`.
    static constexpr int kUnknown = 0;
    static constexpr int kIdle = 1;
    static constexpr int kStudying = 2;
    static constexpr int kFinished = 3;

    /// By the server's clock.
    int GetSteleState() const;

    Shared<JsonItemModel> Award;
    /// They are busy until the award has been taken.
    std::vector<int> HeroList;
    /// Unix time.
    std::int64_t FinishTime = 0;
    /// The length of the study in seconds.
    int SteleTime = 0;
    /// The studies that have been finished here.
    int FinishNum = 0;
    int MaxNum = 0;
    /// 0 idle, 1 started.
    int Status = 0;
    SELVARN_JSON(Award, HeroList, FinishTime, SteleTime, FinishNum, MaxNum, Status);
};

}  // namespace selvarn
