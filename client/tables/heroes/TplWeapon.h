#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/tables/TplRow.h"

namespace selvarn {

class Sprite;

/// A divine weapon, which a team carries into its runs. What its skill does follows from its id.
class TplWeapon : public TplRow<TplWeapon, eTplType::Weapon> {
public:
    /// What a weapon's id is raised by to give the goods id of its drawings.
    static constexpr int WeaponItemAdd = 300;
    static constexpr int MaxStar = 5;
    /// Those whose skill works by itself.
    static constexpr std::array<int, 4> noUseWeaponIds = {6, 11, 13, 14};

    /// 0 before the tables have ever been loaded.
    static int GetWeaponCount();

    std::string GetTplName() const override;
    Shared<Sprite> GetNormalIcon() const;
    /// That of its drawing.
    Shared<Sprite> GetItemIcon() const;
    /// Whether the player sets off its skill with a button.
    bool IsBtnUse() const;

    std::string name;
    /// "[value]" stands for the value of its star.
    std::string skillDesc;
    // What it adds to the team at one star.
    int hp = 0, atk = 0, ap = 0, def = 0, gold = 0, food = 0;
    /// The goods that raising and repairing take; `TplUpgradeStar` says how many.
    std::vector<int> ore;
    /// By star: the cooldown in battles, or the number of a skill that works by itself.
    std::vector<float> value;
    // What each further star adds.
    int hpLevel = 0, atkLevel = 0, defLevel = 0, apLevel = 0, goldLevel = 0, foodLevel = 0;
    SELVARN_JSON(id, name, skillDesc, hp, atk, ap, def, gold, food, ore, value, hpLevel, atkLevel, defLevel, apLevel,
                 goldLevel, foodLevel);
};

}  // namespace selvarn
