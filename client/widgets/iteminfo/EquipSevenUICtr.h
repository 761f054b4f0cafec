#pragma once

#include "client/ui/KUIBase.h"

namespace selvarn {

class JsonEquipModel;
class RobotPageLeftUICtr;

/// The section for a piece of robot equipment. It shares its node with the robot bag's own pane, which does the work.
class EquipSevenUICtr : public KUIBase {
public:
    void Init();
    void End();
    void ShowOrHide(bool show);
    void ShowInfo(const Shared<JsonEquipModel>& piece);

private:
    Ref<RobotPageLeftUICtr> left;
};

}  // namespace selvarn
