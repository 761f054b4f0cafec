#pragma once

#include "client/screens/dreamland/events/MapEventUICtr.h"
#include "client/ui/Child.h"

namespace selvarn {

/// The screen of the event that is peculiar to each dreamland after the first. Every choice ends the cell for good.
class DreamSpecialUICtr : public MapEventUICtr {
public:
    /// The size of deck that the collector asks for; it grows with the floor.
    static int GetNeedCount();

    void Init() override;
    void UpdateInfo(Shared<MapItemData> cell) override;
    void UpdateDescInfo() override;
    void SelectClick(Option option) override;

private:
    /// The options of the event that is shown.
    Options UpdateSelectInfo() const;

    void BtnCancelClick();
    void BtnIceClick();
    void BtnWaterClick();
    /// Lights the bonfire.
    void BtnDianRan();
    /// Picks the lotus of ice and fire.
    void BtnBingHuoLian();
    /// Lends the deck to the collector, who offers a reward.
    void BtnShouCangJia();
    /// That reward; none when the player has declined.
    void SelectInfoClick(Option reward);

    Child<Text> texTitle{this, "texTitle"};
    Child<Image> imgPicture{this, "imgPicture"};
    eMapEventType type = eMapEventType::None;
};

}  // namespace selvarn
