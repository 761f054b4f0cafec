#pragma once

#include "client/screens/dreamland/events/MapEventUICtr.h"

namespace selvarn {

/// A box with two or three things in it, of which the player takes one.
class MapEventTreasureBoxUICtr : public MapEventUICtr {
public:
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

private:
    /// Coins in place of a card when none suits the team.
    Option RollReward(int kind);
    /// None when the player has declined them all.
    void SelectInfoClick(Option reward);
    void Leave();

    /// What the talents add to the chance of a good card.
    float rangeInfo = 0;
};

}  // namespace selvarn
