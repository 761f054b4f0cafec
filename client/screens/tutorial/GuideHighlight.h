#pragma once

#include <optional>

#include "engine/base/lifetime/Event.h"
#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class Node;
struct PointerEvent;

/// Lifts the target of a step above the overlay, where it can be tapped, and tells of its taps. The target's own
/// handlers run as ever, and first.
class GuideHighlight : public Object {
public:
    using Listener = Action<const PointerEvent&>;

    /// What the target is told to listen for.
    enum class Gesture { Tap, Drag };

    void Lift(const Ref<Node>& node, Gesture gesture, Listener listener);
    /// Leaves the target as it was, if it is still there.
    void Drop();
    /// Whether the tap was on its way when the target's own handler destroyed it, so that the listener never heard of
    /// it.
    bool WasTappedAway() const;

private:
    void NoteRelease(const PointerEvent& event);

    Ref<Node> target;
    Listener onGesture;
    /// Of the canvas that the target had; nothing when it had none.
    std::optional<int> formerOrder;
    bool hadRelay = false;
    bool wasReleasedOn = false;
};

}  // namespace selvarn
