#include "server/transport/TcpService.h"

#include <algorithm>
#include <array>
#include <future>
#include <mutex>
#include <set>
#include <utility>

#include <boost/asio/packaged_task.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/thread_pool.hpp>
#include <boost/asio/write.hpp>
#include <poll.h>

#include "client/net/KNetName.h"
#include "client/net/wire/Wire.h"
#include "engine/base/Log.h"
#include "engine/platform/TcpClient.h"
#include "server/Dispatcher.h"
#include "server/transport/Listener.h"

namespace selvarn::server {
namespace {

namespace asio = boost::asio;
using Code = boost::system::error_code;

constexpr std::size_t kReadSize = 16 << 10;
/// A client that leaves this much unread is cut off.
constexpr std::size_t kMaxBacklog = 4 << 20;
/// For slow work. A password's hash takes each of them 32 MB.
constexpr std::size_t kHelpers = 4;

}  // namespace

/// Everything that the connections share. After `Start`, only the service's thread touches it.
class TcpService::Hub {
public:
    Hub(int port, std::string frameSalt, Dispatcher& dispatcher)
        : frameSalt(std::move(frameSalt)), dispatcher(dispatcher), listener("game", port) {}
    ~Hub() { listener.Stop(); }

    void Accept(Listener::Socket socket);
    /// A copy, because a session that closes leaves the set.
    std::vector<std::shared_ptr<Session>> ListSessions() const { return {sessions.begin(), sessions.end()}; }

    const std::string frameSalt;
    Dispatcher& dispatcher;
    Listener listener;
    std::set<std::shared_ptr<Session>> sessions;
    asio::thread_pool helpers{kHelpers};
};

class TcpService::Session : public std::enable_shared_from_this<Session> {
public:
    Session(Hub& hub, Listener::Socket socket) : hub(hub), socket(std::move(socket)) {}

    const std::optional<AccountId>& GetAccount() const { return account; }

    bool IsEvenWith(const TcpTraffic& client) const {
        Code ignored;
        return !leaving && isReading && socket.remote_endpoint(ignored).port() == client.localPort &&
               bytesReceived == client.bytesSent && bytesSent == client.bytesReceived;
    }

