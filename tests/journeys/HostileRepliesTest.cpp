// What a faulty server may send: the game logs it and goes on.

#include <random>

#include "client/core/settings/AppSettings.h"
#include "client/net/KNetMng.h"
#include "client/net/wire/Wire.h"
#include "engine/base/Strings.h"
#include "engine/platform/Files.h"
#include "tests/journeys/PlayTest.h"
#include "tests/support/TestLog.h"

namespace selvarn {
namespace {

/// Every message that reaches the client while it exists.
class Listener {
public:
    // With this setting on, the messages are written to the log, which is where the observer below
    // picks them up.
    Listener() { AppSettings::Current().DelogNetInfo = true; }
    ~Listener() { AppSettings::Current().DelogNetInfo = false; }

    std::vector<Wire::Message> replies;

private:
    // Log lines that are not JSON are passed over, and the ending "Res" keeps requests out. The
    // observer is declared after the list it fills, so it is gone before the list is.
    Log::Observer observer{[this](LogLevel, std::string_view text) {
        if (!text.starts_with('{')) return;
        if (auto message = Wire::ReadMessage(text); message && message->name.ends_with("Res")) {
            replies.push_back(*std::move(message));
        }
    }};
};

/// Replaces one of its values, at any depth.
void Damage(Json& body, std::mt19937& dice) {
    // Three times in four it goes one level down, if there is anything below, and otherwise
    // replaces the value at hand. In {"a":{"b":1}} the whole is replaced with a chance of 4/16, a
    // with 3/16 and b with 9/16.
    static const Json values[] = {nullptr, "x", -1, 0, 2'000'000'000, 0.5, Json::Object(), Json::Parse("[]")};
    const auto pick = [&dice](auto& from) -> auto& { return from[dice() % std::size(from)]; };
    if (dice() % 4 != 0) {
        if (body.IsObject() && !body.GetMembers().empty()) return Damage(pick(body.GetMembers()).value, dice);
        if (body.IsArray() && !body.GetElements().empty()) return Damage(pick(body.GetElements()), dice);
    }
    body = pick(values);
}

class HostileRepliesTest : public PlayTest, public testing::WithParamInterface<const char*> {
protected:
    /// A frame during which errors may be logged.
    void Bear() {
        // The driver turns a logged error into an exception, which is swallowed here so that the
        // remaining messages still get their turn.
        try {
            driver.StepFrame();
        } catch (const Error&) {
        }
    }

    std::vector<Wire::Message> CollectReplies() {
        const Listener listener;
        for (const auto& file : std::filesystem::directory_iterator(REQUEST_SAMPLES)) {
            for (const std::string& line : Split(ReadFile(file), "\n")) {
                // A sample line is a request's name, a blank and its JSON body. Lines without a
                // blank, and requests whose names start with Log, are not sent.
                const std::size_t blank = line.find(' ');
                if (blank == line.npos || line.starts_with("Log")) continue;
                KNetMng::Instance().RequireInfo(line.substr(0, blank), Json::Parse(line.substr(blank)), false);
                Bear();
            }
        }
        // One more frame, for answers that are still on their way after the last request.
        Bear();
        return listener.replies;
    }
};

TEST_P(HostileRepliesTest, LeaveTheGamePlayable) {
    Run("login");
    const std::vector<Wire::Message> replies = CollectReplies();
    // Without enough replies to damage, the test would pass and prove nothing.
    ASSERT_GT(replies.size(), 50);
    // The samples have changed the state of the game, so it starts afresh before the screen under
    // test is opened.
    Run("restart\n login");
    Run(GetParam());

    std::mt19937 dice(7);
    for (int round = 0; round < 5; ++round) {
        // The reply is copied, so each round damages an intact one and the damage does not add up.
        for (Wire::Message reply : replies) {
            Damage(reply.body, dice);
            driver.GetServer()->Broadcast(reply.name, reply.body);
            Bear();
        }
    }
    // At least one reply must have been noticed as faulty.
    EXPECT_TRUE(TestLog::TakeError("expected"));
    EXPECT_TRUE(TestLog::TakeError("")) << "none of them is more than a line in the log";
    Run("restart\n login\n expect-shown MainMenuUICtr");
}

INSTANTIATE_TEST_SUITE_P(On, HostileRepliesTest,
                         testing::Values("tap btnHero\n wait AllHeroUICtr", "open ShopUICtr", "open EventUICtr",
                                         "dream 1", "dream 1\n meet Fighting\n wait BtnEndRound", "machine"));

}  // namespace
}  // namespace selvarn
