#pragma once

#include "client/screens/dreamland/events/MapEventUICtr.h"
#include "client/ui/Child.h"

namespace selvarn {

/// The spring that takes a card out of the deck. Its price, in food, is paid only once a card has gone.
class MapForgetWaterUICtr : public MapEventUICtr {
public:
    void Init() override;
    Ref<Node> GetGoInfo() const override;
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

private:
    void FinishForgetting(int price, const std::string& message);

    Child<Node> go{this, "goInfo"};
    Options datas;
};

}  // namespace selvarn
