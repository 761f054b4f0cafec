#pragma once

#include <memory>
#include <string>

#include "engine/base/Math.h"

struct SDL_Window;

namespace selvarn {

/// A surface with an OpenGL ES 3 context, which is current for as long as it exists. One exists at a time.
class Display {
public:
    /// A resizable window of that size in the desktop's points, or smaller on a small desktop. Throws, in words for
    /// the player, when there is no display or it cannot draw.
    static std::unique_ptr<Display> OpenWindow(const std::string& title, Vec2 size);
    /// Only a context, which needs no display.
    static std::unique_ptr<Display> OpenOffscreen();

    Display(const Display&) = delete;
    Display& operator=(const Display&) = delete;
    ~Display();

    /// On a HiDPI desktop there is more than one pixel to a point.
    Vec2 GetSizeInPixels() const;
    Vec2 GetSizeInPoints() const;

    /// Shows what was drawn.
    void Swap();

private:
    Display() = default;

    void Create(const std::string& title, Vec2 size, unsigned flags);

    bool videoStarted = false;
    SDL_Window* window = nullptr;
    void* context = nullptr;
};

}  // namespace selvarn
