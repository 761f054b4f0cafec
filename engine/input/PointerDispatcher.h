#pragma once

#include <map>
#include <vector>

#include "engine/base/Service.h"
#include "engine/input/PointerEvent.h"

namespace selvarn {

struct Touch;

/// Turns each frame's touches and wheel into the events of PointerEvent.h.
class PointerDispatcher : public Service<PointerDispatcher> {
public:
    /// The nodes of all graphics that take hits at a screen point, top first.
    static std::vector<Ref<Node>> NodesAt(Vec2 screenPoint);

    /// The node that a press on this one goes to: itself, an ancestor, or none.
    static Ref<Node> PressTargetOf(const Ref<Node>& node);

    /// How many pixels a touch travels before it is a drag.
    static float DragThreshold();

    void RunFrame();

private:
    /// One touch from its press to its release.
    struct Gesture {
        PointerEvent event;
        /// The node under the pointer and its ancestors, innermost first.
        std::vector<Ref<Node>> entered;
        Ref<Node> pressed;
        Ref<Node> draggable;
        bool dragging = false;
    };

    void Follow(const Touch& touch);
    static void Enter(Gesture& gesture, const Ref<Node>& over);
    static void Press(Gesture& gesture);
    static void Drag(Gesture& gesture);
    static void Release(Gesture& gesture, bool cancelled);
    static void Scroll(Vec2 notches);
    void Hover(const Ref<Node>& target);

    std::map<int, Gesture> gestures;
    /// What a press of the resting mouse would go to.
    Ref<Node> hovered;
};

}  // namespace selvarn
