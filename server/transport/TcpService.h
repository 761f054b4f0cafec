#pragma once

#include <functional>
#include <memory>
#include <string>

#include "server/storage/Accounts.h"

namespace selvarn {
struct TcpTraffic;
}

namespace selvarn::server {

class Dispatcher;
struct Outcome;

/// The game port: it cuts and checks each client's frames and knows whom each connection stands for.
/// One thread of its own serves all connections, and has helpers for slow work.
class TcpService {
public:
    /// Takes the port, or throws. Port 0 lets the system choose.
    TcpService(int port, std::string frameSalt, Dispatcher& dispatcher);
    ~TcpService();

    int GetPort() const;
    /// Begins to answer.
    void Start();

    /// Sends a frame to everyone who is logged in.
    void Broadcast(std::string frame);

    /// Does this on the service's thread, between two requests, and returns once it is done. So a login comes wholly
    /// before or after it. An exception reaches the caller.
    void RunBetweenRequests(const std::function<void()>& work);
    // Only for such work.
    /// Sends the frames to the connection of their account, if it has one.
    void Push(const Outcome& pushes);
    /// Whether the account is logged in on a connection.
    bool IsPlaying(AccountId account) const;

    /// Closes every connection, and goes on listening.
    void DropConnections();

    /// Whether it has handled all that this client has sent, and the client has received all that it was sent.
    bool IsEvenWith(const TcpTraffic& client);

private:
    class Hub;
    class Session;

    std::unique_ptr<Hub> hub;
};

}  // namespace selvarn::server
