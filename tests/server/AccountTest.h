#pragma once

#include <atomic>
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "server/Request.h"
#include "server/Routes.h"
#include "server/content/Goods.h"
#include "server/rules/Day.h"
#include "server/storage/Player.h"
#include "tests/server/GameClient.h"

namespace selvarn::server {

/// A server whose clock the test sets, and the player "lin", who is logged in there.
class AccountTest : public testing::Test {
protected:
    static constexpr int kHour = 3600;
    static constexpr int kDay = 24 * kHour;
    /// Asks for nothing but itself, after all other answers.
    static constexpr const char* kEnd = "End";

    explicit AccountTest(eRegionType region = eRegionType::CN, eGameType gameType = eGameType::Dev)
        : region(region), gameType(gameType) {
        client.Join("lin");
    }

    /// The names of all messages that answer a request. Their bodies are then in `answers`.
    std::vector<std::string> Ask(const std::string& request, const Json& body = {}) {
        client.Send(request, body);
        client.Send(kEnd);
        answers = Json::Object();
        std::vector<std::string> names;
        for (auto next = client.Receive(); !next.name.empty() && next.name != kEnd; next = client.Receive()) {
            names.push_back(next.name);
            answers.Set(next.name, next.body);
        }
        return names;
    }
    /// False when the request is refused.
    bool Try(const std::string& request, const Json& body) {
        const std::vector<std::string> names = Ask(request, body);
        return !names.empty() && names.back() != "WarningRes";
    }
    bool Try(const std::string& request, const char* key, int value) {
        return Try(request, Json::Object({{key, value}}));
    }

    void Edit(const std::function<void(Player&)>& edit) { server->EditPlayer("lin", edit); }
    /// Leaves the player with just so many of each.
    void Own(const Goods& goods) {
        Edit([&](Player& player) {
            for (const Stack& stack : goods) player.Items[stack.Tid] = stack;
        });
    }
    Player Stored() { return server->GetPlayer("lin"); }

    const eRegionType region;
    const eGameType gameType;
    std::atomic<std::int64_t> now = GetDayStart("2100-01-01", 0);
    TemporaryServer server{
        {.region = region,
         .gameType = gameType,
         .clock = [this] { return now.load(); },
         .addRoutes = [](Routes& routes) { routes.OnPublic(kEnd, [](Request& request) { request.Send(kEnd); }); }}};
    GameClient client{server};
    /// By the name of the message; the last of each.
    Json answers;
};

}  // namespace selvarn::server
