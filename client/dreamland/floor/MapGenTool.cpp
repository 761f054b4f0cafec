// The shape of a floor. What stands in its cells is in MapGenToolEvents.cpp.

#include "client/dreamland/floor/MapGenTool.h"

#include <algorithm>

#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamInfo.h"
#include "client/i18n/I18n.h"
#include "client/tables/dreamland/LevelRows.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

constexpr int kRows = std::ssize(MapGenTool::MaxMap);
/// After so many tries a floor keeps whatever cells it still has.
constexpr int kMaxRemovalDraws = 100;
constexpr int kFewestWhiteCells = 8;
constexpr int kMostWhiteCells = 12;

// The rows are staggered, so a cell's left neighbour has the same column in a longer row and one
// less in a shorter one. From row 1 to row 0 the lengths go from 5 to 4, which gives -1: column 2
// has column 1 on its left there. Off the grid the answer is 0.
int OffsetBetween(int row, int nextRow) {
    if (std::min(row, nextRow) < 0 || std::max(row, nextRow) >= kRows) return 0;
    return MapGenTool::MaxMap[nextRow] < MapGenTool::MaxMap[row] ? -1 : 0;
}

/// Walks breadth-first over the valid cells, and calls `onStep(from, dir, to)` as it enters each.
/// Returns how many cells it has seen, with the removed ones beside its way.
template <class OnStep>
int Walk(const MapCells& cells, MapItemData& start, OnStep onStep) {
    // Serves as both the queue and the record of visits. It grows during the loop, which is why
    // the loop goes by index.
    std::vector<MapItemPos> seen = {start.Pos};
    for (std::size_t next = 0; next < seen.size(); ++next) {
        MapItemData& from = *cells.At(seen[next]);
        // A removed cell is counted but not walked through, so it blocks the way. Only the start
        // is exempt.
        if (next > 0 && !from.Valid) continue;
        for (const auto& [dir, pos] : from.GetCanNeighbours()) {
            if (Contains(seen, pos)) continue;
            seen.push_back(pos);
            if (MapItemData& to = *cells.At(pos); to.Valid) onStep(from, dir, to);
        }
    }
    return static_cast<int>(seen.size());
}

}  // namespace

std::string MapGenTool::errorInfo() { return I18n::GetText("未知错误，少侠试试重启Selvarn？"); }

void MapGenTool::Init(const Shared<DreamInfo>& info, bool heroesOnly) { ResetMapInfo(info, heroesOnly); }

void MapGenTool::ResetMapInfo(const Shared<DreamInfo>& info, bool heroesOnly) {
    if (!info || info->CurFloor > TplFloor::MaxFloor()) {
        KMoveInfoMng::Instance().ShowInfo(errorInfo());
        return;
    }
    Clear();
    dreamInfo = info;
    noFighting = heroesOnly;

    // Each step builds on those before it: colours and the start need to know which cells are
    // left, the path needs the start, the end needs the path's distances, and the events need both
    // ends. The opponents come last, because they depend on the events.
    MakeGrid();
    SetMapVaildMapItem();
    RandomItemColor();
    SetStartPoint();
    DesignPath();
    SetEndPoint();
    SetMapBaseEventInfo();
    SetMapBattleEvent();
}

// Replacing the whole object also empties the claimed lines and the lists of enemies, which would
// otherwise carry over to the next floor.
void MapGenTool::Clear() { *this = MapGenTool(); }

Shared<SeededRandom> MapGenTool::GetRange() const { return dreamInfo ? dreamInfo->GetFloorRandom() : nullptr; }

const MapCells& MapGenTool::DicMapInfo() const { return dicCur; }

Shared<MapItemData> MapGenTool::GetItemData(const MapItemPos& pos) const { return dicCur.At(pos); }

MapItemPos MapGenTool::GetStartPos() const { return startPointData ? startPointData->Pos : MapItemPos::DefaultPos; }

void MapGenTool::SetStartPos(const MapItemPos& pos) {
    startPointData = GetItemData(pos);
    // Distances count from 1 here, so a cell two steps away gets 3. `DesignPath` adds to this
    // value and does not set it itself.
    startPointData->SetDistance(1);
}

Shared<MapItemData> MapGenTool::GetEndData() const { return endPointData; }

void MapGenTool::SetEndPos(const MapItemPos& pos) { endPointData = GetItemData(pos); }

bool MapGenTool::GetEndPointOpen() const {
    return endPointData && endPointData->EventData &&
           endPointData->EventData->State == eMapEventState::FinishSusNoClick;
}

// For two linked cells A and B: A asks first and gets 1, B then gets 0, and A still gets 1 if it
// asks again. Thus a line is drawn once, and a redraw gives the same answer.
int MapGenTool::GetEdageInfo(const MapItemPos& pos, eMapDir dir) {
    const Shared<MapItemData> cell = GetItemData(pos);
    const MapItemPos linked = cell->GetRealNeighbours(dir);
    if (!cell->Valid || linked == MapItemPos::DefaultPos || !GetItemData(linked)->Valid) return 0;

    const MapItemEdage edge{pos, linked};
    if (Contains(listEdageInfo, edge)) return 0;
    // An edge equals only its reverse, so this is how a cell finds its own earlier claim.
    if (!Contains(listEdageInfo, MapItemEdage{linked, pos})) listEdageInfo.push_back(edge);
    return 1;
}

