/*
 * Holds one TCP connection whose socket work runs on a thread of its own. The constructor starts
 * connecting at once, one address after another; success starts a chain of reads that hands the
 * bytes to the listener until `End`. `Send` posts its write to that thread and blocks for the
 * outcome, while `Close` stops and joins the thread before it touches the socket. Listener calls
 * come on the connection's thread, so a listener must not call `Send` or `Close` from them: both
 * wait for that thread.
 */
#include "engine/platform/TcpClient.h"

#include <array>
#include <atomic>
#include <future>
#include <thread>
#include <utility>

#include <boost/asio/connect.hpp>
#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/write.hpp>
#include <netinet/tcp.h>
#include <sys/socket.h>

#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

namespace asio = boost::asio;
using asio::ip::tcp;
using Code = boost::system::error_code;

constexpr std::chrono::seconds kSendPatience(5);
constexpr std::size_t kReadSize = 1024;

std::vector<tcp::endpoint> Endpoints(const std::vector<IpAddress>& addresses, int port) {
    if (addresses.empty()) throw Error("there is no address to connect to");
    // Checked before the narrowing to 16 bits, which would quietly turn 70000 into 4464. The check
    // for an empty list above matters too: `Connection` divides by the number of endpoints.
    if (!std::in_range<std::uint16_t>(port)) throw Error("{} is not a port", port);
    std::vector<tcp::endpoint> endpoints;
    for (const IpAddress& address : addresses) endpoints.emplace_back(asio::ip::make_address(address.text), port);
    return endpoints;
}

/// The other side's system then has so long to confirm what it is sent, and while nothing is sent it is asked for a
/// sign of life. Linux alone would wait for a quarter of an hour, or for ever.
void LimitSilence(tcp::socket& socket, std::chrono::milliseconds longest) {
    const auto set = [&socket](int level, int option, auto value) {
        // These socket options are read as an `int`, whatever type the duration counts in.
        const auto number = static_cast<int>(value);
        ::setsockopt(socket.native_handle(), level, option, &number, sizeof number);
    };
    // For 20 seconds this gives a first probe after 5 idle seconds and another every 5. Rounding
    // up keeps a short limit from becoming 0, which Linux refuses: 1500 ms make 375 ms and then 1
    // second.
    const auto seconds = std::chrono::ceil<std::chrono::seconds>(longest / 4).count();
    set(IPPROTO_TCP, TCP_USER_TIMEOUT, longest.count());
    set(IPPROTO_TCP, TCP_KEEPIDLE, seconds);
    set(IPPROTO_TCP, TCP_KEEPINTVL, seconds);
    set(SOL_SOCKET, SO_KEEPALIVE, 1);
}

}  // namespace

/// While the thread runs, only it touches the socket.
class TcpClient::Connection {
public:
    Connection(const std::vector<tcp::endpoint>& endpoints, Listener& listener,
               std::chrono::milliseconds longestSilence)
        : listener(listener), longestSilence(longestSilence) {
        // All the addresses together have no more time than a single one.
        const auto share = longestSilence / endpoints.size();
        // The first attempt is queued before the thread starts, so `run` finds work at once. With
        // 20 seconds and four addresses, each gets 5.
        asio::async_connect(
            socket, endpoints, [this, share](Code, const tcp::endpoint&) { return LimitAttempt(share); },
            [this](Code failure, const tcp::endpoint&) { OnConnected(failure); });
        thread = std::thread([this] { context.run(); });
    }
    ~Connection() { Close(); }

    bool IsConnected() const { return connected; }
    TcpTraffic GetTraffic() const { return {state, localPort, bytesSent, bytesReceived}; }

    // `bytes` is not copied. That holds because this method does not return before the write's
    // handler has run, even after a timeout.
    std::error_code Send(std::string_view bytes) {
        if (!connected) return std::make_error_code(std::errc::not_connected);
        bytesSent += bytes.size();
        std::promise<Code> promise;
        std::future<Code> outcome = promise.get_future();
        asio::post(context, [this, bytes, promise = std::move(promise)]() mutable {
            asio::async_write(socket, asio::buffer(bytes), [promise = std::move(promise)](Code failure, auto) mutable {
                promise.set_value(failure);
            });
        });
        if (outcome.wait_for(kSendPatience) == std::future_status::ready) return outcome.get();

        // Half a message is out, so the stream is beyond repair. Closing also ends the read, which tells the listener.
        asio::post(context, [this] {
            Code ignored;
            socket.close(ignored);
        });
        // Closing the socket aborts the write, whose handler then sets the promise. Until then the
        // write may still read the caller's bytes.
        outcome.wait();
        return std::make_error_code(std::errc::timed_out);
    }

