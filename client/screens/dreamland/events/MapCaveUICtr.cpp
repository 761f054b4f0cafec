/*
 * Offers the two choices of the cave, hides them as soon as one is clicked, and finishes the cell
 * with the message that the applied choice hands back.
 */
#include "client/screens/dreamland/events/MapCaveUICtr.h"

#include "client/dreamland/run/RunGains.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/screens/dreamland/pages/MapSelectItemUICtr.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

using Effect = eMapEventEffectType;

}  // namespace

SELVARN_COMPONENT(MapCaveUICtr);

void MapCaveUICtr::Init() {
    // Looked up before the base Init, so that GetGoInfo already has a node to return if it is
    // called from there.
    go = GetGo("goInfo");
    MapEventUICtr::Init();
}

void MapCaveUICtr::UpdatePanel() {
    MapEventUICtr::UpdatePanel();
    BtnEndDescAnim();
    go->SetActive(true);
}

Ref<Node> MapCaveUICtr::GetGoInfo() const { return go; }

void MapCaveUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    const auto map = GetCurTpl();
    // The upgrade stands first although it takes the row's second text, which puts the new card at
    // index 1.
    UpdateSelectItem(
        {MakeOption(Effect::UpgradeCardInfo, map->choice2), MakeOption(Effect::FindCaveCard, map->choice1)});
    // The tutorial points at it by this name.
    arrayUICtr[1]->GetNode()->SetName("findCard");
    go->SetActive(true);
}

void MapCaveUICtr::SelectClick(Option option) {
    go->SetActive(false);
    Apply(option, GainStyle::FlyToMap, {this, &MapCaveUICtr::FinishCell});
}

}  // namespace selvarn
