#pragma once

#include "client/screens/dreamland/events/MapEventUICtr.h"

namespace selvarn {

/// The smith, despite the name: he improves a piece of equipment or gives one, and waits for those who pass him by.
class MapEventOblivionUICtr : public MapEventUICtr {
public:
    void Init() override;
    Ref<Node> GetGoInfo() const override;
    /// The tutorial counts the first visit of each cell.
    void WordAnimEnd() override;
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

private:
    Ref<Node> go;
};

}  // namespace selvarn
