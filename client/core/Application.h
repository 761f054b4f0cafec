#pragma once

#include "client/core/settings/AppSettings.h"
#include "engine/base/lifetime/Object.h"

namespace selvarn {

/// One run of the client on the running engine, which must outlive it. Whoever owns the two steps the engine.
/// Destroying it frees every node, manager and cache, so that another can start in the same process.
///
///     Engine engine;
///     Application application(AppSettings::Load(AppSettings::GetShippedPath()));
///     application.Start();
///     while (!engine.IsQuitting()) engine.Step();
class Application : public Object {
public:
    enum class Logo { Show, Skip };

    /// Puts the settings and the translation table in force. Nothing shows yet.
    explicit Application(AppSettings settings);
    ~Application() override;
    Application(const Application&) = delete;
    Application& operator=(const Application&) = delete;

    /// The logo, then the main scene and the game's start-up: hot update and login.
    void Start(Logo logo = Logo::Show);

    /// Only the canvases of the main scene, unless they are there already: enough for panels, without any start-up.
    void BuildMainScene();

private:
    void EnterMain();
};

}  // namespace selvarn
