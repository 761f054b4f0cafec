#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// The kind of a goods id. `Are` is ore, `HeroItem` a war soul, `CardItem` a card fragment,
/// `TiaoZhanLing` a challenge token.
SELVARN_ENUM(eGoodType, None = 0, Coin = 0, NormalItem = 1, Are = 2, WeaponItem = 3, Drug = 4, DreamEquip = 5,
             DreamItem = 6, HeroItem = 7, Hero = 8, CardItem = 9, Card = 10, TreasureMap = 11, RobotEquip = 12,
             RobotItem = 13, TiaoZhanLing = 14, HeroSkin = 15);

/// The tabs of the bag.
SELVARN_ENUM(eBagType, None = 0, Item = 1, Hero = 2, Card = 3, Drug = 4, Weapon = 5);

/// What the item picker offers.
SELVARN_ENUM(eItemSelectType, None = 0, Weapon = 1, Maps = 2, HeroSkin = 3);

}  // namespace selvarn
