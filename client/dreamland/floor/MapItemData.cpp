/*
 * Creates the cells of a dreamland floor and keeps their state. A grid cell starts valid and off
 * the path, and holds two separate sets of neighbours: the places it touches and the ones it is
 * linked to. LoadData takes validity and the event from a saved record, and leaves place, colour,
 * distance and links alone.
 */
#include "client/dreamland/floor/MapItemData.h"

#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapEventLoadMng.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "client/i18n/I18n.h"
#include "engine/base/Log.h"

namespace selvarn {

MapItemData::MapItemData() {}

MapItemData::MapItemData(const MapItemPos& pos) : Pos(pos), Distance(-1), Valid(true) {}

Shared<MapItemData> MapItemData::MakeDetached(Shared<MapEventData> event) {
    // The default constructor leaves Pos at DefaultPos and Valid false, so this cell has no place
    // on a grid.
    const auto cell = MakeShared<MapItemData>();
    cell->SetNoSendServer();
    cell->SetEventData(std::move(event));
    return cell;
}

eMapDir MapItemData::TranDir(eMapDir dir) {
    switch (dir) {
        case eMapDir::TopLeft:
            return eMapDir::BottomRight;
        case eMapDir::TopRight:
            return eMapDir::BottomLeft;
        case eMapDir::BottomLeft:
            return eMapDir::TopRight;
        case eMapDir::BottomRight:
            return eMapDir::TopLeft;
        default:
            return eMapDir::None;
    }
}

void MapItemData::SetValid(bool valid) { Valid = valid; }

void MapItemData::SetColor(bool white) { IsWhite = white; }

// Valid is read at the time of the call, so settle it first: a later SetValid(false) leaves the
// old distance standing.
void MapItemData::SetDistance(int steps) { Distance = Valid ? steps : -1; }

void MapItemData::SetEventData(Shared<MapEventData> event) { EventData = std::move(event); }

void MapItemData::SetEventState(eMapEventState state) { EventData->SetState(state); }

void MapItemData::SetNoSendServer() { IsSendServer = false; }

void MapItemData::LoadData(const CacheOpInfo& info) {
    Valid = info.valid;
    if (!Valid) return;
    // An event that is already there is kept and only updated. The lookup may give none, hence the
    // second check.
    if (!EventData) EventData = MapEventLoadMng::Instance().GetDate(info.type);
    if (EventData) EventData->LoadData(info);
}

std::int64_t MapItemData::GetSeed() const {
    // Cell (2, 3) adds 6 + 6 = 12 to the floor's seed, and so does (4, 0), so cells can share a
    // seed.
    return DreamMapMng::Instance().Info->GetFloorSeed() + 3 * Pos.X + 2 * Pos.Y;
}

void MapItemData::SetCanNeighbours(const MapCells& cells) {
    canNeighboursNodeDic.Clear();
    for (const eMapDir dir : {eMapDir::TopLeft, eMapDir::TopRight, eMapDir::BottomLeft, eMapDir::BottomRight}) {
        SetCanNeighbours(dir, cells);
    }
}

void MapItemData::SetCanNeighbours(eMapDir dir, const MapCells& cells) {
    const bool top = dir == eMapDir::TopLeft || dir == eMapDir::TopRight;
    const bool right = dir == eMapDir::TopRight || dir == eMapDir::BottomRight;
    const int offset = top ? MapGenTool::GetTopOffest(Pos.X) : MapGenTool::GetBottomOffest(Pos.X);
    // The row's offset gives the left neighbour's column, and the right one is the next. With an
    // offset of 0, cell (2, 3) has (3, 3) at its top left and (3, 4) at its top right.
    const MapItemPos candidate{Pos.X + (top ? 1 : -1), Pos.Y + offset + (right ? 1 : 0)};
    if (cells.Contains(candidate)) canNeighboursNodeDic.Add(dir, candidate);
}

const MapItemData::Neighbours& MapItemData::GetCanNeighbours() const { return canNeighboursNodeDic; }

void MapItemData::SetRealNeighbours(eMapDir dir, const MapItemPos& pos) {
    if (RealNeighboursNodeDic.Contains(dir)) {
        Log::Error(I18n::GetText("已经有: ") + EnumName(dir) + I18n::GetText("的邻居了"));
        return;
    }
    // Only this end of the link is written. The other cell needs its own call, with TranDir(dir).
    RealNeighboursNodeDic.Add(dir, pos);
}

void MapItemData::ClearRealNeigbours() { RealNeighboursNodeDic.Clear(); }

const MapItemData::Neighbours& MapItemData::GetRealNeighbours() const { return RealNeighboursNodeDic; }

MapItemPos MapItemData::GetRealNeighbours(eMapDir dir) const {
    return RealNeighboursNodeDic.GetOr(dir, MapItemPos::DefaultPos);
}

}  // namespace selvarn
