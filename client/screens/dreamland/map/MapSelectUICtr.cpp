#include "client/screens/dreamland/map/MapSelectUICtr.h"

#include "client/assets/KLoad.h"
#include "client/core/NotBuiltYet.h"
#include "client/dreamland/DreamEnums.h"
#include "client/dreamland/DreamPlayerMng.h"
#include "client/i18n/I18n.h"

namespace selvarn {
namespace {

/// Of the highest health, for each step; before any affix.
constexpr int kStarvationPercent = 5;

}  // namespace

std::string MapSelectUICtr::GetFoodZeroDesc() {
    if (DreamPlayerMng::Instance().GetFoodState() < 1) return {};
    return I18n::GetText("饥饿状态:每探索1次，失去生命（等同于生命上限的") + std::to_string(kStarvationPercent) + "%）";
}

eFoodType MapSelectUICtr::GetFoodType(int dreamId) {
    return dreamId == 2 ? eFoodType::Ice : dreamId == 3 ? eFoodType::Water : eFoodType::Meat;
}
Shared<Sprite> MapSelectUICtr::GetFoodIcon(eFoodType type) {
    return KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, "food" + std::string(EnumName(type)));
}

Shared<Sprite> MapSelectUICtr::GetFoodIcon() {
    NotBuiltYet("MapSelectUICtr::GetFoodIcon");
    return {};
}

void MapSelectUICtr::Init() { NotBuiltYet("MapSelectUICtr::Init"); }

void MapSelectUICtr::End() { NotBuiltYet("MapSelectUICtr::End"); }

void MapSelectUICtr::UpdatePanel() { NotBuiltYet("MapSelectUICtr::UpdatePanel"); }

void MapSelectUICtr::Exit() { NotBuiltYet("MapSelectUICtr::Exit"); }

void MapSelectUICtr::RefreshInfo() { NotBuiltYet("MapSelectUICtr::RefreshInfo"); }

void MapSelectUICtr::UpdateInfo() { NotBuiltYet("MapSelectUICtr::UpdateInfo"); }

void MapSelectUICtr::EnterNextFloor() { NotBuiltYet("MapSelectUICtr::EnterNextFloor"); }

void MapSelectUICtr::CheckGetRewardAnim() { NotBuiltYet("MapSelectUICtr::CheckGetRewardAnim"); }

void MapSelectUICtr::Enter(const PanelArgs&) { NotBuiltYet("MapSelectUICtr::Enter"); }

void MapSelectUICtr::DoFade(bool) { NotBuiltYet("MapSelectUICtr::DoFade"); }

Ref<MapItemUICtr> MapSelectUICtr::GetItemUIByPos(const MapItemPos&) const {
    NotBuiltYet("MapSelectUICtr::GetItemUIByPos");
    return {};
}

Ref<Node> MapSelectUICtr::GetPlayerProPos(ePlayerProperty) const {
    NotBuiltYet("MapSelectUICtr::GetPlayerProPos");
    return {};
}

Vec2 MapSelectUICtr::GetCurScale(ePlayerProperty) const {
    NotBuiltYet("MapSelectUICtr::GetCurScale");
    return {};
}

}  // namespace selvarn
