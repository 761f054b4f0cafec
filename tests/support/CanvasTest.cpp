/*
 * Sets up a canvas whose reference resolution equals the screen's 200 by 100 and reads colours
 * back from captured pictures. Boxes are placed through the fixture's Add. Colours come back
 * through ColorAt, to be compared by LooksLike, and PrintTo words a mismatch.
 */
#include "tests/support/CanvasTest.h"

#include "engine/render/Renderer.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/render/canvas/CanvasScaler.h"

namespace selvarn {

CanvasTest::CanvasTest() : EngineTest({.width = kWidth, .height = kHeight}), canvas(Node::Create("canvas")) {
    canvas->AddComponent<Canvas>();
    canvas->AddComponent<CanvasScaler>()->SetReferenceResolution({kWidth, kHeight});
}

Ref<Image> CanvasTest::AddBox(const Ref<Node>& parent, Vec2 position, Vec2 size, const Color& color) {
    const Ref<Image> box = Add<Image>(parent, position, size);
    box->SetColor(color);
    return box;
}

Color CanvasTest::ColorAt(Vec2 point) { return ColorAt(Renderer::Capture(), point); }

Color CanvasTest::ColorAt(const Bitmap& picture, Vec2 point) {
    const glm::ivec2 pixel = glm::floor(point);
    // Canvas points start in the middle with y up, while rows count down from the top. Point (0,
    // 0) is column 100, row 49, and (-0.5, 0) floors to column 99.
    return picture.GetPixel(kWidth / 2 + pixel.x, kHeight / 2 - 1 - pixel.y);
}

testing::Matcher<Color> LooksLike(const Color& color, float tolerance) {
    using testing::Field;
    using testing::FloatNear;
    return testing::AllOf(Field("r", &Color::r, FloatNear(color.r, tolerance)),
                          Field("g", &Color::g, FloatNear(color.g, tolerance)),
                          Field("b", &Color::b, FloatNear(color.b, tolerance)));
}

void PrintTo(const Color& color, std::ostream* out) {
    *out << fmt::format("({:.3f} {:.3f} {:.3f} {:.3f})", color.r, color.g, color.b, color.a);
}

}  // namespace selvarn
