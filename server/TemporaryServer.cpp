/*
 * Wraps a server in options fit for tests and records what it is asked. The server is the last
 * member and so is destroyed first, while the record, its mutex and the folder still exist.
 */
#include "server/TemporaryServer.h"

#include <utility>

namespace selvarn::server {
namespace {

constexpr int kCheapPasswordCost = 4;

}  // namespace

TemporaryServer::TemporaryServer(ServerOptions chosen) : options(std::move(chosen)) {
    options.port = 0;
    options.httpPort = 0;
    options.dataFolder = folder.GetPath();
    options.passwordCost = kCheapPasswordCost;
    options.drawSecret = "the same in every test";
    // Called on the server's threads while a test may be taking the record, hence the mutex.
    options.onRequest = [this](const Wire::Message& message) {
        const std::scoped_lock lock(mutex);
        requests.push_back(message);
    };
    options.onHttpRequest = [this](const std::string& path) {
        const std::scoped_lock lock(mutex);
        httpPaths.push_back(path);
    };
    Start();
}

std::string TemporaryServer::GetHttpUrl() const { return fmt::format("http://{}:{}/", kHost, options.httpPort); }

Server* TemporaryServer::operator->() const {
    if (!server) throw Error("the server is stopped");
    return server.get();
}

void TemporaryServer::Stop() { server.reset(); }

void TemporaryServer::Start() {
    if (server) return;
    server = std::make_unique<Server>(options);
    // Keeps the ports for a restart: 0 may become 50123, and the next `Start` then asks for 50123
    // again.
    options = server->GetOptions();
}

std::vector<Wire::Message> TemporaryServer::TakeRequests() {
    const std::scoped_lock lock(mutex);
    return std::exchange(requests, {});
}

std::vector<std::string> TemporaryServer::TakeHttpPaths() {
    const std::scoped_lock lock(mutex);
    return std::exchange(httpPaths, {});
}

}  // namespace selvarn::server
