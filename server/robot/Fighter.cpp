/*
 * Keeps what changes about one machine during a fight: health, energy, boosts, states and the
 * gauge that brings its turn. The base numbers stay as they were, and Get and GetStrength add the
 * present effects whenever they are asked. The gauge's length is stored, so every change to the
 * boosts has to call FollowSpeed.
 */
#include "server/robot/Fighter.h"

#include <algorithm>

namespace selvarn::server {
namespace {

using enum eRobotProperty;

/// With a speed of 100 a gauge fills in a second and a half.
constexpr int kGaugeLength = 150'000;
/// In thousandths of the attack, for each blow that a battle spirit has counted.
constexpr int kStrengthOfBlow = 40;
// In thousandths: a burning machine keeps three quarters of its armour.
constexpr int kArmourWhileBurning = 750;

// Rounded to the nearest millisecond: a speed of 100 gives 1500. The result is at least 1, since
// FollowSpeed divides by it.
int GetGaugeTime(int speed) { return std::max((kGaugeLength + speed / 2) / std::max(speed, 1), 1); }

}  // namespace

Fighter::Fighter(int side, const MachineNumbers& numbers, std::vector<FightSkill> skills)
    : side(side),
      numbers(numbers),
      skills(std::move(skills)),
      vitals{.hp = numbers[Hp], .mp = numbers[Mp], .extraHp = numbers[ExtraHp]},
      wholeTime(GetGaugeTime(numbers[Speed])),
      timeLeft(wholeTime) {}

void Fighter::Forget(int skillId) {
    std::erase_if(skills, [skillId](const FightSkill& skill) { return skill.id == skillId; });
}

int Fighter::Get(eRobotProperty property) const {
    if (property == Speed) return Share(numbers[Speed], 1000 + SumBoosts(SkillDeed::Hasten));
    if (property == Def && states.Has(kBurning)) return Share(numbers[Def], kArmourWhileBurning);
    return numbers[property];
}

int Fighter::GetStrength() const {
    // A boost of 200 and three counted blows give 1000 + 200 + 120 = 1320.
    return 1000 + SumBoosts(SkillDeed::Strengthen) + states.GetBlows() * kStrengthOfBlow;
}

void Fighter::Hurt(int damage) { vitals.hp = std::max(vitals.hp - damage, 0); }

bool Fighter::Block(int damage) {
    // With 30 extra health, a blow of 50 loses 30 to it and takes 20 from the health, which does
    // not count as blocked.
    const int blocked = std::min(damage, vitals.extraHp);
    vitals.extraHp -= blocked;
    Hurt(damage - blocked);
    return blocked == damage;
}

void Fighter::Mend(int thousandths) { vitals.hp = std::min(vitals.hp + Share(numbers[Hp], thousandths), numbers[Hp]); }

void Fighter::Shield(int thousandths) { vitals.extraHp += Share(numbers[Hp], thousandths); }

void Fighter::Spend(int energy) { vitals.mp = std::clamp(vitals.mp - energy, 0, numbers[Mp]); }

void Fighter::Boost(const FightSkill& skill, int now) {
    // Using the same skill again renews its boost instead of adding a second one.
    std::erase_if(boosts, [&](const Boosted& boost) { return boost.skillId == skill.id; });
    boosts.push_back({.skillId = skill.id,
                      .deed = skill.deed,
                      .value = skill.value,
                      .end = skill.duration == kNever ? kNever : now + skill.duration});
    FollowSpeed();
}

int Fighter::GetNextMoment(int now) const {
    int next = states.GetNextMoment();
    for (const Boosted& boost : boosts) next = std::min(next, boost.end);
    // A halted gauge stands still, so only the ends of boosts and the states' own moments count.
    return states.Halt() ? next : std::min(next, now + timeLeft);
}

void Fighter::Wait(int duration) {
    // A longer wait would make the rest negative, and IsReady, which asks for exactly 0, would
    // miss the turn.
    if (!states.Halt()) timeLeft -= duration;
}

void Fighter::EndBoosts(int now) {
    if (std::erase_if(boosts, [now](const Boosted& boost) { return boost.end <= now; }) > 0) FollowSpeed();
}

int Fighter::SumBoosts(SkillDeed deed) const {
    int sum = 0;
    for (const Boosted& boost : boosts) sum += boost.deed == deed ? boost.value : 0;
    return sum;
}

void Fighter::FollowSpeed() {
    const int before = std::exchange(wholeTime, GetGaugeTime(Get(Speed)));
    // With 600 of 1500 left, a doubled speed leaves 300 of 750. The product is taken in a wider
    // type so that it cannot overflow.
    timeLeft = static_cast<int>(static_cast<long long>(timeLeft) * wholeTime / before);
}

}  // namespace selvarn::server
