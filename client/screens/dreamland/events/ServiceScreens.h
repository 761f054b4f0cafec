#pragma once

#include "client/screens/dreamland/events/MapEventUICtr.h"
#include "client/ui/Child.h"

namespace selvarn {

// The events that sell a service. Their cells may be visited again, and each use raises the prices.

/// A rest that readies every hero's skill.
class MapEventTentUICtr : public MapEventUICtr {
public:
    void Init() override;
    Ref<Node> GetGoInfo() const override;
    Ref<Node> GetMoveGo() const override;
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

private:
    Child<Node> goInfo{this, "goInfo"};
    Child<Node> goMove{this, "goMove"};
    /// The words of the offer, which are also its message.
    std::string strDesc;
    Options allInfo;
};

/// The doctor, with the two treatments of his row in the event table.
class MapHospitalUICtr : public MapEventUICtr {
public:
    void Init() override;
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

private:
    void FinishTreatment(const std::string& message);

    Options datas;
};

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
