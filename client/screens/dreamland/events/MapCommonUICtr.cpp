/*
 * Shows the run's food, gold, health, attack, defence and power in a popup without a mask. An
 * event only tells that a property changed: the updater tied to it reads the current value from
 * DreamPlayerMng. Init ties the updaters and End unties them, while Enter fills in all the
 * numbers, since no event need come before the first look. Screens that let gains fly here ask it
 * for the landing node and the scale.
 */
#include "client/screens/dreamland/events/MapCommonUICtr.h"

#include "client/assets/KLoad.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/screens/dreamland/map/MapSelectUICtr.h"
#include "client/tables/HeroEnums.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

// Pairs a property with the member that redraws it, so that Init and End walk the same list.
struct Listener {
    ePlayerProperty property;
    void (MapCommonUICtr::*update)();
};

// Ap and Mp share an updater, which picks the number to show by the team's faction.
constexpr Listener kListeners[] = {
    {ePlayerProperty::Food, &MapCommonUICtr::UpdateFood}, {ePlayerProperty::Gold, &MapCommonUICtr::UpdateGold},
    {ePlayerProperty::Ap, &MapCommonUICtr::UpdateAp},     {ePlayerProperty::Mp, &MapCommonUICtr::UpdateAp},
    {ePlayerProperty::Atk, &MapCommonUICtr::UpdateAtk},   {ePlayerProperty::Def, &MapCommonUICtr::UpdateDef},
    {ePlayerProperty::Hp, &MapCommonUICtr::UpdateHp}};

}  // namespace

SELVARN_COMPONENT(MapCommonUICtr);

Ref<MapCommonUICtr> MapCommonUICtr::OpenInfo(int extraFood) {
    return KUISingleton::Instance().OpenPopupNoMask(KUIName_Dream::MapCommonUICtr, {extraFood}).As<MapCommonUICtr>();
}

void MapCommonUICtr::CloseInfo() { KUISingleton::Instance().ClosePopupPanel(KUIName_Dream::MapCommonUICtr, false); }

void MapCommonUICtr::Init() {
    KUIPanel::Init();
    for (const auto& [property, update] : kListeners) KEventSingleton::ResEvent(property, {this, update});
}

void MapCommonUICtr::End() {
    KUIPanel::End();
    // Must match what Init registered, or an event could still reach a panel that has ended.
    for (const auto& [property, update] : kListeners) KEventSingleton::RemoveEvent(property, {this, update});
}

void MapCommonUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    const auto& run = DreamPlayerMng::Instance();
    // OpenInfo passes the extra food as the first argument; without arguments nothing is added.
    const int extraFood = args.empty() ? 0 : KTool::TranToInt(args[0]);
    // Written here and not through UpdateFood, which knows nothing of the extra: with 12 food and
    // 3 extra this shows 15.
    texFood->SetText(std::to_string(run.supplies.GetFood() + extraFood));
    imgFood->SetSprite(MapSelectUICtr::GetFoodIcon());
    imgUsePrice->SetSprite(
        KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, run.heroes.GetIsMpFaction() ? "HeroMp" : "HeroAp"));
    // Follows the change of sprite, because the two icons may differ in size.
    imgUsePrice->SetNativeSize();
    UpdateGold();
    UpdateHp();
    UpdateAtk();
    UpdateDef();
    UpdateAp();
}

bool MapCommonUICtr::GetCanClose() const { return false; }

void MapCommonUICtr::UpdateFood() { texFood->SetText(std::to_string(DreamPlayerMng::Instance().supplies.GetFood())); }

void MapCommonUICtr::UpdateGold() { texGold->SetText(std::to_string(DreamPlayerMng::Instance().supplies.GetGold())); }

void MapCommonUICtr::UpdateHp() {
    const int current = DreamPlayerMng::Instance().numbers.GetCurHp();
    const int most = DreamPlayerMng::Instance().numbers.GetMaxHp();
    texHp->SetText(fmt::format("{}/{}", current, most));
    // 45 of 60 fills the bar to 0.75; a maximum of 0 leaves it empty and avoids the division.
    imgHp->SetFillAmount(most > 0 ? static_cast<float>(current) / static_cast<float>(most) : 0);
    imgHead->SetSprite(GamePlayerMng::Instance().GetHeadIcon());
}

void MapCommonUICtr::UpdateAtk() { texAtk->SetText(std::to_string(DreamPlayerMng::Instance().numbers.GetAtk())); }

void MapCommonUICtr::UpdateDef() { texDef->SetText(std::to_string(DreamPlayerMng::Instance().numbers.GetDef())); }

void MapCommonUICtr::UpdateAp() {
    const auto& run = DreamPlayerMng::Instance();
    texAp->SetText(std::to_string(run.heroes.GetIsMpFaction() ? run.numbers.GetMp() : run.numbers.GetAp()));
}

Ref<Node> MapCommonUICtr::GetPlayerProPos(ePlayerProperty property) const {
    switch (property) {
        case ePlayerProperty::Hp:
            return texHp->GetNode();
        case ePlayerProperty::Ap:
        case ePlayerProperty::Mp:
            return goPower;
        case ePlayerProperty::Atk:
            return goAtk;
        case ePlayerProperty::Def:
            return goDef;
        case ePlayerProperty::Food:
            return goFood;
        case ePlayerProperty::Gold:
            return goGold;
        default:
            return {};
    }
}

Vec2 MapCommonUICtr::GetCurScale(ePlayerProperty property) const {
    // Food and gold arrive at half size, the others at full size.
    return Vec2(property == ePlayerProperty::Food || property == ePlayerProperty::Gold ? 0.5f : 1);
}

}  // namespace selvarn
