#pragma once

#include <vector>

#include "client/robot/machine/MachineRightCommon.h"

namespace selvarn {

class RobitEquipItem;

/// The machine screen's third tab: what the machine wears in its eleven slots.
class MachineEquipUICtr : public MachineRightCommon {
public:
    /// The type of equipment that a slot takes.
    static int tranIndexToType(int position);
    /// Whether a slot can be filled or strengthened.
    static bool HaveRedPoint();
    /// Puts a piece of the bag into a slot, in place of whatever that holds.
    static void TakeOn(int bagSlotId, int position);

    void Init(Ref<MachineUICtr> root) override;
    void Show() override;
    void UpdatePanel() override;

    void EquipClick(int slot);
    void SelectEquip(int slot);
    void SelectEnd(int bagSlotId);
    void MachineEquipRes(const Json& body);

private:
    /// By position.
    std::vector<Ref<RobitEquipItem>> equipUIs;
    /// The slot that was tapped last.
    int position = 0;
};

}  // namespace selvarn
