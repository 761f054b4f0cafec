#include "client/screens/dreamland/events/MapCommonUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

Ref<MapCommonUICtr> MapCommonUICtr::OpenInfo(int) {
    NotBuiltYet("MapCommonUICtr::OpenInfo");
    return {};
}

void MapCommonUICtr::CloseInfo() { NotBuiltYet("MapCommonUICtr::CloseInfo"); }

void MapCommonUICtr::Init() { NotBuiltYet("MapCommonUICtr::Init"); }

void MapCommonUICtr::End() { NotBuiltYet("MapCommonUICtr::End"); }

void MapCommonUICtr::Enter(const PanelArgs&) { NotBuiltYet("MapCommonUICtr::Enter"); }

void MapCommonUICtr::UpdateFood() { NotBuiltYet("MapCommonUICtr::UpdateFood"); }

void MapCommonUICtr::UpdateGold() { NotBuiltYet("MapCommonUICtr::UpdateGold"); }

void MapCommonUICtr::UpdateHp() { NotBuiltYet("MapCommonUICtr::UpdateHp"); }

void MapCommonUICtr::UpdateAtk() { NotBuiltYet("MapCommonUICtr::UpdateAtk"); }

void MapCommonUICtr::UpdateDef() { NotBuiltYet("MapCommonUICtr::UpdateDef"); }

void MapCommonUICtr::UpdateAp() { NotBuiltYet("MapCommonUICtr::UpdateAp"); }

Ref<Node> MapCommonUICtr::GetPlayerProPos(ePlayerProperty) const {
    NotBuiltYet("MapCommonUICtr::GetPlayerProPos");
    return {};
}

Vec2 MapCommonUICtr::GetCurScale(ePlayerProperty) const {
    NotBuiltYet("MapCommonUICtr::GetCurScale");
    return {};
}

}  // namespace selvarn
