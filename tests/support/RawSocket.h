#pragma once

#include <string>
#include <string_view>
#include <utility>

#include <sys/socket.h>

namespace selvarn {

/// One end of a loopback connection, worked by hand: for a peer that stalls, breaks off or talks nonsense.
/// A call that would wait for longer than any healthy peer takes throws instead.
class RawSocket {
public:
    static RawSocket Connect(int port);
    /// Listens on a port that the system chooses. Peers can connect before `Accept` is called: one more than `backlog`,
    /// after whom it doesn't even answer.
    static RawSocket Listen(int backlog = SOMAXCONN);

    RawSocket(RawSocket&& other) noexcept : descriptor(std::exchange(other.descriptor, -1)) {}
    ~RawSocket() { Close(); }

    int GetPort() const;
    RawSocket Accept();

    void Send(std::string_view bytes);
    /// Whatever has arrived, after waiting for the first byte; empty once the peer has closed.
    std::string Receive();
    /// Whether `Receive` would return at once.
    bool CanReceive() const;

    void Close();
    /// Closes so abruptly that the peer's read fails.
    void Reset();

private:
    explicit RawSocket(int descriptor);

    int descriptor;
};

}  // namespace selvarn
