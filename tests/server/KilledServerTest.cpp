// Kills the server at random moments of every request that changes something. Started again on what it left, it has
// done the request wholly or not at all, and whoever repeats it ends with what an undisturbed player has.
//
// A run takes a third of them. For 1,000 kills: server_tests --gtest_filter='KilledServerTest.*' --gtest_repeat=70

#include <chrono>
#include <random>
#include <span>

#include <gmock/gmock.h>
#include <unistd.h>

#include "engine/platform/Crypto.h"
#include "server/Server.h"
#include "server/storage/Database.h"
#include "tests/server/AttackedServer.h"
#include "tests/server/GameClient.h"
#include "tests/support/MortalProcess.h"

namespace selvarn::server {
namespace {

/// What a player does in one go: a request, or the two that save a step of a run, or a GET for what costs real money.
struct Deed {
    std::vector<Wire::Message> requests;
    std::string path;
};

struct Table {
    std::string_view name;
    Sql rows;
};

/// All that the server stores, but for the salted passwords.
constexpr Table kTables[] = {{"accounts", "SELECT id, loginName, player FROM accounts"},
                             {"arena", "SELECT * FROM arena"},
                             {"draws", "SELECT * FROM draws"},
                             {"drawSecret", "SELECT * FROM drawSecret"},
                             {"heldRuns", "SELECT * FROM heldRuns"},
                             {"orders", "SELECT * FROM orders"},
                             {"runs", "SELECT * FROM runs"},
                             {"usedCodes", "SELECT * FROM usedCodes"}};

/// The real server in a process of its own, and a client that is logged in there.
class MortalServer {
public:
    explicit MortalServer(const std::filesystem::path& rich) {
        copy(rich, folder.GetPath());
        Start();
    }

    void Start() {
        int ends[2];
        if (::pipe(ends) != 0) throw Error("there is no pipe");
        process.emplace([&] { Serve(ends[1]); });
        ::close(ends[1]);
        const bool isReady = ::read(ends[0], &ports, sizeof ports) == sizeof ports;
        ::close(ends[0]);
        if (!isReady) throw Error("the server does not start");
        LogIn();
    }
    void Kill() { process.reset(); }

    void LogIn() {
        client.emplace(ports.game);
        const auto answer = client->LogIn(AttackedServer::kAttacker, AttackedServer::kPassword);
        if (answer.name != "LoginRes") throw Error("the account cannot be used: {}", answer.body.Dump());
    }

    void Begin(const Deed& deed) {
        for (const Wire::Message& request : deed.requests) client->Send(request.name, request.body);
        http.reset();
        if (deed.path.empty()) return;
        http.emplace(RawSocket::Connect(ports.http));
        http->Send("GET /" + deed.path + " HTTP/1.1\r\nHost: 127.0.0.1\r\n\r\n");
    }
    void Finish(const Deed& deed) {
        Begin(deed);
        if (http) http->Receive();
        client->Send("GetServerTimeReq");
        // A refused step ends the connection. Whether the server has failed, the next login tells.
        std::string answer;
        do answer = client->Receive().name;
        while (!answer.empty() && answer != "GetServerTimeRes");
    }

    /// Whether an answer got out before the server was killed.
    bool HasAnswered() { return http ? !http->Receive().empty() : !client->Receive().name.empty(); }

    Json ReadState() {
        Database database(folder / "selvarn.db");
        Json state = Json::Object();
        for (const Json& row : database.Run("SELECT name FROM sqlite_master WHERE type = 'table' ORDER BY name")) {
            const auto name = row.Get<std::string>("name");
            const auto table = std::ranges::find(kTables, name, &Table::name);
            if (table == std::end(kTables)) throw Error("the table {} is not looked at", name);
            state.Set(name, ToJson(database.Run(table->rows)));
        }
        return state;
    }

private:
    struct Ports {
        int game = 0;
        int http = 0;
    };

    void Serve(int output) const {
        ServerOptions options{.port = 0, .httpPort = 0, .dataFolder = folder.GetPath()};
        options.clock = [] { return AttackedServer::kTime; };
        const Server server(options);
        const Ports own{server.GetOptions().port, server.GetOptions().httpPort};
        std::ignore = ::write(output, &own, sizeof own);
        while (true) ::pause();
    }

    TemporaryFolder folder;
    std::optional<MortalProcess> process;
    Ports ports;
    std::optional<GameClient> client;
    std::optional<RawSocket> http;
};

std::vector<Deed> ListDeeds() {
    std::vector<Deed> deeds;
    bool isSecondHalf = false;
    for (Wire::Message& request : AttackedServer::ReadLines(REQUEST_SAMPLES)) {
        if (!isSecondHalf) deeds.emplace_back();
        isSecondHalf = request.name == "SetDreamlandOpInfoReq" || request.name == "InitDreamlandFloorReq";
        deeds.back().requests.push_back(std::move(request));
    }
    deeds.push_back({.requests = {{"LoginReq", Json::Object({{"Account", "new"}, {"Pwd", "secret"}})}}});
    const std::string salt = ServerOptions().codeSalt;
    for (const std::string order : {"1/1/CN/topup/3/7/", "1/1/CN/giftpack/1/8/"}) {
        deeds.push_back({.path = "practiceOrder/" + order + Md5Hex(order + salt)});
    }
    deeds.push_back({.path = "redeemCDKey/1/1/TINGYU/" + Md5Hex("11TINGYU" + salt)});
    return deeds;
}

TEST(KilledServerTest, EveryDeedIsDoneWhollyOrNotAtAll) {
    using Clock = std::chrono::steady_clock;
    const AttackedServer rich;
    MortalServer undisturbed(rich.GetDataFolder()), killed(rich.GetDataFolder());
    std::mt19937 random{std::random_device()()};
    Json before = undisturbed.ReadState();
    const std::vector<Deed> deeds = ListDeeds();
    const std::size_t count = deeds.size() / 3;
    int kills = 0;
    for (const Deed& deed : std::span(deeds).subspan(random() % (deeds.size() - count + 1), count)) {
        SCOPED_TRACE(deed.path.empty() ? deed.requests.front().name : deed.path);
        const auto start = Clock::now();
        undisturbed.Finish(deed);
        const auto duration = Clock::now() - start;
        undisturbed.LogIn();
        const Json after = undisturbed.ReadState();
        if (after == before) continue;

        // The one that has just started takes longer, since it has yet to read its tables.
        const auto end = Clock::now() + duration * std::uniform_real_distribution(0.0, 2.0)(random);
        killed.Begin(deed);
        while (Clock::now() < end) continue;
        killed.Kill();
        ++kills;
        // The first half of a step is answered, but does not count by itself.
        const bool isPromised = killed.HasAnswered() && deed.requests.size() < 2;
        killed.Start();
        if (!isPromised && killed.ReadState() == before) {
            killed.Finish(deed);
            killed.LogIn();
        }
        ASSERT_TRUE(killed.ReadState() == after);
        before = after;
    }
    EXPECT_GT(kills, 5);
}

}  // namespace
}  // namespace selvarn::server
