#pragma once

#include <string>

#include "client/dreamland/floor/MapItemData.h"

namespace selvarn {

class CacheDreamlandMapData;
class Json;
class MapGenTool;

/// What the end of a cell's event does besides giving the event its state.
struct EventEnd {
    /// It counts as finished once more.
    bool addCount = true;
    /// The team returns to the map.
    bool quit = true;
};

/// The floor that the run is on: its cells, what becomes of them, and how they are saved.
///
/// Every floor that arrives rebuilds the cells from their saved text: hold a cell's position rather than the cell.
class RunFloor : public Object {
public:
    // The cells.

    /// None before the first run.
    Shared<MapGenTool> GenTool() const;
    /// Both give the floor's table, and throw before the first run.
    const MapCells& GetMapInfo() const;
    const MapCells& GetAllItemData() const;
    /// None where there is no such cell.
    Shared<MapItemData> GetMapItemData(const MapItemPos& pos) const;
    MapItemPos GetStartPos() const;
    Shared<MapItemData> GetEndPointData() const;
    int GetTopOffset(int row) const;
    int GetBottomOffset(int row) const;
    int GetEdgeInfo(const MapItemPos& pos, eMapDir dir) const;
    /// The first open cell of that kind, where `Fighting` means any fight; none before the map has been shown.
    Shared<MapItemData> GetItemByMapEventType(eMapEventType type) const;

    /// By the step that the account has reached in this dreamland.
    bool IsLastFloor() const;
    /// Whether the boss of the last floor is beaten.
    bool IsWinDream() const;

    // How they come and are saved.

    /// Generates the run's present floor.
    void RefreshMapData();
    /// Takes over the record's run, generates its floor, and lays the record's cells over that.
    void LoadMapData(const Shared<CacheDreamlandMapData>& map);
    /// The floor as it is saved.
    Shared<CacheDreamlandMapData> GetDreamMapData() const;
    std::string GetDreamMapJsonData() const;

    // What becomes of them.

    /// A martial hero's encounter is settled at the first visit, and saved with his cell.
    static void SettleEncounter(const MapEventData& event);
    /// Gives the cell's event that state, and saves.
    void FinishMapEvent(const MapItemPos& pos, eMapEventState state, EventEnd end = {});
    /// Opens the closed cells that are linked to it, and sends all that changed.
    void SaveCubeInfo(const Shared<MapItemData>& cell);
    void CallBackSetDreamlandOpInfoRes(const Json& reply);
    /// The fight of that cell has been won, with that much health left.
    void BattleWin(const Shared<MapItemData>& cell, int curHp);

private:
    /// Made for the first floor, and used for all later ones.
    Shared<MapGenTool> mapTool;
};

}  // namespace selvarn
