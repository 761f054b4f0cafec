/*
 * Carries a panel through its openings and closings. As a popup it gets a mask, made at the first
 * SetPanelType and kept for later ones. A tap on the mask leads to RealCloseInfo, which checks
 * that closing is allowed, and on to CloseNow, which has KUISingleton close the panel by its id.
 */
#include "client/ui/panels/KUIPanel.h"

#include "client/ui/panels/KMaskInfo.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"

namespace selvarn {

void KUIPanel::Init() {}

void KUIPanel::End() {}

void KUIPanel::Enter(const PanelArgs&) {
    GetNode()->MoveToFront();
    BaseShowOrHide(true);
    // An enter animation must be set after this, or its block on closing is lost.
    showAniming = false;
}

void KUIPanel::UpdatePanel() {}

void KUIPanel::AccountReplaced() { UpdatePanel(); }

void KUIPanel::Exit() {
    BaseShowOrHide(false);
    SetEnterAnim({});
    if (maskInfo) maskInfo->Hide();
}

void KUIPanel::AnimEnd() { showAniming = false; }

void KUIPanel::CloseSelf() {
    // Going through the mask applies the same checks as a tap; without a mask nothing happens.
    if (maskInfo) maskInfo->BtnCloseClick();
}

Vec2 KUIPanel::GetOldPos() const { return localPos; }

bool KUIPanel::GetCanClose() const { return true; }

void KUIPanel::BaseShowOrHide(bool show) { GetNode()->SetActive(show); }

float KUIPanel::GetOldScale() const { return localScale; }

bool KUIPanel::Same(const PanelId& id) const { return id.type == abType && id.name == abname; }

bool KUIPanel::Same(std::string_view name) const { return GetNode()->GetName() == name || abname == name; }

void KUIPanel::InitSomeInfo(const PanelId& id, float scale) {
    abType = id.type;
    abname = id.name;
    localScale = scale;
    // Kept apart from localScale so that FitScreen starts from the template's scale, not from one
    // already fitted.
    templateScale = GetNode()->GetLocalScale().x;
    localPos = GetNode()->GetLocalPosition();
}

void KUIPanel::FitScreen() {
    const float before = std::exchange(localScale, KUISingleton::GetScale(abname, templateScale));
    if (before == localScale) return;
    SetEnterAnim({});
    // The animation was finished first, so a node at rest has the old scale. Any other scale was
    // set elsewhere and is kept.
    if (GetNode()->GetLocalScale().x == before) GetNode()->SetLocalScale(localScale);
}

void KUIPanel::SetPanelType(const PopupTypes& types) {
    listType = types;
    if (!maskInfo) {
        maskInfo = KUISingleton::Instance().InsOneMask();
        maskInfo->SetDelInfo({this, &KUIPanel::RealCloseInfo});
    }
    // This brings the mask to the front, so Enter must follow to put the panel above it.
    maskInfo->Show(types);
}

void KUIPanel::SetEnterAnim(const Tween& sequence) {
    // The new animation is stored before the old one's completion runs. That may call AnimEnd, so
    // the flag is set only afterwards.
    std::exchange(seEnterAnim, sequence).Kill(Completion::Run);
    if (sequence.IsActive()) showAniming = true;
}

void KUIPanel::RealCloseInfo() {
    if (GetCanClose() && !showAniming) CloseNow();
}

void KUIPanel::CloseNow() {
    const bool update = Contains(listType, ePopupType::CloseUpdate);
    KUISingleton::Instance().ClosePopupPanel({abType, abname}, update);
}

bool KUIPanel::NowAddPanel() {
    if (!maskInfo || !maskInfo->HaveType(ePopupType::MaxTop)) return false;
    // Mask first, then panel, to keep their order.
    maskInfo->GetNode()->MoveToFront();
    GetNode()->MoveToFront();
    return true;
}

void KUIPanel::Clear() {
    showAniming = false;
    if (maskInfo) maskInfo->Clear();
    // One panel's failure must not leave it, or those after it, behind in the next scene.
    Guarded([this] { End(); });
    GetNode()->Destroy();
}

}  // namespace selvarn
