/*
 * Fills a popup with one line for each entry of a machine's buffInfo and sets it beside the head
 * of the bar that opened it. Open passes the bar along, and Enter takes both the model and the
 * head's position from it.
 */
#include "client/robot/battle/bars/RobotBuffConUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/net/records/robot/ReplayRecords.h"
#include "client/robot/battle/RobotBattlingModelInfo.h"
#include "client/robot/battle/bars/RobotBuffDescItem.h"
#include "client/robot/battle/bars/RobotTopInfoUICtr.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

/// From the middle of the head.
constexpr float kAside = 50;
constexpr float kBelow = 20;

}  // namespace

SELVARN_COMPONENT(RobotBuffConUICtr);

void RobotBuffConUICtr::Open(const Ref<RobotTopInfoUICtr>& bar) {
    KUISingleton::Instance().OpenPopupNoMask(KUIName_Robot::RobotBuffConUICtr, {bar});
}

void RobotBuffConUICtr::Init() {
    KUIPanel::Init();
    list.Init(parent, KLoad::LoadGo(eABType::RobotPrefab, "buffDescItem"), {});
}

void RobotBuffConUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    const Ref<RobotTopInfoUICtr> bar = args.empty() ? nullptr : args[0].As<Ref<RobotTopInfoUICtr>>();
    const Shared<RobotBattlingModelInfo> model = bar ? bar->GetModel() : nullptr;
    if (!model) return;
    int width = 0;
    list.Fill(model->buffInfo, [&](RobotBuffDescItem& line, const auto& idAndBuff) {
        // The widest line decides how far the list is moved on the left-hand shift below.
        width = std::max(width, line.ShowInfo(*idAndBuff.second));
    });
    parent->SetWorldPosition(bar->GetHeadIcon()->GetNode()->GetWorldPosition());
    // Side 1 moves by 50. The other side also takes off the width, so 200 gives -250. The shift is
    // added after the world position is set, which would otherwise overwrite it.
    const Vec2 shift(model->side == 1 ? kAside : -kAside - static_cast<float>(width), -kBelow);
    parent->SetAnchoredPosition(parent->GetAnchoredPosition() + shift);
}

}  // namespace selvarn
