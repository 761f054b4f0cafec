#pragma once

#include "client/ui/KUIBase.h"

namespace selvarn {

class JsonEquipModel;
class RobotBaseInfoUI;
class RobotPageUICtr;

/// The detail pane of one piece of robot equipment in the robot's bag, which can melt it.
class RobotPageLeftUICtr : public KUIBase {
public:
    void Init(Ref<RobotPageUICtr> owner);
    void End();
    /// A piece of the bag.
    void Show(int bagSlotId);
    void Hide();

    void BtnDecomposeClick();
    void BtnMoreDecomposeClick();
    void RefreshEquipRes(const Json& body);

private:
    Ref<RobotPageUICtr> rootInfo;
    Ref<RobotBaseInfoUI> baseInfo;
    int slotId = -1;
    Shared<JsonEquipModel> model;
};

}  // namespace selvarn
