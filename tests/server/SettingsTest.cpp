#include "engine/platform/Clock.h"
#include "server/TemporaryServer.h"
#include "server/storage/Player.h"
#include "tests/server/GameClient.h"
#include "tests/support/EngineTest.h"

namespace selvarn::server {
namespace {

class SettingsTest : public testing::Test {
protected:
    SettingsTest() { client.Join("ann"); }

    std::string Rename(const std::string& name) {
        return client.Ask("SetNameReq", Json::Object({{"Name", name}})).name;
    }
    Json GetRecord() { return client.LogIn("ann").body["Player"]; }
    Json AskDaily() { return client.Ask("GetDailyDreamlandReq").body["DailyDreamland"]; }

    std::atomic<std::int64_t> now = 1'800'000'000;
    TemporaryServer server{{.clock = [this] { return now.load(); }}};
    GameClient client{server};
};

TEST_F(SettingsTest, ARenameCostsAHundredWithoutAPushAndARefusedOneNothing) {
    server->EditPlayer("ann", [](Player& player) { player.Diamond = 199; });

    EXPECT_EQ(Rename("  "), "WarningRes");
    EXPECT_EQ(Rename(std::string(21, 'x')), "WarningRes");
    EXPECT_EQ(Rename(GetRecord().Get<std::string>("Name")), "WarningRes");
    EXPECT_EQ(Rename("烟雨"), "SetNameRes");
    EXPECT_EQ(Rename("平生"), "WarningRes");

    EXPECT_EQ(GetRecord()["Name"], Json("烟雨"));
    EXPECT_EQ(GetRecord()["Diamond"], Json(99));
}

TEST_F(SettingsTest, APortraitIsThatOfAnyHeroOwnedOrNot) {
    EXPECT_EQ(client.Ask("SetHeadIdReq", Json::Object({{"HeadId", 41}})).name, "SetHeadIdRes");
    EXPECT_EQ(client.Ask("SetHeadIdReq", Json::Object({{"HeadId", -3}})).name, "WarningRes");
    EXPECT_EQ(GetRecord()["HeadId"], Json(41));
}

TEST_F(SettingsTest, TheDailyDreamlandLastsItsDayAndThenMovesOnAmongTheOpenOnes) {
    now = Clock::FromLocal({2027, 1, 15});
    const Json first = AskDaily();
    server->EditPlayer("ann", [](Player& player) {
        player.DailyDreamland.Status = 1;
        player.Dreamlands[2] = {.Tid = 2};
    });

    now += 86'399;
    EXPECT_EQ(AskDaily()["Seed"], first["Seed"]);
    EXPECT_EQ(AskDaily()["Status"], Json(1));

    now += 1;
    const Json second = AskDaily();
    EXPECT_NE(second["Seed"], first["Seed"]);
    EXPECT_EQ(second["Status"], Json(0));
    now += 86'400;
    EXPECT_THAT((std::array{second.Get<int>("DreamlandId"), AskDaily().Get<int>("DreamlandId")}),
                testing::UnorderedElementsAre(1, 2));
}

}  // namespace
}  // namespace selvarn::server
