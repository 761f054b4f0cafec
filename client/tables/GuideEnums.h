#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// The guides that run once, when the player first meets their subject.
SELVARN_ENUM(eTriggerGuideType, None = 0, Equip, Drug, Weapon, HuoBan, Robot4Ji, Robot6Ji);

/// The stages of the tutorial's main line, in order. Tables and the saved state have their numbers.
namespace GuideStage {
inline constexpr int kNotBegun = 0;
inline constexpr int kFirstRun = 1;
inline constexpr int kFirstBossBeaten = 2;
inline constexpr int kSecondRun = 3;
inline constexpr int kOver = 4;
}  // namespace GuideStage

}  // namespace selvarn
