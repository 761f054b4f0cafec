#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

class SettingsTest : public AccountTest {
protected:
    std::string Rename(const std::string& name) {
        return client.Ask("SetNameReq", Json::Object({{"Name", name}})).name;
    }
    Json GetRecord() { return client.LogIn("lin").body["Player"]; }
};

TEST_F(SettingsTest, ARenameCostsAHundredWithoutAPushAndARefusedOneNothing) {
    Edit([](Player& player) { player.Diamond = 199; });

    for (const std::string refused : {"  ", "烟\n雨", "12345678901234567890x"})
        EXPECT_EQ(Rename(refused), "WarningRes");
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

}  // namespace
}  // namespace selvarn::server
