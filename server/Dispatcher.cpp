/*
 * Takes game messages and GETs from the transports, finds the handler among the routes, and runs
 * it under one mutex in one database transaction. Both paths meet in `Transact`, which builds the
 * context, commits, unlocks and then hands out the pushes. What a handler throws undoes its
 * transaction and becomes an answer: a warning message for the game, a status for HTTP. A GET that
 * no route takes is looked up among the update files, without a transaction.
 */
#include "server/Dispatcher.h"

#include <ctime>

#include "client/net/KNetName.h"
#include "client/net/wire/Wire.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/platform/Encoding.h"
#include "server/ServerOptions.h"
#include "server/UpdateFiles.h"
#include "server/features/Features.h"
#include "server/rules/Dice.h"

namespace selvarn::server {
namespace {

constexpr const char* kDatabaseFile = "selvarn.db";
/// The client waits for some answer to every request. No client handles this one, but like any message it takes the
/// wait overlay down.
constexpr const char* kAcknowledgement = "AckRes";

std::filesystem::path GetContentFolder(const ServerOptions& options) {
    return options.contentFolder.empty() ? Content::GetBuiltFolder() : options.contentFolder;
}

/// Cut before they are decoded, so that an encoded "/" stays inside its segment.
std::vector<std::string> PathSegments(std::string_view target) {
    if (!target.starts_with('/')) throw Refusal("the path does not begin with a slash");
    std::vector<std::string> segments;
    try {
        // The query is dropped first: "/word/7/a%2Fb?x=1" gives "word", "7" and "a/b".
        for (const std::string_view segment : SplitViews(target.substr(0, target.find('?')).substr(1), "/")) {
            segments.push_back(PercentDecode(segment));
        }
    } catch (const Error& error) {
        // Broken encoding is the sender's mistake, so it becomes a 400 and not a 500.
        throw Refusal(error.what());
    }
    return segments;
}

/// Turns what it throws into the status that says so.
HttpAnswer Attempt(const std::function<HttpAnswer()>& work) {
    try {
        return work();
    } catch (const Refusal& refusal) {
        return {400, refusal.what()};
    } catch (const std::exception& error) {
        Log::Error("server: a GET failed: {}", error.what());
        return {500, "the server failed"};
    }
}

}  // namespace

// Members are set up in the header's order, so the database is there before the accounts and the
// secret that need it. The options are kept by reference: ports that the server fills in later
// reach the handlers too.
Dispatcher::Dispatcher(const ServerOptions& options)
    : options(options),
      content(GetContentFolder(options)),
      database(options.dataFolder / kDatabaseFile),
      accounts(database),
      drawSecret(options.drawSecret.empty() ? LoadDrawSecret(database) : options.drawSecret) {
    AddFeatureRoutes(routes);
    if (options.addRoutes) options.addRoutes(routes);
}

Outcome Dispatcher::Handle(const Wire::Message& message, std::optional<AccountId> account) {
    return Continue(message, account, [&](Request& request) { RunRoute(message, request); });
}

Outcome Dispatcher::Continue(const Wire::Message& message, std::optional<AccountId> account, const Handler& handler) {
    try {
        Outcome outcome;
        Transact([&](const Context& context) {
            Request request(context, message.body, account);
            handler(request);
            // Finishing saves the player, so it belongs inside the transaction: a record refused
            // as too large takes back all that the handler did.
            outcome = request.Finish();
        });
        // This also answers a message that has no handler. Slow work gets its answer later, when
        // its result comes back through `Continue`.
        if (outcome.frames.empty() && !outcome.slowWork)
            outcome.frames = Wire::EncodeReply({kAcknowledgement, Json::Object()});
        return outcome;
    } catch (const Refusal& refusal) {
        Log::Info("server: refused {}: {}", message.name, refusal.what());
        return Fail(message, account, refusal.what());
    } catch (const JsonError& error) {
        Log::Warning("server: malformed {}: {}", message.name, error.what());
        return Fail(message, account, "请求有误");
    } catch (const std::exception& error) {
        Log::Error("server: {} failed: {}", message.name, error.what());
        return Fail(message, account, "服务器出错，请重试");
    }
}

// What the handler had sent is gone with its request, so the warning is the whole answer. The
// account is the one from before the message, so a failed login changes nothing.
Outcome Dispatcher::Fail(const Wire::Message& message, std::optional<AccountId> account, std::string_view text) const {
    return {.frames = Wire::EncodeReply({KNetName::CallBack::WarningRes, Json::Object({{"Msg", text}})}),
            .account = account,
            .endsConnection = routes.IsStep(message.name)};
}

void Dispatcher::RunRoute(const Wire::Message& message, Request& request) {
    // `Continue` does not come through here by itself, so a message with slow work is observed
    // once.
    if (options.onRequest) options.onRequest(message);
    if (const Handler* handler = routes.Find(message.name)) return (*handler)(request);
    Log::Warning("server: no handler for {:.80}", Json(message.name).Dump());
}

HttpAnswer Dispatcher::HandleGet(const std::string& target) {
    return Attempt([&] { return RunHttpHandler(target); });
}

HttpAnswer Dispatcher::RunHttpHandler(const std::string& target) {
    if (options.onHttpRequest) {
        // Released before the handler runs, because its transaction locks the same mutex.
        const std::scoped_lock lock(mutex);
        options.onHttpRequest(target);
    }
    const std::vector<std::string> segments = PathSegments(target);
    if (const Routes::HttpHandler* handler = routes.FindGet(segments.front())) {
        HttpAnswer answer;
        // The answer is captured by reference, so the callback must not return before the work is
        // done. Exceptions are caught inside the work, which may run on another thread.
        runBetweenRequests([&] {
            answer = Attempt([&] { return RunRoute(*handler, {segments.begin() + 1, segments.end()}); });
        });
        return answer;
    }
    // The lookup starts at the segment "AssetBundles": "/x/AssetBundles/p/f" finds
    // "AssetBundles/p/f" in the update folder. Segments before it only matter to a version file,
    // whose address repeats them.
    const std::filesystem::path file = FindUpdateFile(options, segments);
    if (file.empty()) {
        Log::Warning("server: nothing at {:.200}", target);
        return {404, "not found"};
    }
    if (auto text = ReplaceUpdateFile(options, file, segments)) return {.body = *std::move(text)};
    return {.file = file};
}

HttpAnswer Dispatcher::RunRoute(const Routes::HttpHandler& handler, std::vector<std::string> arguments) {
    HttpAnswer answer;
    Transact([&](const Context& context) {
        HttpCall call{context, std::move(arguments), isPlaying};
        answer.body = handler(call).ToText();
    });
    return answer;
}

// The mutex is not recursive, so the work must not come back here. If it throws, the transaction
// is undone while the lock is still held, and the pushes are dropped.
void Dispatcher::Transact(const std::function<void(const Context&)>& work) {
    std::vector<Outcome> pushes;
    std::unique_lock lock(mutex);
    Transaction transaction(database);
    work({options, content.tables, content.start, content.rivals, content.draw, content.events, database, accounts,
          drawSecret, options.clock ? options.clock() : std::time(nullptr), pushes});
    transaction.Commit();
    lock.unlock();
    // After the commit, so that no client hears of a change that was taken back.
    for (const Outcome& sent : pushes) push(sent);
}

}  // namespace selvarn::server
