#pragma once

#include <string>
#include <vector>

#include "client/tables/TplRow.h"

// What tasks, achievement points and signing in are rewarded with.

namespace selvarn {

/// A task of the bounty board.
class TplTask : public TplRow<TplTask, eTplType::Task> {
public:
    /// What the server counts for it.
    int type = 0;
    std::string name;
    std::string desc;
    /// The progress that finishes it.
    int number = 0;
    /// In gold leaves.
    int awards = 0;
    SELVARN_JSON(id, type, name, desc, number, awards);
};

class TplAchievementAwards : public TplRow<TplAchievementAwards, eTplType::AchieveAward> {
public:
    std::string GetTplName() const override;

    /// The achievement points that it takes.
    int point = 0;
    /// A goods id and a count.
    std::vector<int> awards;
    SELVARN_JSON(id, point, awards);
};

/// Day `id` of the seven-day sign-in, on which the player chooses one of two rewards.
class TplSevenDay : public TplRow<TplSevenDay, eTplType::SevenDay> {
public:
    /// Pairs of a goods id and a count.
    std::vector<std::vector<int>> reward1, reward2;
    SELVARN_JSON(id, reward1, reward2);
};

}  // namespace selvarn