    void Read() {
        isReading = true;
        socket.async_read_some(asio::buffer(buffer), [self = shared_from_this()](Code failure, std::size_t count) {
            self->isReading = false;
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
        {
            const std::lock_guard lock(closing);
            Code ignored;
            socket.close(ignored);
        }
        account.reset();
        hub.sessions.erase(shared_from_this());
    }

private:
    void OnReceived(std::string_view bytes) {
        bytesReceived += bytes.size();
        cutter.Append(bytes);
        HandleNext();
    }

    /// Reads on once it has handled all that has arrived. A frame waits until the answers to those before it have gone
    /// out: so the others have their turn in between, and a client that doesn't read gets no more to leave unread.
    void HandleNext() {
        if (!socket.is_open() || leaving || isReading || isWaiting || !sending.empty()) return;
        try {
            const auto payload = cutter.Next();
            if (!payload) return Read();
            const Wire::Message message = Wire::DecodeRequest(*payload, hub.frameSalt);
            Answer(hub.dispatcher.Handle(message, account), message);
        } catch (const std::exception& error) {
            Reject(error.what());
        }
    }

    void OnEnded() {
        if (cutter.GetPendingSize() > 0) Log::Warning("server: a connection ended in the middle of a frame");
        Leave();
    }

    void Answer(const Outcome& outcome, const Wire::Message& message) {
        if (outcome.slowWork) return WorkBeside(outcome.slowWork, message);
        if (outcome.account && outcome.account != account) {
            for (const auto& other : hub.ListSessions()) {
                if (other->account == outcome.account) other->Displace();
            }
        }
        account = outcome.account;
        Send(outcome.frames);
        if (outcome.endsConnection) Leave();
    }

    void WorkBeside(SlowWork work, Wire::Message message) {
        isWaiting = true;
        asio::post(hub.helpers, [self = shared_from_this(), work = std::move(work), message = std::move(message)] {
            if (self->HasHungUp()) return asio::post(self->hub.listener.context, [self] { self->Close(); });
            asio::post(self->hub.listener.context,
                       [self, next = Finish(work), message] { self->Resume(next, message); });
        });
    }

    /// For the helpers: the connection isn't read while they work, so nothing else notices. A client that has only
    /// ended its sending counts too, as it can't be told from one that has gone.
    bool HasHungUp() {
        const std::lock_guard lock(closing);
        pollfd state{.fd = socket.native_handle(), .events = POLLRDHUP};
        return !socket.is_open() || ::poll(&state, 1, 0) > 0;
    }

    /// A failure is left for the handler's own place, where it gets its answer.
    static Handler Finish(const SlowWork& work) {
        try {
            return work();
        } catch (...) {
            return [failure = std::current_exception()](Request&) { std::rethrow_exception(failure); };
        }
    }

    void Resume(const Handler& next, const Wire::Message& message) {
        isWaiting = false;
        if (!socket.is_open() || leaving) return;
        Answer(hub.dispatcher.Continue(message, account, next), message);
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
        if (waiting.empty()) return leaving ? Close() : HandleNext();
        sending.swap(waiting);
        asio::async_write(socket, asio::buffer(sending), [self = shared_from_this()](Code failure, std::size_t) {
            self->sending.clear();
            failure ? self->Close() : self->Write();
        });
    }

    Hub& hub;
    Listener::Socket socket;
    /// So that no helper asks about a descriptor which has gone to another connection.
    std::mutex closing;
    std::array<char, kReadSize> buffer{};
    Wire::FrameCutter cutter;
    std::string sending;
    std::string waiting;
    std::optional<AccountId> account;
    bool leaving = false;
    /// And has handled all that it has read.
    bool isReading = false;
    /// For the slow work of a request.
    bool isWaiting = false;
    std::uint64_t bytesReceived = 0;
    std::uint64_t bytesSent = 0;
};

void TcpService::Hub::Accept(Listener::Socket socket) {
    const auto session = std::make_shared<Session>(*this, std::move(socket));
    sessions.insert(session);
    session->Read();
}

TcpService::TcpService(int port, std::string frameSalt, Dispatcher& dispatcher)
    : hub(std::make_unique<Hub>(port, std::move(frameSalt), dispatcher)) {}

TcpService::~TcpService() = default;

int TcpService::GetPort() const { return hub->listener.GetPort(); }

void TcpService::Start() {
    hub->listener.Start([&hub = *hub](Listener::Socket socket) { hub.Accept(std::move(socket)); });
}

void TcpService::Broadcast(std::string frame) {
    asio::post(hub->listener.context, [&hub = *hub, frame = std::move(frame)] {
        for (const auto& session : hub.ListSessions()) {
            if (session->GetAccount()) session->Send(frame);
        }
    });
}

void TcpService::RunBetweenRequests(const std::function<void()>& work) {
    asio::post(hub->listener.context, std::packaged_task<void()>(work)).get();
}

void TcpService::Push(const Outcome& pushes) {
    for (const auto& session : hub->ListSessions()) {
        if (pushes.account && session->GetAccount() == pushes.account) session->Send(pushes.frames);
    }
}

bool TcpService::IsPlaying(AccountId account) const {
    return std::ranges::any_of(hub->sessions, [=](const auto& session) { return session->GetAccount() == account; });
}

bool TcpService::IsEvenWith(const TcpTraffic& client) {
    std::packaged_task<bool()> ask([&] {
        return std::ranges::any_of(hub->sessions, [&](const auto& session) { return session->IsEvenWith(client); });
    });
    return asio::post(hub->listener.context, std::move(ask)).get();
}

void TcpService::DropConnections() {
    asio::post(hub->listener.context, [&hub = *hub] {
        for (const auto& session : hub.ListSessions()) session->Close();
    });
}

}  // namespace selvarn::server
