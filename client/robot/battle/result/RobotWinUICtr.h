/*
 * Declares the popup for a won battle, started through the static Open.
 */
#pragma once

#include "client/robot/battle/result/RobotResultUICtr.h"

namespace selvarn {

class JsonEquipModel;
class JsonItemModel;

/// The player's machine has won.
class RobotWinUICtr : public RobotResultUICtr {
public:
    static void Open(int machineId, const std::vector<Shared<JsonItemModel>>& items,
                     const std::vector<Shared<JsonEquipModel>>& equips);

    void Enter(const PanelArgs& args) override;

private:
    // Needs no panel, since the sentence depends only on the id and the tables.
    static std::string GetDesc(int machineId);
};

}  // namespace selvarn
