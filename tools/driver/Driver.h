#pragma once

#include <atomic>
#include <functional>
#include <iosfwd>
#include <memory>
#include <mutex>
#include <optional>
#include <string>

#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "server/ServerOptions.h"
#include "tools/driver/Album.h"
#include "tools/driver/DriverOptions.h"
#include "tools/driver/Finger.h"

namespace selvarn {

class Application;
class Engine;

namespace server {
class TemporaryServer;
}

/// The real client without a window, with a server and a persistent folder of its own that go when it does.
/// Frames run only when they are asked for, as fast as the processor allows, and the network answers between them, so
/// a run takes the same course on a fast machine and on a busy one.
class Driver {
public:
    /// Starts the game and runs its first frame. What commands print goes to `output`.
    Driver(const DriverOptions& options, std::ostream& output, server::ServerOptions serverOptions = {});
    ~Driver();

    /// Ends the application and starts it again, with the files and the secrets that it left.
    void Restart();
    /// Ends the application. Throws when that logs an error.
    void Stop();

    /// Each throws when an error is logged, or when the game has quit before.
    void StepFrame();
    void Step(float seconds);
    /// Steps until the condition holds. False when it still does not after that much simulated time.
    bool StepUntil(const std::function<bool()>& condition, float seconds);

    /// Runs in place of `Engine::Step`, which it must call. For whoever measures frames.
    void SetFrame(std::function<void()> runFrame) { frame = std::move(runFrame); }

    /// Opens the panel of that name as a popup; any other template is simply put on the canvas.
    void Open(const std::string& name);

    /// For a proxy between the game and its server: `carry` runs before each frame, in place of the wait for the
    /// server.
    void SetCarrier(std::function<void()> carry) { carrier = std::move(carry); }

    /// Throws the first error that was logged since the last call, if there is one.
    void ThrowLoggedError();

    std::uint64_t GetSeed() const { return seed; }
    Album& GetAlbum() { return album; }
    Finger& GetFinger() { return finger; }
    server::TemporaryServer& GetServer() { return *server; }
    std::ostream& GetOutput() { return output; }

    /// How many frames fill that time; at least one.
    static int CountFrames(float seconds);

private:
    void NoteError(LogLevel level, std::string_view message);
    void LoadEveryBundle();
    /// Gives the client the tables and a new account, as the login screen and the loading screen would.
    void LogInUnseen();
    void SetClocks();
    void AwaitNetwork();
    bool IsGameConnectionIdle();

    std::ostream& output;
    /// Of the first dreamland run after each start.
    std::int64_t seed;
    std::mutex errorMutex;  // The server logs on threads of its own.
    std::optional<std::string> firstError;
    Log::Observer logObserver;

    std::optional<std::int64_t> clockStart;
    std::atomic<std::int64_t> serverTime = 0;

    std::function<void()> carrier;

    TemporaryFolder package;
    std::unique_ptr<Engine> engine;
    std::unique_ptr<server::TemporaryServer> server;
    std::unique_ptr<Application> application;
    Finger finger{*this};
    Album album;
    std::function<void()> frame;
};

}  // namespace selvarn
