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
    /// `target` is the path as it was sent, still percent-encoded.
    HttpAnswer HandleGet(const std::string& target);

    /// Runs something as a handler would be run, and commits it unless it throws.
    void Transact(const std::function<void(const Context&)>& work);

    /// Takes the pushes of an HTTP handler, on its thread. Set before the first request.
    std::function<void(Outcome)> push;

private:
    Outcome RunHandler(const Wire::Message& message, std::optional<AccountId> account);
    HttpAnswer RunHttpHandler(const std::string& target);

    const ServerOptions& options;
    const Content content;
    std::mutex mutex;
    Database database;
    Accounts accounts;
    Routes routes;
};

}  // namespace selvarn::server
