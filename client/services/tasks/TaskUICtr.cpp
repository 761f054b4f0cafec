/*
 * Keeps the bounty board in step with the account's task record. Replies go into GamePlayerMng
 * first, and UpdateInfo then draws from there, so opening, resuming, an account change and a reply
 * share one way of drawing. The slots themselves send the requests to claim or change a task, and
 * their answers are heard here.
 */
#include "client/services/tasks/TaskUICtr.h"

#include <algorithm>
#include <ranges>

#include "client/assets/KLoad.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/ServiceRecords.h"
#include "client/services/tasks/TaskItemUICtr.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

constexpr int kSlots = 3;

}  // namespace

SELVARN_COMPONENT(TaskUICtr);

void TaskUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    slots.Init(GetGo("Parent"), KLoad::LoadGo(eABType::GamePrefab, "TaskItemUICtr"),
               {this, [](TaskItemUICtr& slot, int) { slot.Init(); }});
    Hear(KNetName::CallBack::GetTaskRes, {this, &TaskUICtr::CallBackTask});
    Hear(KNetName::CallBack::RefreshTaskRes, {this, &TaskUICtr::CallBackTask});
    Hear(KNetName::CallBack::FetchTaskRes, {this, &TaskUICtr::CallBackFetchTask});
}

void TaskUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    UpdateInfo();
    // The stored record is already drawn, so the board has content while the answer is under way.
    KNetMng::Instance().RequireInfo(KNetName::Require::GetTaskReq, {}, true);
}

void TaskUICtr::AccountReplaced() { UpdateInfo(); }

void TaskUICtr::OnApplicationPause(bool paused) {
    // The slots work out their waits from the clock when they are drawn, so a redraw after a pause
    // sets the countdowns right.
    if (!paused && GetNode()->IsActiveInHierarchy()) UpdateInfo();
}

void TaskUICtr::UpdateInfo() {
    const Shared<JsonTaskModel> board = GamePlayerMng::Instance().model->Tasks;
    const auto open = GetRealTasks(board);
    std::int64_t refresgTime = board ? board->RefreshTime : 0;
    // With one open task and a RefreshTime of R, the second slot is due at R + 6 h and the third
    // at R + 12 h. Without a board the time stays 0, and no slot counts down.
    slots.Fill(std::views::iota(0, kSlots), [&](TaskItemUICtr& slot, int place) {
        if (place < std::ssize(open)) return slot.ShowInfo(open[place]);
        slot.RefreshTimer(refresgTime);
        // They are filled one after another.
        if (board) refresgTime += TaskItemUICtr::kSecondsToRefill;
    });
}

std::vector<Shared<JsonMissonModel>> TaskUICtr::GetRealTasks(const Shared<JsonTaskModel>& board) {
    std::vector<Shared<JsonMissonModel>> open;
    if (!board) return open;
    // Keeps the record's order and drops null entries, so ShowInfo gets a real task.
    std::ranges::copy_if(board->Task, std::back_inserter(open),
                         [](const Shared<JsonMissonModel>& task) { return task && task->Status == 0; });
    return open;
}

void TaskUICtr::CallBackTask(const Json& body) {
    if (GetNode()->IsActiveInHierarchy()) CallBackFetchTask(body);
}

// Takes the record even when the board is hidden, because a claim changes the account either way.
void TaskUICtr::CallBackFetchTask(const Json& body) {
    GamePlayerMng::Instance().news.UpdateTaskInfo(body.Get<Shared<JsonTaskModel>>("TaskModel"));
    UpdateInfo();
}

}  // namespace selvarn
