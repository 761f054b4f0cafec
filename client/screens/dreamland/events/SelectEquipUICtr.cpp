#include "client/screens/dreamland/events/SelectEquipUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void SelectEquipUICtr::UpgeadeEquip(bool, Callback) { NotBuiltYet("SelectEquipUICtr::UpgeadeEquip"); }

void SelectEquipUICtr::Init() { NotBuiltYet("SelectEquipUICtr::Init"); }

void SelectEquipUICtr::Enter(const PanelArgs&) { NotBuiltYet("SelectEquipUICtr::Enter"); }

void SelectEquipUICtr::CheckShowLevel() { NotBuiltYet("SelectEquipUICtr::CheckShowLevel"); }

void SelectEquipUICtr::SelectFinsh(Ref<GoodUICtr>) { NotBuiltYet("SelectEquipUICtr::SelectFinsh"); }

}  // namespace selvarn
