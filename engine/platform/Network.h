#pragma once

#include <chrono>
#include <future>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/AsyncOperation.h"

namespace selvarn {

/// How long the network may be silent before whatever waits for it gives up.
inline constexpr std::chrono::seconds kLongestSilence(20);

enum class AddressFamily { IPv4, IPv6 };

/// A numeric network address.
struct IpAddress {
    /// Throws for anything but a numeric IPv4 or IPv6 address.
    static IpAddress Parse(const std::string& text);

    bool operator==(const IpAddress&) const = default;

    AddressFamily family = AddressFamily::IPv4;
    std::string text;
};

/// Asks DNS and waits for the answer: the addresses in the order in which to try them. When the name does not resolve
/// the reason is logged as a warning, and there are none.
std::vector<IpAddress> ResolveHost(const std::string& host);

/// The same in the background, since a bad network takes its time. After `kLongestSilence` there are none either. A
/// number needs no wait.
class HostLookup : public AsyncOperation {
public:
    explicit HostLookup(const std::string& host);

    bool IsDone() const override;
    /// Once it is done, and only once.
    std::vector<IpAddress> TakeAddresses();

private:
    bool HasAnswer() const;

    const std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();
    std::future<std::vector<IpAddress>> addresses;
};

/// Whether the name or number means this very device.
bool IsLoopbackHost(std::string_view host);

/// Whether any network interface but the loopback is up and has an address.
bool HasNetworkLink();

}  // namespace selvarn
