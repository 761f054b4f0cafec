/*
 * Carries the common course of the result popups: Init finds the parts, Enter starts the fade, and
 * the derived Enter then passes text and goods to UpdateInfo.
 */
#include "client/robot/battle/result/RobotResultUICtr.h"

#include "client/robot/battle/RobotBattlingMng.h"
#include "engine/render/canvas/CanvasGroup.h"
#include "engine/tween/Tweens.h"

namespace selvarn {

void RobotResultUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("BtnSure", {this, &RobotResultUICtr::BtnSureClick});
    group = GetNode()->GetComponent<CanvasGroup>();
    listsGood.Init(GetGo("goGoodParent"));
}

void RobotResultUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // A finished fade leaves the group opaque, so without this a second opening would have nothing
    // to fade in.
    group->SetAlpha(0);
    Tweens::FadeGroup(group, 1, 1).SetEase(Ease::Linear);
}

bool RobotResultUICtr::GetCanClose() const { return false; }

void RobotResultUICtr::BtnSureClick() { RobotBattlingMng::Instance().EndBattling(); }

void RobotResultUICtr::UpdateInfo(const std::string& text, const std::vector<Shared<IGoodUI>>& goods) {
    texDesc->SetText(text);
    listsGood.UpdateItems(goods);
}

}  // namespace selvarn
