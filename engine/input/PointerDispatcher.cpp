/*
 * Turns the touches, wheel and mouse position of the current frame into calls on the handlers of
 * the nodes beneath them. A Gesture, found by touch id, lasts from a touch's first frame to its
 * last; Follow refreshes its event and entered nodes, then leads on to Press, Drag and Release.
 * The press and drag targets are chosen at the press and not looked up again while the pointer
 * moves. RunFrame has to run once after each Input::BeginFrame, since a second run would see the
 * same phases and press again.
 */
#include "engine/input/PointerDispatcher.h"

#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/input/HoverHandler.h"
#include "engine/input/Input.h"
#include "engine/render/DrawOrder.h"
#include "engine/render/Graphic.h"
#include "engine/scene/Node.h"
#include "engine/scene/Screen.h"

namespace selvarn {
namespace {

/// As a part of the screen's height: ten pixels of 750.
constexpr float kDragThreshold = 1.0f / 75;

template <class Handler>
std::vector<Ref<Component>> HandlersOn(const Ref<Node>& node) {
    std::vector<Ref<Component>> handlers;
    // Lets Send and Nearest take a null node: a press on empty space simply reaches nobody.
    if (!node) return handlers;
    for (const auto& component : node->ViewComponents()) {
        if (component->IsActiveAndEnabled() && dynamic_cast<Handler*>(component.get())) {
            handlers.emplace_back(component.get());
        }
    }
    return handlers;
}

/// The node or its nearest ancestor with a handler of one of these kinds.
template <class... Handlers>
Ref<Node> Nearest(Ref<Node> node) {
    while (node && (HandlersOn<Handlers>(node).empty() && ...)) node = node->GetParent();
    return node;
}

/// Those who handle the event as it arrives all get it, even if the first of them hides the node.
template <class Handler, class Event>
void Send(const Ref<Node>& node, void (Handler::*method)(Event), const std::type_identity_t<Event>& event) {
    for (const Ref<Component>& component : HandlersOn<Handler>(node)) {
        // Checked again for each component, because an earlier handler may have destroyed it.
        if (component) Guarded([&] { (dynamic_cast<Handler&>(*component).*method)(event); });
    }
}

Ref<Node> TopNodeAt(Vec2 screenPoint) {
    const auto nodes = PointerDispatcher::NodesAt(screenPoint);
    return nodes.empty() ? nullptr : nodes.front();
}

}  // namespace

std::vector<Ref<Node>> PointerDispatcher::NodesAt(Vec2 screenPoint) {
    std::vector<Ref<Node>> nodes;
    for (const Ref<Graphic>& graphic : DrawOrder::GraphicsAt(screenPoint)) nodes.emplace_back(graphic->GetNode());
    return nodes;
}

Ref<Node> PointerDispatcher::PressTargetOf(const Ref<Node>& node) { return Nearest<PressHandler, ClickHandler>(node); }

// Grows with the screen: a height of 1500 gives 20 pixels.
float PointerDispatcher::DragThreshold() { return Screen::Size().y * kDragThreshold; }

void PointerDispatcher::RunFrame() {
    for (const Touch& touch : Input::Touches()) Follow(touch);
    if (Input::Wheel() != Vec2()) Scroll(Input::Wheel());
    const auto mouse = Input::HoverPosition();
    Hover(mouse ? PressTargetOf(TopNodeAt(*mouse)) : nullptr);
}

void PointerDispatcher::Follow(const Touch& touch) {
    Gesture& gesture = gestures[touch.id];
    gesture.event.pointerId = touch.id;
    gesture.event.position = touch.position;
    gesture.event.delta = touch.delta;
    // Comes before the phases are handled, because Press, Drag and Release read the `over` that it
    // sets.
    Enter(gesture, TopNodeAt(touch.position));

    if (touch.phase == TouchPhase::Began) {
        Press(gesture);
        return;
    }
    // A touch that ends can still have moved in that frame, so the last stretch is dragged before
    // the release.
    if (touch.delta != Vec2()) Drag(gesture);
    if (touch.phase != TouchPhase::Held) {
        Release(gesture, touch.phase == TouchPhase::Cancelled);
        gestures.erase(touch.id);
    }
}

void PointerDispatcher::Enter(Gesture& gesture, const Ref<Node>& over) {
    std::vector<Ref<Node>> chain;
    for (Ref<Node> node = over; node; node = node->GetParent()) chain.push_back(node);
    // Only the difference between the two chains is told. Going from a button A to its sibling B
    // in panel P turns [A, P] into [B, P]: A gets the exit, B the enter, and P hears nothing.
    // `over` already names the new node when the exits are sent.
    const auto before = std::exchange(gesture.entered, chain);
    gesture.event.over = over;
    for (const Ref<Node>& node : before) {
        if (!Contains(chain, node)) Send(node, &EnterHandler::OnPointerExit, gesture.event);
    }
    for (const Ref<Node>& node : chain) {
        if (!Contains(before, node)) Send(node, &EnterHandler::OnPointerEnter, gesture.event);
    }
}

void PointerDispatcher::Press(Gesture& gesture) {
    PointerEvent& event = gesture.event;
    event.pressPosition = event.position;
    // The two targets may differ: a press on a button in a list gives the button as `pressed` and
    // the list as `draggable`.
    gesture.pressed = PressTargetOf(event.over);
    gesture.draggable = Nearest<DragHandler>(event.over);
    Send(gesture.pressed, &PressHandler::OnPointerDown, event);
    Send(gesture.draggable, &DragHandler::OnInitializePotentialDrag, event);
}

void PointerDispatcher::Drag(Gesture& gesture) {
    PointerEvent& event = gesture.event;
    if (!gesture.draggable) return;
    if (!gesture.dragging) {
        // Measured from the press, not from the last frame. On a screen 750 high, with 6 pixels a
        // frame, the first frame stays below 10 and the second starts the drag at 12. Its OnDrag
        // carries a delta of 6, so the whole way has to come from pressPosition.
        if (glm::distance(event.position, event.pressPosition) < DragThreshold()) return;
        gesture.dragging = true;
        event.dragged = gesture.draggable;
        Send(gesture.draggable, &DragHandler::OnBeginDrag, event);
        // A button in a list lets go as soon as the list starts to move.
        if (gesture.pressed != gesture.draggable) {
            // Clearing `pressed` also keeps Release from sending a second OnPointerUp or a click.
            Send(std::exchange(gesture.pressed, {}), &PressHandler::OnPointerUp, event);
        }
    }
    Send(gesture.draggable, &DragHandler::OnDrag, event);
}

void PointerDispatcher::Release(Gesture& gesture, bool cancelled) {
    const PointerEvent& event = gesture.event;
    // Decided before OnPointerUp, whose handlers may change what Nearest finds. A child that
    // handles presses but not clicks blocks the click of its parent, because the two targets
    // differ. If both are null this is true, but the click goes to nobody.
    const bool clicked = !cancelled && gesture.pressed == Nearest<ClickHandler>(event.over);
    Send(gesture.pressed, &PressHandler::OnPointerUp, event);
    if (clicked) Send(gesture.pressed, &ClickHandler::OnPointerClick, event);
    if (gesture.dragging) {
        // The drop target is told before the dragged node hears that its drag has ended.
        if (!cancelled) Send(Nearest<DropHandler>(event.over), &DropHandler::OnDrop, event);
        Send(gesture.draggable, &DragHandler::OnEndDrag, event);
    }
    // Has to be last: it sends the exits to the whole chain and clears `over`, which the steps
    // above still need.
    Enter(gesture, {});
}

void PointerDispatcher::Scroll(Vec2 notches) {
    PointerEvent event;
    event.pointerId = Input::kMouse;
    event.position = Input::PointerPosition();
    event.scroll = notches;
    event.over = TopNodeAt(event.position);
    Send(Nearest<ScrollHandler>(event.over), &ScrollHandler::OnScroll, event);
}

void PointerDispatcher::Hover(const Ref<Node>& target) {
    if (target == hovered) return;
    // Stored before the calls, so `hovered` already holds the new target when the handlers run.
    const Ref<Node> before = std::exchange(hovered, target);
    Send(before, &HoverHandler::OnHover, false);
    Send(target, &HoverHandler::OnHover, true);
}

}  // namespace selvarn
