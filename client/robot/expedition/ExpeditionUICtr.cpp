/*
 * Draws the ladder from the player's record and sends the requests of its items and buttons.
 * ShowLadder uses the record if it is filled and otherwise asks for it; ExpeditionMng stores that
 * reply and calls UpdatePanel, as it does after a battle or a reset. Replies about chests come
 * straight here and replace only the chest states. Stages and chests share one row of items, so
 * their indices have to be converted to places in it.
 */
#include "client/robot/expedition/ExpeditionUICtr.h"

#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/robot/ActivityRecords.h"
#include "client/robot/RobotMng.h"
#include "client/robot/battle/RobotBattlingMng.h"
#include "client/robot/expedition/ExpeditionItem.h"
#include "client/robot/hub/RobotMainUICtr.h"
#include "client/robot/shop/RobotShopUICtr.h"
#include "client/tables/RobotEnums.h"
#include "client/ui/KExtend.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int kStages = 12;
constexpr int kChests = 4;
constexpr int kStagesPerChest = kStages / kChests;

}  // namespace

SELVARN_COMPONENT(ExpeditionUICtr);

void ExpeditionUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnBack", {this, &ExpeditionUICtr::BtnBackClick});
    btnShop = InitBtnHaveSound("btnShop", &RobotShopUICtr::Show);
    btnRefresh = InitBtnHaveSound("btnRefresh", {this, &ExpeditionUICtr::BtnRefreshClick});
    posShop = btnShop->GetNode()->GetAnchoredPosition();
    posRefresh = btnRefresh->GetNode()->GetAnchoredPosition();
    // The order of the items matters: three stages, then their chest, four times over, which makes
    // 16.
    KExtend::GetCom(GetGo("allItem"), imgItems);
    for (const Ref<ExpeditionItem>& item : imgItems) item->Init(Ref(this));
    Hear(KNetName::CallBack::GetExpeditionAwardRes, {this, &ExpeditionUICtr::GetExpeditionAwardRes});
}

void ExpeditionUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    // Before the first reply there may be no record, and the items then stay as they are.
    if (const auto record = GamePlayerMng::Instance().model->Expedition) UpdateInfo(*record);
}

// Goes through ShowLadder and not UpdatePanel, so that a ladder not yet loaded is requested.
void ExpeditionUICtr::AccountReplaced() { ShowLadder(); }

void ExpeditionUICtr::ShowLadder() {
    const auto record = GamePlayerMng::Instance().model->Expedition;
    // A record without a positive RefreshTime counts as not loaded yet.
    if (record && record->RefreshTime > 0) return UpdateInfo(*record);
    KNetMng::Instance().RequireInfo(KNetName::Require::GetExpeditionReq, {}, true);
}

void ExpeditionUICtr::UpdateInfo(const JsonExpeditionModel& record) {
    fightingIndex = record.GetFightingIndex();
    // Bounded by the record as well as by the screen, so a shorter list from the server leaves the
    // remaining items untouched.
    for (int stage = 0; stage < kStages && stage < std::ssize(record.Enemy); ++stage)
        GetFightingItems(stage)->ShowFightingInfo(stage, stage == fightingIndex, *record.Enemy[stage]);
    for (int chest = 0; chest < kChests && chest < std::ssize(record.AwardFetch); ++chest)
        GetReward(chest)->ShowRewardInfo(chest, record.AwardFetch[chest]);
    const bool canReset = record.ResetNum > 0;
    btnRefresh->GetNode()->SetActive(canReset);
    // With no reset left its button is hidden, and the shop button moves into the gap.
    btnShop->GetNode()->SetAnchoredPosition(canReset ? posShop : posRefresh);
}

const Ref<ExpeditionItem>& ExpeditionUICtr::GetFightingItems(int stage) const {
    // Skips one place for each chest passed: stage 2 is at 2, stage 3 at 3 + 1 = 4 and stage 11 at
    // 11 + 3 = 14.
    return imgItems.at(stage + stage / kStagesPerChest);
}

const Ref<ExpeditionItem>& ExpeditionUICtr::GetReward(int chest) const {
    // Each group takes four places with the chest last: chest 0 is at 3 and chest 3 at 3 * 4 + 3 =
    // 15.
    return imgItems.at(chest * (kStagesPerChest + 1) + kStagesPerChest);
}

void ExpeditionUICtr::ExpeditionBattleReq(int index) {
    // Only the current stage can be fought; a click on a later one does nothing.
    if (index != fightingIndex) return;
    // Announced before the request goes out, so that it is in place when the reply comes.
    RobotBattlingMng::Instance().HopeBattling(eRobotSys::Expedition);
    KNetMng::Instance().RequireInfo(KNetName::Require::ExpeditionBattleReq, Json::Object({{"Index", index}}), true);
}

void ExpeditionUICtr::GetExpeditionAwardReq(int index) {
    KNetMng::Instance().RequireInfo(KNetName::Require::GetExpeditionAwardReq, Json::Object({{"AwardIndex", index}}),
                                    true);
}

void ExpeditionUICtr::GetExpeditionAwardRes(const Json& body) {
    const auto record = GamePlayerMng::Instance().model->Expedition;
    // Only the chest states come back, so the rest of the record is kept.
    if (record) record->AwardFetch = body.Get<std::vector<int>>("AwardFetch");
    UpdatePanel();
}

void ExpeditionUICtr::BtnBackClick() {
    RobotMng::Instance().OpenSys(eRobotSys::None, /*levelUp=*/false);
    // Looked up after OpenSys, which may not have left a hub to show.
    if (const auto hub = RobotMng::Instance().GetUI()) hub->ShowInfo(eRobotSys::Expedition);
}

void ExpeditionUICtr::BtnRefreshClick() {
    // The reply brings a whole new ladder and reaches this screen through ExpeditionMng.
    KNetMng::Instance().RequireInfo(KNetName::Require::ResetExpeditionReq, {}, true);
}

}  // namespace selvarn
