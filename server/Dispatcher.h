#pragma once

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

    /// Runs something as a handler would be run, and commits it unless it throws.
    void Transact(const std::function<void(const Context&)>& work);

    // Called on the thread of an HTTP handler. Both are set before the first request.

    /// Takes the handler's pushes.
    std::function<void(Outcome)> push;
    /// Whether the account has a game connection.
    std::function<bool(AccountId)> isPlaying;

private:
    Outcome Fail(const Wire::Message& message, std::optional<AccountId> account, std::string_view text) const;
    void RunRoute(const Wire::Message& message, Request& request);
    HttpAnswer RunHttpHandler(const std::string& target);

    const ServerOptions& options;
    const Content content;
    std::mutex mutex;
    Database database;
    Accounts accounts;
    Routes routes;
};

}  // namespace selvarn::server
