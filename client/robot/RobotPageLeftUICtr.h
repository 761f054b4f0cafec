#pragma once

#include "client/ui/KUIBase.h"

namespace selvarn {

class JsonEquipModel;
class RobotPageUICtr;

/// The detail pane of one piece of robot equipment, in the robot's bag and in the item popup.
class RobotPageLeftUICtr : public KUIBase {
public:
    /// Outside the bag it has no owner.
    void Init(Ref<RobotPageUICtr> owner);
    void End();
    void Show(Shared<JsonEquipModel> piece);

private:
    Ref<RobotPageUICtr> rootInfo;
    Shared<JsonEquipModel> model;
};

}  // namespace selvarn
