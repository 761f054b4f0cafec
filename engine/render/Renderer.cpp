/*
 * Ties the recorded scene to a device and its display. Whatever needs the device goes through
 * `GetDevice`, which opens an offscreen display if none is open yet.
 */
#include "engine/render/Renderer.h"

#include "engine/render/gl/Display.h"
#include "engine/render/gl/GlDevice.h"
#include "engine/scene/Screen.h"

namespace selvarn {

Renderer::Renderer() = default;

Renderer::~Renderer() = default;

Bitmap Renderer::Capture() {
    Renderer& self = Get();
    GlDevice& device = self.GetDevice();
    return device.DrawPicture(self.list.RecordScene(), Screen::Size());
}

void Renderer::Open(std::unique_ptr<Display> target) {
    // The old device must go while its display still exists.
    Close();
    display = std::move(target);
    device = std::make_unique<GlDevice>();
    list = DrawList(device->IsSoftware() ? Batching::Narrow : Batching::Wide);
}

void Renderer::Close() {
    device.reset();
    display.reset();
}

bool Renderer::Present() {
    GlDevice& target = GetDevice();
    const bool complete = target.DrawFrame(list.RecordScene(), Screen::Size());
    if (complete) display->Swap();
    return complete;
}

void Renderer::SetBatching(Batching batching) {
    // Opening a device picks its own batching, so it has to happen before the choice is stored, or
    // would overwrite it.
    GetDevice();
    list = DrawList(batching);
}

GlDevice& Renderer::GetDevice() {
    if (!device) Open(Display::OpenOffscreen());
    return *device;
}

}  // namespace selvarn
