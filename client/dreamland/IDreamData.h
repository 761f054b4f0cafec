#pragma once

#include <vector>

#include "client/core/ISceneCtr.h"

namespace selvarn {

class CacheMapCard;
class CacheMapEquip;
class DailyDreamlandModel;
class JsonMapModel;
class TplDreamlandProgress;

/// The request to start a run, and what the Dream scene is entered with.
class IDreamData : public ISceneData {
public:
    // The values of `Type`.
    static constexpr int kNormalRun = 1;
    static constexpr int kMapRun = 2;
    static constexpr int kDailyRun = 3;

    IDreamData();
    /// Takes all but `nowHeros`.
    explicit IDreamData(const Shared<IDreamData>& source);
    /// A `hard` run is a blood battle, which costs more stamina.
    IDreamData(int type, int id, int teamIndex, int star, Shared<JsonMapModel> map, bool hard);
    IDreamData(int id, int teamIndex, int star, Shared<DailyDreamlandModel> daily);

    void SetProgress(int step);
    /// The row of that step; none when the table lacks it.
    Shared<TplDreamlandProgress> GetProgress() const;

    int Type = 0;
    /// The dreamland.
    int Id = 0;
    int TeamIndex = 0;
    /// The difficulty.
    int Star = 0;
    /// The factor on the cost in stamina.
    int ApRatio = 0;
    /// Each is none but in its own kind of run.
    Shared<JsonMapModel> Map;
    Shared<DailyDreamlandModel> Daily;
    /// The step of the dreamland that is played.
    int progress = 0;

    // What a new attempt keeps from a lost one.
    Shared<CacheMapCard> extraCard;
    Shared<CacheMapEquip> extraEquip;
    int extraGold = 0;
    /// Unless empty, these heroes go in place of the team's.
    std::vector<int> nowHeros;
};

}  // namespace selvarn
