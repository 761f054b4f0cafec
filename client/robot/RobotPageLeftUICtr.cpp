/*
 * Keeps the page that owns the pane and the equipment piece it was last given; Show replaces the
 * earlier piece and makes the pane's node active.
 */
#include "client/robot/RobotPageLeftUICtr.h"

#include "client/core/NotBuiltYet.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(RobotPageLeftUICtr);

void RobotPageLeftUICtr::Init(Ref<RobotPageUICtr> owner) {
    rootInfo = std::move(owner);
    NotBuiltYet("RobotPageLeftUICtr::Init");
}

void RobotPageLeftUICtr::End() { NotBuiltYet("RobotPageLeftUICtr::End"); }

void RobotPageLeftUICtr::Show(Shared<JsonEquipModel> piece) {
    model = std::move(piece);
    GetNode()->SetActive(true);
    NotBuiltYet("RobotBaseInfoUI::ShowInfo");
}

}  // namespace selvarn
