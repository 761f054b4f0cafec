#pragma once

#include <string>

#include "engine/base/Math.h"
#include "engine/base/lifetime/Object.h"

union SDL_Event;

namespace selvarn {

class Display;

/// The application's window: it shows the scene, keeps `Screen` at its size, feeds `Input`, and opens the sound device.
/// Make it after the `Engine` and before the scene, which then finds the screen's true size.
///
///     Engine engine;
///     Window window("Title");
///     BuildTheScene();
///     window.Run();
class Window : public Object {
public:
    /// At the screen's present size. Throws, in words for the player, when there is no display.
    explicit Window(const std::string& title);
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;
    ~Window() override;

    /// Runs frames at the target frame rate, asleep between them, until it is closed or `Engine::Quit` is called.
    /// While it is minimised the application counts as paused: frames go on, but none is drawn.
    void Run();
    /// Takes in what the player did, steps the engine by that much real time, and draws.
    void RunFrame(float seconds);

private:
    void Handle(const SDL_Event& event);
    void HandleWindowEvent(int kind);
    void SetPaused(bool value);
    void FollowSize();
    void FollowTextEntry();
    /// From the desktop's points, counted from the upper left corner.
    Vec2 ToScreen(Vec2 point) const;

    Display* display;  // The renderer owns it.
    bool paused = false;
    bool composing = false;
    Rect textEntryArea;
};

}  // namespace selvarn
