#pragma once

#include <string>
#include <vector>

#include "client/tables/TplRow.h"

namespace selvarn {

/// A hero's skill in the card battles.
class TplSkill : public TplRow<TplSkill, eTplType::Skill> {
public:
    static constexpr int skillMaxLevel = 3;

    std::string GetTplName() const override;

    /// The name of the skill, not of its hero.
    std::string hero;
    int type = 0;
    /// May hold "[damage]", and one list such as "[4,6,8]" with a value for each level.
    std::string desc;
    /// The cooldown in battles, by level; the last entry serves the levels beyond. 0: it is always at work.
    std::vector<int> cd;
    /// Its row of `TplGeneralCard`.
    int cardId = 0;
    SELVARN_JSON(id, hero, type, desc, cd, cardId);
};

}  // namespace selvarn
