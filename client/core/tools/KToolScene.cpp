// The tools that work on the scene: its roots, widgets and waits.

#include "client/core/CanvasSortOrder.h"
#include "client/core/tools/KTool.h"
#include "engine/base/lifetime/AppState.h"
#include "engine/render/Image.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/render/canvas/CanvasScaler.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kPixelsPerUnit = 100;
constexpr float kTurnSeconds = 3;
constexpr float kPulseSeconds = 1;
constexpr float kPulseScale = 0.8f;

// The scene nodes found so far, one set for the application. An entry stays empty until its tag is
// found.
struct Roots {
    Ref<Node> uiParent;
    Ref<Node> uiCanvas;
    Ref<Node> rootCamera;
    Ref<Node> maskRoot;
    Ref<Node> maskCamera;
    Ref<Node> guideRoot;
};

/// The target of every wait, so that none outlasts the application.
struct Waits : Object {};

Roots& GetRoots() { return AppState<Roots>::Get(); }

// Searches only while `known` is empty. A failed search is not remembered, so a call made before
// the scene is ready does no harm to later ones.
Ref<Node> FindTagged(Ref<Node>& known, std::string_view tag) {
    if (!known) known = Scene::FindByTag(tag);
    return known;
}

/// A newly found canvas gets its drawing order.
Ref<Node> FindCanvas(Ref<Node>& known, std::string_view tag, int order) {
    // `known` is tested first so that the order is set once per find; a canvas that is already
    // known keeps whatever order it has. The tagged node must carry a `Canvas`.
    if (!known && FindTagged(known, tag)) known->GetComponent<Canvas>()->SetSortingOrder(order);
    return known;
}

Ref<CanvasScaler> ScalerOf(const Ref<Node>& canvas) { return canvas ? canvas->GetComponent<CanvasScaler>() : nullptr; }

}  // namespace

Ref<Node> KTool::GetUIParent() { return FindTagged(GetRoots().uiParent, "uiParent"); }

Ref<CanvasScaler> KTool::GetRootScaler() {
    return ScalerOf(FindCanvas(GetRoots().uiCanvas, "uiCanvas", CanvasSortOrder::UI));
}

Ref<Node> KTool::GetUICamera() { return FindTagged(GetRoots().rootCamera, "uiCamera"); }

// One below the main canvas, so the mask is drawn beneath the panels.
Ref<Node> KTool::GetMaskUIRoot() { return FindCanvas(GetRoots().maskRoot, "maskCanvas", CanvasSortOrder::UI - 1); }

Ref<CanvasScaler> KTool::GetMaskScaler() { return ScalerOf(GetMaskUIRoot()); }

Ref<Node> KTool::GetMaskCamera() { return FindTagged(GetRoots().maskCamera, "maskCamera"); }

// Both nodes must be in the scene when this is called. They are switched together so that the
// camera does not run without its canvas.
void KTool::ShowOrHideMask(bool show) {
    GetMaskCamera()->SetActive(show);
    GetMaskUIRoot()->SetActive(show);
}

Ref<Node> KTool::GetGuideUIRoot() { return FindCanvas(GetRoots().guideRoot, "GuideCanvas", CanvasSortOrder::MaxSort); }

Ref<CanvasScaler> KTool::GetGuideScaler() { return ScalerOf(GetGuideUIRoot()); }

float KTool::GetScaleInfo() { return kPixelsPerUnit; }

int KTool::GetSceneHeigth() { return Screen::Height(); }

int KTool::GetSceneWidth() { return Screen::Width(); }

Ref<Node> KTool::FindChildRecursive(std::string_view name, const Ref<Node>& root) {
    // The root is looked up only when the caller gives none. If that finds nothing either, the
    // result is empty.
    const Ref<Node> start = root ? root : GetUIParent();
    return start ? start->FindRecursive(name) : nullptr;
}

void KTool::DoImgFade(const Ref<Image>& image, float alpha, float seconds) {
    // Starts from the alpha that the image has now, which is therefore the other end of the swing.
    Tweens::Fade(image, alpha, seconds).SetEase(Ease::Linear).SetLoop(Loop::BackAndForth);
}

void KTool::DoImgRotate(const Ref<Image>& image) {
    if (!image) return;
    // Restarting, rather than going back and forth, keeps the turn in one direction; linear easing
    // keeps its speed even.
    Tweens::Rotate(image->GetNode(), 359, kTurnSeconds, Turn::Full).SetEase(Ease::Linear).SetLoop(Loop::Restart);
}

void KTool::DoImgRedPoint(const Ref<Image>& image, bool reset) {
    if (!image) return;
    // The id comes from the image's own address, so a new pulse replaces that image's earlier one
    // and leaves those of other dots running.
    const std::string id = fmt::format("{}redPointAnim", std::hash<const Image*>()(image.Get()));
    // Must come before the scale is touched, or the old pulse would go on changing it against the
    // new one.
    Tweens::KillById(id);
    Node* dot = image->GetNode();
    if (reset) dot->SetLocalScale(1);
    // The swing is relative to the present scale: from 1 it goes down to 0.8, but without `reset`
    // a dot caught at 0.9 would swing between 0.9 and 0.72.
    Tweens::Scale(dot, dot->GetLocalScale() * kPulseScale, kPulseSeconds)
        .SetEase(Ease::Linear)
        .SetLoop(Loop::BackAndForth)
        .SetId(id);
}

Tween KTool::WaitTime(float seconds, Action<> action, std::string id) {
    if (!action) return {};
    return Tweens::Wait(&AppState<Waits>::Get(), seconds, std::move(action)).SetId(std::move(id));
}

Tween KTool::WaitTime(float seconds, Value info, Action<const Value&> action, std::string id) {
    // Tested here because the wrapper below is never empty itself, so the other overload could not
    // tell that there is nothing to run.
    if (!action) return {};
    // The wrapper holds its own `info` and `action`, since both parameters are gone by the time
    // the wait ends.
    return WaitTime(seconds, Unowned([info, action] { action(info); }), std::move(id));
}

}  // namespace selvarn
