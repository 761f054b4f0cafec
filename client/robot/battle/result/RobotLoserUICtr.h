#pragma once

#include "client/robot/battle/result/RobotResultUICtr.h"

namespace selvarn {

class JsonItemModel;

/// The player's machine has lost.
class RobotLoserUICtr : public RobotResultUICtr {
public:
    static void Open(const std::vector<Shared<JsonItemModel>>& rewards);

    void Enter(const PanelArgs& args) override;
};

}  // namespace selvarn
