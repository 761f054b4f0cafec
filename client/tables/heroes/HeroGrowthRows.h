#pragma once

#include <string>
#include <vector>

#include "client/tables/heroes/TplHero.h"

namespace selvarn {

/// What rising to a star takes. Its id is the star.
class TplUpgradeStar : public TplRow<TplUpgradeStar, eTplType::UpgradeStar> {
public:
    /// The souls of all stars from `from` up to and including `to`.
    static int GetHeroNum(int from, int to);
    /// The sum of a column, such as `&TplUpgradeStar::card`, over all stars above this one.
    template <class Column>
    static int GetSumAbove(int star, Column column) {
        int sum = 0;
        for (const auto& row : GetAll()) {
            if (row->star > star) sum += (*row).*column;
        }
        return sum;
    }

    int star = 0;
    /// Souls.
    int hero = 0;
    /// Fragments.
    int card = 0;
    /// Drawings.
    int weapon = 0;
    /// Of each of the weapon's ores.
    int weaponOre = 0;
    /// Of each ore, to repair a weapon of this star.
    int weaponFix = 0;
    SELVARN_JSON(id, star, hero, card, weapon, weaponOre, weaponFix);
};

/// What a hero gains with a star. Its id is the star.
class TplStarProps : public TplRow<TplStarProps, eTplType::Star_Props> {
public:
    /// The gain of all stars up to `star` together.
    static int GetProp(ePlayerProperty property, int star);

    int star = 0;
    int hp = 0;
    int ap = 0;
    int atk = 0;
    int def = 0;
    SELVARN_JSON(id, star, hp, ap, atk, def);
};

/// A war-soul level, which counts in robot mode. Its id is the level.
class TplZhanHunUpgrade : public TplRow<TplZhanHunUpgrade, eTplType::ZhanHunUpgrade> {
public:
    static constexpr int MaxLevel = 10;

    /// How many of the levels up to `level` raise the property.
    static int GetInfo(ePlayerProperty property, int level);

    int leval = 0;
    /// The souls that it takes.
    int num = 0;
    /// 1 attack, 2 health, 3 defence, each by 100%; 4 the skill, by a level.
    int effect = 0;
    SELVARN_JSON(id, leval, num, effect);
};

/// What owning a hero does for the whole account. The player's state gives each id its meaning.
class TplTalent : public TplRow<TplTalent, eTplType::Talent> {
public:
    std::string GetTplName() const override;
    /// Of `value1`, or else of `value2`. Levels count from 1, and one without an entry gives 0.
    float GetNowNum(int level, bool first) const;
    std::string GetDesc(int level) const;
    /// A hero is recruited at the star of its quality, and each star from there is a level.
    int GetMaxLevel() const;

    /// May hold "[value1]", which shows a fraction as a percentage, and "[value2]".
    std::string desc;
    int quality = 0;
    std::vector<float> value1;
    std::vector<float> value2;
    SELVARN_JSON(id, desc, quality, value1, value2);
};

}  // namespace selvarn
