#pragma once

#include "client/robot/arena/RobotOrderItem.h"
#include "client/ui/Child.h"
#include "client/ui/lists/RecyclingScrollList.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// The best players of the arena, and above them the player's own rank.
class RobotOrderUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;

private:
    void GetArenaRankRes(const Json& body);
    void ShowOwnRank();

    Child<RobotOrderItem> item{this, "MyrobotOrderItem"};
    Child<RecyclingScrollList> loop{this, "VerticalScroll_Grid"};
};

}  // namespace selvarn
