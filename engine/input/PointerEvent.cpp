/*
 * Carries an event's screen position through world space into a node's own space.
 */
#include "engine/input/PointerEvent.h"

#include "engine/scene/Node.h"
#include "engine/scene/Screen.h"

namespace selvarn {

Vec2 PointerEvent::PositionIn(const Node& node) const { return node.WorldToLocal(Screen::ScreenToWorld(position)); }

}  // namespace selvarn
