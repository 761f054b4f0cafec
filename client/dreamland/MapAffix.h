#pragma once

/// The types of affix that a treasure map and the daily challenge put on a run: the `type` of a `TplMapAffix`. Its
/// value is a share, a count or a number of rounds; see `RunAffixes::GetMapAffixValue`.
namespace selvarn::MapAffix {

// Enemies.

inline constexpr int kEnemyHealth = 1;
inline constexpr int kEnemyDamage = 3;
// By either they take less damage.
inline constexpr int kHeavyArmour = 4;
inline constexpr int kGuardingAura = 5;
/// They return a share of the damage that they take.
inline constexpr int kEnemyThorns = 6;
/// Ordinary ones pierce armour.
inline constexpr int kPiercingEnemies = 8;
inline constexpr int kEnemyArmour = 10;
inline constexpr int kEnemyHealing = 11;
// The buffs that they begin with.
inline constexpr int kFrozenEnemies = 103;
inline constexpr int kBurningEnemies = 104;
inline constexpr int kPoisonedEnemies = 105;

// The player, in battle.

/// As each enemy's round begins.
inline constexpr int kDiscards = 9;
inline constexpr int kNoDodge = 12;
// What each hit leaves on him.
inline constexpr int kBurningHits = 13;
inline constexpr int kFreezingHits = 14;
inline constexpr int kPoisoningHits = 15;
/// He takes more damage.
inline constexpr int kFrailPlayer = 17;
/// He deals less.
inline constexpr int kWeakPlayer = 18;
inline constexpr int kWeaponCooldown = 19;
inline constexpr int kSkillCooldown = 20;

// The run.

/// Of cards and pieces.
inline constexpr int kFewerChoices = 2;
inline constexpr int kShopPrices = 7;
// A boss's defeat adds a trap, or takes cards.
inline constexpr int kTrapFromBoss = 16;
inline constexpr int kCardsToBoss = 24;
/// From fights.
inline constexpr int kLessGold = 21;
/// An altar offers so many.
inline constexpr int kBlessings = 22;
inline constexpr int kNoHealingBetweenFloors = 25;
/// Every ordinary fight is one with a hero.
inline constexpr int kHeroesOnly = 26;
/// Starving takes more health.
inline constexpr int kFamine = 27;
// What it begins with.
inline constexpr int kStartTraps = 23;
inline constexpr int kStartSets = 101;
inline constexpr int kStartCards = 102;
inline constexpr int kStartUpgrades = 106;

}  // namespace selvarn::MapAffix
