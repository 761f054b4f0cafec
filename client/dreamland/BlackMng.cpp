/*
 * Runs a full-screen cover through fade-in, hold and fade-out. `Show` prepares the image and
 * starts the routine; `Hide` only leaves the two actions for that routine to call, so it should
 * follow `Show` before the cover is complete. With no routine running, `Hide` calls them itself.
 */
#include "client/dreamland/BlackMng.h"

#include "client/core/tools/KTool.h"
#include "engine/base/Log.h"
#include "engine/render/Image.h"
#include "engine/scene/Node.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

/// Runs a copy, which the action may replace. Its failure must not leave the screen covered.
void RunGuarded(Action<> action) {
    try {
        action();
    } catch (const std::exception& error) {
        Log::Error("behind the fade: {}", error.what());
    }
}

}  // namespace

void BlackMng::Show(bool black) {
    if (!imgBlack) imgBlack = KTool::FindChildRecursive("imgBlack", KTool::GetGuideUIRoot())->GetComponent<Image>();
    const float shade = black ? 0 : 1;
    // Alpha 0 makes every fade begin from clear, even one that interrupts another.
    imgBlack->SetColor({shade, shade, shade, 0});
    imgBlack->GetNode()->MoveToFront();
    imgBlack->GetNode()->SetActive(true);
    FadeTo(1);
    // An old routine left running would switch the image off in the middle of the new fade.
    cor.Stop();
    cor = StartRoutine(IeFade());
}

void BlackMng::Hide(Action<> covered, Action<> finish) {
    delBlack = covered;
    delFinsh = finish;
    if (cor.IsRunning()) return;
    covered();
    finish();
}

Routine BlackMng::IeFade() {
    // The fade's 1 second plus 0.5 of full cover, so the action runs 1.5 seconds after `Show`.
    co_await Seconds(timer + waitTimer);
    RunGuarded(delBlack);
    FadeTo(0);
    co_await Seconds(timer);
    imgBlack->GetNode()->SetActive(false);
    // Cleared before the last action, which may call `Show` or `Hide` itself: `Show` would
    // otherwise lose its new handle here, and `Hide` would wait for a fade that is over.
    cor = {};
    RunGuarded(delFinsh);
}

void BlackMng::FadeTo(float alpha) {
    tween.Kill();
    tween = Tweens::Fade(imgBlack, alpha, timer).SetEase(Ease::Linear);
}

}  // namespace selvarn
