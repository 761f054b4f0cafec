/*
 * Turns host names into numeric addresses and answers simple questions about the local network.
 * `HostLookup` runs `ResolveHost` on a detached thread and is polled through its future, so the
 * caller never blocks on DNS.
 */
#include "engine/platform/Network.h"

#include <memory>
#include <thread>

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <netdb.h>

#include "engine/base/Error.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"

namespace selvarn {

// `parsed` serves the check alone, and the text is kept as given. Two spellings of one address,
// "::1" and "0:0:0:0:0:0:0:1", are therefore unequal.
IpAddress IpAddress::Parse(const std::string& text) {
    in6_addr parsed{};
    if (::inet_pton(AF_INET, text.c_str(), &parsed) == 1) return {AddressFamily::IPv4, text};
    if (::inet_pton(AF_INET6, text.c_str(), &parsed) == 1) return {AddressFamily::IPv6, text};
    throw Error("\"{}\" is not an IP address", text);
}

std::vector<IpAddress> ResolveHost(const std::string& host) {
    // Naming one socket type keeps the system from listing each address once per type.
    const addrinfo hints{.ai_family = AF_UNSPEC, .ai_socktype = SOCK_STREAM};
    addrinfo* first = nullptr;
    if (const int failure = ::getaddrinfo(host.c_str(), nullptr, &hints, &first)) {
        Log::Warning("cannot resolve \"{}\": {}", host, ::gai_strerror(failure));
        return {};
    }
    const std::unique_ptr<addrinfo, void (*)(addrinfo*)> owner(first, ::freeaddrinfo);

    std::vector<IpAddress> addresses;
    for (const addrinfo* entry = first; entry; entry = entry->ai_next) {
        char text[NI_MAXHOST];
        if (::getnameinfo(entry->ai_addr, entry->ai_addrlen, text, sizeof text, nullptr, 0, NI_NUMERICHOST)) continue;
        const IpAddress address{entry->ai_family == AF_INET6 ? AddressFamily::IPv6 : AddressFamily::IPv4, text};
        if (!Contains(addresses, address)) addresses.push_back(address);
    }
    return addresses;
}

HostLookup::HostLookup(const std::string& host) {
    // Takes its own copy of the host, since the thread may outlive both this object and the
    // caller's string.
    std::packaged_task<std::vector<IpAddress>()> task([host] { return ResolveHost(host); });
    addresses = task.get_future();
    const bool isNumber = host.find_first_not_of("0123456789.:") == std::string::npos;
    // Nothing can stop a look-up, and quitting must not wait for it.
    isNumber ? task() : std::thread(std::move(task)).detach();
}

bool HostLookup::HasAnswer() const { return addresses.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }

bool HostLookup::IsDone() const { return HasAnswer() || std::chrono::steady_clock::now() - start > kLongestSilence; }

// `get` empties the future, and an empty one must not be asked again, not even by `IsDone`.
std::vector<IpAddress> HostLookup::TakeAddresses() { return HasAnswer() ? addresses.get() : std::vector<IpAddress>(); }

bool IsLoopbackHost(std::string_view host) {
    if (host == "localhost" || host == "::1" || host == "[::1]") return true;
    in_addr parsed{};
    return ::inet_pton(AF_INET, std::string(host).c_str(), &parsed) == 1 &&
           ntohl(parsed.s_addr) >> IN_CLASSA_NSHIFT == IN_LOOPBACKNET;
}

bool HasNetworkLink() {
    ifaddrs* first = nullptr;
    if (::getifaddrs(&first) != 0) return true;  // Unknown: let the connection itself tell.
    const std::unique_ptr<ifaddrs, void (*)(ifaddrs*)> owner(first, ::freeifaddrs);
    for (const ifaddrs* entry = first; entry; entry = entry->ifa_next) {
        const int family = entry->ifa_addr ? entry->ifa_addr->sa_family : AF_UNSPEC;
        // Both flags are masked but only IFF_RUNNING may remain, which rules out the loopback.
        const bool running = (entry->ifa_flags & (IFF_RUNNING | IFF_LOOPBACK)) == IFF_RUNNING;
        if (running && (family == AF_INET || family == AF_INET6)) return true;
    }
    return false;
}

}  // namespace selvarn
