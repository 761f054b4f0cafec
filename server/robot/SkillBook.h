#pragma once

#include <array>
#include <map>
#include <vector>

namespace selvarn::server {

class Tables;

/// A skill's id and its level, from 1.
using SkillLevel = std::array<int, 2>;

/// When a skill is tried. All but the last are the table's `type`.
enum class SkillMoment { Attack = 1, Pursuit, Defence, Support, Opening, Fall };

/// What a skill does. Its value is a share in thousandths.
enum class SkillDeed {
    /// Adds its value to the strength of the blow; a pursuit strikes with that share alone.
    Strike,
    /// Strikes through half of the other's armour.
    Pierce,
    /// Extra health, as a share of the whole.
    Shield,
    /// Health, as a share of the whole.
    Mend,
    /// For a while, or for the whole fight, the machine is harder to hit, faster or stronger.
    Evade,
    Hasten,
    Strengthen,
    /// Only brings its state, to the other or to the machine itself.
    Curse,
    Rouse,
    /// Rises from a fall with that share of its health.
    Rise,
};

/// A skill at the level that a machine has it.
struct FightSkill {
    int id = 0;
    SkillMoment moment = SkillMoment::Attack;
    SkillDeed deed = SkillDeed::Strike;
    /// The state that it brings, or 0.
    int state = 0;
    /// In thousandths; above 1000 it is certain.
    int chance = 0;
    int energy = 0;
    int value = 0;
    /// In milliseconds.
    int duration = 0;
};

/// tpl_robot_skill in whole numbers, so that a fight is the same on every machine.
class SkillBook {
public:
    explicit SkillBook(const Tables& tables);

    /// Those that have a row, in their order.
    std::vector<FightSkill> Learn(const std::vector<SkillLevel>& skills) const;

    /// Differs for tables, or rules, that could lead a fight to another end.
    int GetEdition() const { return edition; }

private:
    struct Row {
        /// At its first level.
        FightSkill first;
        /// What each further level adds, in thousandths, and the number of the column that it is added to.
        int growth = 0;
        int grows = 0;
    };

    std::map<int, Row> rows;
    int edition = 0;
};

}  // namespace selvarn::server
