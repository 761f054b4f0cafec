#include "client/core/NotBuiltYet.h"
#include "client/dreamland/floor/MapGenTool.h"

namespace selvarn {

void MapGenTool::SetMapBaseEventInfo() { NotBuiltYet("MapGenTool::SetMapBaseEventInfo"); }

void MapGenTool::SetMapBattleEvent() {}

Shared<MapBattteInfo> MapGenTool::getBattleInfo(int, int, eMapEventType, const Shared<SeededRandom>&) { return {}; }

int MapGenTool::ExtraGoldDeal(int gold) { return gold; }

}  // namespace selvarn
