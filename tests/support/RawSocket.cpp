/*
 * Wraps blocking TCP sockets on the loopback address. Connect, Listen and Accept all build through
 * the one constructor, which sets the options. System calls whose failure matters go through
 * Checked, which turns a negative result into an exception made from errno. A descriptor of -1
 * marks a socket that was closed or moved from.
 */
#include "tests/support/RawSocket.h"

#include <system_error>

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <unistd.h>

namespace selvarn {
namespace {

constexpr timeval kPatience{.tv_sec = 60};

template <class Result>
Result Checked(Result result, const char* what) {
    if (result < 0) throw std::system_error(errno, std::generic_category(), what);
    return result;
}

sockaddr_in Loopback(int port) {
    return {.sin_family = AF_INET,
            .sin_port = htons(static_cast<std::uint16_t>(port)),
            .sin_addr = {htonl(INADDR_LOOPBACK)}};
}

}  // namespace

// Checked runs before the body, so a failed socket or accept4 throws without leaving an object.
// With the timeouts, a stalled call fails after 60 seconds, and Checked then throws.
RawSocket::RawSocket(int descriptor) : descriptor(Checked(descriptor, "open a socket")) {
    const int on = 1;
    ::setsockopt(descriptor, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    ::setsockopt(descriptor, SOL_SOCKET, SO_RCVTIMEO, &kPatience, sizeof kPatience);
    ::setsockopt(descriptor, SOL_SOCKET, SO_SNDTIMEO, &kPatience, sizeof kPatience);
}

RawSocket RawSocket::Connect(int port) {
    // The descriptor is wrapped before connecting, so the destructor closes it if Checked throws
    // below.
    RawSocket made(::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0));
    const sockaddr_in address = Loopback(port);
    Checked(::connect(made.descriptor, reinterpret_cast<const sockaddr*>(&address), sizeof address), "connect");
    return made;
}

RawSocket RawSocket::Listen(int backlog) {
    RawSocket made(::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0));
    const sockaddr_in address = Loopback(0);
    Checked(::bind(made.descriptor, reinterpret_cast<const sockaddr*>(&address), sizeof address), "bind");
    Checked(::listen(made.descriptor, backlog), "listen");
    return made;
}

int RawSocket::GetPort() const {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    Checked(::getsockname(descriptor, reinterpret_cast<sockaddr*>(&address), &size), "ask for the port");
    return ntohs(address.sin_port);
}

RawSocket RawSocket::Accept() { return RawSocket(::accept4(descriptor, nullptr, nullptr, SOCK_CLOEXEC)); }

void RawSocket::Send(std::string_view bytes) {
    while (!bytes.empty()) {
        // The kernel may take only part of the bytes, so the loop sends the rest. MSG_NOSIGNAL
        // makes a broken connection an error here instead of a SIGPIPE that ends the process.
        bytes.remove_prefix(Checked(::send(descriptor, bytes.data(), bytes.size(), MSG_NOSIGNAL), "send"));
    }
}

std::string RawSocket::Receive() {
    char buffer[4096];
    const auto count = ::recv(descriptor, buffer, sizeof buffer, 0);
    // A reset by the peer counts as its closing; a timeout still throws.
    if (count < 0 && errno == ECONNRESET) return "";
    return std::string(buffer, Checked(count, "receive"));
}

bool RawSocket::CanReceive() const {
    pollfd request{.fd = descriptor, .events = POLLIN};
    return Checked(::poll(&request, 1, 0), "poll") > 0;
}

void RawSocket::Close() {
    if (descriptor >= 0) ::close(std::exchange(descriptor, -1));
}

void RawSocket::Reset() {
    // Lingering for zero seconds makes close drop unsent data and send a reset.
    const linger abruptly{.l_onoff = 1, .l_linger = 0};
    ::setsockopt(descriptor, SOL_SOCKET, SO_LINGER, &abruptly, sizeof abruptly);
    Close();
}

}  // namespace selvarn
