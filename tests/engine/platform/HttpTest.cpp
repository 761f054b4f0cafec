/*
 * Plays the server's side of HTTP by hand against Http over a loopback socket. Ask() starts a
 * fetch, steps frames until the server's end has received the request, and returns that end, so a
 * test decides which bytes arrive and when. What is sent reaches the request while frames are
 * stepped or WaitUntilIdle() runs, so tests send first, then step or wait, then read the body,
 * progress or error.
 */
#include "engine/platform/Http.h"
#include "tests/support/EngineTest.h"
#include "tests/support/RawSocket.h"

namespace selvarn {
namespace {

using testing::HasSubstr;

class HttpTest : public EngineTest {
protected:
    /// Starts a request and returns the server's end of it.
    RawSocket Ask(std::size_t maxSize = Http::kMaxBodySize) {
        request = Http::Fetch(fmt::format("http://127.0.0.1:{}/scroll", listener.GetPort()), maxSize);
        StepFrames(3);
        RawSocket peer = listener.Accept();
        StepFrames();
        EXPECT_THAT(peer.Receive(), HasSubstr("GET /scroll"));
        return peer;
    }

    RawSocket listener = RawSocket::Listen();
    Shared<HttpRequest> request;
};

TEST_F(HttpTest, AnAnswerGrowsFromFrameToFrame) {
    RawSocket peer = Ask();
    peer.Send("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\na");
    // Sending alone changes nothing here: the body grows when a frame is stepped.
    EXPECT_EQ(request->GetBody(), "");
    while (request->GetBody().empty() && !request->IsDone()) StepFrames();
    // One byte of the announced four has come, so 1 / 4 = 0.25.
    EXPECT_EQ(request->GetProgress(), 0.25f);
    EXPECT_FALSE(request->IsDone());

    peer.Send("bcd");
    Http::WaitUntilIdle();
    EXPECT_TRUE(request->IsDone() && !request->Failed());
    EXPECT_EQ(request->GetBody(), "abcd");
}

TEST_F(HttpTest, NothingButAWholeGoodAnswerCounts) {
    const std::pair<const char*, const char*> cases[] = {
        {"HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nab", "partial"},
        {"HTTP/1.1 404 Not Found\r\nConnection: close\r\n\r\nsorry", "status 404"},
        {"HTTP/1.1 302 Found\r\nConnection: close\r\nLocation: file:///etc/passwd\r\n\r\n", "protocol"},
        {"", "nothing"},
    };
    for (const auto& [answer, reason] : cases) {
        // The returned socket is a temporary and ends with this statement, so no more of the
        // answer can follow.
        Ask().Send(answer);
        Http::WaitUntilIdle();
        EXPECT_THAT(request->GetError(), HasSubstr(reason));
        EXPECT_EQ(request->GetBody(), "");
    }
    for (const char* url : {"file:///etc/passwd", "", "http://"}) {
        request = Http::Fetch(url);
        // Even a URL that cannot be fetched fails during the wait, not inside Fetch().
        EXPECT_FALSE(request->IsDone());
        Http::WaitUntilIdle();
        EXPECT_TRUE(request->Failed()) << url;
    }
}

TEST_F(HttpTest, AnAnswerWithoutEndFailsAtTheWantedSize) {
    RawSocket peer = Ask(4);
    // Five bytes against a limit of four, with no Content-Length that could give the size away
    // beforehand.
    peer.Send("HTTP/1.1 200 OK\r\n\r\nabcde");
    Http::WaitUntilIdle();
    EXPECT_EQ(request->GetError(), "the answer is too large");
}

TEST_F(HttpTest, AStalledAnswerFails) {
    // The peer is held to the end of the test, so silence ends the request and not a closed
    // connection.
    const RawSocket peer = Ask();
    Http::SetStallTimeout(0.05f);
    Http::WaitUntilIdle();
    EXPECT_THAT(request->GetError(), HasSubstr("nothing was received"));
}

TEST_F(HttpTest, ARequestThatNobodyHoldsIsAbandoned) {
    RawSocket peer = Ask();
    request = nullptr;
    StepFrames();
    EXPECT_FALSE(Http::IsBusy());
    EXPECT_EQ(peer.Receive(), "");
}

}  // namespace
}  // namespace selvarn
