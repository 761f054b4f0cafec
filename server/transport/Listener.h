#pragma once

#include <functional>
#include <string>
#include <thread>

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>

namespace selvarn::server {

/// One port of the loopback address, and the thread on which all that arrives there is handled.
class Listener {
public:
    using Socket = boost::asio::ip::tcp::socket;

    /// Takes the port, or throws an error that calls it by `name`. Port 0 lets the system choose.
    Listener(std::string name, int port);
    ~Listener();

    int GetPort() const { return port; }
    /// Begins to answer. `accept` gets each new connection, on this port's thread.
    void Start(std::function<void(Socket)> accept);
    /// Ends the thread. Nothing more is handled.
    void Stop();

    boost::asio::io_context context;

private:
    void Accept();

    const std::string name;
    boost::asio::ip::tcp::acceptor acceptor{context};
    boost::asio::steady_timer retry{context};
    std::function<void(Socket)> accept;
    int port = 0;
    std::thread thread;
};

}  // namespace selvarn::server
