/*
 * Draws small scenes and compares pixels of the captured picture with colours worked out by hand.
 * Every test runs once for each way of batching, which the fixture sets on the shared Renderer
 * before the test's body. Tests build boxes, masks, materials or text on the canvas, then read
 * single points with ColorAt() or count exact matches over the whole screen with ShareOf(). Points
 * count from the centre of the canvas, and many lie one unit to either side of an expected edge.
 */
#include "engine/render/Backdrop.h"
#include "engine/render/Renderer.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/render/canvas/CanvasGroup.h"
#include "engine/render/canvas/Mask.h"
#include "engine/render/pictures/Texture.h"
#include "engine/text/Outline.h"
#include "engine/text/Text.h"
#include "tests/support/CanvasTest.h"

namespace selvarn {
namespace {

constexpr Color kRed{1, 0, 0};
constexpr Color kGreen{0, 1, 0};
constexpr Color kBlue{0, 0, 1};

/// Both ways of batching must give the same picture.
class RendererTest : public CanvasTest, public testing::WithParamInterface<Batching> {
protected:
    RendererTest() { Renderer::Get().SetBatching(GetParam()); }

    /// 30 x 30 pixels of `middle` in a rim that is 10 thick.
    static Shared<Sprite> MakeFrame(const Color& rim, const Color& middle, const Border& border = {}) {
        Bitmap pixels = Bitmap::Filled(50, 50, rim);
        // One counter walks the square row by row: i = 31 gives column 10 + 1 and row 10 + 1.
        for (int i = 0; i < 30 * 30; ++i) pixels.SetPixel(10 + i % 30, 10 + i / 30, middle);
        return MakeShared<Sprite>("frame", MakeShared<Texture>("frame", pixels), Sprite::Region{0, 0, 50, 50}, 1,
                                  border);
    }

    static Shared<Material> Make(Shading shading, float amount = 0) {
        const auto material = MakeShared<Material>("material", shading, "level");
        material->SetFloat("level", amount);
        // Stored under a name that the constructor was not given, so taking the wrong float for
        // the amount would show in the colours.
        material->SetFloat("another", 0.77f);
        return material;
    }

