#pragma once

#include "engine/base/Color.h"
#include "engine/render/Image.h"
#include "engine/render/pictures/Bitmap.h"
#include "engine/scene/Node.h"
#include "tests/support/EngineTest.h"

namespace selvarn {

/// A test with a small screen and a root canvas that has one unit to a pixel, with its origin in the middle.
class CanvasTest : public EngineTest {
protected:
    static constexpr int kWidth = 200;
    static constexpr int kHeight = 100;

    CanvasTest();

    /// On a new node, the last child of `parent`.
    template <class T>
    static Ref<T> Add(const Ref<Node>& parent, Vec2 position, Vec2 size) {
        const Ref<Node> node = Node::Create("node", parent);
        node->SetLocalPosition(position);
        node->SetSize(size);
        return node->AddComponent<T>();
    }
    static Ref<Image> AddBox(const Ref<Node>& parent, Vec2 position, Vec2 size, const Color& color = kWhite);

    /// The colour on the screen, or in a picture of it, of the pixel to the upper right of a point of the canvas.
    static Color ColorAt(Vec2 point);
    static Color ColorAt(const Bitmap& picture, Vec2 point);

    Ref<Node> canvas;
};

/// Matches a `Color` by its red, green and blue.
testing::Matcher<Color> LooksLike(const Color& color, float tolerance = 0.02f);

void PrintTo(const Color& color, std::ostream* out);

}  // namespace selvarn
