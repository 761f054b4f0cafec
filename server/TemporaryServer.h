#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "client/net/wire/Wire.h"
#include "engine/platform/Files.h"
#include "server/Server.h"

namespace selvarn::server {

/// A running server for one test or one run of the driver: ports that the system chooses, a database that goes with it,
/// cheap password hashes, and a record of what it was asked.
///
///     TemporaryServer server({.updateFolder = folder});
///     Http::Fetch(server.GetHttpUrl() + "getServerList");
class TemporaryServer {
public:
    /// The ports, the data folder, the password cost, the secret of the draws and the two observers of the options are
    /// replaced.
    explicit TemporaryServer(ServerOptions options = {});

    int GetPort() const { return options.port; }
    int GetHttpPort() const { return options.httpPort; }
    /// Ends in "/".
    std::string GetHttpUrl() const;
    const std::filesystem::path& GetDataFolder() const { return folder.GetPath(); }

    /// The server itself; throws while it is stopped.
    Server* operator->() const;

    /// Takes the server down, and brings it up again on the same ports with the same accounts.
    void Stop();
    void Start();
    bool IsRunning() const { return server != nullptr; }

    /// The messages and the HTTP paths that have arrived since the last call, oldest first.
    std::vector<Wire::Message> TakeRequests();
    std::vector<std::string> TakeHttpPaths();

private:
    TemporaryFolder folder;
    ServerOptions options;
    std::mutex mutex;
    std::vector<Wire::Message> requests;
    std::vector<std::string> httpPaths;
    std::unique_ptr<Server> server;
};

}  // namespace selvarn::server
