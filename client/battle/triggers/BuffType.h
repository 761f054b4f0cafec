#pragma once

/// The types of buff that the rules ask a side for: type n is the class `Buff`n. Poison, burn and freeze, which the
/// tables know too, are `TplBuff::drugType`, `fireType` and `iceType`.
namespace selvarn::BuffType {

inline constexpr int kDodge = 1;
inline constexpr int kDoubleDamage = 3;
inline constexpr int kVulnerability = 4;
/// Turns its bearer's hits into another kind of damage.
inline constexpr int kHurtChange = 5;
inline constexpr int kResistance = 6;
inline constexpr int kDamageCap = 7;
/// Cancels the other side's next card.
inline constexpr int kCancel = 8;
inline constexpr int kMoreCards = 12;
inline constexpr int kFewerCards = 13;
inline constexpr int kThorns = 14;
inline constexpr int kAttack = 18;
// Each makes the condition of its name hold.
inline constexpr int kRolling = 19;
inline constexpr int kViolent = 20;
inline constexpr int kShunDown = 21;
inline constexpr int kChase = 22;
inline constexpr int kLifesteal = 24;
inline constexpr int kMpShield = 25;

}  // namespace selvarn::BuffType
