#pragma once

#include <memory>
#include <thread>

namespace httplib {
class Server;
}

namespace selvarn::server {

class Dispatcher;

/// The HTTP port, for the game's web service and the hot-update files alike. It answers on threads of its own.
class HttpService {
public:
    /// Takes the port, or throws. Port 0 lets the system choose.
    HttpService(int port, Dispatcher& dispatcher);
    ~HttpService();

    int GetPort() const { return port; }
    /// Begins to answer.
    void Start();

private:
    std::unique_ptr<httplib::Server> listener;
    int port = 0;
    std::thread thread;
};

}  // namespace selvarn::server
