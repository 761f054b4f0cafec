#include "client/screens/dreamland/events/MapEventUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void MapEventUICtr::Init() { NotBuiltYet("MapEventUICtr::Init"); }

void MapEventUICtr::OnPointerClick(const PointerEvent&) { NotBuiltYet("MapEventUICtr::OnPointerClick"); }

Ref<Node> MapEventUICtr::GetGoInfo() const {
    NotBuiltYet("MapEventUICtr::GetGoInfo");
    return {};
}

Ref<Node> MapEventUICtr::GetMoveGo() const {
    NotBuiltYet("MapEventUICtr::GetMoveGo");
    return {};
}

void MapEventUICtr::WordAnimEnd() { NotBuiltYet("MapEventUICtr::WordAnimEnd"); }

void MapEventUICtr::UpdateInfo(Shared<MapItemData>) { NotBuiltYet("MapEventUICtr::UpdateInfo"); }

void MapEventUICtr::WriteEffectAnim() { NotBuiltYet("MapEventUICtr::WriteEffectAnim"); }

void MapEventUICtr::UpdateDescInfo() { NotBuiltYet("MapEventUICtr::UpdateDescInfo"); }

bool MapEventUICtr::IsShop() const {
    NotBuiltYet("MapEventUICtr::IsShop");
    return {};
}

void MapEventUICtr::SelectClick(Option) { NotBuiltYet("MapEventUICtr::SelectClick"); }

void MapEventUICtr::SelectClick(eMapEventEffectType, Option) { NotBuiltYet("MapEventUICtr::SelectClick"); }

std::string MapEventUICtr::GetSelectDescInfo(int, const Shared<TplMapEvent>&) {
    NotBuiltYet("MapEventUICtr::GetSelectDescInfo");
    return {};
}

MapEventUICtr::Option MapEventUICtr::GetSelecData(std::string, const std::vector<int>&,
                                                  const std::vector<std::array<int, 2>>&, std::string) {
    NotBuiltYet("MapEventUICtr::GetSelecData");
    return {};
}

void MapEventUICtr::UpdateSelectItem(const Options&) { NotBuiltYet("MapEventUICtr::UpdateSelectItem"); }

void MapEventUICtr::SetSelectItemCount(int) { NotBuiltYet("MapEventUICtr::SetSelectItemCount"); }

void MapEventUICtr::InitSelectItemCount(int) { NotBuiltYet("MapEventUICtr::InitSelectItemCount"); }

void MapEventUICtr::UpdateItemPos(int) { NotBuiltYet("MapEventUICtr::UpdateItemPos"); }

void MapEventUICtr::UpdateEventData() { NotBuiltYet("MapEventUICtr::UpdateEventData"); }

int MapEventUICtr::GetPrice(const Option&) const {
    NotBuiltYet("MapEventUICtr::GetPrice");
    return {};
}

bool MapEventUICtr::DealSus(const Option&) {
    NotBuiltYet("MapEventUICtr::DealSus");
    return {};
}

void MapEventUICtr::ShowOrHideAnimInfo(bool) { NotBuiltYet("MapEventUICtr::ShowOrHideAnimInfo"); }

void MapEventUICtr::ItemsFadeAnim(bool) { NotBuiltYet("MapEventUICtr::ItemsFadeAnim"); }

void MapEventUICtr::BtnEndDescAnim() { NotBuiltYet("MapEventUICtr::BtnEndDescAnim"); }

void MapEventUICtr::BtnEquipClick() { NotBuiltYet("MapEventUICtr::BtnEquipClick"); }

void MapEventUICtr::BtnCardClick() { NotBuiltYet("MapEventUICtr::BtnCardClick"); }

MapEventUICtr::Option MapEventUICtr::MakeOption(eMapEventEffectType, std::string, int) {
    NotBuiltYet("MapEventUICtr::MakeOption");
    return {};
}

Shared<TplMapEvent> MapEventUICtr::GetEventRow(int) {
    NotBuiltYet("MapEventUICtr::GetEventRow");
    return {};
}

Shared<TplMapEvent> MapEventUICtr::GetEventRow(eMapEventType) {
    NotBuiltYet("MapEventUICtr::GetEventRow");
    return {};
}

void MapEventUICtr::ShowShortage(eMapEventUseType) { NotBuiltYet("MapEventUICtr::ShowShortage"); }

void MapEventUICtr::Apply(const Option&, int, Action<const std::string&>, float) const {
    NotBuiltYet("MapEventUICtr::Apply");
}

void MapEventUICtr::FinishCell(const std::string&) { NotBuiltYet("MapEventUICtr::FinishCell"); }

void MapEventUICtr::CountUse() { NotBuiltYet("MapEventUICtr::CountUse"); }

void MapEventUICtr::LeaveCell(bool) { NotBuiltYet("MapEventUICtr::LeaveCell"); }

Ref<Button> MapEventUICtr::InitOptionalBtn(std::string_view, Action<>) const {
    NotBuiltYet("MapEventUICtr::InitOptionalBtn");
    return {};
}

void MapEventUICtr::StartOrnaments() { NotBuiltYet("MapEventUICtr::StartOrnaments"); }

}  // namespace selvarn
