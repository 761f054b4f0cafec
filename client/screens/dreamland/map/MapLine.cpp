/*
 * Draws the paths around a cell: MapLineCtr hands the cell's position to its MapLines in Init,
 * shows one of them picked at random, and passes each refresh to them all, where every line asks
 * the current floor about its four edges.
 */
#include "client/screens/dreamland/map/MapLine.h"

#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/run/RunFloor.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(MapLine);
SELVARN_COMPONENT(MapLineCtr);

void MapLine::Init(const MapItemPos& slot) { pos = slot; }

void MapLine::ShowOrHide(bool show) { GetNode()->SetActive(show); }

void MapLine::UpdateInfo() {
    for (const eMapDir dir : {eMapDir::TopLeft, eMapDir::TopRight, eMapDir::BottomLeft, eMapDir::BottomRight}) {
        UpdateInfo(dir);
    }
}

void MapLine::UpdateInfo(eMapDir dir) {
    // An edge value other than 1 leaves the path undrawn. The direction must be one of the four
    // corners, since GetLine has an empty Ref for anything else.
    GetLine(dir)->SetEnabled(DreamMapMng::Instance().GetFloor().GetEdgeInfo(pos, dir) == 1);
}

Ref<Image> MapLine::GetLine(eMapDir dir) const {
    switch (dir) {
        case eMapDir::TopLeft:
            return imgTopLeft;
        case eMapDir::TopRight:
            return imgTopRight;
        case eMapDir::BottomLeft:
            return imgBottomLeft;
        case eMapDir::BottomRight:
            return imgBottomRight;
        default:
            return {};
    }
}

void MapLineCtr::Init(const MapItemPos& slot) {
    info = GetNode()->GetComponentsInChildren<MapLine>(Search::All);
    for (const Ref<MapLine>& line : info) line->Init(slot);
    EnterNextFloor();
}

void MapLineCtr::EnterNextFloor() {
    const int chosen = KTool::RangeInt(static_cast<int>(info.size()));
    for (int i = 0; i < std::ssize(info); ++i) info[i]->ShowOrHide(i == chosen);
}

void MapLineCtr::UpdateInfo() {
    // Hidden drawings are refreshed too, so they agree with the one on show.
    for (const Ref<MapLine>& line : info) line->UpdateInfo();
}

}  // namespace selvarn
