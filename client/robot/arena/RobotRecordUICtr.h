#pragma once

#include "client/ui/Child.h"
#include "client/ui/lists/RecyclingScrollList.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class JsonReplayModel;

/// The player's past fights in the arena, each of which can be watched again.
class RobotRecordUICtr : public KUIPanel {
public:
    static void Show();

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;

    void ReplayReq(Shared<JsonReplayModel> record);

private:
    void ReplayRes(const Json& body);

    Child<RecyclingScrollList> loop{this, "VerticalScroll_Grid"};
    Child<Node> goEmpty{this, "goEmpty"};
};

}  // namespace selvarn
