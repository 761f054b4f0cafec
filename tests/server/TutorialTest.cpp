/*
 * Checks how the server keeps the tutorial's state and what an account holds once the tutorial is
 * over. The first test saves a state and reads it back through a new login. The second takes an
 * account without the tutorial as its measure and compares with it accounts that ended the
 * tutorial in two ways.
 */
#include <gmock/gmock.h>

#include "engine/json/Json.h"
#include "server/content/Goods.h"
#include "server/rules/TimedEvents.h"
#include "server/storage/Player.h"
#include "tests/server/GameClient.h"

namespace selvarn::server {
namespace {

TEST(TutorialTest, TheSavedStateComesBackWithTheNextLoginAndNoEmptyOneReplacesIt) {
    TemporaryServer server;
    GameClient client(server);
    client.Join("lin");
    const std::string state = R"({"getCards":[7]})";
    EXPECT_EQ(client.Ask("SetGuideReq", Json::Object({{"GuideInfo", state}})).name, "SetGuideRes");
    // A request without GuideInfo is refused, and the login below proves that it left the saved
    // state alone.
    EXPECT_EQ(client.Ask("SetGuideReq", Json::Object()).name, "WarningRes");

    EXPECT_EQ(GameClient(server).LogIn("lin").body["Player"].Get<std::string>("Guide"), state);
}

TEST(TutorialTest, ItsEndMakesABeginnersCollectionThatOfOtherNewAccounts) {
    TemporaryServer usual;
    GameClient(usual).Join("lin");
    Player expected = usual->GetPlayer("lin");
    // The beginner keeps hero 50 after the tutorial, so the measure gets him too.
    expected.Heroes[50] = {.Tid = 50};
    const auto getWeapons = [](const Player& player) {
        std::vector<std::array<int, 3>> weapons;
        for (const Team& team : player.Teams) weapons.push_back(team.WeaponIds);
        return weapons;
    };

    const std::string skipped = R"({"curProgress": 4})";
    const std::string inSecondRun = R"({"curProgress": 3})";
    for (const std::string& state : {skipped, inSecondRun}) {
        TemporaryServer server({.hasTutorial = true});
        GameClient client(server);
        client.Join("lin");
        EXPECT_THAT(server->GetPlayer("lin").Heroes,
                    testing::ElementsAre(testing::Key(50), testing::Key(501), testing::Key(502)));

        client.Ask("SetGuideReq", Json::Object({{"GuideInfo", state}}));
        // Sent twice, since a repeated request must not give the reward again.
        for (int times = 0; times < 2; ++times) client.Send("GetGuideRewardReq", Json::Object({{"RewardId", -1}}));
        if (state == inSecondRun) client.Send("DrawReq", Json::Object({{"Pos", 4}}));
        // Waits for the answer to a last request, so that the ones merely sent before it are done
        // when the player is read.
        client.Ask("GetServerTimeReq", {}, "GetServerTimeRes");

        Player player = server->GetPlayer("lin");
        // The doll is taken out first, as the measure has none to match it.
        player.Items.erase(kDoll);
        EXPECT_EQ(ToJson(player.Heroes), ToJson(expected.Heroes)) << state;
        EXPECT_EQ(ToJson(player.Items), ToJson(expected.Items)) << state;
        EXPECT_EQ(ToJson(player.Cards), ToJson(expected.Cards));
        EXPECT_EQ(ToJson(player.Weapons), ToJson(expected.Weapons));
        EXPECT_EQ(getWeapons(player), getWeapons(expected));
        EXPECT_EQ(player.MailInfo.Mail.size(), expected.MailInfo.Mail.size());
    }
}

}  // namespace
}  // namespace selvarn::server
