/*
 * Runs three event cells that sell the player a service for gold, food or a treatment's own price.
 * Each screen builds its options once in Init from its row of the event table, draws them again
 * when UpdateInfo brings a cell, and answers a pick in SelectClick, where the way out is dealt
 * with before any price is looked at. The tent does its work and leaves the cell at once. The
 * other two hand the option to Apply and finish in a callback, which counts the use and redraws
 * the options, so the player stays in the cell.
 */
#include "client/screens/dreamland/events/ServiceScreens.h"

#include "client/assets/audio/KAudioSingleton.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/game/HeroEnums.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/screens/dreamland/pages/MapCardsPageUICtr.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

using Effect = eMapEventEffectType;

/// Longer than any skill's cooldown.
constexpr int kRestRounds = 100;

}  // namespace

SELVARN_COMPONENT(MapEventTentUICtr);
SELVARN_COMPONENT(MapHospitalUICtr);
SELVARN_COMPONENT(MapForgetWaterUICtr);

// The tent.

void MapEventTentUICtr::Init() {
    MapEventUICtr::Init();
    const auto map = GetEventRow(eMapEventType::Tent);
    strDesc = map->choice1;
    allInfo = {MakeOption(Effect::TentSure, strDesc), MakeOption(Effect::Raoguoqu, map->choice2)};
    // Only the offer gets a price; the way out is left without one. Entries 1 and 2 of price1 are
    // read, so the row needs at least three.
    allInfo[0]->SetUseInfo(eMapEventUseType::Gold, map->price1.at(1), map->price1.at(2));
}

Ref<Node> MapEventTentUICtr::GetGoInfo() const { return goInfo; }

Ref<Node> MapEventTentUICtr::GetMoveGo() const { return goMove; }

void MapEventTentUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    UpdateSelectItem(allInfo);
}

void MapEventTentUICtr::SelectClick(Option option) {
    if (option->EffectType == Effect::Raoguoqu) return LeaveCell(false);
    // A refusal ends the click here: no cooldown is cut and the cell is not left.
    if (!DealSus(option)) return;
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_btnskilleffect);
    DreamPlayerMng::Instance().CutSkillCutCd(kRestRounds);
    LeaveCell(true);
    KMoveInfoMng::Instance().ShowInfo(strDesc);
}

// The hospital.

void MapHospitalUICtr::Init() {
    MapEventUICtr::Init();
    const auto map = GetEventRow(eMapEventType::Hospital);
    // The way out takes its words from choice3, not from choice2 as in the other two screens.
    datas = {GetSelecData(map->choice1, map->price1, map->result1, ""), GetSelecData("", map->price2, map->result2, ""),
             MakeOption(Effect::Raoguoqu, map->choice3)};
}

void MapHospitalUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    UpdateSelectItem(datas);
}

void MapHospitalUICtr::SelectClick(Option option) {
    if (option->EffectType == Effect::Raoguoqu) return LeaveCell(false);
    // The treatment is applied only once DealSus has agreed. FinishTreatment is passed on as the
    // callback and gets the message to show.
    if (DealSus(option)) Apply(option, DreamMapMng::kFlyToStrip, {this, &MapHospitalUICtr::FinishTreatment});
}

void MapHospitalUICtr::FinishTreatment(const std::string& message) {
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_addhp);
    // Counted before the redraw below, because each use raises the prices that the options show.
    CountUse();
    KMoveInfoMng::Instance().ShowInfo(message);
    UpdateSelectItem(datas);
}

// The forgetting water.

void MapForgetWaterUICtr::Init() {
    MapEventUICtr::Init();
    const auto map = GetEventRow(eMapEventType::ForgetWater);
    datas = {MakeOption(Effect::DisCardInfo, map->choice1), MakeOption(Effect::Youguoqu, map->choice2)};
    datas[0]->SetUseInfo(eMapEventUseType::Food, map->price1.at(1), map->price1.at(2));
}

Ref<Node> MapForgetWaterUICtr::GetGoInfo() const { return go; }

void MapForgetWaterUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    UpdateSelectItem(datas);
}

void MapForgetWaterUICtr::SelectClick(Option option) {
    if (option->EffectType == Effect::Youguoqu) return LeaveCell(false);
    // The price is read once and carried into the callback, so the food taken at the end is the
    // same amount that was checked here.
    const int price = GetPrice(option);
    // This only checks the food. Nothing is taken until FinishForgetting runs.
    if (!DreamPlayerMng::Instance().EnoughFood(price)) return ShowShortage(eMapEventUseType::Food);
    Apply(option, DreamMapMng::kFlyToMap,
          {this, [this, price](const std::string& message) { FinishForgetting(price, message); }});
}

void MapForgetWaterUICtr::FinishForgetting(int price, const std::string& message) {
    // An empty message stops the method before the payment, so neither the food nor the count of
    // uses changes.
    if (message.empty()) return;
    // Before the use is counted, which saves the run.
    DreamMapMng::Instance().ChangePropertyWithAnim(ePlayerProperty::Food, -price, DreamMapMng::kFlyToMap);
    CountUse();
    UpdateSelectItem(datas);
    KMoveInfoMng::Instance().ShowInfo(message);
}

}  // namespace selvarn
