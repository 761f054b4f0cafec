#pragma once

#include <memory>

#include "engine/base/Service.h"
#include "engine/render/DrawList.h"
#include "engine/render/pictures/Bitmap.h"

namespace selvarn {

class Display;
class GlDevice;

/// Draws the scene, into the window or into a picture. Until the first of these it holds nothing and costs nothing.
class Renderer : public Service<Renderer> {
public:
    Renderer();
    ~Renderer();

    /// The scene as it is now, at the screen's size. It needs no window and no display.
    static Bitmap Capture();

    /// Draws on this display from now on.
    void Open(std::unique_ptr<Display> target);
    void Close();
    /// Draws the scene and shows it on the open display. False when it has so many new pictures that the last frame
    /// stays in view; each call gets some of them ready.
    bool Present();

    /// In place of the batching that suits the device.
    void SetBatching(Batching batching);

private:
    GlDevice& GetDevice();

    std::unique_ptr<Display> display;
    std::unique_ptr<GlDevice> device;  // Needs the display's context, to the last.
    DrawList list;
};

}  // namespace selvarn
