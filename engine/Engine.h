#pragma once

#include <memory>

#include "engine/base/Service.h"

namespace selvarn {

struct EngineOptions {
    /// The screen's size in pixels.
    int width = 1334;
    int height = 750;
};

/// Owns the engine's services and runs them frame by frame. Destroying it ends the application and frees everything,
/// so that another can be started in the same process.
class Engine : public Service<Engine> {
public:
    explicit Engine(const EngineOptions& options = {});
    ~Engine();

    /// Runs one frame that lasts `seconds` of real time. It draws nothing.
    void Step(float seconds);
    /// Runs one frame at the target frame rate.
    void Step();

    /// Asks whoever runs the frames to stop after this one.
    static void Quit() { Get().quitting = true; }
    bool IsQuitting() const { return quitting; }

private:
    struct Services;

    std::unique_ptr<Services> services;
    bool quitting = false;
};

}  // namespace selvarn
