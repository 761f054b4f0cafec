/*
 * Works out one blow between two fighters: first whether it is dodged, then whether it is
 * critical, then its strength and what armour leaves of it. Every draw comes from the duel's dice,
 * so changing their order changes the fight that a seed gives.
 */
#include "server/robot/Blow.h"

#include <algorithm>

#include "server/robot/Fighter.h"
#include "server/rules/Dice.h"

namespace selvarn::server {
namespace {

using enum eRobotProperty;

constexpr int kCriticalTimes = 2;

/// In thousandths. The other side's opposite cancels as much of the property, and each further point counts for less.
int GetChance(int property, int opposite) {
    const int rest = std::max(property - opposite, 0);
    // A lead of 100 gives 500, a lead of 300 gives 750; 1000 is never reached.
    return rest * 1000 / (rest + 100);
}

int ReduceByArmour(int damage, int armour) {
    // Armour of 200 halves the damage. Negative armour counts as none, and a blow that hits deals
    // at least 1.
    return std::max(static_cast<int>(damage * 200LL / (200 + std::max(armour, 0))), 1);
}

int DrawStrength(const Fighter& actor, int share, Dice& dice) {
    return Share(Share(dice.Between(actor.Get(MinAtk), actor.Get(MaxAtk)), actor.GetStrength()), share);
}

}  // namespace

Blow Blow::Strike(const Fighter& actor, Fighter& other, Force force, Dice& dice) {
    if (dice.Succeeds(GetChance(other.Get(Dodge), actor.Get(Hit)) + other.GetEvasion())) return {.dodged = true};
    const bool critical = dice.Succeeds(GetChance(actor.Get(Crit), other.Get(Resi)));
    const int strength = DrawStrength(actor, force.share, dice) * (critical ? kCriticalTimes : 1);
    // The halving comes before the subtraction: armour of 100 against 30 leaves 20 when pierced,
    // otherwise 70.
    const int armour = other.Get(Def) / (force.pierces ? 2 : 1) - actor.Get(Ptr);
    const bool blocked = other.Block(ReduceByArmour(strength, armour));
    other.states.CountBlow();
    return {.critical = critical, .blocked = blocked};
}

}  // namespace selvarn::server
