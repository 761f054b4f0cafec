/*
 * Checks that TcpClient reports a timeout when no address answers, with Ear passing the result of
 * OnConnected() through a promise to the waiting test.
 */
#include <future>

#include <gtest/gtest.h>

#include "engine/platform/TcpClient.h"
#include "tests/support/RawSocket.h"

namespace selvarn {
namespace {

class Ear : public TcpClient::Listener {
public:
    void OnConnected(std::error_code failure) override { result.set_value(failure); }
    bool OnReceived(std::string_view) override { return true; }
    void OnClosed(std::error_code) override {}

    std::promise<std::error_code> result;
};

TEST(TcpClient, GivesUpOnAServerThatIsSilent) {
    const RawSocket listener = RawSocket::Listen(/*backlog=*/0);
    // This connection is never accepted and fills the queue, so the client's attempts get no
    // answer.
    const RawSocket onlyGuest = RawSocket::Connect(listener.GetPort());
    const IpAddress address = IpAddress::Parse("127.0.0.1");
    // Declared before the client, so it is destroyed after it.
    Ear ear;
    const TcpClient client({address, address}, listener.GetPort(), ear, std::chrono::milliseconds(100));
    EXPECT_EQ(ear.result.get_future().get(), std::errc::timed_out);
}

}  // namespace
}  // namespace selvarn
