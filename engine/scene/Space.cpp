/*
 * Reads or writes a node's position in the chosen space, leaving the conversion to Node; whatever
 * is not Space::Self counts as world.
 */
#include "engine/scene/Space.h"

#include "engine/scene/Node.h"

namespace selvarn {

Vec2 GetPosition(const Node& node, Space space) {
    return space == Space::Self ? node.GetLocalPosition() : node.GetWorldPosition();
}

void SetPosition(Node& node, Vec2 position, Space space) {
    if (space == Space::Self) {
        node.SetLocalPosition(position);
    } else {
        node.SetWorldPosition(position);
    }
}

}  // namespace selvarn
