#pragma once

#include "engine/base/Math.h"

namespace selvarn {

class Node;

/// Whether a position is meant in the parent's space or in the world's.
enum class Space { Self, World };

Vec2 GetPosition(const Node& node, Space space);
void SetPosition(Node& node, Vec2 position, Space space);

}  // namespace selvarn
