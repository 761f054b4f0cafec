/*
 * Gives the tabs their shared behaviour: keeping the owning screen and switching the node, with a
 * redraw that does nothing by default.
 */
#include "client/robot/machine/MachineRightCommon.h"

#include "client/robot/machine/MachineUICtr.h"

namespace selvarn {

void MachineRightCommon::Init(Ref<MachineUICtr> root) { rootUI = std::move(root); }

void MachineRightCommon::Show() { GetNode()->SetActive(true); }

void MachineRightCommon::UpdatePanel() {}

void MachineRightCommon::Hide() { GetNode()->SetActive(false); }

}  // namespace selvarn
