#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "server/ServerOptions.h"

namespace selvarn {
class Json;
struct TcpTraffic;
}  // namespace selvarn

namespace selvarn::server {

class Ledger;
class Request;
struct Player;

/// The local stand-in for the game server, the web service and the update server. It answers on threads of its own for
/// as long as it exists, and shares nothing with a client in the same process but the log.
class Server {
public:
    /// Throws when a port is taken or the database cannot be opened.
    explicit Server(ServerOptions options);
    ~Server();

    /// With the ports that it really got.
    const ServerOptions& GetOptions() const { return options; }

    /// Pushes a message to everyone who is logged in.
    void Broadcast(std::string_view name, const Json& body);
    /// Closes every game connection, as a failing network would.
    void DropConnections();
    /// Whether nothing is under way between it and that client, in either direction.
    bool IsEvenWith(const TcpTraffic& client);
    /// A copy of a stored record. This and the next ones throw when there is no such account.
    Player GetPlayer(const std::string& loginName);
    /// Changes a stored record, without telling its player.
    void EditPlayer(const std::string& loginName, const std::function<void(Player&)>& edit);
    /// The same, with a ledger for what has to be granted by the rules.
    void EditPlayer(const std::string& loginName, const std::function<void(Player&, Ledger&)>& edit);
    /// Does what a request of that player would do, unasked: his client, if it is connected, gets all that is sent.
    ///
    ///     server.ActFor("lin", [](Request& request) { Ledger(request).Award({{kGoldLeaves, 100}}); });
    void ActFor(const std::string& loginName, const std::function<void(Request&)>& act);

private:
    struct Parts;

    ServerOptions options;
    std::unique_ptr<Parts> parts;
};

}  // namespace selvarn::server
