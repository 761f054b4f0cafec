/*
 * Describes the opponent of a fighting cell through setters that each return the object, so that
 * calls can be chained. `LoadData` takes back what a saved cell knows of its opponent.
 */
#include "client/dreamland/MapBattteInfo.h"

#include "client/dreamland/SavedRun.h"
#include "client/tables/dreamland/TplMapEvent.h"

namespace selvarn {

MapBattteInfo& MapBattteInfo::SetNpc(int id) {
    npcId = id;
    return *this;
}

MapBattteInfo& MapBattteInfo::SetLevel(int npcLevel) {
    level = npcLevel;
    return *this;
}

MapBattteInfo& MapBattteInfo::SetDropGold(int gold) {
    dropGold = gold;
    return *this;
}

MapBattteInfo& MapBattteInfo::SetExp(int experience) {
    exp = experience;
    return *this;
}

MapBattteInfo& MapBattteInfo::SetEventType(eMapEventType type) {
    eventType = type;
    return *this;
}

MapBattteInfo& MapBattteInfo::SetEventMap(const Shared<TplMapEvent>& tpl) {
    EventMap = tpl;
    // Only the id is written to JSON, so it has to follow the encounter; no encounter gives 0.
    heroEventId = tpl ? tpl->id : 0;
    return *this;
}

void MapBattteInfo::LoadData(const CacheOpInfo& info) {
    // A cell without an opponent changes nothing. Otherwise level, gold and experience keep their
    // values.
    if (!info.battleInfo) return;
    npcId = info.battleInfo->npcId;
    hpInfo = info.battleInfo->hpInfo;
    EventMap = TplMapEvent::GetTpl(info.battleInfo->heroEventId);
}

}  // namespace selvarn
