/*
 * Holds the services in one struct and drives them in a fixed order each frame. Members are built
 * from top to bottom and destroyed in reverse, so their order in the struct is as binding as the
 * order of calls in Step.
 */
#include "engine/Engine.h"

#include "engine/audio/Audio.h"
#include "engine/bundle/Assets.h"
#include "engine/input/Input.h"
#include "engine/input/PointerDispatcher.h"
#include "engine/platform/Clock.h"
#include "engine/platform/Http.h"
#include "engine/platform/Platform.h"
#include "engine/render/Renderer.h"
#include "engine/scene/RoutineScheduler.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "engine/scene/Time.h"
#include "engine/text/FontLibrary.h"
#include "engine/tween/TweenPlayer.h"
#include "engine/widgets/layout/Layout.h"

namespace selvarn {

/// Each may use those above it, also while it is being destroyed.
struct Engine::Services {
    explicit Services(const EngineOptions& options) : screen(options.width, options.height) {}

    Platform platform;
    Clock clock;
    Http http;
    Time time;
    Screen screen;
    FontLibrary fonts;
    Renderer renderer;
    Audio audio;
    Input input;
    PointerDispatcher pointers;
    Layout layout;
    Assets assets;
    Scene scene;
    RoutineScheduler routines;
    TweenPlayer tweens;
};

Engine::Engine(const EngineOptions& options) : services(std::make_unique<Services>(options)) {}

Engine::~Engine() {
    // The last hooks of the components still find every service.
    services->scene.NotifyQuit();
    services->scene.Clear();
}

void Engine::Step(float seconds) {
    // Time goes first, so that Time::Delta, read for the tweens below, belongs to this frame.
    // Audio gets the real seconds instead.
    services->time.BeginFrame(seconds);
    services->http.Update();
    services->audio.Update(seconds);
    services->input.BeginFrame();
    services->pointers.RunFrame();
    services->scene.Update();
    services->routines.RunFrame();
    services->tweens.Update(Time::Delta());
    services->scene.LateUpdate();
    services->routines.RunEndOfFrame();
    services->scene.EndFrame();
    services->layout.RebuildDirty();
}

// A target rate of 60 makes the frame last 1/60 of a second.
void Engine::Step() { Step(1.0f / static_cast<float>(Time::GetTargetFrameRate())); }

}  // namespace selvarn
