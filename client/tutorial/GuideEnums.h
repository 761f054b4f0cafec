#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// The guides that run once, when the player first meets their subject.
SELVARN_ENUM(eTriggerGuideType, None = 0, Equip, Drug, Weapon, HuoBan, Robot4Ji, Robot6Ji);

}  // namespace selvarn
