#pragma once

#include "server/transport/Listener.h"

namespace selvarn::server {

class Dispatcher;

/// The HTTP port, for the game's web service and the hot-update files alike. It answers on a thread of its own, where a
/// slow client holds up nobody else. It is for the game alone: what a web page sends is refused.
class HttpService {
public:
    /// Takes the port, or throws. Port 0 lets the system choose.
    HttpService(int port, Dispatcher& dispatcher);

    int GetPort() const { return listener.GetPort(); }
    /// Begins to answer.
    void Start();

private:
    Dispatcher& dispatcher;
    Listener listener;
};

}  // namespace selvarn::server
