#pragma once

#include <functional>
#include <sstream>
#include <string>
#include <string_view>
#include <vector>

#include "server/TemporaryServer.h"
#include "tests/support/EngineTest.h"
#include "tools/driver/Driver.h"

namespace selvarn {

class GamePlayerMng;

/// A test of the whole game against its server, for what a journey cannot stage or see.
class PlayTest : public testing::Test {
protected:
    explicit PlayTest(server::ServerOptions serverOptions = {});

    /// Plays the lines of a journey.
    void Run(const std::string& script);
    /// Has the server send the message, and lets it arrive.
    void Push(std::string_view name, std::string_view body);
    /// Has the server act for the player as one of his requests would, and lets what it sends arrive.
    void ActForPlayer(const std::function<void(server::Request&)>& act);
    /// The bodies of those requests of that name that have reached the server since the last call, as JSON texts.
    std::vector<std::string> TakeRequests(std::string_view name);

    static GamePlayerMng& Account();
    /// The name of the topmost panel.
    static std::string Top();
    /// Whether any node of that name shows.
    static bool Shows(std::string_view name);

    std::ostringstream output;
    Driver driver;
};

}  // namespace selvarn
