/*
 * Reads the skill table once into whole numbers and then hands out skills at the level asked for.
 * The constructor keeps each skill's first level with its growth, and `Learn` copies that and adds
 * the growth. The same pass hashes what it reads into an edition number, by which fights under
 * other tables or rules can be told apart.
 */
#include "server/robot/SkillBook.h"

#include <algorithm>
#include <cmath>

#include "server/content/Tables.h"
#include "server/robot/States.h"

namespace selvarn::server {
namespace {

/// Counts up whenever the same sides and seed would fight differently from before.
constexpr int kRules = 2;

/// What `upgradeType` says that a level adds to. The energy grows in any case.
enum Growth { kChance = 1, kDuration = 4, kValue = 5 };

// Milliseconds, for a skill whose row gives no duration.
constexpr int kDefaultDuration = 4000;

// Ties a skill's id to what the code does for it, which the table's numbers don't tell.
struct Deed {
    int skill;
    SkillDeed deed;
    int state = 0;
};

/// Every other skill is a plain strike.
constexpr Deed kDeeds[] = {
    {2, SkillDeed::Shield},
    {6, SkillDeed::Strike, kBleeding},
    {10, SkillDeed::Evade},
    {11, SkillDeed::Curse, kPuppet},
    {16, SkillDeed::Mend},
    {18, SkillDeed::Strengthen},
    {21, SkillDeed::Evade},
    {22, SkillDeed::Strike, kStunned},
    {24, SkillDeed::Rise},
    {29, SkillDeed::Pierce},
    {41, SkillDeed::Shield},
    {42, SkillDeed::Strike, kBurning},
    {43, SkillDeed::Strike, kFrozen},
    {44, SkillDeed::Curse, kPoisoned},
    {53, SkillDeed::Rouse, kSpirited},
    {502, SkillDeed::Hasten},
};

// Rounds instead of cutting, so that a fraction stored slightly too low doesn't lose a thousandth.
// Durations in seconds become milliseconds by the same step: 2.5 gives 2500.
int ToThousandths(const Json& row, std::string_view column) {
    return static_cast<int>(std::lround(row.GetOr(column, 0.0) * 1000));
}

FightSkill ReadFirstLevel(const Json& row) {
    FightSkill skill{.id = row.GetOr("id", 0),
                     .moment = static_cast<SkillMoment>(row.GetOr("type", 1)),
                     .chance = ToThousandths(row, "prob"),
                     .energy = row.GetOr("mp", 0),
                     .value = ToThousandths(row, "value"),
                     .duration = ToThousandths(row, "duration")};
    const auto deed = std::ranges::find(kDeeds, skill.id, &Deed::skill);
    if (deed != std::end(kDeeds)) {
        skill.deed = deed->deed;
        skill.state = deed->state;
    }
    // The table's `type` has no number for a fall, so the deed decides the moment here.
    if (skill.deed == SkillDeed::Rise) skill.moment = SkillMoment::Fall;
    // A strengthening without a duration lasts the whole fight; other deeds get the default.
    if (skill.duration == 0) skill.duration = skill.deed == SkillDeed::Strengthen ? kNever : kDefaultDuration;
    return skill;
}

}  // namespace

SkillBook::SkillBook(const Tables& tables) {
    std::uint32_t hash = kRules;
    for (const Json& row : tables.GetAll("robot_skill")) {
        const Row read{.first = ReadFirstLevel(row),
                       .growth = ToThousandths(row, "upgradeNum"),
                       .grows = row.GetOr("upgradeType", 0)};
        rows[read.first.id] = read;
        // The deed and state from `kDeeds` are not hashed, so a change there has to come with a
        // higher `kRules`. Multiplying by 31 makes the order of rows and numbers count, and the
        // unsigned type lets the hash wrap around.
        for (const int number : {read.first.id, static_cast<int>(read.first.moment), read.first.energy,
                                 read.first.value, read.first.duration, read.first.chance, read.growth, read.grows}) {
            hash = hash * 31 + static_cast<std::uint32_t>(number);
        }
    }
    // Dropping one bit makes the hash fit a non-negative `int`.
    edition = static_cast<int>(hash >> 1);
}

std::vector<FightSkill> SkillBook::Learn(const std::vector<SkillLevel>& skills) const {
    std::vector<FightSkill> learned;
    for (const auto& [id, level] : skills) {
        const auto row = rows.find(id);
        if (row == rows.end()) continue;
        // Level 3 with a growth of 50 adds 100; level 1, or anything lower, adds nothing.
        const int growth = row->second.growth * std::max(level - 1, 0);
        FightSkill skill = row->second.first;
        // Energy is in whole units and rounds up: a growth of 1500 costs 2 more, and one of 100
        // already costs 1.
        skill.energy += (growth + 999) / 1000;
        // At most one of the three columns grows. With another number in `upgradeType`, a level
        // raises the energy alone.
        if (row->second.grows == kChance) skill.chance += growth;
        if (row->second.grows == kDuration) skill.duration += growth;
        if (row->second.grows == kValue) skill.value += growth;
        learned.push_back(skill);
    }
    return learned;
}

}  // namespace selvarn::server
