#pragma once

#include "client/screens/dreamland/events/MapEventUICtr.h"

namespace selvarn {

/// The old man of the cave improves a card, or teaches a new one.
class MapCaveUICtr : public MapEventUICtr {
public:
    void Init() override;
    /// Brings the options back when a chooser was closed without an answer.
    void UpdatePanel() override;
    Ref<Node> GetGoInfo() const override;
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

private:
    Ref<Node> go;
};

}  // namespace selvarn