int MapGenTool::GetTopOffest(int row) { return OffsetBetween(row, row + 1); }

int MapGenTool::GetBottomOffest(int row) { return OffsetBetween(row, row - 1); }

eMapDir MapGenTool::TransMapDir(eMapDir dir) { return MapItemData::TranDir(dir); }

void MapGenTool::MakeGrid() {
    // The order of insertion, from the last row to the first, is the order in which later steps go
    // over the cells, and so it affects which cell a draw hits.
    for (int row = kRows - 1; row >= 0; --row) {
        for (int column = 0; column < MaxMap[row]; ++column) {
            const MapItemPos pos{row, column};
            dicCur.Add(pos, MakeShared<MapItemData>(pos));
        }
    }
    // Needs a second pass, because a cell's neighbours may not exist yet while the grid is being
    // filled.
    for (const auto& [pos, cell] : dicCur) cell->SetCanNeighbours(dicCur);
}

// Draws the row first and then the column, so a cell in a short row comes up more often than one
// in a long row. Drawing evenly over the cells would change every saved floor.
Shared<MapItemData> MapGenTool::RangeCell(const Shared<SeededRandom>& random) const {
    const int row = KTool::RangeInt(kRows, random);
    return GetItemData({row, KTool::RangeInt(MaxMap[row], random)});
}

// Repeats until it hits a remaining cell, so at least one must be left.
Shared<MapItemData> MapGenTool::RangeValidCell(const Shared<SeededRandom>& random) const {
    Shared<MapItemData> cell = RangeCell(random);
    while (!cell->Valid) cell = RangeCell(random);
    return cell;
}

void MapGenTool::SetMapVaildMapItem() {
    // The grid has 24 cells and keeps 19, so 5 are to go.
    int surplus = dicCur.Count() - validMapItemLenth;
    if (surplus < 1) {
        Log::Error("有效的方块比总数还要大，什么情况？");
        return;
    }
    const Shared<SeededRandom> random = GetRange();
    for (int draws = 0; surplus > 0 && draws < kMaxRemovalDraws; ++draws) {
        const Shared<MapItemData> cell = RangeCell(random);
        // A rejected draw still counts towards the limit. Cells once found to be indispensable are
        // not tested again, as removing more cells cannot make them dispensable.
        if (!cell->Valid || Contains(noEffectPos, cell->Pos)) continue;
        // Removed on trial, as `MapIsEffect` looks at the cells as they stand; the removal is
        // undone if the floor fails the test.
        cell->SetValid(false);
        if (MapIsEffect()) {
            --surplus;
        } else {
            cell->SetValid(true);
            noEffectPos.push_back(cell->Pos);
        }
    }
}

// The walk must see all 24 cells, removed ones included. So the remaining cells hang together, and
// each removed cell borders on at least one of them. The starting cell comes from a generator of
// its own, so the test does not disturb the removal's draws.
bool MapGenTool::MapIsEffect() const {
    return Walk(dicCur, *RangeValidCell(GetRange()), [](MapItemData&, eMapDir, MapItemData&) {}) == dicCur.Count();
}

void MapGenTool::RandomItemColor() {
    const Shared<SeededRandom> random = GetRange();
    for (int missing = KTool::RandomNext(random, kFewestWhiteCells, kMostWhiteCells + 1); missing > 0;) {
        const Shared<MapItemData> cell = RangeValidCell(random);
        // Drawing a cell that is already white uses up a draw but does not count, so the floor
        // really gets 8 to 12 white cells.
        if (!cell->IsWhite) --missing;
        cell->SetColor(true);
    }
}

void MapGenTool::SetStartPoint() { SetStartPos(RangeValidCell(GetRange())->Pos); }

void MapGenTool::DesignPath() {
    // Old links must go first, or a path laid from another start would mix with the new one.
    for (const auto& [pos, cell] : dicCur) cell->ClearRealNeigbours();
    if (!startPointData) return;
    Walk(dicCur, *startPointData, [](MapItemData& from, eMapDir dir, MapItemData& to) {
        from.SetRealNeighbours(dir, to.Pos);
        // Linked both ways, so that either cell can ask for the line between them.
        to.SetRealNeighbours(TransMapDir(dir), from.Pos);
        to.SetDistance(from.Distance + 1);
    });
}

void MapGenTool::SetEndPoint() {
    int longest = 0;
    for (const auto& [pos, cell] : dicCur) longest = std::max(longest, cell->Distance);
    CellList farthest;
    for (const auto& [pos, cell] : dicCur) {
        if (cell->Distance == longest) farthest.push_back(cell);
    }
    // Several cells may be equally far from the start, and one of them is drawn for the boss.
    endPointData = farthest[KTool::RangeInt(static_cast<int>(farthest.size()), GetRange())];
}

}  // namespace selvarn
