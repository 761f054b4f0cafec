#pragma once

#include "engine/base/lifetime/Event.h"
#include "engine/widgets/Control.h"

namespace selvarn {

/// A control that is clicked. Any graphic on its node or below it is its surface.
class Button : public Control, public ClickHandler {
public:
    Event<> onClick;

    void OnPointerClick(const PointerEvent& event) override;
};

}  // namespace selvarn
