/*
 * Checks which graphics lie under a point, and in which order, and how the root canvas maps to the
 * screen. Tests place boxes around the canvas centre and ask At(), which turns a canvas point into
 * a screen point for DrawOrder::GraphicsAt(). The same conversion is used on corners to check
 * scaling after the screen is resized.
 */
#include "engine/render/DrawOrder.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/render/canvas/CanvasGroup.h"
#include "engine/render/canvas/CanvasScaler.h"
#include "engine/render/canvas/KeepWidth.h"
#include "engine/render/canvas/Mask.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/render/pictures/Texture.h"
#include "engine/scene/Screen.h"
#include "tests/support/CanvasTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class DrawOrderTest : public CanvasTest {
protected:
    // The point counts from the canvas centre, and the topmost graphic comes first in the result.
    std::vector<Ref<Graphic>> At(Vec2 point) const {
        return DrawOrder::GraphicsAt(Screen::WorldToScreen(canvas->LocalToWorld(point)));
    }

    /// Only its upper left quarter has a picture.
    static Shared<Sprite> MakeQuarter() {
        Bitmap pixels = Bitmap::Filled(2, 2, kClear);
        pixels.SetPixel(0, 0, kWhite);
        return MakeShared<Sprite>("quarter", MakeShared<Texture>("quarter", pixels));
    }
};

TEST_F(DrawOrderTest, LaterSiblingsAndChildrenAreOnTopUnlessACanvasSortsThem) {
    const auto first = AddBox(canvas, {}, {20, 20});
    // A wholly clear box is still hit as long as no alpha threshold is set.
    const auto child = AddBox(first->GetNode(), {}, {20, 20}, kClear);
    const auto second = Add<Graphic>(canvas, {}, {20, 20});
    EXPECT_THAT(At({}), ElementsAre(second, child, first));

    // The sorting order now outranks the place in the tree: 40 lifts the child above its parent's
    // later sibling, -1 puts it below its own parent.
    const auto layer = child->GetNode()->AddComponent<Canvas>();
    layer->SetSortingOrder(40);
    EXPECT_THAT(At({}), ElementsAre(child, second, first));
    layer->SetSortingOrder(-1);
    EXPECT_THAT(At({}), ElementsAre(second, first, child));
    // The boxes are 20 wide and reach 10 from the centre, so 11 misses them.
    EXPECT_THAT(At({11, 0}), IsEmpty());
}

TEST_F(DrawOrderTest, WhatIsHiddenFlatOrLetThroughIsNotHit) {
    AddBox(canvas, {}, {20, 20})->SetEnabled(false);
    AddBox(canvas, {}, {20, 20})->SetHitTarget(false);
    AddBox(canvas, {}, {20, 20})->GetNode()->SetActive(false);
    AddBox(canvas, {}, {20, 20})->GetNode()->SetLocalScale(0);
    // Without a parent the box is under no canvas.
    AddBox({}, {}, {20, 20});
    const auto revealing = Add<Canvas>(canvas, {}, {});
    revealing->SetRevealing(true);
    AddBox(revealing->GetNode(), {}, {20, 20});

    const auto group = Add<CanvasGroup>(canvas, {}, {});
    const auto member = AddBox(group->GetNode(), {}, {20, 20});
    // Alpha 0 makes the member unseen but it is still hit; letting hits through needs
    // SetBlocksHits(false).
    group->SetAlpha(0);
    EXPECT_THAT(At({}), ElementsAre(member));
    group->SetBlocksHits(false);
    EXPECT_THAT(At({}), IsEmpty());
}