    std::error_code Close() {
        // Handlers that have not begun are dropped, so after the join no listener call can come
        // any more. A second call, as from the destructor, finds no thread to join and is
        // harmless.
        context.stop();
        if (thread.joinable()) thread.join();
        state = TcpTraffic::State::Ended;
        Code failure;
        if (connected.exchange(false)) socket.shutdown(tcp::socket::shutdown_both, failure);
        socket.close(failure);
        return failure;
    }

private:
    /// Before each address. A silent one then gives way to the next.
    bool LimitAttempt(std::chrono::milliseconds longest) {
        // Setting a new time also cancels the wait of the attempt before.
        patience.expires_after(longest);
        patience.async_wait([this](Code) {
            // The attempt may have ended just before this call.
            Code ignored;
            // A wait that was cancelled or is out of date finds a later expiry and leaves the
            // socket alone. Cancelling rather than closing lets the connect go on to the next
            // address.
            if (patience.expiry() <= std::chrono::steady_clock::now()) socket.cancel(ignored);
        });
        // True means that this address is to be tried; none is skipped.
        return true;
    }

    void OnConnected(Code failure) {
        // Moves the expiry out of reach, so that a wait handler already queued cannot cancel the
        // first read.
        patience.expires_at(std::chrono::steady_clock::time_point::max());
        // The abort stems from the time limit in `LimitAttempt`, so it is reported as what it
        // means.
        if (failure == asio::error::operation_aborted) failure = asio::error::timed_out;
        if (!failure) LimitSilence(socket, longestSilence);
        if (!failure) socket.set_option(tcp::no_delay(true), failure);
        if (!failure) localPort = socket.local_endpoint(failure).port();
        // Set before the listener is told, so `IsConnected` is already true inside its
        // `OnConnected`, while the traffic state still says `Connecting`.
        connected = !failure;
        Guarded([&] { listener.OnConnected(failure); });
        state = failure ? TcpTraffic::State::Ended : TcpTraffic::State::Open;
        if (!failure) Read();
    }

    void Read() {
        socket.async_read_some(asio::buffer(buffer), [this](Code failure, std::size_t count) {
            // An end of stream is the other side's orderly close and reaches the listener as an
            // empty code, not as a failure.
            if (failure) return End(failure == asio::error::eof ? Code() : failure);
            bool wantsMore = true;
            Guarded([&] { wantsMore = listener.OnReceived({buffer.data(), count}); });
            bytesReceived += count;
            // The next read starts only after the listener has returned, since it overwrites the
            // same buffer. A listener that wants no more ends the connection.
            wantsMore ? Read() : End(asio::error::no_buffer_space);
        });
    }

    void End(Code failure) {
        connected = false;
        Code ignored;
        socket.close(ignored);
        Guarded([&] { listener.OnClosed(failure); });
        state = TcpTraffic::State::Ended;
    }

    // Held by reference, so the listener must outlive the connection.
    Listener& listener;
    const std::chrono::milliseconds longestSilence;
    asio::io_context context;
    // Keeps `run` from returning when no operation is pending, so that work posted by `Send` still
    // finds a thread.
    asio::executor_work_guard<asio::io_context::executor_type> keepRunning{context.get_executor()};
    tcp::socket socket{context};
    asio::steady_timer patience{context};
    std::array<char, kReadSize> buffer{};
    // These are atomic because other threads read them while the connection's thread writes.
    std::atomic<bool> connected = false;
    std::atomic<TcpTraffic::State> state = TcpTraffic::State::Connecting;
    std::atomic<int> localPort = 0;
    std::atomic<std::uint64_t> bytesSent = 0;
    std::atomic<std::uint64_t> bytesReceived = 0;
    std::thread thread;
};

TcpClient::TcpClient(const std::vector<IpAddress>& addresses, int port, Listener& listener,
                     std::chrono::milliseconds longestSilence)
    : connection(std::make_unique<Connection>(Endpoints(addresses, port), listener, longestSilence)) {}

TcpClient::~TcpClient() = default;

bool TcpClient::IsConnected() const { return connection->IsConnected(); }

TcpTraffic TcpClient::GetTraffic() const { return connection->GetTraffic(); }

void TcpClient::Send(std::string_view bytes) {
    if (const std::error_code failure = connection->Send(bytes)) throw std::system_error(failure);
}

std::error_code TcpClient::Close() { return connection->Close(); }

}  // namespace selvarn
