/*
 * Shows the marker of a contract, on the map or in a list, and replays the contract's event when
 * it is tapped. Init must run first, because it loads the two state sprites that ShowTask picks
 * from. ShowTask stores the task, and a tap turns that stored task into a one-option event for the
 * run screen.
 */
#include "client/screens/dreamland/map/MapTaskUICtr.h"

#include "client/assets/KLoad.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapEventGenMng.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/ui/NativeSize.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kPopInSeconds = 0.3f;
/// The card id of a contract that asks for equipment.
constexpr int kNoCard = -1;

}  // namespace

SELVARN_COMPONENT(MapTaskUICtr);
SELVARN_COMPONENT(MapTaskItemUICtr);

void MapTaskMarker::Init() {
    InitBtnHaveSound("btnInfo", {this, &MapTaskMarker::BtnInfoClick});
    sprInfo = {KLoad::LoadSprite(eABType::DreamSprite, "hetong_tanhao"),
               KLoad::LoadSprite(eABType::DreamSprite, "hetong_wenHao")};

    // The scale is read before it is set to 0, since it is the target of the pop-in; read
    // afterwards, the marker would stay at size 0.
    const Vec2 localScale = GetNode()->GetLocalScale();
    GetNode()->SetLocalScale(0);
    Tweens::Scale(GetNode(), localScale, kPopInSeconds).SetEase(Ease::Linear);
}

void MapTaskMarker::ShowOrHide(bool show) { GetNode()->SetActive(show); }

void MapTaskMarker::ShowTask(Shared<MapTaskModel> shown) {
    task = std::move(shown);
    ShowOrHide(true);
    ShowAtNativeSize(imgInfo, KLoad::LoadSprite(eABType::DreamSprite, "taskHeTong"));
    ShowAtNativeSize(imgState, sprInfo[task->isFinsh ? 1 : 0]);
}

void MapTaskMarker::BtnInfoClick() {
    if (!task) return;
    const auto option = MakeShared<MapEventSelectData>();
    // The option carries one id only: equipId when cardId is -1, otherwise cardId, and equipId is
    // then ignored.
    if (task->cardId == kNoCard) {
        option->SetEffectType(eMapEventEffectType::AddEquip, task->equipId);
    } else {
        option->SetEffectType(eMapEventEffectType::ConCard, task->cardId);
    }
    const Shared<MapEventData> event = MapEventGenMng::Instance().GetEvent(eMapEventType::HeTong);
    event->AddSelect(option).SetAllSelect();

    RunScreen::Instance().MapEventClick(MapItemData::MakeDetached(event), 0);
}

void MapTaskUICtr::Show(DreamPlayerMng& player) {
    const Shared<MapTaskModel> contract = player.history.GetHeTong();
    // A fulfilled contract hides the marker just as a missing one does, so on the map ShowTask
    // only ever gets an open one.
    if (!contract || contract->isFinsh) return ShowOrHide(false);
    ShowTask(contract);
}

void MapTaskUICtr::End() {}

void MapTaskItemUICtr::ShowInfo(Shared<MapTaskModel> shown) { ShowTask(std::move(shown)); }

void MapTaskItemUICtr::Hide() { ShowOrHide(false); }

}  // namespace selvarn
