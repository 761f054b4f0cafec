#pragma once

#include <vector>

#include "client/dreamland/floor/MapItemPos.h"
#include "client/ui/KUIBase.h"

namespace selvarn {

/// The four paths that can lead from a cell to its neighbours, in one way of drawing them.
class MapLine : public KUIBase {
public:
    void Init(const MapItemPos& slot);
    void ShowOrHide(bool show);
    /// Shows the paths that are this cell's to draw.
    void UpdateInfo();
    void UpdateInfo(eMapDir dir);
    /// None for `None`.
    Ref<Image> GetLine(eMapDir dir) const;

private:
    Ref<Image> imgTopLeft, imgTopRight, imgBottomLeft, imgBottomRight;
    MapItemPos pos;
};

/// Holds a cell's `MapLine`s, of which each floor shows one.
class MapLineCtr : public KUIBase {
public:
    void Init(const MapItemPos& slot);
    /// Picks one at random.
    void EnterNextFloor();
    void UpdateInfo();

private:
    std::vector<Ref<MapLine>> info;
};

}  // namespace selvarn
