#pragma once

#include "client/ui/KUIBase.h"

namespace selvarn {

class JsonEquipModel;
class RobotBaseInfoUI;

/// The section for a piece of robot equipment. The template's style gives its node what describes one.
class EquipSevenUICtr : public KUIBase {
public:
    void Init();
    void End();
    void ShowOrHide(bool show);
    void ShowInfo(const Shared<JsonEquipModel>& piece);

private:
    Ref<RobotBaseInfoUI> baseInfo;
};

}  // namespace selvarn
