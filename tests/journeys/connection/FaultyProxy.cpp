/*
 * Passes bytes between the game's client and its server over two real connections, and can spoil a
 * message on the way. The driver calls `Carry`, which first matches the link to the client's
 * current connection, then collects the requests and works off one queue of parcels from the
 * front. A request goes through `Ask`, whose replies return to the head of the same queue. Byte
 * counts on both sides tell when a transfer is complete.
 */
#include "tests/journeys/connection/FaultyProxy.h"

#include <chrono>
#include <thread>

#include "client/core/settings/AppSettings.h"
#include "client/net/KNetMng.h"
#include "server/Routes.h"
#include "server/TemporaryServer.h"
#include "tools/driver/Driver.h"

namespace selvarn {
namespace {

constexpr std::chrono::seconds kPatience(60);
constexpr std::chrono::microseconds kPoll(100);

TcpTraffic ClientTraffic() { return KNetMng::Instance().GetTraffic(); }

// Blocks the calling thread, so no frame is played meanwhile, and the condition must be able to
// come true without one. The limit is 60 seconds of real time.
void Await(std::string_view what, const std::function<bool()>& condition) {
    const auto deadline = std::chrono::steady_clock::now() + kPatience;
    while (!condition()) {
        if (std::chrono::steady_clock::now() > deadline) throw Error("the proxy waits in vain for {}", what);
        std::this_thread::sleep_for(kPoll);
    }
}

}  // namespace

// `socket` is declared before `traffic`, so the port is read from the member after the move, not
// from the parameter that has been moved from.
FaultyProxy::Side::Side(RawSocket opened)
    : socket(std::move(opened)), traffic{TcpTraffic::State::Open, socket.GetPort()} {}

void FaultyProxy::Side::Send(std::string_view bytes) {
    socket.Send(bytes);
    traffic.bytesSent += bytes.size();
}

void FaultyProxy::Side::Receive() {
    const std::string bytes = socket.Receive();
    // Callers ask only when bytes are due, going by the client's count of bytes sent or by
    // `CanReceive`.
    if (bytes.empty()) throw Error("a peer has closed the proxy's connection");
    traffic.bytesReceived += bytes.size();
    cutter.Append(bytes);
}

server::ServerOptions FaultyProxy::GetServerOptions() const {
    return {.addRoutes = [port = listener.GetPort()](server::Routes& routes) {
        // The server's own handler is copied before this one is registered, and still builds the
        // list; only the ports in it are changed.
        routes.OnGet("getServerList", [port, listServers = *routes.FindGet("getServerList")](server::HttpCall& call) {
            Json list = listServers(call);
            for (Json& entry : list.Find("serverList")->GetElements()) entry.Set("TcpPort", std::to_string(port));
            return list;
        });
    }};
}

void FaultyProxy::Attach(Driver& attached) {
    driver = &attached;
    driver->SetCarrier([this] { Carry(); });
}

void FaultyProxy::Cut() {
    // Takes up a connection that the client has just opened. Left at the listener, it would not be
    // cut, and the wait below would be in vain.
    FollowClient();
    link.reset();
    Await("the client to notice the cut", [] { return ClientTraffic().state == TcpTraffic::State::Ended; });
}

void FaultyProxy::CutAt(const std::string& message) {
    plan = [this, message](const std::string& name) {
        if (name != message) return eFault::None;
        // Clearing the plan destroys this very function, so nothing that it has captured may be
        // used from here on.
        plan = {};
        return eFault::Cut;
    };
}

void FaultyProxy::Carry() {
    FollowClient();
    if (link) CollectRequests();
    while (link && !link->parcels.empty()) {
        // A waiting parcel holds up all behind it and counts down by one a call: with 1 left, it
        // passes on the next call.
        if (int& frames = link->parcels.front().framesToWait; frames > 0) {
            --frames;
            return;
        }
        Parcel parcel = std::move(link->parcels.front());
        link->parcels.pop_front();
        // The name is taken out before the plan is asked, so what `Befall` puts back passes
        // without a second question.
        if (const std::string name = std::exchange(parcel.name, {}); plan && !name.empty()) {
            Befall(std::move(parcel), plan(name));
        } else {
            Deliver(parcel);
        }
    }
}

void FaultyProxy::FollowClient() {
    Await("the client to connect", [] { return ClientTraffic().state != TcpTraffic::State::Connecting; });
    const TcpTraffic client = ClientTraffic();
    const bool isOpen = client.state == TcpTraffic::State::Open;
    // Another local port means that the client has reconnected since the last call, so the old
    // link goes although the client is open.
    if (link && (!isOpen || client.localPort != link->clientPort)) link.reset();
    if (link || !isOpen) return;
    link.emplace(
        Link{client.localPort, Side(listener.Accept()), Side(RawSocket::Connect(driver->GetServer().GetPort()))});
}

void FaultyProxy::CollectRequests() {
    Side& client = link->client;
    while (client.traffic.bytesReceived < ClientTraffic().bytesSent) client.Receive();
    while (const auto payload = client.cutter.Next()) {
        const std::string name = Wire::DecodeRequest(*payload, AppSettings::Current().frameSalt).name;
        link->parcels.push_back({.isRequest = true, .bytes = Wire::Frame(*payload), .name = name});
    }
}

void FaultyProxy::Befall(Parcel parcel, eFault fault) {
    std::deque<Parcel>& parcels = link->parcels;
    const int pause = Driver::CountFrames(kPauseSeconds);
    const std::size_t half = parcel.bytes.size() / 2;
    switch (fault) {
        case eFault::None:
            break;
        case eFault::Cut:
            // An empty parcel that is no request: it sends nothing and ends the connection.
            parcel = {.isLast = true};
            break;
        case eFault::Tear:
            parcel.bytes.resize(half);
            parcel.isLast = true;
            break;
        case eFault::Mute:
            // The replies are dropped, so the server has acted on requests whose outcome the
            // client never hears.
            if (parcel.isRequest) Ask(parcel.bytes);
            for (const Parcel& later : parcels) {
                if (later.isRequest) Ask(later.bytes);
            }
            parcel = {.isLast = true};
            break;
        case eFault::Stall:
            parcel = {.framesToWait = pause, .isLast = true};
            break;
        case eFault::Delay:
            parcel.framesToWait = pause;
            break;
        case eFault::Split:
            // The pieces are pushed in reverse order. Of 10 bytes, 1 passes at once, 4 after the
            // pause and the last 5 a frame later.
            parcels.push_front({.isRequest = parcel.isRequest, .bytes = parcel.bytes.substr(half), .framesToWait = 1});
            parcels.push_front(
                {.isRequest = parcel.isRequest, .bytes = parcel.bytes.substr(1, half - 1), .framesToWait = pause});
            parcel.bytes.resize(1);
            break;
    }
    parcels.push_front(std::move(parcel));
}

void FaultyProxy::Deliver(const Parcel& parcel) {
    if (parcel.isRequest) {
        const std::deque<Parcel> replies = Ask(parcel.bytes);
        // The replies go ahead of the requests still waiting and keep their names, so the plan is
        // asked about them too.
        link->parcels.insert(link->parcels.begin(), replies.begin(), replies.end());
    } else {
        link->client.Send(parcel.bytes);
        Await("the client to read", [&] { return ClientTraffic().bytesReceived == link->client.traffic.bytesSent; });
    }
    if (parcel.isLast) Cut();
}

std::deque<FaultyProxy::Parcel> FaultyProxy::Ask(std::string_view bytes) {
    Side& server = link->server;
    server.Send(bytes);
    // Reading is part of the condition, so that the proxy's counts include the replies so far each
    // time the server is asked.
    Await("the server to answer", [&] {
        while (server.socket.CanReceive()) server.Receive();
        return driver->GetServer()->IsEvenWith(server.traffic);
    });
    std::deque<Parcel> replies;
    while (const auto payload = server.cutter.Next()) {
        replies.push_back({.bytes = Wire::Frame(*payload), .name = Wire::DecodeReply(*payload).name});
    }
    return replies;
}

}  // namespace selvarn
