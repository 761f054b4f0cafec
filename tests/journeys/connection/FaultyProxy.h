#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>

#include "client/net/wire/Wire.h"
#include "engine/base/Enum.h"
#include "engine/platform/TcpClient.h"
#include "server/ServerOptions.h"
#include "tests/support/RawSocket.h"

namespace selvarn {

class Driver;

/// What can befall a message, in either direction.
///
///     Cut     the connection ends just before it
///     Tear    the connection ends in the middle of it
///     Mute    nothing more reaches the client, but the server still gets the requests that are under way
///     Stall   nothing passes for some seconds, in which the client may send more, and then the connection ends
///     Delay   it and all behind it arrive some seconds late
///     Split   its first byte arrives at once, and the rest in two pieces some seconds later
SELVARN_ENUM(eFault, None, Cut, Tear, Mute, Stall, Delay, Split);

/// Stands between the driver's game and its server, on real sockets, and does to each message what `plan` says.
/// It has no thread: it moves messages between frames, each request followed by its replies, so a test always takes
/// the same course.
class FaultyProxy {
public:
    /// How long a stall or a delay lasts: longer than the wait overlay takes to show its spinner.
    static constexpr float kPauseSeconds = 3;

    /// For the driver's server, whose list then names this proxy.
    server::ServerOptions GetServerOptions() const;
    /// Before the login. The driver must not be stepped once the proxy is gone.
    void Attach(Driver& driver);

    /// Ends the connection, if there is one, and loses what is under way.
    void Cut();
    /// Plans to do so just before the next message of that name, and to let all others pass.
    void CutAt(const std::string& message);
    /// Whether there is a connection, with nothing under way on it.
    bool IsQuiet() const { return link && link->parcels.empty(); }

    /// Asked once for each message, by its name.
    std::function<eFault(const std::string&)> plan;

private:
    struct Parcel {
        bool isRequest = false;
        std::string bytes;
        /// Empty once the plan has been asked.
        std::string name;
        int framesToWait = 0;
        /// The connection ends after these bytes.
        bool isLast = false;
    };

    /// One of the proxy's two sockets.
    struct Side {
        explicit Side(RawSocket opened);
        void Send(std::string_view bytes);
        void Receive();

        RawSocket socket;
        TcpTraffic traffic;
        Wire::FrameCutter cutter;
    };

    struct Link {
        int clientPort = 0;
        Side client;
        Side server;
        /// In the order in which they will pass.
        std::deque<Parcel> parcels;
    };

    void Carry();
    /// Takes the client's new connection, or lets go of the one that it has left.
    void FollowClient();
    void CollectRequests();
    /// Puts back, at the head of the queue, what the fault leaves of the parcel.
    void Befall(Parcel parcel, eFault fault);
    void Deliver(const Parcel& parcel);
    /// Waits until the server has dealt with those bytes, and gives its answers.
    std::deque<Parcel> Ask(std::string_view bytes);

    RawSocket listener = RawSocket::Listen();
    Driver* driver = nullptr;
    std::optional<Link> link;
};

}  // namespace selvarn
