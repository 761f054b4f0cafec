/*
 * Shows a text on a darkened mask and ends the step by itself after about three seconds, without a
 * tap. `Tell` runs the whole course as a routine, and `Hide` breaks it off together with the
 * fading of the mask.
 */
#include "client/screens/tutorial/GuideSixUICtr.h"

#include "client/tables/tutorial/TutorialRows.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kTellingMaskAlpha = 0.8f;
constexpr float kTextFadeSeconds = 1;
/// From the moment when the text begins to appear.
constexpr float kReadingSeconds = 2;

}  // namespace

SELVARN_COMPONENT(GuideSixUICtr);

void GuideSixUICtr::SetMask(const Ref<Image>& mask) { imgMask = mask; }

void GuideSixUICtr::Show(const Shared<TplTutorial>& step, const Ref<Node>& target) {
    GuideUICommon::Show(step, target);
    StartRoutine(Tell(step->content));
}

void GuideSixUICtr::Hide() {
    StopAllRoutines();
    // The next step has its own use for the mask.
    Tweens::KillByTarget(imgMask);
    GuideUICommon::Hide();
}

Routine GuideSixUICtr::Tell(std::string content) {
    texInfo->SetText(std::move(content));
    texInfo->SetAlpha(0);
    // Replaces the lighter shade that the overlay set just before `Show`.
    imgMask->SetAlpha(kTellingMaskAlpha);
    co_await NextFrame();

    Tweens::Fade(texInfo, 1, kTextFadeSeconds).SetEase(Ease::Linear);
    // The fade in takes the first of these two seconds, so the text stands at full strength for
    // one.
    co_await Seconds(kReadingSeconds);

    Tweens::Fade(imgMask, 0, kTextFadeSeconds).SetEase(Ease::Linear);
    Tweens::Fade(texInfo, 0, kTextFadeSeconds).SetEase(Ease::Linear);
    co_await Seconds(kTextFadeSeconds);
    Finsh();
}

}  // namespace selvarn
