/*
 * Drives the network manager against a raw socket on this machine, or against a temporary server
 * for the login, and checks what reaches the handlers. Received bytes are cut into messages whose
 * bodies Ear notes, and the tests step frames until the notes they expect have appeared. The
 * manager is a singleton, so the fixture points it at a listener of its own and collects connect
 * results through one shared callback.
 */
#include <chrono>
#include <thread>

#include "client/net/KNetMng.h"
#include "engine/platform/Crypto.h"
#include "engine/platform/Encoding.h"
#include "server/TemporaryServer.h"
#include "tests/client/support/PanelTest.h"
#include "tests/support/RawSocket.h"

namespace selvarn {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

/// Notes what reaches its handlers.
struct Ear : Object {
    void Hear(const Json& body) { heard.push_back(body.Dump()); }
    // The prefix tells script notes from native ones in the same list, which makes the calling
    // order visible.
    void HearText(const std::string& text) { heard.push_back("script " + text); }
    void HearResult(bool connected) { results.push_back(connected); }

    std::vector<std::string> heard;
    std::vector<bool> results;
};

std::string Note(const Json& body) { return Wire::EncodeReply({"NoteRes", body}); }

class KNetMngTest : public PanelTest {
protected:
    KNetMngTest() { net.OpEvent("NoteRes", {&ear, &Ear::Hear}, false); }

    /// Frames pass far faster than the other threads work, so this waits in real time too.
    void StepUntil(const std::function<bool()>& done) {
        // The limit only matters to a failing test, which then throws instead of hanging; a
        // passing one ends as soon as the condition holds.
        const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        while (!done()) {
            if (std::chrono::steady_clock::now() > deadline) throw Error("it never happened");
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            StepFrames();
        }
    }
    void AwaitHeard(std::size_t count) {
        StepUntil([&] { return ear.heard.size() >= count; });
    }
    bool AwaitResult() {
        StepUntil([&] { return !ear.results.empty(); });
        // The exchange empties the list, so a later wait cannot be satisfied by the result of an
        // earlier connect.
        return std::exchange(ear.results, {}).at(0);
    }

    RawSocket Connect() {
        net.ConnectInfo("127.0.0.1", listener.GetPort(), onResult);
        // TCP completes the connection at the listening socket, so success can be awaited before
        // the peer's end is accepted.
        EXPECT_TRUE(AwaitResult());
        return listener.Accept();
    }
    static bool IsWaiting() { return bool(Find("WaitSerUICtr")); }

