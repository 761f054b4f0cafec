#pragma once

#include "client/dreamland/DreamEnums.h"
#include "engine/base/Object.h"
#include "engine/base/Shared.h"

namespace selvarn {

/// The place of a cell in its floor.
struct MapItemPos {
    /// The row.
    int X = 0;
    /// The column within that row.
    int Y = 0;
};

/// What there is to meet in a cell.
class MapEventData : public Object {
public:
    eMapEventType Type = eMapEventType::None;
    eMapEventState State = eMapEventState::None;
};

/// One cell of a floor.
class MapItemData : public Object {
public:
    MapItemPos Pos;
    /// None until it has been given one.
    Shared<MapEventData> EventData;
};

}  // namespace selvarn
