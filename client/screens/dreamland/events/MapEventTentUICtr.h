#pragma once

#include "client/screens/dreamland/events/MapEventUICtr.h"
#include "client/ui/Child.h"

namespace selvarn {

/// A rest that readies every hero's skill. The team may come back for another, which costs more.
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

}  // namespace selvarn
