/*
 * Turns names and screen points into touches and runs the frames in which the game handles them. A
 * name goes through Aim, which settles on one node and a point where it can be touched; the touch
 * then passes through PressAt, Slide and Release. These share the held position, which is set from
 * press to release, so a slide or release needs a press before it and a second press needs a
 * release.
 */
#include "tools/driver/Finger.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/input/PointerDispatcher.h"
#include "engine/scene/Node.h"
#include "engine/scene/Screen.h"
#include "tools/driver/Driver.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

constexpr int kFingerId = 0;
constexpr float kDragSeconds = 0.1f;
/// As a part of the screen's height.
constexpr float kDragHeight = 0.3f;

}  // namespace

Finger::Target Finger::Aim(std::string_view name) {
    const auto shown = Sight().Find(name);
    if (shown.empty()) throw Error("nothing called {} shows", name);

    std::optional<Target> target;
    for (const Ref<Node>& node : shown) {
        const auto point = Sight::FindTouchPoint(node);
        // A node inside the target already chosen is passed over, so a parent listed before its
        // child of the same name is not ambiguous.
        if (!point || (target && node->IsWithin(*target->node))) continue;
        if (target) {
            throw Error("that could be {} or {}; add a parent or a number, as in {}[1]", target->node->GetPath(),
                        node->GetPath(), name);
        }
        target = {node, *point};
    }
    // Nodes were shown but none can be touched, so the error explains the first of them.
    if (!target) throw Error(Sight::ExplainUntouchable(shown.front()));
    return *target;
}

void Finger::Tap(std::string_view name) {
    const Target target = Aim(name);
    // Looked up before the press, since the press runs a frame in which the node may move.
    const Ref<Node> pressed = PointerDispatcher::PressTargetOf(target.node);
    PressAt(target.point);
    // A moving target must not slip from under the finger.
    if (pressed && !ScreenBounds(*pressed).Contains(target.point)) {
        position = Sight::FindTouchPoint(pressed).value_or(target.point);
    }
    Release();
}

bool Finger::TryTap(const Ref<Node>& node) {
    const auto point = node && node->IsActiveInHierarchy() ? Sight::FindTouchPoint(node) : std::nullopt;
    if (point) TapAt(*point);
    return point.has_value();
}

bool Finger::TryTap(std::string_view name) {
    // Stops at the first node that takes the tap.
    return std::ranges::any_of(Sight().Find(name), [this](const Ref<Node>& node) { return TryTap(node); });
}

void Finger::Press(std::string_view name) { PressAt(Aim(name).point); }

void Finger::Slide(Vec2 way, float seconds) {
    const int frames = Driver::CountFrames(seconds);
    for (int i = 0; i < frames; ++i) {
        // Held returns a reference, so the finger's stored position moves along and Release lets
        // go where the slide ended. With no frames the loop is skipped, and nothing is divided by
        // zero.
        Input::Get().Move(kFingerId, Held() += way / static_cast<float>(frames));
        driver.StepFrame();
    }
}

void Finger::Release() {
    Input::Get().Release(kFingerId, Held());
    position.reset();
    driver.StepFrame();
    // Those who poll see the screen without a touch only now.
    driver.StepFrame();
}

void Finger::TapAt(Vec2 point) {
    PressAt(point);
    Release();
}

void Finger::TapBeside() { TapAt({1, Screen::Size().y / 2}); }

// On a screen 750 pixels high this is 225 pixels.
void Finger::DragOut() { Slide({0, Screen::Size().y * kDragHeight}, kDragSeconds); }

void Finger::PressAt(Vec2 point) {
    if (position) throw Error("the finger is still held; release it first");
    position = point;
    Input::Get().Press(kFingerId, point);
    driver.StepFrame();
}

Vec2& Finger::Held() {
    if (!position) throw Error("no finger is held");
    return *position;
}

}  // namespace selvarn
