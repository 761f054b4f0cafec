/*
 * Checks when pictures are read and when their memory is given back. CountedPicture supplies a
 * texture whose reader counts its calls and can be made slow. One test presents frames through the
 * Renderer while slow pictures are pending, the other drives a TextureCache of its own directly,
 * where a sweep followed by a bind stands for a frame.
 */
#include <chrono>
#include <thread>

#include "engine/render/Renderer.h"
#include "engine/render/gl/Display.h"
#include "engine/render/gl/TextureCache.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/render/pictures/Texture.h"
#include "tests/support/CanvasTest.h"

namespace selvarn {
namespace {

constexpr int kSide = 64;

/// A white picture that tells how often it was read, each time for that long.
class CountedPicture {
public:
    explicit CountedPicture(std::chrono::milliseconds time = {}) {
        const std::string file = Bitmap::Filled(kSide, kSide, kWhite).Pack();
        // The reader captures `this`, so the object must stay where it was built; the arrays below
        // construct their elements in place.
        texture = MakeShared<Texture>("picture", file, [file, time, this] {
            ++reads;
            std::this_thread::sleep_for(time);
            return file;
        });
    }

    int reads = 0;
    Shared<Texture> texture;
};

using NewPicturesTest = CanvasTest;

TEST_F(NewPicturesTest, TheLastFrameStaysInViewUntilTheyAreReady) {
    const std::chrono::milliseconds moreThanAFrameHas(20);
    CountedPicture pictures[] = {CountedPicture(moreThanAFrameHas), CountedPicture(moreThanAFrameHas)};
    EXPECT_TRUE(Renderer::Get().Present());
    for (const CountedPicture& picture : pictures) {
        AddBox(canvas, {}, {10, 10})->SetSprite(MakeShared<Sprite>("sprite", picture.texture));
    }
    // The reads are too slow for one frame, so this call puts the new scene off; the next one
    // shows it without reading either picture again.
    EXPECT_FALSE(Renderer::Get().Present());
    EXPECT_TRUE(Renderer::Get().Present());
    EXPECT_TRUE(Renderer::Get().Present());
    for (const CountedPicture& picture : pictures) EXPECT_EQ(picture.reads, 1);
}

TEST_F(NewPicturesTest, WhenMemoryIsShortTheLongestUnseenIsFreedAndComesBackWhenItIsDrawn) {
    const auto display = Display::OpenOffscreen();
    // Room for 3 / (4/3) = 2.25 pictures, so two fit and a third goes over.
    TextureCache cache(3 * kSide * kSide * Bitmap::kChannels);
    CountedPicture pictures[3];  // Each takes a third more than its pixels.
    const auto draw = [&](int index, int frames) {
        for (int i = 0; i < frames; ++i) {
            cache.Sweep();
            cache.Bind(*pictures[index].texture);
        }
        return pictures[index].reads;
    };
    for (int i = 0; i < 3; ++i) EXPECT_EQ(draw(i, 1), 1);
    EXPECT_EQ(draw(0, 1), 1) << "it was drawn a moment ago";
    // A hundred frames with the third alone leave the other two unseen, the second for longest.
    // Freeing it brings the total to 2.67 of 3, so the first may stay.
    EXPECT_EQ(draw(2, 100), 1);
    EXPECT_EQ(draw(0, 1), 1) << "without the second there was room";
    EXPECT_EQ(draw(1, 1), 2);
}

}  // namespace
}  // namespace selvarn