    /// The share of the screen's pixels that have that colour.
    static float ShareOf(const Color& color) {
        const Bitmap picture = Renderer::Capture();
        int count = 0;
        // The comparison is exact, so pixels with a blended colour count for neither side.
        for (int i = 0; i < kWidth * kHeight; ++i) count += picture.GetPixel(i % kWidth, i / kWidth) == color;
        return static_cast<float>(count) / (kWidth * kHeight);
    }
};

INSTANTIATE_TEST_SUITE_P(, RendererTest, testing::Values(Batching::Wide, Batching::Narrow),
                         [](const auto& run) { return run.param == Batching::Wide ? "Wide" : "Narrow"; });

TEST_P(RendererTest, LayersBlendInTheirSortingOrderWithTheirGroupsAlpha) {
    // Added before the red box and would be covered by it, were it not for the sorting order of
    // its own canvas.
    const auto lifted = AddBox(canvas, {20, 20}, {20, 20}, kGreen);
    lifted->GetNode()->AddComponent<Canvas>()->SetSortingOrder(1);
    AddBox(canvas, {}, {100, 100}, kRed);
    const auto group = Add<CanvasGroup>(canvas, {}, {});
    group->SetAlpha(0.5f);
    AddBox(group->GetNode(), {20, 0}, {20, 100}, kBlue.WithAlpha(0.5f));

    const Bitmap picture = Renderer::Capture();
    EXPECT_THAT(ColorAt(picture, {20, 20}), LooksLike(kGreen));
    // The group's 0.5 times the box's 0.5 leaves a quarter of blue over red.
    EXPECT_THAT(ColorAt(picture, {20, -20}), LooksLike({0.75f, 0, 0.25f}));
    EXPECT_THAT(ColorAt(picture, {49, 0}), LooksLike(kRed));
    EXPECT_THAT(ColorAt(picture, {50, 0}), LooksLike(kBlack));
}

TEST_P(RendererTest, EachOfManyTexturesShowsItsOwnPictureAlsoAfterOthersAreFreed) {
    constexpr int kCount = 40;
    // The second round differs in blue alone, so a picture left over from the freed textures of
    // the first would be noticed.
    for (const float blue : {0.0f, 1.0f}) {
        const auto row = Node::Create("row", canvas);
        for (int i = 0; i < kCount; ++i) {
            const auto texture = MakeShared<Texture>("dot", Bitmap::Filled(4, 4, {i / 40.0f, 0, blue}));
            // Forty dots of 4 units lie side by side, with centres from -78 to 78.
            AddBox(row, {i * 4 - 78, 0}, {4, 4})->SetSprite(MakeShared<Sprite>("dot", texture));
        }
        const Bitmap picture = Renderer::Capture();
        for (int i = 0; i < kCount; ++i) {
            EXPECT_THAT(ColorAt(picture, {i * 4 - 78, 0}), LooksLike({i / 40.0f, 0, blue}, 0.01f)) << i;
        }
        // A wide batch holds several textures, so 40 of them need three batches; a narrow one
        // holds a single texture.
        EXPECT_EQ(DrawList(GetParam()).RecordScene().batches.size(), GetParam() == Batching::Wide ? 3 : kCount);
        row->Destroy();
        // Destroy() takes effect in the course of a frame, so the old row is gone before the next
        // round starts.
        StepFrames();
    }
}

TEST_P(RendererTest, SlicesKeepTheirThicknessAndAFillCutsThem) {
    const auto bar = AddBox(canvas, {}, {160, 60});
    bar->SetSprite(MakeFrame(kRed, kBlue, {10, 10, 10, 10}));
    bar->SetFillAmount(0.75f);
    const Bitmap picture = Renderer::Capture();
    // The bar starts at -80 and its rim stays 10 thick, so it ends at -70. Stretched with the bar,
    // it would be 160 / 50 * 10 = 32 thick and cover -66 as well.
    EXPECT_THAT(ColorAt(picture, {-73, 0}), LooksLike(kRed));
    EXPECT_THAT(ColorAt(picture, {-66, 0}), LooksLike(kBlue));
    // Three quarters of 160 are 120, so the fill ends at -80 + 120 = 40: 39 still shows and 40
    // does not.
    EXPECT_THAT(ColorAt(picture, {39, 22}), LooksLike(kRed));
    EXPECT_THAT(ColorAt(picture, {39, 0}), LooksLike(kBlue));
    EXPECT_THAT(ColorAt(picture, {40, 0}), LooksLike(kBlack));
}

TEST_P(RendererTest, ABackdropsReflectionContinuesItOnBothSides) {
    Bitmap halves = Bitmap::Filled(40, 40, kRed);
    for (int i = 0; i < 20 * 40; ++i) halves.SetPixel(20 + i % 20, i / 20, kBlue);
    Add<Backdrop>(canvas, {}, {40, 40})->SetSprite(MakeShared<Sprite>("halves", MakeShared<Texture>("halves", halves)));
    const Bitmap picture = Renderer::Capture();
    // The picture covers -20 to 20, red then blue. Mirrored at -20, the point -30 shows what is at
    // -10 and -50 what is at 10; the right side does the same at 20. Each reflection is 40 wide,
    // so nothing is left at 62.
    const std::pair<float, Color> columns[] = {{-62, kBlack}, {-50, kBlue}, {-30, kRed}, {-10, kRed},
                                               {10, kBlue},   {30, kBlue},  {50, kRed},  {62, kBlack}};
    for (const auto& [x, color] : columns) EXPECT_THAT(ColorAt(picture, {x, 0}), LooksLike(color)) << x;
}

TEST_P(RendererTest, FillsGrowFromTheirSide) {
    const auto box = AddBox(canvas, {}, {80, 80});
    box->SetFillAmount(0.3f);
    // The box reaches 40 from the centre and 0.3 of 80 is 24, so a straight fill ends 16 from the
    // centre, between 18 and 14. The round fills start at the top and cover 0.3 * 360 = 108
    // degrees: clockwise, the first point is at about 46 degrees and the second at 115.
    const std::tuple<FillFrom, Vec2, Vec2> cases[] = {
        {FillFrom::Left, {-18, 0}, {-14, 0}},       {FillFrom::Right, {18, 0}, {14, 0}},
        {FillFrom::Bottom, {0, -18}, {0, -14}},     {FillFrom::Top, {0, 18}, {0, 14}},
        {FillFrom::Clockwise, {38, 37}, {30, -14}}, {FillFrom::CounterClockwise, {-30, -6}, {5, 30}},
    };
    for (const auto& [side, inside, outside] : cases) {
        box->SetFillFrom(side);
        EXPECT_THAT(ColorAt(inside), LooksLike(kWhite)) << EnumName(side);
        EXPECT_THAT(ColorAt(outside), LooksLike(kBlack)) << EnumName(side);
    }
}

TEST_P(RendererTest, MaterialsChangeTheColour) {
    AddBox(canvas, {}, {40, 40}, {0, 0, 0.5f});
    const auto box = AddBox(canvas, {}, {40, 40}, kRed);
    // Red has a grey value of 0.3. Additive keeps the 0.5 of blue from the box behind. Half a fade
    // lies midway between red and its grey: (1 + 0.3) / 2 = 0.65 and 0.3 / 2 = 0.15. A new
    // material without any amount set leaves the colour alone.
    const std::pair<Shared<Material>, Color> cases[] = {
        {Make(Shading::Grey), {0.3f, 0.3f, 0.3f}},
        {Make(Shading::Additive), {1, 0, 0.5f}},
        {Make(Shading::ColorFade, 0.5f), {0.65f, 0.15f, 0.15f}},
        {MakeShared<Material>("new", Shading::ColorFade), kRed},
    };
    for (const auto& [material, color] : cases) {
        box->SetMaterial(material);
        EXPECT_THAT(ColorAt({}), LooksLike(color)) << EnumName(material->GetShading());
    }
    box->SetMaterial(Make(Shading::Frosted));
    const Color ice = ColorAt({});
    // Checks the tint and not an exact colour: a red box must come out clearly more blue than red.
    EXPECT_GT(ice.b, ice.r + 0.1f);
}

TEST_P(RendererTest, ADissolveGoesFromWholeToGone) {
    const auto material = Make(Shading::Dissolve);
    AddBox(canvas, {}, {kWidth, kHeight}, kGreen)->SetMaterial(material);
    EXPECT_EQ(ShareOf(kGreen), 1);
    material->SetAmount(0.5f);
    // Which pixels go first is left open; halfway, both colours must cover more than a fifth of
    // the screen.
    EXPECT_GT(ShareOf(kGreen), 0.2f);
    EXPECT_GT(ShareOf(kBlack), 0.2f);
    material->SetAmount(1);
    EXPECT_EQ(ShareOf(kBlack), 1);
}

TEST_P(RendererTest, RevealImagesAreUnseenAndCutHolesIntoTheDarkness) {
    AddBox(canvas, {}, {kWidth, kHeight}, kGreen);
    AddBox(canvas, {}, {kWidth, kHeight}, kBlue)->SetMaterial(Make(Shading::Darkness));
    const auto reveals = Add<Canvas>(canvas, {}, {});
    // Boxes under this canvas are not drawn themselves, so their red must not turn up anywhere.
    // Their alpha says how much darkness they take away: 0.5 leaves half blue over half green.
    reveals->SetRevealing(true);
    AddBox(reveals->GetNode(), {40, 20}, {20, 20}, kRed);
    AddBox(reveals->GetNode(), {-40, 20}, {20, 20}, kRed.WithAlpha(0.5f));
    EXPECT_THAT(ColorAt({40, 20}), LooksLike(kGreen));
    EXPECT_THAT(ColorAt({-40, 20}), LooksLike({0, 0.5f, 0.5f}));
    EXPECT_THAT(ColorAt({40, -20}), LooksLike(kBlue));

    reveals->GetNode()->SetActive(false);
    // Without reveals the darkness covers every pixel again.
    EXPECT_EQ(ShareOf(kBlue), 1);
}

TEST_P(RendererTest, ASlicedShapeClipsInsideAndAroundRectangles) {
    // The outer mask spans x from -80 to 60. The shape is centred at 0 and spans 160 by 60, with a
    // rim of 10 that lets content through and a clear middle that does not. The inner mask starts
    // at y = -25. Green therefore shows where the rim lies left of 60 and above -25.
    const auto outer = Add<RectMask>(canvas, {-10, 0}, {140, 100});
    const auto shape = AddBox(outer->GetNode(), {10, 0}, {160, 60}, kRed);
    shape->SetSprite(MakeFrame(kWhite, kClear, {10, 10, 10, 10}));
    const auto mask = shape->GetNode()->AddComponent<Mask>();
    const auto inner = Add<RectMask>(shape->GetNode(), {0, 25}, {200, 100});
    AddBox(inner->GetNode(), {}, {400, 400})->SetSprite(MakeFrame(kGreen, kGreen));

    const Bitmap picture = Renderer::Capture();
    EXPECT_THAT(ColorAt(picture, {-73, 0}), LooksLike(kGreen));
    EXPECT_THAT(ColorAt(picture, {59, 25}), LooksLike(kGreen));
    // In turn: the clear middle, just above the shape's upper edge, and just right of the outer
    // mask.
    for (const Vec2& point : {Vec2(-66, 0), Vec2(0, 30), Vec2(60, 25)}) {
        EXPECT_THAT(ColorAt(picture, point), LooksLike(kBlack)) << point.x;
    }
    // On the rim but below the inner mask, so the shape's own red shows here until its graphic is
    // switched off.
    EXPECT_THAT(ColorAt(picture, {0, -27}), LooksLike(kRed));
    mask->SetShowGraphic(false);
    EXPECT_THAT(ColorAt({0, -27}), LooksLike(kBlack));
}

TEST_P(RendererTest, TurnedBoxesAndMasksHaveSmoothEdges) {
    const auto box = AddBox(canvas, {-50, 0}, {40, 40});
    const auto mask = Add<RectMask>(canvas, {50, 0}, {40, 40});
    AddBox(mask->GetNode(), {}, {90, 90});
    box->GetNode()->SetLocalRotation(45);
    mask->GetNode()->SetLocalRotation(45);

    // The pixel's middle is 28 / sqrt(2) = 19.8 from the centre, so 0.2 inside the edge.
    const Bitmap picture = Renderer::Capture();
    for (const Vec2& center : {Vec2(-50, 0), Vec2(50, 0)}) {
        EXPECT_THAT(ColorAt(picture, center + Vec2(12, 13)), LooksLike(kWhite));
        // An edge through a pixel's middle would give 0.5, and 0.2 further inside gives 0.7. The
        // neighbours at 18.4 and 21.9 from the centre are fully in and fully out.
        EXPECT_THAT(ColorAt(picture, center + Vec2(13, 14)), LooksLike({0.7f, 0.7f, 0.7f}, 0.05f));
        EXPECT_THAT(ColorAt(picture, center + Vec2(15, 15)), LooksLike(kBlack));
    }
}

TEST_P(RendererTest, AMaskFadesInsideItsEdgesButNotInsideThoseThatItOnlyInherits) {
    const auto outer = Add<RectMask>(canvas, {}, {60, 60});
    const auto inner = Add<RectMask>(outer->GetNode(), {}, {60, 200});
    AddBox(inner->GetNode(), {}, {200, 200});
    outer->SetFade({0, 20}, {});

    const Bitmap picture = Renderer::Capture();
    // The fade runs upward from the lower edge at -30 over 20 units: nothing at -30, half at -20,
    // full from -10. The upper edge has no fade and stays bright close to its end.
    for (const auto& [y, light] : {std::pair{-29.5f, 0.0f}, {-20.5f, 0.5f}, {-8.5f, 1.0f}, {28.5f, 1.0f}}) {
        EXPECT_THAT(ColorAt(picture, {0, y}), LooksLike({light, light, light}, 0.06f)) << y;
    }
}

TEST_P(RendererTest, AShadeAboveOneBrightens) {
    const auto box = AddBox(canvas, {}, {40, 40}, {0.5f, 0.4f, 0});
    box->SetShade({1.2f, 1.2f, 1.2f});
    // 0.5 * 1.2 = 0.6 and 0.4 * 1.2 = 0.48.
    EXPECT_THAT(ColorAt({}), LooksLike({0.6f, 0.48f, 0}, 0.02f));
}

TEST_P(RendererTest, ATagsColourReplacesTheTextsAndAnOutlineSurroundsWhatShows) {
    const auto text = Add<Text>(canvas, {}, {kWidth, kHeight});
    text->SetFontSize(50);
    // The alpha of 0 hides the first square. The second tag brings its own full alpha and shows in
    // green, the third an alpha of 0.
    text->SetColor(kRed.WithAlpha(0));
    text->SetText("■<color=#00ff00FF>■</color><color=#0000FF00>■</color>");
    EXPECT_THAT(ColorAt({}), LooksLike(kGreen));
    const float black = ShareOf(kBlack);

    const auto outline = text->GetNode()->AddComponent<Outline>();
    outline->SetColor(kBlue);
    outline->SetWidth(4);
    EXPECT_GT(ShareOf(kBlue), 0.01f);
    EXPECT_THAT(ColorAt({}), LooksLike(kGreen));
    // The outer squares are transparent, so no outline may appear around or in them.
    EXPECT_THAT(ColorAt({-50, 0}), LooksLike(kBlack));
    EXPECT_THAT(ColorAt({50, 0}), LooksLike(kBlack));

    outline->SetEnabled(false);
    // Switching the outline off must bring back exactly the share measured before it was added.
    EXPECT_EQ(ShareOf(kBlack), black);
    text->SetText("■■");
    text->SetColor(kRed);
    text->SetBold(true);
    // Two squares meet at the centre, so 25 is in the middle of the right one.
    EXPECT_THAT(ColorAt({25, 0}), LooksLike(kRed)) << "a glyph that joins the atlas later";
}

}  // namespace
}  // namespace selvarn
