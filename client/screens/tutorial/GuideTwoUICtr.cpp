/*
 * Brings an animated companion to the target, with a typed text beyond him. `Show` hides what the
 * last step left and waits half a second; `Speak` then chooses a side, places him and lays out the
 * box from there. He is made at the first need and kept hidden between steps. If he can't be made,
 * the text appears without him.
 */
#include "client/screens/tutorial/GuideTwoUICtr.h"

#include <algorithm>

#include "client/assets/eABType.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/tables/tutorial/TutorialRows.h"
#include "client/ui/effects/TypeWriterEffect.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Screen.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr const char* kCompanion = "xiaojingling_SkeletonData";
constexpr float kCompanionSpeed = 1.5f;
constexpr float kArrivalSeconds = 0.5f;
constexpr float kHaloAlpha = 0.2f;
constexpr float kHaloSeconds = 1;
/// How far he reaches over the edge of a large target. On a small one he comes nearer to its middle.
constexpr float kReach = 20;

Vec2 MiddleOf(const Node& node) { return node.LocalToWorld(node.GetRect().Center()); }

}  // namespace

SELVARN_COMPONENT(GuideTwoUICtr);

void GuideTwoUICtr::RealInit() { KTool::DoImgFade(imgEffect, kHaloAlpha, kHaloSeconds); }

// He hangs under the guides' root and not under this widget, so he has to be ended separately.
void GuideTwoUICtr::OnDestroy() {
    if (skel) skel->End();
}

void GuideTwoUICtr::Show(const Shared<TplTutorial>& step, const Ref<Node>& target) {
    GuideUICommon::Show(step, target);
    rectParent->SetActive(false);
    ShowOrHideSkel(false);
    // The target may be gone when the wait is over, so it is checked again. The wait is kept so
    // that `Hide` can cancel it.
    arrival = Tweens::Wait(this, kArrivalSeconds, {this, [this, step, target] {
                                                       if (target) Speak(*step, target);
                                                   }});
}

void GuideTwoUICtr::Hide() {
    GuideUICommon::Hide();
    arrival.Kill();
    ShowOrHideSkel(false);
    tw1.Kill();
}

GuideTwoUICtr::Side GuideTwoUICtr::ChooseSide(const Node& target) {
    // Top and bottom are tested before the sides, so a target in a corner gets him below or above
    // it. On a screen of 1920 by 1080, the top begins above 820.8, the bottom lies under 259.2,
    // and the left side ends at 240.
    const Vec2 point = Screen::WorldToScreen(MiddleOf(target));
    const Vec2 size = target.FindComponent<Image>() ? target.GetSize() : Vec2(0);
    // For each axis, the larger of a quarter of the size and half of it less 20. A width of 200
    // gives 80, which is 20 inside the edge; a width of 40 gives 10, halfway to the edge. Without
    // an image the size counts as 0, and he stands at the very middle.
    const Vec2 away = glm::max(size / 4.0f, size / 2.0f - kReach);
    const bool isAtLeft = point.x < GetChangeWidth();
    if (point.y > Screen::Size().y - GetChangeHeight()) return {eSkelType::standup, {0, -away.y}, isAtLeft};
    if (point.y < GetChangeHeight()) return {eSkelType::standdown, {0, away.y}, isAtLeft};
    // He also goes to the right when standing on the left would bring him into the side strip: at
    // 300 with an offset of 80 he would be at 220, under 240.
    if (isAtLeft || point.x - away.x < GetChangeWidth()) return {eSkelType::standby, {away.x, 0}, true};
    return {eSkelType::standby, {-away.x, 0}, false};
}

void GuideTwoUICtr::Speak(const TplTutorial& step, const Ref<Node>& target) {
    const Side side = ChooseSide(*target);
    PlaceCompanion(step, target, side);
    if (step.content.empty()) return;

    rectParent->SetActive(true);
    FillBox(rectParent, texContent, step.content);
    // Beyond the companion; when he stands beside the target, beyond that too.
    const float outwards = skel ? skel->GetWidth() / 2 : 0;
    float away = skel ? skel->GetHeigth() : 0;
    if (side.skelType == eSkelType::standby) away = std::max(away, target->GetSize().y / 2);
    // Half the box, as its middle is what gets placed. With a companion 200 high and a box of 100
    // this makes 250; beside a target 500 high it makes 300.
    away += rectParent->GetSize().y / 2;
    // The box goes above only when he stands above the target; in the other two cases it goes
    // below.
    const Vec2 beside(side.isRight ? outwards : -outwards, side.skelType == eSkelType::standdown ? away : -away);
    PlaceBox(rectParent, step, target, GetNode()->WorldToLocal(MiddleOf(*target)) + side.offset + beside);
    // Not remembered, as a tap must not hurry it.
    TypeWriterEffect::DoText(texContent, step.content, nullptr);
}

void GuideTwoUICtr::PlaceCompanion(const TplTutorial& step, const Ref<Node>& target, const Side& side) {
    // After a failure `skel` is still empty, so the next step tries again.
    if (!skel) {
        skel = KSkelMng::Instance().GetNormalAnimObj(eABType::UnlessLoginSkel, kCompanion, KTool::GetGuideUIRoot());
        if (!skel) return;
        skel->SetTimeScale(kCompanionSpeed);
        // From here on the halo moves with him, and is no longer hidden along with this widget's
        // node.
        imgEffect->GetNode()->SetParent(skel->GetNode());
        imgEffect->GetNode()->SetLocalPosition({0, 0});
    }
    const Ref<Node> node = skel->GetNode();
    node->MoveToFront();
    node->SetLocalScale(1);
    skel->SetDir(side.isRight);
    // His parent is not this widget, so the point passes through world space into his parent's.
    node->SetLocalPosition(node->GetParent()->WorldToLocal(MiddleOf(*target)) + side.offset);
    // The overlay has the units of the panels, which may shrink on the canvas.
    if (!step.skelPos.empty())
        node->SetWorldPosition(GetNode()->LocalToWorld({step.skelPos.at(0), step.skelPos.at(1)}));
    skel->PlayAnim(EnumName(side.skelType), /*isLoop=*/true, /*clearInfo=*/true);
    ShowOrHideSkel(true);
}

void GuideTwoUICtr::ShowOrHideSkel(bool show) {
    if (imgEffect) imgEffect->GetNode()->SetActive(show);
    if (!skel) return;
    skel->ShowOrHide(show);
    if (!show) return;
    skel->DoFade(0, true);
    // Only this fade is kept, for `Hide` to stop.
    tw1 = skel->DoFade(1, false);
}

}  // namespace selvarn
