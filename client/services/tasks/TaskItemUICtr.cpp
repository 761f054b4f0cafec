/*
 * Draws one slot of the bounty board in one of two states. ShowInfo fills it with a task and its
 * progress, and RefreshTimer turns it into an empty slot with a countdown; each undoes what the
 * other switched on or off. The buttons only send requests about the task in `model`. The answers
 * go to TaskUICtr, which redraws the slots.
 */
#include "client/services/tasks/TaskItemUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/SpriteGetTool.h"
#include "client/assets/eABType.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/ServiceRecords.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/services/RewardRows.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(TaskItemUICtr);

void TaskItemUICtr::Init() {
    btnGet = InitBtnHaveSound("btnGet", {this, &TaskItemUICtr::BtnGetClick});
    btnRefresh = InitBtnHaveSound("btnRefresh", {this, &TaskItemUICtr::BtnRefreshClick});
}

void TaskItemUICtr::ShowInfo(Shared<JsonMissonModel> task) {
    model = std::move(task);
    // RefreshTimer may have hidden both buttons, so they come back before the task is drawn.
    btnGet->GetNode()->SetActive(true);
    btnRefresh->GetNode()->SetActive(true);
    const Shared<TplTask> row = model->Tpl();
    if (!row) return;
    texName->SetText(row->name);
    texDesc->SetText(row->desc);
    texNum->SetText(std::to_string(row->awards));
    ShowAtNativeSize(imgIcon, SpriteGetTool::GetItemSpr(TplItem::jinyezi));
    // A met goal gives the green button with the claim label. Otherwise the button shows the
    // progress: 2 done of 5 reads "2/5".
    btnGet->GetNode()->GetComponent<Image>()->SetSprite(
        KLoad::LoadSprite(eABType::CommonSprite, GetFinsh() ? "btnGreen2" : "btnNormal"));
    texBtnInfo->SetFont(KLoad::LoadFont(!GetFinsh()));
    texBtnInfo->SetText(GetFinsh() ? I18n::GetText("领取") : fmt::format("{}/{}", model->Progress, row->number));
    imgIcon->GetNode()->SetActive(true);
    goNoOpen->SetActive(false);
    // A countdown left running would write its time over the task's description.
    cor.Stop();
}

bool TaskItemUICtr::GetFinsh() const { return model && model->Tpl() && model->Progress >= model->Tpl()->number; }

// The order matters: GetFinsh is false without a model, so Status is read only when there is one.
bool TaskItemUICtr::GetCan() const { return GetFinsh() && model->Status == 0; }

void TaskItemUICtr::RefreshTimer(std::int64_t refresgTime) {
    // A hidden slot is left as it is; TaskUICtr draws the slots again when it is entered.
    if (!GetNode()->IsActiveInHierarchy()) return;
    btnRefresh->GetNode()->SetActive(false);
    texName->SetText(I18n::GetText("未知悬赏"));
    imgIcon->GetNode()->SetActive(false);
    goNoOpen->SetActive(true);
    cor.Stop();
    if (refresgTime <= 0) return btnGet->GetNode()->SetActive(false);
    // Seconds left until the refill. If it began 7200 seconds ago, 21600 - 7200 leaves 14400; a
    // slot whose turn starts later has a start in the future and waits longer than six hours.
    const std::int64_t wait = refresgTime + kSecondsToRefill - KApp::GetNowTimeLong();
    // `wait` is captured as it was at the start. Without the test on it, a reply that still leaves
    // the slot due could set off the next request, and so on without end.
    cor.Start(*this, wait, {this, [this, wait](std::int64_t seconds) {
                                CountDown(seconds);
                                // A board with a slot that was due from the start has just asked.
                                if (seconds == 0 && wait > 0)
                                    KNetMng::Instance().RequireInfo(KNetName::Require::GetTaskReq, {}, false);
                            }});
}

// While time is left, the button is hidden and the description shows the time. At 0 the button
// returns with the description of the task kept in `model`, or an empty text if there is none.
void TaskItemUICtr::CountDown(std::int64_t seconds) {
    btnGet->GetNode()->SetActive(seconds <= 0);
    if (seconds > 0) return texDesc->SetText(I18n::GetText("倒计时\r\n") + KTool::TranTimeSpawnToStr(seconds));
    texDesc->SetText(model && model->Tpl() ? model->Tpl()->desc : "");
}

void TaskItemUICtr::BtnGetClick() {
    if (!GetCan()) return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("无法领取"));
    KNetMng::Instance().RequireInfo(KNetName::Require::FetchTaskReq, Json::Object({{"FetchTaskId", model->TaskId}}),
                                    true);
}

void TaskItemUICtr::BtnRefreshClick() {
    Shared<JsonItemModel> ball = GamePlayerMng::Instance().bag.GetGood(TplItem::taskBall);
    // A player without the ball still gets the popup: this record with a count of 1 is made for
    // display and is not put into the bag.
    if (!ball) ball = MakeShared<JsonItemModel>(TplItem::taskBall, 1);
    EquipItemUIMng::Instance().ShowInfo(ball).GetUI()->SetBallSure({this, &TaskItemUICtr::BtnRefresh});
}

// Runs as the confirm callback handed to the item popup above. RefreshTaskRes brings the new board
// to TaskUICtr.
void TaskItemUICtr::BtnRefresh() {
    KNetMng::Instance().RequireInfo(KNetName::Require::RefreshTaskReq, Json::Object({{"RefreshTaskId", model->TaskId}}),
                                    true);
}

}  // namespace selvarn