    KNetMng& net = KNetMng::Instance();
    Ear ear;
    const Action<bool> onResult{&ear, &Ear::HearResult};
    RawSocket listener = RawSocket::Listen();
};

TEST_F(KNetMngTest, LogsInToTheLocalServerWithoutLoggingThePassword) {
    server::TemporaryServer server;
    AppSettings::Current().DelogNetInfo = true;
    net.OpEvent(KNetName::CallBack::LoginRes, {&ear, &Ear::Hear}, false);

    // Nothing listens on the first address.
    net.ConnectInfo(AddressFamily::IPv4, {IpAddress::Parse("127.0.0.2"), IpAddress::Parse("127.0.0.1")},
                    server.GetPort(), onResult);
    ASSERT_TRUE(AwaitResult());
    EXPECT_FALSE(net.IsConnecting());
    net.RequireInfo(KNetName::Require::LoginReq, Json::Object({{"Account", "青"}, {"Pwd", "sesame"}}), true);
    // The overlay asked for by the true above is up before a frame passes, and the login reply
    // takes it down.
    EXPECT_TRUE(IsWaiting());
    AwaitHeard(1);

    EXPECT_THAT(ear.heard[0], HasSubstr(R"("Account":"青")"));
    EXPECT_FALSE(IsWaiting());
    EXPECT_THAT(TestLog::Messages(LogLevel::Info),
                AllOf(Contains(R"({"LoginReq":{"Account":"青","Pwd":"******"}})"), Each(Not(HasSubstr("sesame")))));
}

TEST_F(KNetMngTest, MessagesArriveWholeInOrderAndOneAFrame) {
    RawSocket peer = Connect();
    // Hex digits of random data compress to about half at best, so these 10000 digits still travel
    // as thousands of bytes.
    const std::string text = HexEncode(RandomBytes(5000));
    for (const char byte : Note(text)) peer.Send({&byte, 1});
    AwaitHeard(1);
    EXPECT_EQ(std::exchange(ear.heard, {}).at(0), Json(text).Dump());

    peer.Send(Note(1) + Note(2) + Note(3));
    AwaitHeard(1);
    // AwaitHeard looks again after every StepFrames, so several messages delivered in one frame
    // would already show more than "1" here.
    EXPECT_THAT(ear.heard, ElementsAre("1"));
    AwaitHeard(3);
    EXPECT_THAT(ear.heard, ElementsAre("1", "2", "3"));
}

TEST_F(KNetMngTest, AFrameThatDoesNotDecodeIsLoggedAndSkipped) {
    RawSocket peer = Connect();
    for (const std::string& payload : {std::string("????"), std::string("AAAA"), std::string(), Wire::Pack("{oops"),
                                       Wire::Pack("[1]"), Wire::Pack("{}"), Wire::Pack(R"({"A":1,"NoteRes":2})")}) {
        // Frame puts a correct length before each payload, so the cutting stays in step and only
        // the content is put to the test.
        peer.Send(Wire::Frame(payload));
    }
    AwaitHeard(1);
    // Only the last payload reaches NoteRes, although the name is its second member. The ones
    // before it neither stop the reading nor end the connection.
    EXPECT_THAT(ear.heard, ElementsAre("2"));
    EXPECT_EQ(TestLog::Messages(LogLevel::Error).size(), 5);
    EXPECT_TRUE(TestLog::TakeError("消息错误"));
}

TEST_F(KNetMngTest, AnyMessageButTheTimeEndsTheWait) {
    RawSocket peer = Connect();
    net.OpEvent(KNetName::CallBack::GetServerTimeRes, {&ear, &Ear::Hear}, true);
    net.RequireInfo("AskReq", {}, true);
    peer.Send(Wire::EncodeReply({KNetName::CallBack::GetServerTimeRes}));
    AwaitHeard(1);
    // The time reply has been handled by now, yet the overlay stays up for AskReq.
    EXPECT_TRUE(IsWaiting());

    // This test registers no handler for the name, so the arrival itself is what ends the wait.
    peer.Send(Wire::EncodeReply({"UnheardOfRes"}));
    StepUntil([] { return !IsWaiting(); });

    // Even when its handler has just asked again, and then fails.
    const auto askThenFail = [](const Json&) {
        KNetMng::Instance().RequireInfo("AskReq", {}, true);
        throw Error("a clumsy handler");
    };
    net.OpEvent("NoteRes", askThenFail, false);
    peer.Send(Note(1));
    // The time body was the first note. The second comes from the fixture's Hear, which still runs
    // although the handler chained to it throws.
    AwaitHeard(2);
    EXPECT_FALSE(IsWaiting());
    EXPECT_TRUE(TestLog::TakeError("a clumsy handler"));
}

TEST_F(KNetMngTest, ARequestThatCannotGoOutRaisesNoOverlay) {
    net.RequireInfo("EarlyReq", {}, true);
    EXPECT_FALSE(IsWaiting());
    EXPECT_THAT(TestLog::Messages(LogLevel::Warning), Contains(HasSubstr("发送消息失败")));

    RawSocket peer = Connect();
    // Random bytes give twice as many hex digits, which compress to about the limit and then grow
    // by a third in base64, so the payload is too large.
    EXPECT_EQ(net.RequireInfo("HugeReq", HexEncode(RandomBytes(Wire::kMaxPayloadSize)), true), "");
    EXPECT_FALSE(IsWaiting());
    EXPECT_TRUE(TestLog::TakeError("does not fit into a frame"));
    const std::string frame = net.RequreInfoLua(R"({"NextReq":{}})", false);
    // The peer receives exactly the frame returned for NextReq, so the refused request left no
    // bytes on the connection.
    EXPECT_EQ(peer.Receive(), frame);

    peer.Reset();
    StepUntil([] { return Shows("重连"); });
    net.RequireInfo("LateReq", {}, true);
    EXPECT_FALSE(IsWaiting());
}

TEST_F(KNetMngTest, HandlersChainAndScriptsComeLast) {
    // The script is registered between two native handlers, the fixture's and the next one, and is
    // still called after both.
    net.OpEventLua("NoteRes", {&ear, &Ear::HearText});
    net.OpEvent("NoteRes", {&ear, &Ear::Hear}, false);
    net.RunEvent("NoteRes", "a");
    // This takes away one of two equal registrations, so "b" is noted once where "a" was noted
    // twice.
    net.RemoveEvent("NoteRes", {&ear, &Ear::Hear});
    net.RunEvent("NoteRes", Json::Array({"b"}));
    // With true, the null handler replaces the chain, so the remaining Hear does not note "c".
    net.OpEvent("NoteRes", nullptr, true);
    net.RemoveEventLua("NoteRes", {&ear, &Ear::HearText});
    net.RunEvent("NoteRes", "c");
    // Hear dumps the JSON, quotes included, while a script gets a string bare and an array as its
    // JSON text.
    EXPECT_THAT(ear.heard, ElementsAre(R"("a")", R"("a")", "script a", R"(["b"])", R"(script ["b"])"));

    net.RemoveEvent("OtherRes", {&ear, &Ear::Hear});
    EXPECT_TRUE(TestLog::TakeError("没有注册过事件：OtherRes,不能移除"));
}

TEST_F(KNetMngTest, EveryFailedConnectReportsFalse) {
    const int closedPort = listener.GetPort();
    net.ConnectInfo("127.0.0.2", closedPort, onResult);
    EXPECT_FALSE(AwaitResult());
    net.ConnectInfo("no address", closedPort, onResult);
    // Even an address that cannot be read is not reported inside ConnectInfo; the result arrives
    // while AwaitResult waits.
    EXPECT_THAT(ear.results, testing::IsEmpty());
    EXPECT_FALSE(AwaitResult());
    // The largest TCP port is 65535.
    net.ConnectInfo("127.0.0.1", 70000, onResult);
    EXPECT_FALSE(AwaitResult());
    net.ConnectInfo(AddressFamily::IPv4, {}, closedPort, onResult);
    EXPECT_FALSE(AwaitResult());
    EXPECT_FALSE(net.IsConnecting());
    EXPECT_FALSE(Shows("重连"));
}

TEST_F(KNetMngTest, AConnectionCutInMidFrameLeavesNothingForTheNext) {
    // The accepted socket is a temporary that ends with this statement, after two length bytes and
    // seven payload bytes of the second message.
    Connect().Send(Note(1) + Note(2).substr(0, 9));
    StepUntil([] { return Shows("重连"); });

    net.ConnectAgain(onResult);
    EXPECT_TRUE(AwaitResult());
    // A successful reconnect alone does not take the overlay down.
    EXPECT_TRUE(IsWaiting());
    RawSocket peer = listener.Accept();
    peer.Send(Note(3));
    AwaitHeard(2);
    // Had the nine bytes been kept, the length among them would have swallowed the start of note
    // 3.
    EXPECT_THAT(ear.heard, ElementsAre("1", "3"));
}

TEST_F(KNetMngTest, AFloodOfMessagesClosesTheConnection) {
    RawSocket peer = Connect();
    std::string flood;
    for (int i = 0; i < 2000; ++i) flood += Note(i);
    peer.Send(flood);
    // An empty read means that the manager has closed its end.
    EXPECT_EQ(peer.Receive(), "");
    StepUntil([] { return Shows("重连"); });
    EXPECT_LT(ear.heard.size(), 10) << "what waited is dropped";
}

TEST_F(KNetMngTest, AHandlerMayReplaceOrCloseTheConnection) {
    RawSocket first = Connect();
    net.OpEvent("MoveRes", {&ear, [this](const Json&) { net.ConnectAgain(onResult); }}, false);
    first.Send(Wire::EncodeReply({"MoveRes"}));
    EXPECT_TRUE(AwaitResult());
    EXPECT_EQ(first.Receive(), "");

    RawSocket second = listener.Accept();
    net.OpEvent("NoteRes", {&ear, [this](const Json&) { net.ClearInfo(); }}, false);
    second.Send(Note(1));
    second.Close();
    AwaitHeard(1);
    // The peer has closed as well, so these frames give a reconnect prompt time to show if
    // ClearInfo had not ended the matter.
    StepFrames(3);
    EXPECT_FALSE(Shows("重连"));
}

}  // namespace
}  // namespace selvarn
