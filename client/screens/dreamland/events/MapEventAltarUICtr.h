#pragma once

#include "client/screens/dreamland/events/MapEventUICtr.h"
#include "client/ui/Child.h"

namespace selvarn {

/// The altar on which every floor begins: the player takes one of a few blessings. Once a floor, an advert earns a new
/// batch.
class MapEventAltarUICtr : public MapEventUICtr {
public:
    void Init() override;
    Ref<Node> GetGoInfo() const override;
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

private:
    /// Shows the next batch of the cell's generator.
    void NormalDeal();
    /// The tutorial's first run has only food on offer.
    void GuideDeal();
    void BtnLoodAds();
    void LookAdsBack();

    Child<Node> go{this, "goInfo"};
    Ref<Button> btnAds;
    /// What the talents add to the chance of good cards.
    float cardRange = 0;
};

}  // namespace selvarn
