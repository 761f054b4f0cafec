#pragma once

#include "client/ui/KUIBase.h"

namespace selvarn {

class JsonEquipModel;
class RobotBaseInfoUI;
class RobotPageUICtr;

/// The detail pane of one piece of robot equipment, in the robot's bag and in the item popup. Only the bag's melts it.
class RobotPageLeftUICtr : public KUIBase {
public:
    /// Outside the bag it has no owner, and its template no buttons.
    void Init(Ref<RobotPageUICtr> owner);
    void End();
    /// A piece of the bag.
    void Show(int bagSlotId);
    void Show(Shared<JsonEquipModel> piece);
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
