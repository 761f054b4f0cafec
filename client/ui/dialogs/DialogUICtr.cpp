/*
 * Types out one line at a time and turns a tap into one of two things: completing the line while
 * it is still being typed, or calling `delNext` for what follows. `Init` stores that action, binds
 * the tap and starts the arrow and glow once for all lines.
 */
#include "client/ui/dialogs/DialogUICtr.h"

#include "client/core/tools/KTool.h"
#include "client/ui/KExtend.h"
#include "client/ui/effects/TypeWriterEffect.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr float kArrowRise = 10;
constexpr float kArrowSeconds = 0.4f;
constexpr float kGlowAlpha = 0.2f;
constexpr float kGlowSeconds = 2;

}  // namespace

SELVARN_COMPONENT(DialogUICtr);

void DialogUICtr::AnimateCall(const Ref<Image>& arrow, const Ref<Image>& glow) {
    arrow->SetNativeSize();
    const Ref<Node> node = arrow->GetNode();
    // The goal is relative to the arrow's present place: from y = 5 it bobs between 5 and 15. A
    // second call in mid-bob would shift that range.
    Tweens::MoveLocalY(node, node->GetLocalPosition().y + kArrowRise, kArrowSeconds)
        .SetEase(Ease::Linear)
        .SetLoop(Loop::BackAndForth);
    KTool::DoImgFade(glow, kGlowAlpha, kGlowSeconds);
}

void DialogUICtr::Init(Action<> next) {
    delNext = std::move(next);
    KExtend::AddEventOnBtnHaveSound(GetNode()->GetComponent<Button>(), {this, &DialogUICtr::BtnOtherClick});
    AnimateCall(imgUp, imgAnim);
    Hide();
}

void DialogUICtr::Show(std::string line) {
    goDialog->SetActive(true);
    GetNode()->SetActive(true);
    GetNode()->MoveToFront();
    twe = TypeWriterEffect::DoText(texInfo, std::move(line), nullptr);
}

void DialogUICtr::Hide() { GetNode()->SetActive(false); }

void DialogUICtr::BtnOtherClick() {
    if (twe && twe->IsPlaying()) return twe->EndAnim(true);
    delNext();
}

}  // namespace selvarn
