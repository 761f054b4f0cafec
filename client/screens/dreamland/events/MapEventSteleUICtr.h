#pragma once

#include "client/screens/dreamland/events/MapEventUICtr.h"

namespace selvarn {

/// The stele gives a special power to a random card of the deck.
class MapEventSteleUICtr : public MapEventUICtr {
public:
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

private:
    std::string GetPowerName() const;
    /// Gives the text to show; nothing when every card has the power already.
    std::string Study();

    int powerId = 0;
};

}  // namespace selvarn
