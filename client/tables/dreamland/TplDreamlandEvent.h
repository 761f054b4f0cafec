#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/tables/TplRow.h"
#include "client/tables/dreamland/eDreamGoalType.h"

namespace selvarn {

/// A goal of a dreamland, whose points unlock its rewards. The i-th goal of dreamland d has the id 21 (d - 1) + i.
class TplDreamlandEvent : public TplRow<TplDreamlandEvent, eTplType::DreamlandEvent> {
public:
    /// The number of goals in each dreamland.
    static constexpr int oneDreamLength = 21;

    bool IsFinished(int count) const;
    /// What has been reached, and the target.
    std::array<int, 2> GetProgress(int now) const;
    /// With `showProgress`, followed by "(now/target)", or all green once it is finished.
    std::string GetDesc(int now, bool showProgress) const;

    int dreamland = 0;
    int eventId = 0;
    /// 1 in the special lane.
    int isSpecial = 0;
    eDreamGoalType type = eDreamGoalType::None;
    int value = 0;
    /// The count that finishes it.
    int num = 0;
    int point = 0;
    SELVARN_JSON(id, dreamland, eventId, isSpecial, type, value, num, point);

private:
    std::string DescribeGoal() const;
};

/// What a number of goal points unlocks. Its id is its place, from 1, among the account's fetched rewards.
class TplDreamlandReward : public TplRow<TplDreamlandReward, eTplType::DreamlandReward> {
public:
    // The values of `type`.
    static constexpr int kNormalLane = 1;
    static constexpr int kSpecialLane = 2;

    /// All of a dreamland's rewards.
    static std::vector<Shared<TplDreamlandReward>> GetTpl(int dreamland);
    /// Those of the normal and of the special lane at exactly these points. Either may be none.
    static std::array<Shared<TplDreamlandReward>, 2> GetTpl(int dreamland, int point);

    int dreamland = 0;
    int type = 0;
    int point = 0;
    /// A goods id and a count.
    std::vector<int> reward;
    SELVARN_JSON(id, dreamland, type, point, reward);
};

}  // namespace selvarn
