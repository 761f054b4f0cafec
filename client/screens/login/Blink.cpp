/*
 * Makes a prompt pulse between full and faint.
 */
#include "client/screens/login/Blink.h"

#include "engine/render/Graphic.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kPauseSeconds = 0.2f;
constexpr float kPromptFadeSeconds = 1;
constexpr float kFaintAlpha = 0.3f;

}  // namespace

void Blink(const Ref<Graphic>& prompt) {
    // One round takes 0.2 + 1 + 1 = 2.2 seconds. It ends at full alpha, where the next begins, so
    // the restart shows no jump.
    Sequence(prompt)
        .AppendInterval(kPauseSeconds)
        .Append(Tweens::Fade(prompt, kFaintAlpha, kPromptFadeSeconds).SetEase(Ease::Linear))
        .Append(Tweens::Fade(prompt, 1, kPromptFadeSeconds).SetEase(Ease::Linear))
        .SetLoop(Loop::Restart);
}

}  // namespace selvarn
