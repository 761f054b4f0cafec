/*
 * Checks how picture bytes become textures and sprites. Opening a Texture checks the header and
 * learns the size, while the pixels are decoded from the reader's file when they are first needed;
 * damage found then is logged and the picture counts as clear. Bitmap is tested for halving and
 * for packing, and Sprite for its limits within a texture and its size on the canvas.
 */
#include "engine/render/pictures/Sprite.h"
#include "engine/render/pictures/Texture.h"
#include "tests/support/CanvasTest.h"

namespace selvarn {
namespace {

using TextureTest = CanvasTest;

TEST_F(TextureTest, ABadHeaderIsRefusedAndDamagedPixelsAreReportedWhenNeeded) {
    const std::string png = Bitmap::Filled(8, 4, kWhite).ToPng();
    const auto open = [](const std::string& file) { return Texture("leaf", file, [file] { return file; }); };
    EXPECT_THAT([&] { open(png.substr(0, 20)); }, FailsWith("leaf is neither a PNG"));
    // A PNG keeps its width in four bytes from byte 16, highest first, so 8 becomes 0xFF000008 =
    // 4278190088.
    EXPECT_THAT([&] { open(std::string(png).replace(16, 1, "\xFF")); }, FailsWith("a side of 4278190088"));

    // The header ends at byte 33, so the size is known although the pixels are cut off.
    const Texture truncated = open(png.substr(0, 45));
    EXPECT_THAT(truncated.GetSize(), IsNear(8, 4));
    EXPECT_EQ(truncated.GetAlpha({0.5f, 0.5f}), 0);
    EXPECT_TRUE(TestLog::TakeError("leaf cannot be shown: the PNG file is cut short"));

    // Opened as 8 x 4, but the reader hands back a file of 4 x 4.
    const Texture replaced("leaf", png, [] { return Bitmap::Filled(4, 4, kWhite).Pack(); });
    EXPECT_EQ(replaced.GetAlpha({1, 1}), 0);
    EXPECT_TRUE(TestLog::TakeError("leaf cannot be shown: its file has changed"));
}

TEST_F(TextureTest, AHalvedPictureHasTheMeanOfEachFourPixels) {
    Bitmap picture = Bitmap::Filled(5, 3, kWhite);
    picture.SetPixel(2, 0, kClear);
    picture.SetPixel(3, 1, kClear);
    picture.Halve();
    // The odd last column and row are dropped, leaving two pixels. The right one is the mean of
    // two white and two clear pixels: 510 / 4 = 127.5, rounded up to 128.
    EXPECT_EQ(picture.bytes, (std::vector<std::uint8_t>{255, 255, 255, 255, 128, 128, 128, 128}));
}

TEST_F(TextureTest, APackedPictureIsThatOfThePngFileItWasMadeFrom) {
    Bitmap picture = Bitmap::Filled(8, 4, {1, 0, 0, 0.5f});
    picture.SetPixel(7, 3, kWhite);
    const std::string png = picture.ToPng();
    const std::string packed = Bitmap::Unpack(png).Pack();
    const auto decode = [](const std::string& file) { return Texture("leaf", file, [file] { return file; }).Decode(); };
    EXPECT_EQ(decode(packed).bytes, decode(png).bytes);
    // Colours are held multiplied by their alpha, so a red of 1 at alpha 0.5 reads 0.5.
    EXPECT_THAT(decode(packed).GetPixel(0, 0), LooksLike(Color{0.5f, 0, 0, 0.5f}));
    EXPECT_EQ(decode(packed).GetPixel(7, 3), kWhite);

    EXPECT_EQ(decode(packed.substr(0, packed.size() - 1)).GetPixel(7, 3), kClear);
    EXPECT_TRUE(TestLog::TakeError("leaf cannot be shown: the packed picture is damaged"));
}

TEST_F(TextureTest, ASpriteMustFitItsTextureAndGivesItsSizeInCanvasUnits) {
    const auto atlas = MakeShared<Texture>("atlas", Bitmap::Filled(64, 32, kWhite));
    // 40 + 25 = 65 goes past the width of 64.
    EXPECT_THAT([&] { Sprite("leaf", atlas, {40, 0, 25, 8}); }, FailsWith("leaf is not within"));
    // Borders count in canvas units: 20 pixels at 2 per unit are 10 units, less than 6 + 5.
    EXPECT_THAT([&] { Sprite("leaf", atlas, {0, 0, 20, 20}, 2, {6, 0, 5, 0}); }, FailsWith("border"));

    const auto image = AddBox(canvas, {}, {});
    image->GetNode()->SetAnchors({0, 0}, {1, 1});
    image->SetSprite(MakeShared<Sprite>("leaf", atlas, Sprite::Region{4, 2, 40, 20}, 2));
    image->SetNativeSize();
    // The image was anchored to stretch with its parent, so its native size of 40 / 2 by 20 / 2
    // must hold when the canvas grows.
    canvas->SetSize({300, 300});
    EXPECT_THAT(image->GetNode()->GetSize(), IsNear(20, 10));
    EXPECT_THAT(image->GetNode()->GetLocalPosition(), IsNear(0, 0));
}

}  // namespace
}  // namespace selvarn
