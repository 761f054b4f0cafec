#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/dreamland/floor/MapItemData.h"

namespace selvarn {

class DreamInfo;
class MapBattteInfo;
class SeededRandom;

/// Builds the floor that a run is on, and owns its cells.
///
/// A saved run keeps only its seed and the state of its cells, and is built again from those. So neither the order of
/// the steps nor that of the draws within a step may ever change. Each step starts a fresh generator.
class MapGenTool : public Object {
public:
    /// The lengths of the rows.
    static constexpr std::array<int, 5> MaxMap = {4, 5, 6, 5, 4};

    /// What the player is told when a run's data makes no sense.
    static std::string errorInfo();

    /// Both build the floor of `info`. With `heroesOnly`, martial heroes take the places of the ordinary enemies.
    /// Without a run, or beyond the last floor, they tell the player and change nothing.
    void Init(const Shared<DreamInfo>& info, bool heroesOnly);
    void ResetMapInfo(const Shared<DreamInfo>& info, bool heroesOnly);
    void Clear();
    /// Lays the path anew: a tree from the start that reaches each cell by a shortest way.
    void DesignPath();
    /// A fresh generator of the floor's seed; none without a floor.
    Shared<SeededRandom> GetRange() const;

    // Cells. A place off the grid throws.

    /// Empty without a floor.
    const MapCells& DicMapInfo() const;
    Shared<MapItemData> GetItemData(const MapItemPos& pos) const;
    /// The altar's place; `DefaultPos` without a floor.
    MapItemPos GetStartPos() const;
    void SetStartPos(const MapItemPos& pos);
    /// The boss's cell; none without a floor.
    Shared<MapItemData> GetEndData() const;
    void SetEndPos(const MapItemPos& pos);
    /// Whether the boss is beaten.
    bool GetEndPointOpen() const;
    /// 1 when this cell is to draw a line that way, else 0. Of two linked cells, it is always the first that asked.
    int GetEdageInfo(const MapItemPos& pos, eMapDir dir);

    // The grid. An offset leads from a column to that of the left neighbour in the next row.

    static int GetTopOffest(int row);
    static int GetBottomOffest(int row);
    /// The opposite direction.
    static eMapDir TransMapDir(eMapDir dir);

    /// The event that is peculiar to that dreamland, or `None`.
    static eMapEventType GetSpecialEvent(int dreamId);

    // Fights.

    /// Draws its coins from `random`, or else from the global generator. Throws for a level without a drop row.
    static Shared<MapBattteInfo> getBattleInfo(int npcId, int level, eMapEventType kind,
                                               const Shared<SeededRandom>& random = {});
    /// What the run's affixes leave of a fight's coins.
    static int ExtraGoldDeal(int gold);

private:
    using CellList = std::vector<Shared<MapItemData>>;

    /// How many cells a floor keeps.
    static constexpr int validMapItemLenth = 19;

    // The shape.
    void MakeGrid();
    void SetMapVaildMapItem();
    bool MapIsEffect() const;
    void RandomItemColor();
    void SetStartPoint();
    void SetEndPoint();
    Shared<MapItemData> RangeCell(const Shared<SeededRandom>& random) const;
    Shared<MapItemData> RangeValidCell(const Shared<SeededRandom>& random) const;

    // The events.
    void SetMapBaseEventInfo();
    /// Returns the indexes of the candidates that it has filled.
    std::vector<int> DealSpecialInfo(const CellList& candidates, const Shared<SeededRandom>& random) const;
    void RangePowerInfo(const CellList& candidates, const std::vector<int>& taken,
                        const Shared<SeededRandom>& random) const;
    eMapEventType RangeDrugAndOre(const Shared<SeededRandom>& random) const;

    // The opponents.
    void SetMapBattleEvent();
    void initGetOneHero();
    int getHero(std::vector<int>& placed, const std::vector<int>& candidates, const Shared<SeededRandom>& random) const;

    MapCells dicCur;
    /// The lines that cells have claimed.
    std::vector<MapItemEdage> listEdageInfo;
    Shared<MapItemData> startPointData;
    Shared<MapItemData> endPointData;
    Shared<DreamInfo> dreamInfo;
    bool noFighting = false;
    /// The cells without which the floor would fall apart.
    std::vector<MapItemPos> noEffectPos;
    /// The enemies to draw from, and those that have been placed.
    std::vector<int> canRangeHero, canCanMinions;
    std::vector<int> haveRangeId, haveMainId;
};

}  // namespace selvarn
