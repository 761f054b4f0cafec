/*
 * Tests the server over real sockets: accounts, passwords, frames, transactions, pushes and
 * fairness between connections. Most tests share one server with two extra routes that pay gold
 * and then end well or badly as the request asks. Tests about timing start their own server, whose
 * handlers wait on promises, so that the order of events is fixed by the test and not by luck.
 * What was sent is judged by the next message a client receives, what was kept by the stored
 * player or the database file.
 */
#include <atomic>
#include <deque>
#include <future>
#include <thread>

#include "engine/platform/Encoding.h"
#include "server/Routes.h"
#include "server/storage/Database.h"
#include "tests/server/GameClient.h"
#include "tests/support/EngineTest.h"

namespace selvarn::server {
namespace {

using testing::AnyOf;
using testing::Contains;
using testing::Each;
using testing::HasSubstr;
using testing::Not;

constexpr std::int64_t kNow = 4'102'444'800;  // Beyond 32 bits.

/// Pays one gold and says so, then ends in the way that the request asks for.
void Earn(Request& request) {
    // The gold and the message come before the ending, so that each failure has something to undo.
    request.GetPlayer().Gold += 1;
    request.Send("ChangeGoldRes", Json::Object({{"Gold", 1}}));
    // A request without an ending takes the plain way to EarnRes.
    const auto ending = request.body.Get<std::string>("Ending");
    if (ending == "refuse") throw Refusal("不行");
    if (ending == "fail") throw Error("a bug");
    // Random bytes cannot be compressed, so even packed this message is larger than a frame may
    // be.
    if (ending == "overflow") request.Send("HugeRes", HexEncode(RandomBytes(Wire::kMaxPayloadSize)));
    request.Send("EarnRes");
}

void EarnForAll(Request& request) {
    for (const char* player : {"su", "qing"}) request.ActFor(request.accounts.Find(player)->id, Earn);
}

class GamePortTest : public testing::Test {
protected:
    int StoredGold(const std::string& player = "qing") { return server->GetPlayer(player).Gold; }

