/*
 * Passes each pointer event of its node on to the callbacks registered for that kind. The handler
 * methods differ just in the EventTriggerType they give to RunEntries, which raises the matching
 * event in `entries`; a kind without callbacks does nothing.
 */
#include "engine/input/EventTrigger.h"

#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(EventTrigger);

void EventTrigger::AddEntry(EventTriggerType type, Action<const PointerEvent&> callback) {
    entries[type].Add(std::move(callback));
}

void EventTrigger::OnPointerEnter(const PointerEvent& event) { RunEntries(EventTriggerType::PointerEnter, event); }

void EventTrigger::OnPointerExit(const PointerEvent& event) { RunEntries(EventTriggerType::PointerExit, event); }

void EventTrigger::OnPointerDown(const PointerEvent& event) { RunEntries(EventTriggerType::PointerDown, event); }

// Also runs when the touch is cancelled, in which case no click follows.
void EventTrigger::OnPointerUp(const PointerEvent& event) { RunEntries(EventTriggerType::PointerUp, event); }

// Can follow a drag of this same node, because the dispatcher drops the press only when a
// different node takes the drag.
void EventTrigger::OnPointerClick(const PointerEvent& event) { RunEntries(EventTriggerType::PointerClick, event); }

// Comes with the press, before it is known whether the pointer will move far enough for a drag.
void EventTrigger::OnInitializePotentialDrag(const PointerEvent& event) {
    RunEntries(EventTriggerType::InitializePotentialDrag, event);
}

void EventTrigger::OnBeginDrag(const PointerEvent& event) { RunEntries(EventTriggerType::BeginDrag, event); }

void EventTrigger::OnDrag(const PointerEvent& event) { RunEntries(EventTriggerType::Drag, event); }

void EventTrigger::OnEndDrag(const PointerEvent& event) { RunEntries(EventTriggerType::EndDrag, event); }

void EventTrigger::OnDrop(const PointerEvent& event) { RunEntries(EventTriggerType::Drop, event); }

void EventTrigger::OnScroll(const PointerEvent& event) { RunEntries(EventTriggerType::Scroll, event); }

void EventTrigger::RunEntries(EventTriggerType type, const PointerEvent& event) const {
    // find leaves the map as it is, where operator[] would need a mutable map and add an empty
    // event.
    if (const auto found = entries.find(type); found != entries.end()) found->second.Raise(event);
}

}  // namespace selvarn
