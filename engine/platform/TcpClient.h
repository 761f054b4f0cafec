#pragma once

#include <chrono>
#include <cstdint>
#include <memory>
#include <string_view>
#include <system_error>
#include <vector>

#include "engine/platform/Network.h"

namespace selvarn {

/// How far a connection has got, for those who step frames faster than any network answers. It counts only what the
/// listener has been told.
struct TcpTraffic {
    enum class State { Connecting, Open, Ended };

    State state = State::Ended;
    /// The port of this end, by which the other knows it.
    int localPort = 0;
    std::uint64_t bytesSent = 0;
    std::uint64_t bytesReceived = 0;
};

/// One TCP connection, from the attempt to connect until this object goes. It reads on a thread of its own. Either ends
/// when the network has been silent for `longestSilence`.
class TcpClient {
public:
    /// Called on the connection's thread, one call at a time, and never again once the client's destructor has
    /// returned. Whoever destroys the client therefore must not hold a lock that the listener takes.
    class Listener {
    public:
        /// The attempt has ended. Unless it failed, reading begins.
        virtual void OnConnected(std::error_code failure) = 0;
        /// False takes nothing more, which ends the connection.
        virtual bool OnReceived(std::string_view bytes) = 0;
        /// Reading has ended for good; without a failure when the other side closed the connection in order.
        virtual void OnClosed(std::error_code failure) = 0;

    protected:
        ~Listener() = default;
    };

    /// Starts to try the addresses in order. Throws when there is none, or the port is no port.
    TcpClient(const std::vector<IpAddress>& addresses, int port, Listener& listener,
              std::chrono::milliseconds longestSilence = kLongestSilence);
    ~TcpClient();

    /// Whether the attempt has succeeded, and reading has not ended since.
    bool IsConnected() const;
    TcpTraffic GetTraffic() const;

    /// Waits until the system has taken all the bytes. Throws `std::system_error` when the connection is not up, or
    /// when the other side takes nothing for seconds, which also ends the connection.
    void Send(std::string_view bytes);

    /// Ends the connection in both directions, without a further call of the listener. Returns what went wrong.
    std::error_code Close();

private:
    class Connection;

    std::unique_ptr<Connection> connection;
};

}  // namespace selvarn
