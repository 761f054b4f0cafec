#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// Neutral, warrior, assassin, ranger, master of inner energy. `None` and `All` are for filters only.
SELVARN_ENUM(eHeroFaction, None = -1, ZhongLi = 0, HaoXia = 1, CiKe = 2, YouXia = 3, QiZong = 4, All = 5);

/// A hero's fighting style: blade, fist, staff, hidden weapon, inner energy, ice, fire, poison.
SELVARN_ENUM(eHeroSubFaction, None = 0, DaoJian = 1, QuanZang = 2, GunBang = 3, AnQi = 4, ZhenQi = 5, Bing = 6, Huo = 7,
             Du = 8);

/// A number of a hero or a run. `Ap` is rage, `Mp` inner energy.
SELVARN_ENUM(ePlayerProperty, None = 0, Hp = 1, Ap = 2, Atk = 3, Def = 4, Food = 5, Gold = 6, Mp = 7, SkillLevel = 8,
             CardLevel = 9);

/// The two meridian lines, and the final point that follows them.
SELVARN_ENUM(eHeroMaiType, Ren = 1, Du = 2, Lase = 3, None = 4);

/// The pictures of a hero: square portrait, round portrait, doll.
SELVARN_ENUM(eHeroIconType, Fang = 0, Yuan = 1, BuOu = 2, None = 3);

/// The parts of a hero's cell: name banner, frame, star bead.
SELVARN_ENUM(eHeroItemBgType, ban = 1, xian = 2, zhu = 3, None = 4);

/// The result of checking a team. `Sus` is success.
SELVARN_ENUM(eArmyFailType, None = 0, Sus = 1, NoSameFaction = 2, SameHero = 3);

}  // namespace selvarn
