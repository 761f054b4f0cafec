#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/net/records/JsonMapModel.h"

// The player's standing in the dreamlands.

namespace selvarn {

/// The progress in one dreamland.
class JsonDreamlandModel : public Object {
public:
    int Tid = 0;
    /// The step of tpl_dreamland_progress.
    int Progress = 0;
    /// 1 for each progress reward that has been fetched.
    std::vector<int> AwardFetch;
    SELVARN_JSON(Tid, Progress, AwardFetch);
};

/// Today's challenge.
class DailyDreamlandModel : public Object {
public:
    /// Drawn at the first call; later calls give the same ones, whatever the dreamland.
    const MapAffixes& GetMapAffix(int dreamId) const;

    int DreamlandId = 0;
    /// Of the affixes and of the run.
    std::int64_t Seed = 0;
    /// 0 until it has been played today.
    int Status = 0;
    std::int64_t Last = 0;
    SELVARN_JSON(DreamlandId, Seed, Status, Last);

private:
    mutable std::optional<MapAffixes> dicMapAffix;
};

/// What a finished run dropped.
class JosnDreamlandReward : public Object {
public:
    bool GetHaveReward() const;

    std::vector<Shared<JsonItemModel>> Items;
    std::vector<Shared<JsonMapModel>> Maps;
    SELVARN_JSON(Items, Maps);
};

}  // namespace selvarn
