#pragma once

#include <vector>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class AchieveInfo;
class GamePlayerMng;
class TplAchievement;
class TplAchievementAwards;

enum class eAchieveType;

/// The account's achievements, which every call works out anew.
class PlayerAchievements {
public:
    void UpdtaeAchieveInfo(const AchieveInfo& info);
    void UpdateRefreshDreamlandAchieve(std::vector<std::vector<int>> counters);
    /// One of the server's statistics counters, from 1.
    int GetAchievePoint(int counter) const;
    /// Those with the most steps reached come first. The statistics are the table's own rows, which this updates.
    std::vector<Shared<TplAchievement>> GetAchievements(eAchieveType type) const;
    /// The awards that have not been taken, and whether the points suffice for one of them.
    std::vector<Shared<TplAchievementAwards>> GetAchieveInfo() const;
    bool HaveAchieveGet() const;
    /// Marks an award as taken.
    void SetAchieveState(int awardId);

private:
    friend GamePlayerMng;
    explicit PlayerAchievements(const GamePlayerMng& player);

    const GamePlayerMng& player;
};

}  // namespace selvarn
