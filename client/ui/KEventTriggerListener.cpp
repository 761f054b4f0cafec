/*
 * Turns the pointer callbacks of a node into events that other code can subscribe to. A caller
 * gets the component through `GetListener` and adds its handler to the matching event; each
 * override then just raises that event with what it was given. Relaying a further kind of input
 * takes both a new event member and a new override.
 */
#include "client/ui/KEventTriggerListener.h"

#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Node.h"

namespace selvarn {

SELVARN_COMPONENT(KEventTriggerListener);

// Callers that ask for the same node share one component, so add to its events and leave the
// listeners of others in place.
Ref<KEventTriggerListener> KEventTriggerListener::GetListener(const Ref<Node>& node) {
    return node->GetOrAddComponent<KEventTriggerListener>();
}

void KEventTriggerListener::OnPointerEnter(const PointerEvent& event) { onPointerEnter.Raise(event); }
void KEventTriggerListener::OnPointerExit(const PointerEvent& event) { onPointerExit.Raise(event); }
void KEventTriggerListener::OnPointerDown(const PointerEvent& event) { onPointerDown.Raise(event); }
void KEventTriggerListener::OnPointerUp(const PointerEvent& event) { onPointerUp.Raise(event); }
void KEventTriggerListener::OnPointerClick(const PointerEvent& event) { onPointerClick.Raise(event); }
void KEventTriggerListener::OnInitializePotentialDrag(const PointerEvent& event) {
    onInitializePotentialDrag.Raise(event);
}
void KEventTriggerListener::OnBeginDrag(const PointerEvent& event) { onBeginDrag.Raise(event); }
void KEventTriggerListener::OnDrag(const PointerEvent& event) { onDrag.Raise(event); }
void KEventTriggerListener::OnEndDrag(const PointerEvent& event) { onEndDrag.Raise(event); }
void KEventTriggerListener::OnDrop(const PointerEvent& event) { onDrop.Raise(event); }
void KEventTriggerListener::OnScroll(const PointerEvent& event) { onScroll.Raise(event); }

}  // namespace selvarn
