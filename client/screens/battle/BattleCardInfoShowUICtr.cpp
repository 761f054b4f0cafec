/*
 * Opens and closes the card text with a delay, keeping one hover state for the whole app. ShowInfo
 * records the face and its options, and show either waits to open or, with the popup already up,
 * refreshes it at once. close waits in turn, unless nothing is open yet. Each path that ends the
 * popup clears the shared state, so a later show starts afresh.
 */
#include "client/screens/battle/BattleCardInfoShowUICtr.h"

#include "client/core/tools/KTool.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/cards/CardUICtr.h"
#include "engine/base/lifetime/AppState.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kFaceDelay = 0.1f;
/// It unrolls sooner and faster than the popup that is tapped open.
constexpr float kUnrollDelay = 0.2f;
constexpr float kUnrollSeconds = 0.3f;

struct HoverState {
    Ref<CardUICtr> face;
    int showNext = 0;
    bool have = false;
    bool isDisplay = false;
    /// The opening and the closing that are still to come.
    Tween _delayOpen;
    Tween _delayClose;
};

HoverState& Hover() { return AppState<HoverState>::Get(); }

void ForgetHover() {
    // Both waits are killed before the reset, which overwrites the only handles to them kept here.
    Hover()._delayOpen.Kill();
    Hover()._delayClose.Kill();
    Hover() = {};
}

}  // namespace

SELVARN_COMPONENT(BattleCardInfoShowUICtr);

void BattleCardInfoShowUICtr::ShowInfo(const Ref<CardUICtr>& face, int showNext, bool have) {
    HoverState& hover = Hover();
    hover.face = face;
    hover.showNext = showNext;
    hover.have = have;
    show();
}

void BattleCardInfoShowUICtr::show() {
    HoverState& hover = Hover();
    if (!hover.face) return;
    // Killing both waits lets a new face replace one still waiting, and lets a finger that returns
    // within the closing delay keep the popup open.
    hover._delayOpen.Kill();
    hover._delayClose.Kill();
    if (hover.isDisplay) return _openNow();
    // The wait dies with the face's present use.
    hover._delayOpen = Tweens::Wait(hover.face, delayDisplayOpenTime, &BattleCardInfoShowUICtr::_openNow);
}

void BattleCardInfoShowUICtr::close() {
    HoverState& hover = Hover();
    // With no popup up there is nothing to delay: _closeNow skips the closing and just cancels the
    // pending opening.
    if (!hover.isDisplay) return _closeNow();
    // Repeated calls keep the first wait. Restarting it each time would hold the popup open for as
    // long as the calls came faster than 0.1 seconds.
    if (!hover._delayClose.IsActive())
        hover._delayClose = KTool::WaitTime(delayDisplayCloseTime, &BattleCardInfoShowUICtr::_closeNow);
}

void BattleCardInfoShowUICtr::_openNow() {
    const auto popup = KUISingleton::Instance()
                           .OpenPopup(KUIName_DreamAndGame::BattleCardInfoShowUICtr, ePopupType::NoMaskNoCover)
                           .As<BattleCardInfoShowUICtr>();
    if (!popup) return;
    HoverState& hover = Hover();
    // Marked only once the popup exists. After a failed opening, show waits again and does not
    // take the popup for open.
    hover.isDisplay = true;
    popup->ShowInfoByUI(hover.face, {.showNext = hover.showNext, .have = hover.have});
}

void BattleCardInfoShowUICtr::_closeNow() {
    if (Hover().isDisplay)
        KUISingleton::Instance().ClosePopupPanel(KUIName_DreamAndGame::BattleCardInfoShowUICtr, false);
    ForgetHover();
}

void BattleCardInfoShowUICtr::Exit() {
    BattleCardInfoUICtr::Exit();
    ForgetHover();
}

void BattleCardInfoShowUICtr::End() {
    BattleCardInfoUICtr::End();
    ForgetHover();
}

void BattleCardInfoShowUICtr::CardUIMoveAnim(const Ref<CardUICtr>& face) {
    scrollWaitTime = kUnrollDelay;
    moveTimer = kUnrollSeconds;
    // The first third of the flight would cover the card that is being held.
    uiCtr->HideInfo();
    // A second card can arrive within 0.1 seconds, and the earlier wait would then bring the face
    // back too soon.
    faceDelay.Kill();
    faceDelay = Tweens::Wait(this, kFaceDelay, {this, [this] { uiCtr->GetNode()->SetActive(true); }});
    BattleCardInfoUICtr::CardUIMoveAnim(face);
}

}  // namespace selvarn
