#pragma once

#include "client/screens/dreamland/events/MapEventUICtr.h"

namespace selvarn {

/// The doctor, with the two treatments of his row in the event table. Each raises his prices.
class MapHospitalUICtr : public MapEventUICtr {
public:
    void Init() override;
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

private:
    void FinishTreatment(const std::string& message);

    Options datas;
};

}  // namespace selvarn
