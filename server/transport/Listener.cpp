/*
 * Accepts connections one after another on a single thread, which also runs whatever else is
 * posted to `context`. The constructor takes the port, `Start` launches the thread, and `Stop`,
 * which the destructor calls too, ends it.
 */
#include "server/transport/Listener.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "server/ServerOptions.h"

namespace selvarn::server {
namespace {

constexpr std::chrono::milliseconds kAcceptRetryDelay(100);

}  // namespace

Listener::Listener(std::string portName, int wantedPort) : name(std::move(portName)) {
    try {
        acceptor = {context, {boost::asio::ip::make_address(kHost), static_cast<std::uint16_t>(wantedPort)}};
    } catch (const boost::system::system_error& error) {
        throw Error("cannot listen on the {} port {}: {}", name, wantedPort, error.code().message());
    }
    port = acceptor.local_endpoint().port();
}

Listener::~Listener() { Stop(); }

void Listener::Start(std::function<void(Socket)> handler) {
    accept = std::move(handler);
    // Queued before the thread starts, because `run` returns at once when it has no work.
    Accept();
    thread = std::thread([this] { context.run(); });
}

// Must not be called on the port's own thread, which cannot join itself.
void Listener::Stop() {
    context.stop();
    if (thread.joinable()) thread.join();
}

void Listener::Accept() {
    acceptor.async_accept([this](boost::system::error_code failure, Socket socket) {
        if (failure) {
            Log::Warning("server: cannot accept a connection on the {} port: {}", name, failure.message());
            retry.expires_after(kAcceptRetryDelay);
            retry.async_wait([this](boost::system::error_code) { Accept(); });
            return;
        }
        // Passing `failure` keeps an error here from being thrown; the connection is handed on
        // regardless.
        socket.set_option(boost::asio::ip::tcp::no_delay(true), failure);
        accept(std::move(socket));
        Accept();
    });
}

}  // namespace selvarn::server
