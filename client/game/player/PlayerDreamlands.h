#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CacheDreamlandMapData;
class CacheDreamlandPlayerData;
class DailyDreamlandModel;
class JsonDreamlandModel;
class JsonPlayerModel;
class TplDreamlandEvent;
class TplDreamlandReward;

enum class eDreamGoalType;

/// How far the account has come in the dreamlands, their goals, and the saved run.
class PlayerDreamlands {
public:
    using Goals = std::vector<Shared<TplDreamlandEvent>>;

    /// The last dreamland of this region and build.
    int GetMaxDreamlandId() const;
    /// -1 for a dreamland that has not been reached.
    int GetDreamlandProgress(int dreamId) const;
    bool GetIsOpenDream(int dreamId) const;
    int GetDreamlandMaxOpenId() const;
    int GetDreamlandMaxFloor(int dreamId) const;
    Shared<JsonDreamlandModel> GetDreamlandModel(int dreamId) const;
    /// Which progress rewards have been taken. Only a dreamland that has been reached keeps a new list.
    std::vector<int> GetDreamlandAwardFetch(int dreamId) const;
    void SetDreamlandAwardFetch(int dreamId, std::vector<int> fetched);

    // Goals.

    enum class GoalOrder { UnfinishedFirst, FinishedFirst };
    /// The dreamland's goals, each half by id.
    Goals GetTpls(int dreamId, GoalOrder order) const;
    /// By their `isSpecial`.
    enum class GoalLane { Normal, Special };
    /// Those of one lane, the finished ones first.
    Goals GetTplsInfo(int dreamId, GoalLane lane) const;
    /// A goal's position in its dreamland, from 1.
    static int GetDreamlandEventIndex(const TplDreamlandEvent& goal);
    /// A goal's counter.
    int GetDreamlandEventInfo(int dreamId, int position) const;
    int GetDreamlandEventInfoByEvent(const TplDreamlandEvent& goal) const;
    /// Of the first goal of that type, taking unfinished ones first.
    int GetDreamlandEventInfoByEvent(int dreamId, eDreamGoalType type) const;
    /// The points of the finished goals.
    int GetDreamlandEventPoint(int dreamId) const;
    int GetEnterDreamCount(int dreamId) const;
    /// Whether a reward for goal points has been taken.
    bool GetDreamlandEventState(const TplDreamlandReward& reward) const;
    void SetDreamlandEventState(int rewardId);

    // The daily challenge and the teaching battles.

    Shared<DailyDreamlandModel> GetDailyDreamland() const;
    /// Does nothing before the first login.
    void SetDreamDaily(Shared<DailyDreamlandModel> daily);
    /// The number of teaching battles done, and whether any is left.
    int DreamlandGetTutorialProgress(int dreamId) const;
    bool DreamlandHaveTutorial(int dreamId) const;

    // The saved run.

    /// Its two JSON texts. Empty ones mean that there is none.
    void SetDreamlandMap(std::string text);
    void SetDreamlandPlayer(std::string text);
    /// Read anew by every call. None for a text that is empty or unreadable; an unreadable run state is also logged.
    Shared<CacheDreamlandMapData> GetDreamlandMap() const;
    Shared<CacheDreamlandMapData> TranMapInfo(std::string_view text) const;
    Shared<CacheDreamlandPlayerData> GetDreamlandPlayer() const;

private:
    friend class GamePlayerMng;
    explicit PlayerDreamlands(const Shared<JsonPlayerModel>& record);

    Goals SortedByState(Goals goals, GoalOrder order) const;

    const Shared<JsonPlayerModel>& model;
};

}  // namespace selvarn
