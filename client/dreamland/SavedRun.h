#pragma once

// An interrupted run, which the account keeps as two JSON texts. These are the members that the menus read; the cells,
// the equipment and the possessions of the run come with the run itself.

#include <cstdint>
#include <vector>

#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapItemPos.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/net/records/JsonMapModel.h"

namespace selvarn {

/// Which run it is, and the floor that it has reached.
class CacheDreamlandMapData : public Object {
public:
    int dreamlandId = 0;
    /// 1 along the dreamland's progress, 2 by a treasure map, 3 the daily challenge.
    int dreamlandType = 0;
    int teamIndex = 0;
    /// From 1.
    int floor = 0;
    /// The chosen difficulty, and the factor that follows from it.
    int star = 0;
    float diff = 0;
    std::int64_t seed = 0;
    /// The factor on its stamina.
    int apRatio = 0;
    /// The step of the dreamland's progress that it plays.
    int progress = 0;
    /// Only in runs of their type.
    Shared<JsonMapModel> Map;
    Shared<DailyDreamlandModel> daily;
    SELVARN_JSON(dreamlandId, dreamlandType, teamIndex, floor, star, diff, seed, apRatio, progress, Map, daily);
};

/// One cell of the floor.
class CacheOpInfo : public Object {
public:
    MapItemPos pos;
    /// Both `None` for a cell without an event.
    eMapEventType type = eMapEventType::None;
    eMapEventState state = eMapEventState::None;
    int finshCount = 0;
    /// None unless it is a fighting cell.
    Shared<MapBattteInfo> battleInfo;
    bool valid = false;
    bool isDouble = false;
    std::optional<ShopStock> dicIds;
    SELVARN_JSON(pos, type, state, finshCount, battleInfo, valid, isDouble, dicIds);
};

/// One hero of the run.
class CacheMapHeroInfo : public Object {
public:
    int id = 0;
    /// What is left of his skill's cooldown.
    int skillCd = 0;
    SELVARN_JSON(id, skillCd);
};

/// The state of the run's team.
class CacheDreamlandPlayerData : public Object {
public:
    /// The account's goal counters when the run began.
    std::vector<std::vector<int>> dreamlandAchieve;
    /// In the order of the team.
    std::vector<Shared<CacheMapHeroInfo>> heros;
    SELVARN_JSON(dreamlandAchieve, heros);
};

}  // namespace selvarn
