/*
 * Puts the target on a canvas at the guide's sorting order and listens to its pointer, then undoes
 * both. One node is held at a time, as `Lift` begins with `Drop`. What the node had before is
 * noted, so that only components added here are destroyed.
 */
#include "client/screens/tutorial/GuideHighlight.h"

#include "client/core/CanvasSortOrder.h"
#include "client/ui/KEventTriggerListener.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/scene/Node.h"

namespace selvarn {

void GuideHighlight::Lift(const Ref<Node>& node, Gesture gesture, Listener listener) {
    Drop();
    target = node;
    onGesture = std::move(listener);

    const Ref<Canvas> canvas = node->GetComponent<Canvas>();
    formerOrder = canvas ? std::optional(canvas->GetSortingOrder()) : std::nullopt;
    node->GetOrAddComponent<Canvas>()->SetSortingOrder(CanvasSortOrder::Guide);

    hadRelay = bool(node->GetComponent<KEventTriggerListener>());
    const auto relay = KEventTriggerListener::GetListener(node);
    // A drag is reported at the release, wherever that falls. Only a tap also needs the release
    // noted, for `WasTappedAway`.
    if (gesture == Gesture::Drag) return relay->onPointerUp.Add(onGesture);
    relay->onPointerUp.Add({this, &GuideHighlight::NoteRelease});
    relay->onPointerClick.Add(onGesture);
}

void GuideHighlight::Drop() {
    wasReleasedOn = false;
    // Emptied first, so that a second call finds nothing to undo.
    const Ref<Node> lifted = std::exchange(target, nullptr);
    if (!lifted) return;

    const Ref<Canvas> canvas = lifted->GetComponent<Canvas>();
    formerOrder ? canvas->SetSortingOrder(*formerOrder) : canvas->DestroyImmediate();
    // It takes every kind of event, so that under one left behind a list would no longer scroll.
    const auto relay = lifted->GetComponent<KEventTriggerListener>();
    relay->onPointerUp.Remove(onGesture);
    relay->onPointerUp.Remove({this, &GuideHighlight::NoteRelease});
    relay->onPointerClick.Remove(onGesture);
    if (!hadRelay) relay->DestroyImmediate();
}

bool GuideHighlight::WasTappedAway() const { return wasReleasedOn && target.IsExpired(); }

void GuideHighlight::NoteRelease(const PointerEvent& event) {
    // A finger that slid off the target before the release leaves this false.
    wasReleasedOn = event.over && event.over->IsWithin(*target);
}

}  // namespace selvarn
