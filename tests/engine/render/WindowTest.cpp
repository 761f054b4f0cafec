/*
 * Checks that opening a window without a display fails with a clear message, and that the window's
 * loop runs frames until the game quits. Environment variables choose the video driver, so they
 * are set before the window is made.
 */
#include "engine/render/Window.h"
#include "engine/scene/Screen.h"
#include "engine/scene/Time.h"
#include "tests/support/CanvasTest.h"
#include "tests/support/ScopedVariable.h"

namespace selvarn {
namespace {

using WindowTest = CanvasTest;

TEST_F(WindowTest, WithoutADisplayItSaysSoAndPicturesStillWork) {
    const ScopedVariable x11("DISPLAY", nullptr);
    const ScopedVariable wayland("WAYLAND_DISPLAY", nullptr);
    const ScopedVariable driver("SDL_VIDEODRIVER", "x11");
    EXPECT_THAT([] { Window("title"); }, FailsWith("There is no display"));

    AddBox(canvas, {}, {10, 10});
    // Captured pictures need no window, so drawing goes on after the failure.
    EXPECT_THAT(ColorAt({}), LooksLike(kWhite));
}

TEST_F(WindowTest, RunsFramesUntilTheGameQuits) {
    const ScopedVariable video("SDL_VIDEODRIVER", "offscreen");
    const ScopedVariable sound("SDL_AUDIODRIVER", "dummy");
    Window window("title");
    const auto box = AddBox(canvas, {}, {10, 10});
    box->CallAfter(0.1f, {box.Get(), [] { Engine::Quit(); }});
    window.Run();
    // Slightly under the delay of 0.1 to allow for rounding.
    EXPECT_GT(Time::Now(), 0.099f);
    EXPECT_LE(Time::FrameCount(), 4) << "it sleeps between frames";
}

}  // namespace
}  // namespace selvarn
