#include <gmock/gmock.h>

#include "engine/json/Json.h"
#include "tests/server/GameClient.h"

namespace selvarn::server {
namespace {

TEST(TutorialTest, TheSavedStateComesBackWithTheNextLoginAndNoEmptyOneReplacesIt) {
    TemporaryServer server;
    GameClient client(server);
    client.Join("lin");
    const std::string state = R"({"getCards":[7]})";
    EXPECT_EQ(client.Ask("SetGuideReq", Json::Object({{"GuideInfo", state}})).name, "SetGuideRes");
    EXPECT_EQ(client.Ask("SetGuideReq", Json::Object()).name, "WarningRes");

    EXPECT_EQ(GameClient(server).LogIn("lin").body["Player"].Get<std::string>("Guide"), state);
}

}  // namespace
}  // namespace selvarn::server
