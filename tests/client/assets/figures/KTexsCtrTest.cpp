/*
 * Plays strips of one-letter sprites through a `KTexsCtr` and compares what its node shows at each
 * frame time with a string. The fixture gives the player its frame time and counts its finish
 * calls. `Watch` turns the `Image` on the node into text and steps the engine, so that a run, a
 * restart or a loop reads as a row of letters.
 */
#include "client/assets/figures/KTexsCtr.h"
#include "engine/render/Image.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/render/pictures/Texture.h"
#include "engine/scene/Node.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

class KTexsCtrTest : public EngineTest {
protected:
    KTexsCtrTest() {
        player->SetTimer(kFrameSeconds);
        player->SetFinsh(Unowned([this] { ++finishes; }));
    }

    /// One sprite for each letter.
    static KTexsCtr::Frames Frames(std::string_view letters) {
        const auto texture = MakeShared<Texture>("frames", Bitmap::Filled(4, 2, kWhite));
        KTexsCtr::Frames frames;
        for (const char letter : letters) frames.push_back(MakeShared<Sprite>(std::string(1, letter), texture));
        return frames;
    }

    /// What shows now and in the frame times after it; a dot for nothing.
    std::string Watch(int times) {
        std::string seen;
        // The step follows each look, the last one too, so a second `Watch` goes on at the next
        // frame time.
        for (int i = 0; i < times; ++i, engine.Step(kFrameSeconds)) {
            const Ref<Image> image = node->GetComponent<Image>();
            seen += image && image->IsEnabled() ? image->GetSprite()->GetName() : ".";
        }
        return seen;
    }

    static constexpr float kFrameSeconds = 0.06f;
    Ref<Node> node = Node::Create("frames");
    Ref<KTexsCtr> player = node->AddComponent<KTexsCtr>();
    int finishes = 0;
};

TEST_F(KTexsCtrTest, ARunHoldsItsLastFrameTwiceAndThenRemovesThePlayer) {
    player->SetNoNativeSize(2);
    player->PlayAnim(Frames("abc"));
    EXPECT_THAT(node->GetSize(), IsNear(4, 2));
    EXPECT_THAT(node->GetLocalScale(), IsNear(2, 2));
    EXPECT_EQ(Watch(5), "abcc.");
    EXPECT_EQ(finishes, 1);
    EXPECT_TRUE(node->ViewComponents().empty());
}

TEST_F(KTexsCtrTest, ASavedPlayerMayStartAgainFromItsFinishAction) {
    player->PlayAnim(Frames("ab"))->SetSave();
    // Takes the place of the fixture's counting action, so `finishes` isn't checked here.
    player->SetFinsh(Unowned([this] { player->PlayAnim(Frames("xy")); }));
    EXPECT_EQ(Watch(7), "abbxyyx");
}

TEST_F(KTexsCtrTest, ALoopReturnsToItsStartIndexUntilReplacedOrHidden) {
    player->SetLoop(true);
    // The run begins at index 2 and also returns there, so a and b don't show.
    player->PlayAnim(Frames("abcd"), {}, 2);
    EXPECT_EQ(Watch(5), "cdcdc");
    player->PlayAnim(Frames("xyz"));
    EXPECT_EQ(Watch(4), "xyzx");
    player->ShowOrHide(false);
    EXPECT_EQ(Watch(5), ".....");
    EXPECT_EQ(finishes, 0);
}

TEST_F(KTexsCtrTest, WhatCannotRunNeverFinishes) {
    player->SetLoop(true);
    player->PlayAnim(Frames(""));
    // Index 2 lies just past the two frames, so nothing starts.
    player->PlayAnim(Frames("ab"), {}, 2);
    node->SetActive(false);
    player->PlayAnim(Frames("ab"));
    // Waking the node doesn't take up the run that was asked for while it was inactive.
    node->SetActive(true);
    EXPECT_EQ(Watch(3), "...");
    player->SetLoop(false);
    player->PlayAnim(Frames("a"));
    // A single frame stays up even with looping off, and the finish action isn't called.
    EXPECT_EQ(Watch(4), "aaaa");
    EXPECT_EQ(finishes, 0);
}

}  // namespace
}  // namespace selvarn
