#pragma once

#include "engine/base/Math.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class Node;

/// What a pointer handler is told. Positions are screen points; a copy may be kept.
struct PointerEvent {
    int pointerId = 0;
    Vec2 position;
    /// The way since the last frame.
    Vec2 delta;
    Vec2 pressPosition;
    /// The turn of the wheel in notches, for `OnScroll`.
    Vec2 scroll;

    /// The node of the topmost graphic under the pointer now.
    Ref<Node> over;
    /// The node that is being dragged, from `OnBeginDrag` on.
    Ref<Node> dragged;

    /// `position` in the node's own space.
    Vec2 PositionIn(const Node& node) const;
};

// A component receives pointer events by also deriving from some of the classes below. An event rises from the
// topmost graphic under the pointer to the nearest node with an enabled handler of that kind, and all such handlers
// on that node get it.

class PressHandler {
public:
    virtual void OnPointerDown(const PointerEvent&) {}
    /// Goes to the node that was pressed, wherever the pointer is by then; early when another node takes it as a drag.
    virtual void OnPointerUp(const PointerEvent&) {}

protected:
    ~PressHandler() = default;
};

class ClickHandler {
public:
    /// A press and its release on this node. A press that a `PressHandler` further in has taken makes no click here.
    virtual void OnPointerClick(const PointerEvent& event) = 0;

protected:
    ~ClickHandler() = default;
};

/// Unlike the others, these two go to every ancestor as well. A touch enters before it presses and exits after it
/// lifts.
class EnterHandler {
public:
    virtual void OnPointerEnter(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {}

protected:
    ~EnterHandler() = default;
};

class DragHandler {
public:
    /// A press that may become a drag.
    virtual void OnInitializePotentialDrag(const PointerEvent&) {}
    virtual void OnBeginDrag(const PointerEvent&) {}
    /// In every frame of the drag in which the pointer moves.
    virtual void OnDrag(const PointerEvent& event) = 0;
    virtual void OnEndDrag(const PointerEvent&) {}

protected:
    ~DragHandler() = default;
};

class DropHandler {
public:
    /// A drag ends over this node.
    virtual void OnDrop(const PointerEvent& event) = 0;

protected:
    ~DropHandler() = default;
};

class ScrollHandler {
public:
    virtual void OnScroll(const PointerEvent& event) = 0;

protected:
    ~ScrollHandler() = default;
};

}  // namespace selvarn
