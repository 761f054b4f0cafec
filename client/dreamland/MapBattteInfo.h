#pragma once

#include "client/tables/DreamEnums.h"
#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Shared.h"
#include "engine/json/JsonRecord.h"

namespace selvarn {

class CacheOpInfo;
class TplMapEvent;

/// The opponent of a fighting cell, and what beating it brings. It is saved with the cell.
class MapBattteInfo : public Object {
public:
    MapBattteInfo& SetNpc(int id);
    MapBattteInfo& SetLevel(int npcLevel);
    MapBattteInfo& SetDropGold(int gold);
    MapBattteInfo& SetExp(int experience);
    MapBattteInfo& SetEventType(eMapEventType type);
    /// Sets `heroEventId` as well.
    MapBattteInfo& SetEventMap(const Shared<TplMapEvent>& tpl);
    /// Completes it from the saved cell, if that has an opponent.
    void LoadData(const CacheOpInfo& info);

    int npcId = 0;
    /// Also the id of the fight's row in `TplDrop`.
    int level = 0;
    int dropGold = 0;
    int exp = 0;
    /// The id of `EventMap`, or 0.
    int heroEventId = 0;
    eMapEventType eventType = eMapEventType::None;
    /// Above 0, the health that the enemy has left.
    int hpInfo = 0;
    SELVARN_JSON(npcId, level, dropGold, exp, heroEventId, eventType, hpInfo);

    /// The encounter that a martial hero offers; none for other enemies.
    Shared<TplMapEvent> EventMap;
};

}  // namespace selvarn
