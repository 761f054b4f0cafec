#pragma once

#include <optional>
#include <string_view>

#include "client/core/Application.h"
#include "client/tables/eTplType.h"
#include "tests/support/EngineTest.h"

namespace selvarn {

class GamePlayerMng;

/// A test inside a client that has not started up: the shipped settings, the translation table and the canvases of
/// the main scene, with a temporary persistent folder and no network. Every manager ends with the test.
/// Change the region or the build type through `AppSettings::Current()`.
class ClientTest : public EngineTest {
protected:
    explicit ClientTest(const EngineOptions& options = {});

    /// Stops the client and brings up another on the same device, which has only the files and the secrets.
    void Restart();

    /// Loads all the sample tables, unless they are loaded. Takes a frame for each.
    void LoadTables();
    /// Loads the tables, and then gives one of them only these rows, a JSON list.
    void SetRows(eTplType type, std::string_view rows);
    /// Likewise, but keeps the other rows. Each takes the place of the row with its id, or goes to the end.
    void AddRows(eTplType type, std::string_view rows);

    /// Loads the tables, and gives the player state the account that the local server makes for a new player.
    GamePlayerMng& LoadPlayer();
    /// Likewise with an account that has only these members, a JSON object. Without "Guide" its tutorial is over.
    GamePlayerMng& LoadPlayer(std::string_view members);

    std::optional<Application> application;
};

}  // namespace selvarn