    TemporaryServer server{{.clock = [] { return kNow; },
                            .addRoutes =
                                [](Routes& routes) {
                                    routes.On("EarnReq", Earn);
                                    routes.On("ShareReq", EarnForAll);
                                }}};
    // Declared after the server because it connects to it at once.
    GameClient client{server};
};

TEST_F(GamePortTest, AFirstLoginMakesAnAccountWhoseRoleOutlastsARestart) {
    // The quote and the dashes would end a text and begin a comment in SQL if the name were pasted
    // into a statement.
    const Json fresh = client.LogIn("qing'; --").body["Player"];
    // An empty name marks an account that has no role yet.
    EXPECT_EQ(fresh["Name"], "");
    EXPECT_EQ(fresh["CreateTime"], kNow);
    EXPECT_EQ(fresh["DreamlandData"], Json::Array({"", ""}));
    EXPECT_EQ(client.Ask("EarnReq").body["Msg"], "请先创建角色");

    EXPECT_EQ(client.Ask("CreatePlayerReq", Json::Object({{"Name", " "}})).name, "WarningRes");
    EXPECT_EQ(client.Ask("CreatePlayerReq", Json::Object({{"Name", "沈青崖"}})).body["Result"], 1);
    // The reply to the creation is followed by the player's full record.
    EXPECT_EQ(client.Receive().body["Player"]["Name"], "沈青崖");
    EXPECT_EQ(client.Ask("CreatePlayerReq", Json::Object({{"Name", "改名"}})).name, "WarningRes");

    server.Stop();
    server.Start();
    // A new client is needed, as stopping the server ended the old connection.
    const Json again = GameClient(server).LogIn("qing'; --").body["Player"];
    EXPECT_EQ(again["Name"], "沈青崖");
    EXPECT_EQ(again["Id"], fresh["Id"]);
}

TEST_F(GamePortTest, NothingAboutAnAccountIsToldWithoutItsPassword) {
    client.Join("qing");
    GameClient stranger(server);
    // Wrong, missing and numeric passwords, an empty account, an unknown one, and requests that
    // need a login: each must be met with a mere warning.
    const std::pair<const char*, Json> attempts[] = {
        {"LoginReq", Json::Object({{"Account", "qing"}, {"Pwd", "guess"}})},
        {"LoginReq", Json::Object({{"Account", "qing"}})},
        {"LoginReq", Json::Object({{"Account", "qing"}, {"Pwd", 90210}})},
        {"LoginReq", Json::Object({{"Account", ""}, {"Pwd", "guess"}})},
        {"RefreshPlayerReq", Json::Object({{"Account", "qing"}, {"Pwd", "guess"}})},
        {"RefreshPlayerReq", Json::Object({{"Account", "nobody"}, {"Pwd", "guess"}})},
        {"CreatePlayerReq", Json::Object({{"Name", "路人"}})},
        {"EarnReq", Json()},
    };
    for (const auto& [name, body] : attempts) EXPECT_EQ(stranger.Ask(name, body).name, "WarningRes") << name << body;
    // Shows that the refusals left the stranger's connection open and that public requests need no
    // login.
    EXPECT_EQ(stranger.Ask("GetServerTimeReq").body["ServerTime"], kNow);
    EXPECT_EQ(client.Ask("EarnReq").name, "ChangeGoldRes") << "failed attempts must not displace the owner";

    server.Stop();
    const std::filesystem::path database = server.GetDataFolder() / "selvarn.db";
    // Finding the account's name proves that the right data is searched; the password must not
    // stand beside it.
    EXPECT_THAT(ReadFile(database), AllOf(HasSubstr("qing"), Not(HasSubstr("sesame"))));
    using enum std::filesystem::perms;
    EXPECT_EQ(status(database).permissions(), owner_read | owner_write);
    // The number is looked for too, since a password of the wrong type could slip into a message
    // about the type.
    EXPECT_THAT(TestLog::Messages(LogLevel::Warning), Each(Not(AnyOf(HasSubstr("guess"), HasSubstr("90210")))));
}

TEST_F(GamePortTest, APasswordIsCheckedBesideTheOthersRequests) {
    constexpr int kQuarterOfASecond = 16;
    client.Join("qing");
    // Replaces the stored hash by one that is slow to check, which leaves time to ask something
    // else meanwhile.
    Database(server.GetDataFolder() / "selvarn.db")
        .Run("UPDATE accounts SET passwordHash = ?", {HashPassword("open sesame", kQuarterOfASecond)});
    GameClient guesser(server);
    guesser.Send("LoginReq", Json::Object({{"Account", "qing"}, {"Pwd", "guess"}}));
    guesser.Send("GetServerTimeReq");
    EXPECT_EQ(client.Ask("GetServerTimeReq").name, "GetServerTimeRes");
    // The other client has been answered while neither reply is here: the time request waits
    // behind the login sent before it on the same connection.
    EXPECT_FALSE(guesser.socket.CanReceive());
    // The replies keep the order of the requests, though the second needed no slow work.
    EXPECT_EQ(guesser.Receive().body["Msg"], "账号或密码错误");
    EXPECT_EQ(guesser.Receive().name, "GetServerTimeRes");
}

TEST_F(GamePortTest, SlowWorkForThoseWhoHaveHungUpHoldsNobodyUp) {
    constexpr int kHelpers = 4, kGone = 10;
    std::promise<void> othersHaveHungUp;
    std::atomic<int> asked = 0, begun = 0;
    const auto reach = [](const std::atomic<int>& count, int target) {
        // Waits until the count reaches the target. wait returns once the value is no longer the
        // one last seen, and the loop reads it anew, so a step from 2 to 3 with a target of 4
        // merely waits again.
        for (int now = count; now < target; now = count) count.wait(now);
    };
    // The future is shared because several jobs wait for the same promise. Each handler keeps its
    // own copy, as it outlives the call that adds the routes.
    TemporaryServer busy({.addRoutes = [&, gate = othersHaveHungUp.get_future().share()](Routes& routes) {
        routes.OnPublic("WorkReq", [&, gate](Request& request) {
            // The outer function is the slow part, run beside the other requests. The handler it
            // returns continues with the request afterwards.
            request.WorkBeside([&, gate]() -> Handler {
                ++begun;
                begun.notify_all();
                gate.wait();
                return [](Request& later) { later.Send("WorkRes"); };
            });
            ++asked;
            asked.notify_all();
        });
    }});
    // A deque leaves its elements in place as it grows, so no client has to be moved.
    std::deque<GameClient> patient;
    for (int i = 0; i < kHelpers; ++i) patient.emplace_back(busy).Send("WorkReq");
    // Every helper must be held before the others come, or one of their jobs could begin at once.
    reach(begun, kHelpers);
    // The client is a temporary: it sends and hangs up at the end of the statement.
    for (int i = 0; i < kGone; ++i) GameClient(busy).Send("WorkReq");
    patient.emplace_back(busy).Send("WorkReq");
    // All 4 + 10 + 1 = 15 requests have been taken while the gate is still shut, so the last
    // eleven jobs are waiting for a helper.
    reach(asked, kHelpers + kGone + 1);
    othersHaveHungUp.set_value();
    for (GameClient& each : patient) EXPECT_EQ(each.Receive().name, "WorkRes");
    // Four jobs at first and one for the last patient client; the ten of those who left were never
    // begun.
    EXPECT_EQ(begun, kHelpers + 1);
}

TEST_F(GamePortTest, ASecondLoginLogsTheFirstOut) {
    client.Join("qing");
    GameClient second(server);
    // Refreshing with the right password counts as a login, so it displaces the first client as
    // well.
    const auto refreshed = second.Ask("RefreshPlayerReq", Json::Object({{"Account", "qing"}, {"Pwd", "open sesame"}}));
    EXPECT_EQ(refreshed.name, "RefreshPlayerRes");
    EXPECT_EQ(refreshed.body["Player"]["Name"], "沈青崖");
    EXPECT_EQ(client.Receive().body["ExitGame"], true);
    // The first client is told to leave, and only then is its connection closed.
    EXPECT_EQ(client.Receive().name, "");

    EXPECT_EQ(second.LogIn("qing").name, "LoginRes") << "a connection does not displace itself";
    EXPECT_EQ(second.Ask("LogoutReq").body["ExitGame"], false);
    // Logging out ends the login but not the connection, which still answers.
    EXPECT_EQ(second.Ask("EarnReq").body["Msg"], "请先登录");
}

TEST_F(GamePortTest, ARequestTakesEffectWholeOrNotAtAll) {
    client.Join("qing");
    for (const char* ending : {"refuse", "fail", "overflow"}) {
        // Ask returns the first message, so the gold announced before the failure was not sent.
        EXPECT_EQ(client.Ask("EarnReq", Json::Object({{"Ending", ending}})).name, "WarningRes") << ending;
    }
    EXPECT_TRUE(TestLog::TakeError("a bug"));
    EXPECT_TRUE(TestLog::TakeError("does not fit into a frame"));
    EXPECT_EQ(StoredGold(), 0);

    EXPECT_EQ(client.Ask("EarnReq").name, "ChangeGoldRes");
    Database disk(server.GetDataFolder() / "selvarn.db");
    // Read through a second connection to the database: the gold is on disk by the time the client
    // hears of it.
    EXPECT_THAT(disk.Run("SELECT player FROM accounts").at(0)["player"].GetString(), HasSubstr(R"("Gold":1,)"));
    EXPECT_EQ(client.Receive().name, "EarnRes");
}

TEST_F(GamePortTest, WhatARequestDoesForAnotherPlayerReachesHimOnceItIsCommitted) {
    client.Join("qing");
    GameClient other(server);
    other.Join("su");
    // The refusal strikes after gold was added, and the whole request is undone, for the other
    // player too.
    EXPECT_EQ(client.Ask("ShareReq", Json::Object({{"Ending", "refuse"}})).name, "WarningRes");
    EXPECT_EQ(StoredGold("su"), 0);
    EXPECT_EQ(other.Ask("GetServerTimeReq").name, "GetServerTimeRes") << "nothing of what was undone";

    // Ask with a reply name is used here because a push comes before the reply.
    EXPECT_EQ(client.Ask("ShareReq", {}, "EarnRes").name, "EarnRes");
    EXPECT_THAT(client.pushes, testing::ElementsAre("ChangeGoldRes")) << "his own share came with the reply";
    EXPECT_EQ(StoredGold(), 1);
    EXPECT_EQ(StoredGold("su"), 1);
    EXPECT_EQ(other.Receive().name, "ChangeGoldRes");
}

TEST_F(GamePortTest, ADamagedRecordIsReportedAndLeftAsItIs) {
    client.Join("qing");
    Database disk(server.GetDataFolder() / "selvarn.db");
    // A list where a number belongs makes the record unreadable.
    disk.Run("UPDATE accounts SET player = ?", {R"({"Gold":[]})"});
    EXPECT_EQ(client.LogIn("qing").name, "WarningRes");
    EXPECT_TRUE(TestLog::TakeError("is damaged: Gold"));
    // A failed login must not put a fresh player in place of the damaged record.
    EXPECT_EQ(disk.Run("SELECT player FROM accounts").at(0)["player"], R"({"Gold":[]})");
}

TEST_F(GamePortTest, AnUnknownRequestIsLoggedAndStillAnswered) {
    EXPECT_EQ(client.Ask("FlyKiteReq").name, "AckRes");
    EXPECT_THAT(TestLog::Messages(LogLevel::Warning), Contains(HasSubstr("FlyKiteReq")));
}

TEST_F(GamePortTest, ABadFrameClosesOnlyItsOwnConnection) {
    // A list hidden in a string, with its commas written as escapes. A count of the commas in the
    // raw text would miss them; they appear only once the string is decoded.
    std::string savedText = R"({"SetGuideReq":{"GuideInfo":"[0)";
    // Adds one entry more than the limit to the first zero, which makes the limit plus 2.
    for (int i = 0; i <= Wire::kMostRequestEntries; ++i) savedText += R"(\u002c0)";
    // Each frame fails at a different check, and the second value is what the log must say. The
    // oversized one is all spaces, which pack into little, so the limit has to hold for the
    // unpacked text.
    const std::pair<std::string, const char*> cases[] = {
        {Wire::EncodeRequest({"GetServerTimeReq"}, "pepper"), "signature"},
        {Wire::EncodeReply({"GetServerTimeReq"}), "signature"},
        {Wire::Frame(""), "signature"},
        {Wire::Frame("????"), "Base64"},
        {Wire::Frame("AAAA"), "gzip"},
        {Wire::Frame(Wire::Pack(Wire::Sign("[1]", "sample"))), "expected an object"},
        {Wire::Frame(Wire::Pack(std::string(Wire::kMaxRequestSize + 1, ' '))), "more than"},
        {Wire::EncodeRequest({"GetServerTimeReq", ToJson(std::vector<int>(Wire::kMostRequestEntries + 2))}, "sample"),
         "more entries"},
        {Wire::Frame(Wire::Pack(Wire::Sign(savedText + R"(]"}})", "sample"))), "more entries"},
    };
    for (const auto& [bytes, reason] : cases) {
        GameClient rogue(server);
        rogue.socket.Send(bytes);
        EXPECT_EQ(rogue.Receive().name, "") << reason;
        // Receive returns when the connection closes, so the warning has to be logged before that.
        EXPECT_THAT(TestLog::Messages(LogLevel::Warning).back(), HasSubstr(reason));
    }
    // Hangs up in the middle of a frame, which must not disturb the others.
    GameClient(server).socket.Send(Wire::Frame("cut short").substr(0, 5));

    const std::string frame = Wire::EncodeRequest({"GetServerTimeReq"}, "sample");
    // Frames need not match reads: one arrives byte by byte, then two in one piece, and three
    // replies are due.
    for (const char byte : frame) client.socket.Send({&byte, 1});
    client.socket.Send(frame + frame);
    for (int i = 0; i < 3; ++i) EXPECT_EQ(client.Receive().name, "GetServerTimeRes");
}

TEST_F(GamePortTest, AFloodLeavesTheOthersTheirTurn) {
    constexpr int kFrames = 100;
    std::promise<void> othersHaveAsked;
    TemporaryServer busy({.addRoutes = [&](Routes& routes) {
        // The future can be taken from the promise only once, so this route serves a single
        // request.
        routes.OnPublic("WaitReq", [&](Request&) { othersHaveAsked.get_future().wait(); });
    }});
    GameClient rogue(busy), other(busy);
    // The waiting request leads the flood and holds the server until the other client has asked.
    std::string flood = Wire::EncodeRequest({"WaitReq"}, "sample");
    for (int i = 0; i < kFrames; ++i) flood += Wire::EncodeRequest({"GetServerTimeReq"}, "sample");
    rogue.socket.Send(flood);
    other.Send("LogoutReq");
    othersHaveAsked.set_value();
    EXPECT_EQ(other.Receive().name, "LogoutRes");
    // One more than kFrames, as the waiting request is answered too.
    for (int i = 0; i <= kFrames; ++i) EXPECT_NE(rogue.Receive().name, "");

    const std::vector<Wire::Message> handled = busy.TakeRequests();
    // The place of the other client's request among those handled. If the flood were served first
    // it would be 101.
    const auto turn = std::ranges::find(handled, "LogoutReq", &Wire::Message::name) - handled.begin();
    EXPECT_LT(turn, kFrames / 2);
}

TEST_F(GamePortTest, WhoeverReadsLateGetsNoMoreUntilThen) {
    // Some 16 MB, of which the system holds a few.
    constexpr int kRequests = 600;
    // Random, so that packing cannot bring the 40,000 hex digits below the 20,000 bytes they stand
    // for.
    const std::string tale = HexEncode(RandomBytes(20'000));
    TemporaryServer teller({.addRoutes = [&](Routes& routes) {
        routes.OnPublic("TellReq", [&](Request& request) { request.Send("TellRes", Json(tale)); });
    }});
    GameClient late(teller), other(teller);
    for (int i = 0; i < kRequests; ++i) late.Send("TellReq");
    // Each round trip gives the server another turn, so it had time for every TellReq if it did
    // not hold back.
    for (int i = 0; i < kRequests; ++i) other.Ask("GetServerTimeReq");
    EXPECT_LT(std::ranges::count(teller.TakeRequests(), "TellReq", &Wire::Message::name), kRequests);
    // Reading makes room again, and the requests held back are answered without loss.
    for (int i = 0; i < kRequests; ++i) ASSERT_EQ(late.Receive().name, "TellRes") << i;
}

TEST_F(GamePortTest, AnOrderDuringALoginCountsOnce) {
    // The two promises force the overlap: the order is sent once the login works beside, and the
    // login goes on once the order is being handled.
    std::promise<void> loginIsUnderWay, orderIsUnderWay;
    TemporaryServer shop({.addRoutes = [&](Routes& routes) {
        routes.OnPublic("EnterReq", [&](Request& request) {
            request.WorkBeside([&]() -> Handler {
                loginIsUnderWay.set_value();
                orderIsUnderWay.get_future().wait();
                return [](Request& later) {
                    later.SetAccount(later.accounts.Find("qing")->id);
                    later.Send("EnterRes", Json::Object({{"Gold", later.GetPlayer().Gold}}));
                };
            });
        });
        routes.OnGet("order", [&](HttpCall& call) {
            orderIsUnderWay.set_value();
            // By now the login would like to go on.
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            // The gold is paid after the pause, so a login that did not wait for the order would
            // report 0.
            call.ActFor(call.accounts.Find("qing")->id, Earn);
            return Json(1);
        });
    }});
    GameClient(shop).Join("qing");

    GameClient player(shop);
    player.Send("EnterReq");
    loginIsUnderWay.get_future().wait();
    RawSocket order = RawSocket::Connect(shop.GetHttpPort());
    order.Send("GET /order HTTP/1.1\r\nHost: 127.0.0.1\r\n\r\n");
    order.Receive();
    EXPECT_EQ(player.Receive().body["Gold"], 1);
    EXPECT_EQ(player.Ask("GetServerTimeReq").name, "GetServerTimeRes") << "no push for what the record had";
}

TEST_F(GamePortTest, PushesReachOnlyThoseWhoAreLoggedIn) {
    GameClient stranger(server);
    // The reply proves that the server has taken the connection; otherwise the stranger might miss
    // the broadcast merely by being late.
    stranger.Ask("GetServerTimeReq");
    client.Join("qing");
    server->Broadcast("SendRollingMsgRes", {});
    EXPECT_EQ(client.Receive().name, "SendRollingMsgRes");
    server->DropConnections();
    // The end of the connection is the first thing the stranger receives, so no push came before
    // it.
    EXPECT_EQ(stranger.Receive().name, "");
}

TEST_F(GamePortTest, APortInUseIsNamed) {
    const TemporaryFolder folder;
    // Port 0 lets the system choose a free one, so only the other port can clash.
    EXPECT_THAT([&] { Server({.port = server.GetPort(), .httpPort = 0, .dataFolder = folder.GetPath()}); },
                FailsWith(fmt::format("game port {}: Address already in use", server.GetPort())));
    EXPECT_THAT([&] { Server({.port = 0, .httpPort = server.GetHttpPort(), .dataFolder = folder.GetPath()}); },
                FailsWith(fmt::format("HTTP port {}: Address already in use", server.GetHttpPort())));
}

}  // namespace
}  // namespace selvarn::server
