#pragma once

#include "client/screens/dreamland/events/MapEventUICtr.h"

namespace selvarn {

/// Someone lies by the road, with a card, food or gold in his bundle.
class MapEventCorpseUICtr : public MapEventUICtr {
public:
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

private:
    /// Coins in place of a card when none suits the team.
    Option RollReward();
    void FinishTutorialSearch(const std::string& message);
};

}  // namespace selvarn
