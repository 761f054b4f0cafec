/*
 * Shows a robot equipment piece by passing it to the RobotBaseInfoUI on its own node, which Init
 * looks up and ShowInfo relies on.
 */
#include "client/widgets/iteminfo/EquipSevenUICtr.h"

#include "client/widgets/iteminfo/RobotBaseInfoUI.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(EquipSevenUICtr);

void EquipSevenUICtr::Init() { baseInfo = GetNode()->GetComponent<RobotBaseInfoUI>(); }

void EquipSevenUICtr::End() {}

void EquipSevenUICtr::ShowOrHide(bool show) { GetNode()->SetActive(show); }

void EquipSevenUICtr::ShowInfo(const Shared<JsonEquipModel>& piece) {
    GetNode()->SetActive(true);
    // Level 0 with Bag leaves the choice of level to RobotBaseInfoUI.
    baseInfo->ShowInfo(0, piece, RobotBaseInfoUI::eShowType::Bag);
}

}  // namespace selvarn
