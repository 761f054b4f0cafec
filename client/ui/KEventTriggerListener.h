#pragma once

#include "engine/input/EventTrigger.h"

namespace selvarn {

/// Relays the pointer events of its node to listeners that can be added and removed at run time.
/// The entries of the trigger that it derives from never run.
class KEventTriggerListener : public EventTrigger {
public:
    using UIDelegate = Action<const PointerEvent&>;

    /// The one on that node, which is added when there is none.
    static Ref<KEventTriggerListener> GetListener(const Ref<Node>& node);

    Event<const PointerEvent&> onPointerEnter;
    Event<const PointerEvent&> onPointerExit;
    Event<const PointerEvent&> onPointerDown;
    Event<const PointerEvent&> onPointerUp;
    Event<const PointerEvent&> onPointerClick;
    Event<const PointerEvent&> onInitializePotentialDrag;
    Event<const PointerEvent&> onBeginDrag;
    Event<const PointerEvent&> onDrag;
    Event<const PointerEvent&> onEndDrag;
    Event<const PointerEvent&> onDrop;
    Event<const PointerEvent&> onScroll;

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
};

}  // namespace selvarn
