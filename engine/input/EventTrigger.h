#pragma once

#include <map>

#include "engine/base/lifetime/Event.h"
#include "engine/input/PointerEvent.h"
#include "engine/scene/Component.h"

namespace selvarn {

enum class EventTriggerType {
    PointerEnter,
    PointerExit,
    PointerDown,
    PointerUp,
    PointerClick,
    InitializePotentialDrag,
    BeginDrag,
    Drag,
    EndDrag,
    Drop,
    Scroll,
};

/// Turns the pointer events of its node into callbacks. It takes every kind, so none rises to the nodes above.
class EventTrigger : public Component,
                     public EnterHandler,
                     public PressHandler,
                     public ClickHandler,
                     public DragHandler,
                     public DropHandler,
                     public ScrollHandler {
public:
    /// The entries of one type run in the order in which they were added.
    void AddEntry(EventTriggerType type, Action<const PointerEvent&> callback);

    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnInitializePotentialDrag(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnDrop(const PointerEvent& event) override;
    void OnScroll(const PointerEvent& event) override;

private:
    void RunEntries(EventTriggerType type, const PointerEvent& event) const;

    std::map<EventTriggerType, Event<const PointerEvent&>> entries;
};

}  // namespace selvarn
