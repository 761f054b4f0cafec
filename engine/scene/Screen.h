#pragma once

#include "engine/base/Math.h"
#include "engine/base/Service.h"

namespace selvarn {

/// The surface that the scene is shown on, and the one view onto the world: its middle shows the world's origin.
/// Screen points are pixels from the lower left corner.
class Screen : public Service<Screen> {
public:
    /// The screen's height in world units, whatever its size in pixels.
    static constexpr float kWorldHeight = 125;

    Screen(int width, int height) { Resize(width, height); }

    static int Width() { return static_cast<int>(Get().size.x); }
    static int Height() { return static_cast<int>(Get().size.y); }
    static Vec2 Size() { return Get().size; }

    static Vec2 WorldToScreen(Vec2 point) { return GetWorldToScreen().Apply(point); }
    static Vec2 ScreenToWorld(Vec2 point) { return GetWorldToScreen().Inverse().Apply(point); }
    static Affine GetWorldToScreen();

    void Resize(int width, int height);

private:
    Vec2 size;
};

}  // namespace selvarn
