#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "tests/support/EngineTest.h"

namespace selvarn {

/// A test with a canvas that fills the screen, and a finger. Points are in the canvas's space, from its middle.
class WidgetTest : public EngineTest {
protected:
    WidgetTest();

    /// A node without components, under `parent` or else the canvas.
    Ref<Node> MakeNode(std::string name, Vec2 position, Vec2 size, const Ref<Node>& parent = {});
    /// The same, but it can be hit.
    Ref<Node> MakeArea(std::string name, Vec2 position, Vec2 size, const Ref<Node>& parent = {});

    Vec2 ToScreen(Vec2 point) const;

    // Each runs one frame.
    void Press(Vec2 point, int finger = 0);
    void Slide(Vec2 point, int finger = 0);
    void Release(Vec2 point, int finger = 0);
    /// A press and a release.
    void Tap(Vec2 point);

    Ref<Node> canvas;
};

}  // namespace selvarn
