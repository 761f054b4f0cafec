/*
 * Loops a thirteen-picture animation of a hand that glides up and down above the target. The
 * pictures are loaded at the first step and kept for later ones. No call here ends the step, and
 * `Hide` stops the gliding.
 */
#include "client/screens/tutorial/GuideFiveUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/figures/KTexsCtr.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr int kFrameCount = 13;
constexpr float kHeightOverTarget = 120;
constexpr float kRise = 30;
constexpr float kRiseSeconds = 0.7f;

}  // namespace

SELVARN_COMPONENT(GuideFiveUICtr);

void GuideFiveUICtr::RealInit() {
    animCtr = goUp->GetNode()->AddComponent<KTexsCtr>();
    animCtr->SetSave();
    animCtr->SetLoop(true);
}

void GuideFiveUICtr::Show(const Shared<TplTutorial>& step, const Ref<Node>& target) {
    GuideUICommon::Show(step, target);
    // Counting starts after the pictures already held: with none it loads up_01 to up_13, and with
    // 13 it starts at 14 and loads nothing.
    for (int frame = static_cast<int>(allSpr.size()) + 1; frame <= kFrameCount; ++frame)
        allSpr.push_back(KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, fmt::format("up_{:02}", frame)));
    animCtr->PlayAnim(allSpr, goUp);

    const Ref<Node> hand = goUp->GetNode();
    hand->SetWorldPosition(target->GetWorldPosition());
    // Read after the move, so this is the target's height in the hand's own parent: at 200 the
    // hand glides between 320 and 350.
    const float height = hand->GetLocalPosition().y + kHeightOverTarget;
    hand->SetLocalY(height);
    tw.Kill();
    tw = Tweens::MoveLocalY(hand, height + kRise, kRiseSeconds).SetEase(Ease::Linear).SetLoop(Loop::BackAndForth);
}

void GuideFiveUICtr::Hide() {
    tw.Kill();
    GuideUICommon::Hide();
}

}  // namespace selvarn
