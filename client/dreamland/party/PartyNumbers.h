#pragma once

#include <array>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CacheDreamlandPlayerData;
class CachePlayerBase;
class PartyWeapons;
class PartyHeroes;
class TplExp;
enum class ePlayerProperty;

/// The combat values, the health and the experience of a run's team.
class PartyNumbers {
public:
    PartyNumbers(const Shared<CacheDreamlandPlayerData>& record, const PartyHeroes& heroes,
                 const PartyWeapons& weapons);

    // The run's own value, plus those of its heroes with their equipment, and of its weapons.
    int GetMaxHp() const;
    int GetAtk() const;
    int GetDef() const;
    int GetAp() const;
    int GetMp() const;
    /// Whichever of the last two the team pays with.
    int GetPower() const;
    // The run's own values, which stay at 0 or above.
    void ChangeUserHp(int change);
    void ChangeUserAp(int change);
    void ChangeUserAtk(int change);
    void ChangeUserDef(int change);
    void ChangeUserMp(int change);
    /// Raises the events of those five.
    void UpdateUserInfo();

    /// Health is kept as a loss below the maximum, so it rises and falls with that.
    int GetCurHp() const;
    void SetCurHp(int hp);
    /// A negative loss heals. True when the maximum has cut that short.
    bool ChangeCurHp(int loss);
    /// Gives the health that was missing, as a negative number.
    int FullHp();
    /// In silence. `DreamPlayerMng` has what follows from it.
    void LoseAllHp();
    /// Changing equipment never kills: it leaves 1 health.
    void CheckDeadEquipChange();
    /// The maximum that the run began with.
    int GetStartHp() const;

    int GetLevel() const;
    /// The row of the level.
    Shared<TplExp> GetCurExp() const;
    /// The experience gathered, and what the next level takes.
    std::array<int, 2> GetExp() const;
    /// True when a new level is due, which `UpgradeLevel` then takes.
    bool AddExp(int exp);
    void UpgradeLevel();

private:
    /// Throws without a run.
    CachePlayerBase& GetOwn() const;
    int AddUp(int own, ePlayerProperty property) const;

    const Shared<CacheDreamlandPlayerData>& playerData;
    const PartyHeroes& heroes;
    const PartyWeapons& weapons;
};

}  // namespace selvarn
