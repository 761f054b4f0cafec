#pragma once

#include <cstdint>

#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapItemPos.h"
#include "engine/base/OrderedMap.h"

namespace selvarn {

class CacheOpInfo;
class MapItemData;

/// Every place of a floor's grid, the removed ones too: row 4 first, and each row from its column 0.
using MapCells = OrderedMap<MapItemPos, Shared<MapItemData>>;

/// One cell of a floor. It belongs to the floor's table; whoever holds it when the floor is rebuilt has a stale one.
class MapItemData : public Object {
public:
    using Neighbours = OrderedMap<eMapDir, MapItemPos>;

    /// A cell outside the floor, for an event that a task, a weapon or the tutorial opens.
    MapItemData();
    explicit MapItemData(const MapItemPos& pos);

    /// Such a cell with that event. It is never saved.
    static Shared<MapItemData> MakeDetached(Shared<MapEventData> event);

    /// The opposite direction.
    static eMapDir TranDir(eMapDir dir);

    void SetValid(bool valid);
    void SetColor(bool white);
    /// A removed cell keeps -1.
    void SetDistance(int steps);
    void SetEventData(Shared<MapEventData> event);
    /// Throws without an event.
    void SetEventState(eMapEventState state);
    void SetNoSendServer();
    /// Takes what was saved of it. Its place, colour and links come from the floor's seed instead.
    void LoadData(const CacheOpInfo& info);
    /// What its event draws from, so that it offers the same whenever it is opened. Needs a loaded run.
    std::int64_t GetSeed() const;

    // Its neighbours on the grid, whether they are part of the floor or not.

    void SetCanNeighbours(const MapCells& cells);
    const Neighbours& GetCanNeighbours() const;

    // Its links along the path.

    /// A second link in one direction is logged and refused.
    void SetRealNeighbours(eMapDir dir, const MapItemPos& pos);
    void ClearRealNeigbours();
    const Neighbours& GetRealNeighbours() const;
    /// `DefaultPos` where there is no link.
    MapItemPos GetRealNeighbours(eMapDir dir) const;

    MapItemPos Pos = MapItemPos::DefaultPos;
    /// Along the path, the start being 1; -1 off the path.
    int Distance = 0;
    /// Whether it is part of the floor.
    bool Valid = false;
    /// Whether it is drawn in the lighter shade.
    bool IsWhite = false;
    /// Whether a herb or an ore shows its doubled icon.
    bool isDouble = false;
    /// Whether its changes are saved.
    bool IsSendServer = true;
    /// None until it has been given one.
    Shared<MapEventData> EventData;
    Neighbours RealNeighboursNodeDic;

private:
    void SetCanNeighbours(eMapDir dir, const MapCells& cells);

    Neighbours canNeighboursNodeDic;
};

}  // namespace selvarn
