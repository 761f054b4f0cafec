#pragma once

#include <filesystem>
#include <functional>
#include <mutex>
#include <optional>
#include <string>

#include "server/Routes.h"
#include "server/storage/Database.h"

namespace selvarn::Wire {
struct Message;
}

namespace selvarn::server {

struct HttpAnswer {
    int status = 200;
    std::string body;
    /// When set, it is sent in place of the body, straight from the disk.
    std::filesystem::path file;
};

/// Runs the handlers: one at a time, whichever thread brings the request, and each in a transaction of its own.
/// Whatever a handler does, the sender gets an answer.
class Dispatcher {
public:
    /// The options must outlive it.
    explicit Dispatcher(const ServerOptions& options);

    /// `account` is the one that the sender's connection stands for.
    Outcome Handle(const Wire::Message& message, std::optional<AccountId> account);
    /// Goes on with a message whose slow work is done.
    Outcome Continue(const Wire::Message& message, std::optional<AccountId> account, const Handler& handler);
    /// `target` is the path as it was sent, still percent-encoded.
    HttpAnswer HandleGet(const std::string& target);

    /// Runs something as a handler would be run, and commits it unless it throws. What calls `ActFor` must come between
    /// two requests of the game connections.
    void Transact(const std::function<void(const Context&)>& work);

    // What handlers need of the game connections. All are set before the first request.

    /// Runs an HTTP handler between two requests of those: a push that overtook a login, or fell behind it, would count
    /// twice.
    std::function<void(const std::function<void()>&)> runBetweenRequests;
    /// Takes what a handler has sent to another than its sender.
    std::function<void(const Outcome&)> push;
    /// Whether the account has a game connection.
    std::function<bool(AccountId)> isPlaying;

private:
    Outcome Fail(const Wire::Message& message, std::optional<AccountId> account, std::string_view text) const;
    void RunRoute(const Wire::Message& message, Request& request);
    HttpAnswer RunHttpHandler(const std::string& target);
    HttpAnswer RunRoute(const Routes::HttpHandler& handler, std::vector<std::string> arguments);

    const ServerOptions& options;
    const Content content;
    std::mutex mutex;
    Database database;
    Accounts accounts;
    const std::string drawSecret;
    Routes routes;
};

}  // namespace selvarn::server
