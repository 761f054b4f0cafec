#include "server/transport/HttpService.h"

#include <system_error>

#include <httplib.h>

#include "server/Dispatcher.h"
#include "server/ServerOptions.h"

namespace selvarn::server {
namespace {

constexpr std::size_t kThreads = 4;

/// In place of the library's own options, with which two servers would silently share one port.
void AllowQuickRestart(socket_t socket) {
    const int on = 1;
    ::setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
}

}  // namespace

HttpService::HttpService(int wantedPort, Dispatcher& dispatcher) : listener(std::make_unique<httplib::Server>()) {
    listener->new_task_queue = [] { return new httplib::ThreadPool(kThreads); };
    listener->set_socket_options(AllowQuickRestart);
    listener->set_tcp_nodelay(true);
    // An idle connection that is kept alive would hold a thread, and hold up the server's end.
    listener->set_keep_alive_max_count(1);
    listener->set_payload_max_length(0);
    listener->set_pre_routing_handler([&dispatcher](const httplib::Request& request, httplib::Response& response) {
        HttpAnswer answer = request.method == "GET" ? dispatcher.HandleGet(request.target) : HttpAnswer{405, ""};
        response.status = answer.status;
        response.body = std::move(answer.body);
        response.set_header("Content-Type", "application/octet-stream");
        return httplib::Server::HandlerResponse::Handled;
    });

    if (wantedPort == 0) {
        port = listener->bind_to_any_port(kHost);
    } else if (listener->bind_to_port(kHost, wantedPort)) {
        port = wantedPort;
    }
    if (port <= 0) {
        throw Error("cannot listen on the HTTP port {}: {}", wantedPort, std::generic_category().message(errno));
    }
}

HttpService::~HttpService() {
    if (!thread.joinable()) return;
    listener->stop();
    thread.join();
}

void HttpService::Start() {
    thread = std::thread([this] { listener->listen_after_bind(); });
    // The library ignores a `stop` that comes before it runs.
    while (!listener->is_running()) std::this_thread::yield();
}

}  // namespace selvarn::server
