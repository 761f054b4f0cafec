/*
 * Trades food for the removal of a card. Init builds the two options once from the event row, and
 * the same two are shown again after each use. A choice goes through the food check and then
 * Apply, whose callback takes the food and counts the use, so a removal that yields nothing costs
 * nothing.
 */
#include "client/screens/dreamland/events/MapForgetWaterUICtr.h"

#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunGains.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

using Effect = eMapEventEffectType;

}  // namespace

SELVARN_COMPONENT(MapForgetWaterUICtr);

void MapForgetWaterUICtr::Init() {
    MapEventUICtr::Init();
    const auto map = GetEventRow(eMapEventType::ForgetWater);
    datas = {MakeOption(Effect::DisCardInfo, map->choice1), MakeOption(Effect::Youguoqu, map->choice2)};
    // Entries 1 and 2 are read by position, so the row's price1 needs at least three entries.
    datas[0]->SetUseInfo(eMapEventUseType::Food, map->price1.at(1), map->price1.at(2));
}

Ref<Node> MapForgetWaterUICtr::GetGoInfo() const { return go; }

void MapForgetWaterUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    UpdateSelectItem(datas);
}

void MapForgetWaterUICtr::SelectClick(Option option) {
    if (option->EffectType == Effect::Youguoqu) return LeaveCell(false);
    // Read once and captured by value, so the amount that was checked is the amount that is taken
    // when the callback runs.
    const int price = GetPrice(option);
    if (!DreamPlayerMng::Instance().supplies.EnoughFood(price)) return ShowShortage(eMapEventUseType::Food);
    Apply(option, GainStyle::FlyToMap,
          {this, [this, price](const std::string& message) { FinishForgetting(price, message); }});
}

void MapForgetWaterUICtr::FinishForgetting(int price, const std::string& message) {
    // An empty message ends the attempt here, with no food taken and no use counted.
    if (message.empty()) return;
    // Before the use is counted, which saves the run.
    DreamMapMng::Instance().GetGains().ChangePropertyWithAnim(ePlayerProperty::Food, -price, GainStyle::FlyToMap);
    CountUse();
    UpdateSelectItem(datas);
    KMoveInfoMng::Instance().ShowInfo(message);
}

}  // namespace selvarn
