#pragma once

#include <optional>

#include "client/core/Application.h"
#include "tests/support/EngineTest.h"

namespace selvarn {

/// A test inside a client that has not started up: the shipped settings, the translation table and the canvases of
/// the main scene, with a temporary persistent folder and no network. Every manager ends with the test.
/// Change the region or the build type through `AppSettings::Current()`.
class ClientTest : public EngineTest {
protected:
    explicit ClientTest(const EngineOptions& options = {});

    /// Stops the client and brings up another on the same device, which has only the files and the secrets.
    void Restart();

    std::optional<Application> application;
};

}  // namespace selvarn
