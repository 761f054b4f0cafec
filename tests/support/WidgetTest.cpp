/*
 * Builds nodes on a canvas and plays a finger on them. A touch goes from canvas space through
 * world space to the screen, is handed to Input, and then one frame runs. Tests can therefore
 * check the outcome as soon as a call returns.
 */
#include "tests/support/WidgetTest.h"

#include "engine/input/Input.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/render/canvas/CanvasScaler.h"
#include "engine/scene/Screen.h"
#include "engine/widgets/HitArea.h"

namespace selvarn {

WidgetTest::WidgetTest() : canvas(Node::Create("canvas")) {
    canvas->AddComponent<Canvas>();
    canvas->AddComponent<CanvasScaler>();
    StepFrames();
}

Ref<Node> WidgetTest::MakeNode(std::string name, Vec2 position, Vec2 size, const Ref<Node>& parent) {
    // An empty parent stands for the canvas, which a default argument could not name because it is
    // a member.
    const Ref<Node> node = Node::Create(std::move(name), parent ? parent : canvas);
    node->SetAnchoredPosition(position);
    node->SetSize(size);
    return node;
}

Ref<Node> WidgetTest::MakeArea(std::string name, Vec2 position, Vec2 size, const Ref<Node>& parent) {
    const Ref<Node> node = MakeNode(std::move(name), position, size, parent);
    node->AddComponent<HitArea>();
    return node;
}

Vec2 WidgetTest::ToScreen(Vec2 point) const { return Screen::WorldToScreen(canvas->LocalToWorld(point)); }

void WidgetTest::Press(Vec2 point, int finger) {
    // The touch is handed over before the frame is stepped, so that frame is the first that can
    // react to it.
    Input::Get().Press(finger, ToScreen(point));
    StepFrames();
}

void WidgetTest::Slide(Vec2 point, int finger) {
    Input::Get().Move(finger, ToScreen(point));
    StepFrames();
}

void WidgetTest::Release(Vec2 point, int finger) {
    Input::Get().Release(finger, ToScreen(point));
    StepFrames();
}

void WidgetTest::Tap(Vec2 point) {
    // Press and release fall in separate frames, so a tap takes two, with finger 0.
    Press(point);
    Release(point);
}

}  // namespace selvarn
