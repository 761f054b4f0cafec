#pragma once

#include <vector>

#include "client/dreamland/floor/MapItemPos.h"
#include "client/ui/Child.h"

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
    Child<Image> imgTopLeft{this, "topLeft"};
    Child<Image> imgTopRight{this, "topRight"};
    Child<Image> imgBottomLeft{this, "bottomLeft"};
    Child<Image> imgBottomRight{this, "bottomRight"};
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
