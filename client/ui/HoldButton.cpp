/*
 * Tells a long press from a click. A press starts a wait of 0.35 seconds; if it runs out, the hold
 * begins and the click that follows the release is dropped.
 */
#include "client/ui/HoldButton.h"

#include "client/core/tools/KTool.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

constexpr float kHoldSeconds = 0.35f;

}  // namespace

SELVARN_COMPONENT(HoldButton);

void HoldButton::OnPointerDown(const PointerEvent& event) {
    Button::OnPointerDown(event);
    wasHeld = false;
    wait.Kill();
    wait = KTool::WaitTime(kHoldSeconds, {this, &HoldButton::BeginHold});
}

void HoldButton::OnPointerUp(const PointerEvent& event) {
    Button::OnPointerUp(event);
    EndHold();
}

void HoldButton::OnPointerClick(const PointerEvent& event) {
    if (!wasHeld) Button::OnPointerClick(event);
}

void HoldButton::OnDisable() {
    Button::OnDisable();
    EndHold();
}

void HoldButton::BeginHold() {
    isHeld = wasHeld = true;
    onHold(true);
}

// Serves both release and hiding. The exchange lets `onHold(false)` follow only a true, and only
// once.
void HoldButton::EndHold() {
    wait.Kill();
    if (std::exchange(isHeld, false)) onHold(false);
}

}  // namespace selvarn
