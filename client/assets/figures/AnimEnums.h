#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// What a figure is doing. `SkillNext` is the second part of a skill, and `None` is a figure that was asked nothing.
SELVARN_ENUM(eAnimState, Standby = 0, Attack = 1, Attacked = 2, SkillNormal = 3, SkillNext = 4, Move = 5, Dead = 6,
             Stun = 7, Buff = 8, assassin = 9, None = 10);

/// The effects shown over a figure: healing, armour, armour broken, weakened, strengthened.
SELVARN_ENUM(eBuffType, huixue = 0, hujia = 1, pojia = 2, jianyi = 3, zengyi = 4, None = 5);

}  // namespace selvarn
