/*
 * Raises the click event when a usable button is clicked.
 */
#include "engine/widgets/Button.h"

#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(Button);

void Button::OnPointerClick(const PointerEvent&) {
    if (IsUsable()) onClick.Raise();
}

}  // namespace selvarn
