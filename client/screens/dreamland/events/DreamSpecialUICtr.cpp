#include "client/screens/dreamland/events/DreamSpecialUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

eMapEventType DreamSpecialUICtr::GetSpecialEvent(int dreamId) {
    using enum eMapEventType;
    constexpr eMapEventType kEvents[] = {IceHouse, WaterHouse, Bonfire, Binghuolian, Shoucangjia};
    return dreamId >= 2 && dreamId <= 6 ? kEvents[dreamId - 2] : None;
}

int DreamSpecialUICtr::GetNeedCount() {
    NotBuiltYet("DreamSpecialUICtr::GetNeedCount");
    return 12;
}

void DreamSpecialUICtr::Init() { NotBuiltYet("DreamSpecialUICtr::Init"); }

void DreamSpecialUICtr::UpdateInfo(Shared<MapItemData>) { NotBuiltYet("DreamSpecialUICtr::UpdateInfo"); }

void DreamSpecialUICtr::SelectClick(Option) { NotBuiltYet("DreamSpecialUICtr::SelectClick"); }

void DreamSpecialUICtr::UpdateSelectInfo() { NotBuiltYet("DreamSpecialUICtr::UpdateSelectInfo"); }

void DreamSpecialUICtr::BtnCancelClick() { NotBuiltYet("DreamSpecialUICtr::BtnCancelClick"); }

void DreamSpecialUICtr::BtnIceClick() { NotBuiltYet("DreamSpecialUICtr::BtnIceClick"); }

void DreamSpecialUICtr::BtnWaterClick() { NotBuiltYet("DreamSpecialUICtr::BtnWaterClick"); }

void DreamSpecialUICtr::BtnDianRan() { NotBuiltYet("DreamSpecialUICtr::BtnDianRan"); }

void DreamSpecialUICtr::BtnBingHuoLian() { NotBuiltYet("DreamSpecialUICtr::BtnBingHuoLian"); }

void DreamSpecialUICtr::BtnShouCangJia() { NotBuiltYet("DreamSpecialUICtr::BtnShouCangJia"); }

void DreamSpecialUICtr::SelectInfoClick(Option) { NotBuiltYet("DreamSpecialUICtr::SelectInfoClick"); }

}  // namespace selvarn
