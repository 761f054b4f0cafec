#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// Outer art, inner art, formation, counter, summon, trap.
/// Types, sub-types and factions share one range of numbers, so a table column may hold any of the three.
SELVARN_ENUM(eCardType, None = 0, WaiGong = 1, NeiGong = 2, ZhenFa = 3, FanZhi = 4, ZhaoHuan = 5, XianJin = 6);

/// Blade, fist, staff, hidden weapon; inner energy, ice, fire, poison.
SELVARN_ENUM(eCardSubType, None = 0, Null = 10, DaoJian = 11, QuangZhang = 12, GunBang = 13, AnQi = 14, ZhenQi = 21,
             Bing = 22, Huo = 23, Du = 24);

/// The hero faction plus 100.
SELVARN_ENUM(eCardFaction, None = 0, ZhongLi = 100, HaoXia = 101, CiKe = 102, YouXia = 103, QiZong = 104);

/// What a card is paid with.
SELVARN_ENUM(eCardUseType, None = 0, NoUse = 1, Ap = 2, Mp = 3);

/// The numbers of a card's value panel: rage, inner energy, damage, armour and healing.
SELVARN_ENUM(eCardRightType, None = 0, addAp = 1, addMp = 2, damage = 3, addExtraHp = 4, addHp = 5);

/// Between which the ids of the enemies' cards lie.
namespace EnemyCardIds {
inline constexpr int kMin = 5000;
inline constexpr int kMax = 6000;
}  // namespace EnemyCardIds

}  // namespace selvarn
