#include "client/widgets/iteminfo/EquipSevenUICtr.h"

#include "client/robot/equipment/RobotPageLeftUICtr.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(EquipSevenUICtr);

void EquipSevenUICtr::Init() {
    left = GetNode()->GetComponent<RobotPageLeftUICtr>();
    left->Init(nullptr);
}

void EquipSevenUICtr::End() { left->End(); }

void EquipSevenUICtr::ShowOrHide(bool show) { GetNode()->SetActive(show); }

void EquipSevenUICtr::ShowInfo(const Shared<JsonEquipModel>& piece) { left->Show(piece); }

}  // namespace selvarn
