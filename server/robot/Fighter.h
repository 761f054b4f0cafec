#pragma once

#include <vector>

#include "server/robot/MachineNumbers.h"
#include "server/robot/SkillBook.h"
#include "server/robot/States.h"

namespace selvarn::server {

/// One machine during a fight. Times are in milliseconds.
class Fighter {
public:
    struct Vitals {
        int hp = 0;
        int mp = 0;
        /// Takes the damage of blows before the health does.
        int extraHp = 0;
    };

    /// `side` is 1 or 2.
    Fighter(int side, const MachineNumbers& numbers, std::vector<FightSkill> skills);

    int GetSide() const { return side; }
    const std::vector<FightSkill>& GetSkills() const { return skills; }
    /// For a skill that works only once.
    void Forget(int skillId);

    /// With what skills and states do to it now.
    int Get(eRobotProperty property) const;
    /// What is added to the chance that a blow is dodged, in thousandths.
    int GetEvasion() const { return SumBoosts(SkillDeed::Evade); }
    /// What its blows deal, in thousandths of its attack.
    int GetStrength() const;

    const Vitals& GetVitals() const { return vitals; }
    bool IsDown() const { return vitals.hp == 0; }
    void Hurt(int damage);
    /// The damage of a blow. True when the extra health takes all of it.
    bool Block(int damage);
    void Mend(int thousandths);
    void Shield(int thousandths);
    /// A negative cost gives energy back.
    void Spend(int energy);

    void Boost(const FightSkill& skill, int now);

    // The gauge, which fills the faster the machine is. The machine's turn comes when it is full.

    int GetWholeTime() const { return wholeTime; }
    int GetTimeLeft() const { return timeLeft; }
    bool IsReady() const { return timeLeft == 0 && !states.Halt(); }
    void RestartGauge() { timeLeft = wholeTime; }

    /// When the next thing happens to it by itself.
    int GetNextMoment(int now) const;
    /// No longer than until then.
    void Wait(int duration);
    void EndBoosts(int now);

    States states;

private:
    /// A property that a skill has changed. The client shows none of these.
    struct Boosted {
        int skillId = 0;
        SkillDeed deed = SkillDeed::Evade;
        int value = 0;
        int end = 0;
    };

    int SumBoosts(SkillDeed deed) const;
    /// Keeps the share of the gauge that is filled.
    void FollowSpeed();

    int side;
    MachineNumbers numbers;
    std::vector<FightSkill> skills;
    std::vector<Boosted> boosts;
    Vitals vitals;
    int wholeTime = 0;
    int timeLeft = 0;
};

}  // namespace selvarn::server
