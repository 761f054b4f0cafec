#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/net/wire/Wire.h"
#include "server/TemporaryServer.h"
#include "tests/support/RawSocket.h"

namespace selvarn::server {

/// The least client that can talk to the server: it sends a request and waits for what comes.
class GameClient {
public:
    explicit GameClient(int port) : socket(RawSocket::Connect(port)) {}
    explicit GameClient(const TemporaryServer& server) : GameClient(server.GetPort()) {}

    void Send(const std::string& name, const Json& body = {});
    /// The next message; one without a name once the server has closed the connection.
    Wire::Message Receive();
    /// Sends, and returns the first message that follows.
    Wire::Message Ask(const std::string& name, const Json& body = {});
    /// Sends, and returns the reply of that name, or the refusal. What came before it is in `pushes`.
    Wire::Message Ask(const std::string& name, const Json& body, std::string_view reply);

    Wire::Message LogIn(const std::string& account, const std::string& password = "open sesame");
    /// Logs a new account in and gives it a role.
    void Join(const std::string& account);

    RawSocket socket;
    /// Names.
    std::vector<std::string> pushes;

private:
    Wire::FrameCutter cutter;
};

}  // namespace selvarn::server
