/*
 * Starts a server on an update folder of its own and talks to its HTTP port. Most tests fetch a
 * path with the engine's client and look at the status or the JSON body; those that need
 * unfinished requests or exact headers write to a raw socket instead. The echo route returns the
 * path's arguments as the server has split and decoded them.
 */
#include "engine/platform/Encoding.h"
#include "engine/platform/Http.h"
#include "server/Routes.h"
#include "server/TemporaryServer.h"
#include "tests/support/EngineTest.h"
#include "tests/support/RawSocket.h"

namespace selvarn::server {
namespace {

void AddEcho(Routes& routes) {
    routes.OnGet("echo", [](HttpCall& call) { return ToJson(call.arguments); });
}

class HttpPortTest : public EngineTest {
protected:
    Shared<HttpRequest> Get(const std::string& path) {
        const auto request = Http::Fetch(server.GetHttpUrl() + path);
        // Fetch only starts the request; without this wait the callers would read a status and a
        // body that have yet to arrive.
        Http::WaitUntilIdle();
        return request;
    }
    Json GetJson(const std::string& path) { return Json::Parse(Get(path)->GetBody()); }

    // Declared before the server, which is given its path, and therefore also removed after it.
    TemporaryFolder updates;
    TemporaryServer server{{.updateFolder = updates.GetPath(), .addRoutes = AddEcho}};
};

TEST_F(HttpPortTest, TheServerListNamesThisServerForEveryBuildType) {
    for (const char* path : {"getServerList", "getServerList/develop"}) {
        const Json listed = GetJson(path)["serverList"].GetElements().at(0);
        EXPECT_EQ(listed["DoMain"], "127.0.0.1");
        EXPECT_EQ(listed["TcpPort"], std::to_string(server.GetPort()));
    }
    EXPECT_EQ(GetJson("getAnnouncement/1")["announcement"]["ServerId"], "1");
}

TEST_F(HttpPortTest, TheOverseasPortLeadsToTheSameServer) {
    // Port 0 asks for any free port, and the options of the running server tell which one it
    // became.
    const TemporaryServer both({.overseasHttpPort = 0});
    const auto list =
        Http::Fetch(fmt::format("http://127.0.0.1:{}/getServerList", *both->GetOptions().overseasHttpPort));
    Http::WaitUntilIdle();
    EXPECT_THAT(list->GetBody(), testing::HasSubstr(fmt::format(R"("TcpPort":"{}")", both.GetPort())));
}

TEST_F(HttpPortTest, SlowConnectionsHoldUpNobody) {
    std::vector<RawSocket> slow;
    for (int i = 0; i < 20; ++i) {
        slow.push_back(RawSocket::Connect(server.GetHttpPort()));
        // The header block is never finished, so the server has no complete request to answer on
        // these twenty connections.
        slow.back().Send("GET /getServerList HTTP/1.1\r\nHost:");
    }
    EXPECT_EQ(Get("getServerList")->GetStatus(), 200);
    EXPECT_THAT(slow, testing::Each(testing::Property(&RawSocket::CanReceive, false))) << "they are still waited for";
}

TEST_F(HttpPortTest, NoWebPageCanCallIt) {
    const std::pair<std::string, const char*> cases[] = {
        {"Host: localhost:8887", "200"},
        {"Host: 127.0.0.1\r\nSec-Fetch-Site: none", "200"},
        {"Accept: */*", "403"},
        {"Host: rebound.example", "403"},
        {"Host: 127.0.0.1.example:8887", "403"},
        {"Host: 127.0.0.1\r\nOrigin: http://page.example", "403"},
        {"Host: 127.0.0.1\r\nOrigin: null", "403"},
        {"Host: 127.0.0.1\r\nReferer: http://page.example/", "403"},
        {"Host: 127.0.0.1\r\nSec-Fetch-Site: cross-site", "403"},
    };
    for (const auto& [headers, status] : cases) {
        RawSocket page = RawSocket::Connect(server.GetHttpPort());
        page.Send("GET /getServerList HTTP/1.1\r\n" + headers + "\r\n\r\n");
        EXPECT_THAT(page.Receive(), testing::StartsWith(std::string("HTTP/1.1 ") + status)) << headers;
    }
}

TEST_F(HttpPortTest, TypedTextStaysOneSegment) {
    const std::string comment = "好牌/坏牌? 100% +1";
    // The slash, question mark, percent and plus are encoded and come back inside one argument.
    // The bare ".." is handed on as an argument too, and does not remove the one before it.
    EXPECT_EQ(GetJson("echo/" + PercentEncode(comment) + "/../7"), Json::Array({comment, "..", "7"}));
    EXPECT_EQ(Get("echo/%zz")->GetStatus(), 400);
}

TEST_F(HttpPortTest, UpdateFilesArriveWholeAndTheVersionFilePointsHere) {
    // 3 << 20 is 3 MiB, far more than one read from a socket is likely to bring.
    const std::string bundle = RandomBytes(3 << 20);
    WriteFile(updates / "AssetBundles/Linux/common/prefab", bundle);
    WriteFile(updates / "AssetBundles/Linux/versionInfo.txt", R"({"SmallVersion":7,"realUrl":"http://elsewhere/"})");

    const Json version = GetJson("selvarn/Dev/AssetBundles/Linux/versionInfo.txt");
    EXPECT_EQ(version["SmallVersion"], 7);
    // The stored address is replaced by the one that was asked, including the prefix selvarn/Dev/,
    // while SmallVersion is passed on unchanged.
    EXPECT_EQ(version["realUrl"], server.GetHttpUrl() + "selvarn/Dev/");
    // Compared outside EXPECT_EQ, which would print both bundles on a failure.
    EXPECT_TRUE(Get("AssetBundles/Linux/common/prefab")->GetBody() == bundle);
}

TEST_F(HttpPortTest, NoPathLeadsOutOfTheUpdateFolder) {
    WriteFile(updates / "AssetBundles/Linux/Linux", "manifest");
    WriteFile(updates / "signing.key", "secret");
    // Both files exist, so a 404 is a refusal and not a missing file. The dots come plain, encoded
    // and with encoded slashes; then follow a zero byte after a good name, a folder and the empty
    // path.
    for (const char* path :
         {"signing.key", "AssetBundles/../signing.key", "AssetBundles/%2E%2E/signing.key",
          "AssetBundles/Linux%2F..%2F../signing.key", "AssetBundles/Linux/Linux%00x", "AssetBundles/Linux", ""}) {
        EXPECT_EQ(Get(path)->GetStatus(), 404) << path;
    }
}

}  // namespace
}  // namespace selvarn::server
