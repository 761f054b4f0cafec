#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class Node;

/// A node that takes presses or drags, and a screen point at which nothing covers it.
struct Touchable {
    Ref<Node> node;
    Vec2 point;
};

/// All that a finger can reach now, by the game's own hit-testing, each node once.
std::vector<Touchable> FindTouchables();

}  // namespace selvarn
