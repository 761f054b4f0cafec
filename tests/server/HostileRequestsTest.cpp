/*
 * Replays a sound sample of each request, then variants of it, and compares what the player's
 * goods gain or lose. Send returns the difference between the counts before and after a request,
 * and Restore puts the server and the remembered counts back together, so that each comparison
 * starts from the same riches. One test spoils the fields one at a time, the other repeats a
 * request until it stops being free. Both also demand that the server logs no error.
 */
#include <limits>

#include <gmock/gmock.h>

#include "engine/base/Log.h"
#include "tests/server/AttackedServer.h"

namespace selvarn::server {
namespace {

using testing::IsEmpty;

/// By goods id.
using Wealth = std::map<int, std::int64_t>;

class HostileRequestsTest : public testing::Test {
protected:
    /// A sound body for each request of the protocol.
    static std::vector<Wire::Message> ReadSamples() { return AttackedServer::ReadLines(REQUEST_SAMPLES); }

    Wealth CountWealth() {
        const Player player = server.LoadAttacker();
        Wealth wealth = {{kGoldLeaves, player.Diamond}};
        for (const auto& [id, stack] : player.Items) wealth[id] = stack.Num;
        return wealth;
    }
    /// What the request changes.
    Wealth Send(const Wire::Message& message) {
        // A failed send gives no changes and leaves the remembered counts as they were.
        if (!server.Send(message)) return {};
        Wealth changes = CountWealth();
        // The exchange stores the new totals before the subtraction starts and yields the old
        // ones. Goods that went from 5 to 3 give -2, and goods that vanished from the bag give
        // minus their old count.
        for (const auto& [id, count] : std::exchange(wealth, changes)) changes[id] -= count;
        std::erase_if(changes, [](const auto& entry) { return entry.second == 0; });
        return changes;
    }
    void Restore() {
        server.Restore();
        wealth = rich;
    }

    AttackedServer server;
    // Counting needs the running server, so this stands after it; likewise the observer stands
    // after the errors it fills.
    const Wealth rich = CountWealth();
    Wealth wealth = rich;
    std::vector<std::string> errors;
    const Log::Observer observer{[this](LogLevel level, std::string_view text) {
        if (level == LogLevel::Error) errors.emplace_back(text);
    }};
};

TEST_F(HostileRequestsTest, NoValueThatAClientNeverSendsGainsMoreThanTheSoundOne) {
    const Json values[] = {nullptr,
                           "x",
                           -1,
                           std::numeric_limits<int>::max(),
                           std::numeric_limits<int>::min(),
                           1e300,
                           Json::Parse("[[-1, -1]]")};
    const Json bystander = ToJson(server.LoadBystander());
    for (const Wire::Message& sound : ReadSamples()) {
        const Wealth honest = Send(sound);
        Restore();
        for (const auto& [key, kept] : sound.body.GetMembers()) {
            for (const Json& value : values) {
                Wire::Message hostile = sound;
                hostile.body.Set(key, value);
                for (const auto& [id, change] : Send(hostile)) {
                    // The sound request sets the limit for each kind of goods: if it costs 10, the
                    // spoiled one may not change them by -9. Goods that it leaves alone may not
                    // grow, and a refused request has no entries to compare.
                    const auto allowed = honest.find(id);
                    EXPECT_LE(change, allowed == honest.end() ? 0 : allowed->second)
                        << hostile.name << ' ' << hostile.body.Dump() << ", goods " << id;
                }
                Restore();
            }
        }
    }
    EXPECT_EQ(ToJson(server.LoadBystander()), bystander);
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(HostileRequestsTest, WhatIsFreeHasAnEnd) {
    // More than the adverts that may be watched in a day.
    constexpr int kTries = 12;
    const auto isFree = [](const Wealth& changes) {
        return !changes.empty() && std::ranges::none_of(changes, [](const auto& entry) { return entry.second < 0; });
    };
    int claims = 0;
    for (const Wire::Message& sound : ReadSamples()) {
        // Nothing is restored between the tries, so that daily limits and claimed flags can take
        // effect.
        int gifts = 0;
        while (gifts < kTries && isFree(Send(sound))) ++gifts;
        EXPECT_LT(gifts, kTries) << sound.name;
        claims += gifts > 0;
        Restore();
    }
    // Without this the test would also pass if the server refused everything.
    EXPECT_GE(claims, 8);
    EXPECT_THAT(errors, IsEmpty());
}

}  // namespace
}  // namespace selvarn::server
