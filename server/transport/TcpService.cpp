#include "server/transport/TcpService.h"

#include <algorithm>
#include <array>
#include <future>
#include <set>
#include <thread>
#include <utility>

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/packaged_task.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/write.hpp>

#include "client/net/KNetName.h"
#include "client/net/wire/Wire.h"
#include "engine/base/Log.h"
#include "engine/platform/TcpClient.h"
#include "server/Dispatcher.h"
#include "server/ServerOptions.h"

namespace selvarn::server {
namespace {

namespace asio = boost::asio;
using asio::ip::tcp;
using Code = boost::system::error_code;

constexpr std::size_t kReadSize = 16 << 10;
/// A client that leaves this much unread is cut off.
constexpr std::size_t kMaxBacklog = 4 << 20;
constexpr std::chrono::milliseconds kAcceptRetryDelay(100);

}  // namespace

/// Everything that the connections share. After `Start`, only the service's thread touches it.
class TcpService::Hub {
public:
    Hub(int port, std::string frameSalt, Dispatcher& dispatcher);
    ~Hub();

    void Accept();
    /// A copy, because a session that closes leaves the set.
    std::vector<std::shared_ptr<Session>> ListSessions() const { return {sessions.begin(), sessions.end()}; }

    const std::string frameSalt;
    Dispatcher& dispatcher;
    asio::io_context context;
    tcp::acceptor acceptor{context};
    asio::steady_timer acceptRetry{context};
    int port = 0;
    std::set<std::shared_ptr<Session>> sessions;
    std::thread thread;
};

class TcpService::Session : public std::enable_shared_from_this<Session> {
public:
    Session(Hub& hub, tcp::socket socket) : hub(hub), socket(std::move(socket)) {}

    const std::optional<AccountId>& GetAccount() const { return account; }

    bool IsEvenWith(const TcpTraffic& client) const {
        Code ignored;
        return !leaving && socket.remote_endpoint(ignored).port() == client.localPort &&
               bytesReceived == client.bytesSent && bytesSent == client.bytesReceived;
    }

    void Read() {
        socket.async_read_some(asio::buffer(buffer), [self = shared_from_this()](Code failure, std::size_t count) {
            if (!self->socket.is_open()) return;
            failure ? self->OnEnded() : self->OnReceived({self->buffer.data(), count});
        });
    }

    void Send(std::string_view frames) {
        if (waiting.size() > kMaxBacklog) return Reject("it does not read its answers");
        waiting += frames;
        bytesSent += frames.size();
        Write();
    }

    void Close() {
        Code ignored;
        socket.close(ignored);
        hub.sessions.erase(shared_from_this());
    }

private:
    void OnReceived(std::string_view bytes) {
        bytesReceived += bytes.size();
        cutter.Append(bytes);
        try {
            for (auto payload = cutter.Next(); payload && socket.is_open() && !leaving; payload = cutter.Next()) {
                Handle(Wire::DecodeRequest(*payload, hub.frameSalt));
            }
        } catch (const std::exception& error) {
            return Reject(error.what());
        }
        if (!leaving) Read();
    }

    void OnEnded() {
        if (cutter.GetPendingSize() > 0) Log::Warning("server: a connection ended in the middle of a frame");
        Leave();
    }

    void Handle(const Wire::Message& message) {
        const Outcome outcome = hub.dispatcher.Handle(message, account);
        if (outcome.account && outcome.account != account) {
            for (const auto& other : hub.ListSessions()) {
                if (other->account == outcome.account) other->Displace();
            }
        }
        account = outcome.account;
        Send(outcome.frames);
    }

    /// The account has logged in on another connection.
    void Displace() {
        Send(Wire::EncodeReply({KNetName::CallBack::LogoutRes, Json::Object({{"ExitGame", true}})}));
        Leave();
    }

    /// Handles nothing more, and closes once everything is sent.
    void Leave() {
        account.reset();
        leaving = true;
        Write();
    }

    void Reject(std::string_view reason) {
        Log::Warning("server: closing a connection: {}", reason);
        Close();
    }

    void Write() {
        if (!sending.empty()) return;
        if (waiting.empty()) return leaving ? Close() : void();
        sending.swap(waiting);
        asio::async_write(socket, asio::buffer(sending), [self = shared_from_this()](Code failure, std::size_t) {
            self->sending.clear();
            failure ? self->Close() : self->Write();
        });
    }

    Hub& hub;
    tcp::socket socket;
    std::array<char, kReadSize> buffer{};
    Wire::FrameCutter cutter;
    std::string sending;
    std::string waiting;
    std::optional<AccountId> account;
    bool leaving = false;
    std::uint64_t bytesReceived = 0;
    std::uint64_t bytesSent = 0;
};

TcpService::Hub::Hub(int wantedPort, std::string frameSalt, Dispatcher& dispatcher)
    : frameSalt(std::move(frameSalt)), dispatcher(dispatcher) {
    try {
        acceptor = tcp::acceptor(context, tcp::endpoint(asio::ip::make_address(kHost), wantedPort));
    } catch (const boost::system::system_error& error) {
        throw Error("cannot listen on the game port {}: {}", wantedPort, error.code().message());
    }
    port = acceptor.local_endpoint().port();
}

TcpService::Hub::~Hub() {
    context.stop();
    if (thread.joinable()) thread.join();
}

void TcpService::Hub::Accept() {
    acceptor.async_accept([this](Code failure, tcp::socket socket) {
        if (failure) {
            Log::Warning("server: cannot accept a connection: {}", failure.message());
            acceptRetry.expires_after(kAcceptRetryDelay);
            acceptRetry.async_wait([this](Code) { Accept(); });
            return;
        }
        socket.set_option(tcp::no_delay(true), failure);
        const auto session = std::make_shared<Session>(*this, std::move(socket));
        sessions.insert(session);
        session->Read();
        Accept();
    });
}

TcpService::TcpService(int port, std::string frameSalt, Dispatcher& dispatcher)
    : hub(std::make_unique<Hub>(port, std::move(frameSalt), dispatcher)) {}

TcpService::~TcpService() = default;

int TcpService::GetPort() const { return hub->port; }

void TcpService::Start() {
    hub->Accept();
    hub->thread = std::thread([&context = hub->context] { context.run(); });
}

void TcpService::Broadcast(std::string frame) {
    asio::post(hub->context, [&hub = *hub, frame = std::move(frame)] {
        for (const auto& session : hub.ListSessions()) {
            if (session->GetAccount()) session->Send(frame);
        }
    });
}

void TcpService::Push(Outcome pushes) {
    asio::post(hub->context, [&hub = *hub, pushes = std::move(pushes)] {
        for (const auto& session : hub.ListSessions()) {
            if (pushes.account && session->GetAccount() == pushes.account) session->Send(pushes.frames);
        }
    });
}

bool TcpService::IsEvenWith(const TcpTraffic& client) {
    std::packaged_task<bool()> ask([&] {
        return std::ranges::any_of(hub->sessions, [&](const auto& session) { return session->IsEvenWith(client); });
    });
    return asio::post(hub->context, std::move(ask)).get();
}

void TcpService::DropConnections() {
    asio::post(hub->context, [&hub = *hub] {
        for (const auto& session : hub.ListSessions()) session->Close();
    });
}

}  // namespace selvarn::server
