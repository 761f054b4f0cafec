#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// The kinds of fighting machine. `MangHuang` is the wild beast that only opponents are.
SELVARN_ENUM(eRobotType, Robot1 = 1, Robot2 = 2, Robot3 = 3, MangHuang = 4);

/// The positions in every list of a machine's properties. `Ptr` pierces armour; `Resi` resists critical hits.
SELVARN_ENUM(eRobotProperty, Hp, Mp, ExtraHp, MinAtk, MaxAtk, Speed, Hit, Dodge, Ptr, Def, Crit, Resi);

SELVARN_ENUM(eRobotShopType, None = 0, Expedition = 1, Arena = 2);

/// What is open over the hub, and where a fight returns to. Exploring is a part of the hub itself.
SELVARN_ENUM(eRobotSys, Arena, Expedition, Explore, None);

}  // namespace selvarn
