// What the server's handlers make of a player's requests, a line each.

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "tests/fuzz/Fuzz.h"
#include "tests/server/AttackedServer.h"

namespace selvarn::server {

SELVARN_FUZZ(input) {
    Log::SetConsoleLevel(LogLevel::Error);
    // The server outlives the input, so Restore has to undo what the lines did before the next
    // input comes. The bystander is recorded once, before any request is sent, and an error in the
    // log ends the run through the observer.
    static AttackedServer server;
    static const Json bystander = ToJson(server.LoadBystander());
    static const Log::Observer observer([](LogLevel level, std::string_view) {
        Insist(level != LogLevel::Error, "a handler fails only by a refusal");
    });

    for (const std::string_view line : SplitViews(input, "\n")) server.Send(AttackedServer::ReadLine(line));
    Insist(server.LoadAttacker().Diamond >= 0, "nobody owes anything");
    Insist(ToJson(server.LoadBystander()) == bystander, "nobody else's record changes");
    server.Restore();
}

}  // namespace selvarn::server