TEST_F(DrawOrderTest, MasksNestAndACanvasEscapesThem) {
    const auto outer = Add<RectMask>(canvas, {}, {40, 40});
    const auto inner = Add<Mask>(outer->GetNode(), {}, {80, 20});
    const auto content = AddBox(inner->GetNode(), {}, {100, 100});
    // The masks overlap in x from -20 to 20 and y from -10 to 10. The next two points each lie
    // inside one mask and outside the other.
    EXPECT_THAT(At({-15, -5}), ElementsAre(content));
    EXPECT_THAT(At({-25, 5}), IsEmpty());
    EXPECT_THAT(At({-15, 15}), IsEmpty());

    // Until now the mask cut by its rectangle; with an image it cuts by the picture. The opaque
    // quarter covers x from -40 to 0 and y from 0 to 10.
    const auto shape = inner->GetNode()->AddComponent<Image>();
    shape->SetSprite(MakeQuarter());
    // Keeps the shape itself out of the results while it goes on masking.
    shape->SetHitTarget(false);
    EXPECT_THAT(At({-15, 5}), ElementsAre(content));
    EXPECT_THAT(At({-15, -5}), IsEmpty());

    content->GetNode()->AddComponent<Canvas>();
    // Outside both masks, but within the content, which reaches 50 from the centre.
    EXPECT_THAT(At({45, -45}), ElementsAre(content));
}

TEST_F(DrawOrderTest, AnAlphaThresholdFollowsTheMirroredPicture) {
    const auto image = AddBox(canvas, {}, {40, 40});
    image->SetSprite(MakeQuarter());
    EXPECT_THAT(At({10, -10}), ElementsAre(image));

    image->SetAlphaHitThreshold(0.5f);
    // Mirroring moves the opaque quarter from the upper left to the upper right, so the test must
    // mirror the point as well before it reads the pixel.
    image->GetNode()->SetLocalScale({-1, 1});
    EXPECT_THAT(At({10, 10}), ElementsAre(image));
    EXPECT_THAT(At({-10, 10}), IsEmpty());
    EXPECT_THAT(At({10, -10}), IsEmpty());
}

TEST_F(DrawOrderTest, TheRootCanvasFillsAResizedScreenByHeightOrByWidth) {
    const auto scaler = canvas->GetComponent<CanvasScaler>();
    scaler->SetReferenceResolution({1334, 750});
    Screen::Get().Resize(1024, 768);
    StepFrames();
    // By height the scale is 768 / 750 = 1.024, and 1024 / 1.024 = 1000.
    EXPECT_THAT(canvas->GetSize(), IsNear(1000, 750));
    EXPECT_THAT(Screen::WorldToScreen(canvas->LocalToWorld({500, 375})), IsNear(1024, 768));

    scaler->SetMatch(CanvasScaler::kMatchWidth);
    // By width the scale is 1024 / 1334, and 768 * 1334 / 1024 = 1000.5. No frame is stepped
    // between the change and this read.
    EXPECT_THAT(canvas->GetSize(), IsNear(1334, 1000.5f));
    EXPECT_THAT(Screen::WorldToScreen(canvas->LocalToWorld({-667, -500.25f})), IsNear(0, 0));
}

TEST_F(DrawOrderTest, APanelThatKeepsItsWidthShrinksWhileTheScreenIsNarrow) {
    canvas->GetComponent<CanvasScaler>()->SetReferenceResolution({1334, 750});
    const Ref<Node> panel = Node::Create("panel", canvas);
    panel->SetAnchors({0, 0}, {1, 1});
    panel->AddComponent<KeepWidth>();
    // At a height of 750 the canvas is as wide as the screen. On 1125 the panel stays 1334 wide
    // and is scaled down, yet its upper right corner must still meet that of the screen; on 1625
    // it simply stretches.
    for (const int width : {1125, 1625, 1334}) {
        Screen::Get().Resize(width, 750);
        StepFrames(2);
        EXPECT_FLOAT_EQ(panel->GetSize().x, std::max(width, 1334));
        EXPECT_THAT(Screen::WorldToScreen(panel->LocalToWorld(panel->GetRect().max)), IsNear(width, 750));
    }
}

}  // namespace
}  // namespace selvarn
