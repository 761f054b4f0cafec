/*
 * Offers a piece of equipment, an upgrade or the way past. Passing by goes through LeaveCell,
 * while the other two are applied and end in FinishCell with their message. The end of the opening
 * text is also the moment at which the tutorial may hand out an item.
 */
#include "client/screens/dreamland/events/MapEventOblivionUICtr.h"

#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/run/RunGains.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/goods/TplItem.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

using Effect = eMapEventEffectType;

}  // namespace

SELVARN_COMPONENT(MapEventOblivionUICtr);

void MapEventOblivionUICtr::Init() {
    go = GetGo("goInfo");
    MapEventUICtr::Init();
}

Ref<Node> MapEventOblivionUICtr::GetGoInfo() const { return go; }

void MapEventOblivionUICtr::WordAnimEnd() {
    MapEventUICtr::WordAnimEnd();
    // The state is tested first, so SeeOblivion is not called for a cell in another state; its
    // answer then decides whether the item is given.
    if (eventData->State == eMapEventState::Opened && KGuideManager::Instance().SeeOblivion())
        DreamMapMng::Instance().GetGains().AddItemWithAnim(TplItem::obliShop, 1);
}

void MapEventOblivionUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    go->SetActive(true);
    const auto map = GetCurTpl();
    // The options do not follow the order of the row's texts: the second comes first, then the
    // first, then the third.
    UpdateSelectItem({MakeOption(Effect::FindFactionEquip, map->choice2),
                      MakeOption(Effect::UpgradeEquip, map->choice1), MakeOption(Effect::Raoguoqu, map->choice3)});
}

void MapEventOblivionUICtr::SelectClick(Option option) {
    if (option->EffectType == Effect::Raoguoqu) return LeaveCell(true);
    // The other chooser may close without an answer, so the options stay beneath it.
    if (option->EffectType == Effect::FindFactionEquip) go->SetActive(false);
    Apply(option, GainStyle::FlyToMap, {this, &MapEventOblivionUICtr::FinishCell});
}

}  // namespace selvarn
