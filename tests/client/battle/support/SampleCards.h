#pragma once

// Cards of the sample game that many tests play.

namespace selvarn {

/// 6 damage, for 1 rage.
constexpr int kStrike = 1;
constexpr int kGuard = 17;
constexpr int kInnerArt = 51;
constexpr int kFormation = 1001;
constexpr int kOtherFormation = 1002;
constexpr int kTrap = 4001;
constexpr int kOtherTrap = 4002;

}  // namespace selvarn
