/*
 * Sends a player's teams back to the server, once in a valid form and then in five forged ones,
 * and checks the replies and the teams that a later login gets.
 */
#include <gmock/gmock.h>

#include "engine/json/Json.h"
#include "server/storage/Possessions.h"
#include "tests/server/GameClient.h"

namespace selvarn::server {
namespace {

using Teams = std::vector<Team>;

TEST(TeamsTest, OnlyTeamsOfOwnedAndDistinctMembersAreStoredAndTheReplyHasTheTrueOnes) {
    TemporaryServer server;
    GameClient client(server);
    client.Join("lin");
    Teams teams = client.LogIn("lin").body["Player"].Get<Teams>("Teams");
    // Without the swap the teams would equal what the login gave, and the test would pass even if
    // nothing were stored.
    std::swap(teams[0].WeaponIds[0], teams[0].WeaponIds[2]);
    const std::string stored = ToJsonText(teams);
    EXPECT_EQ(ToJsonText(client.Ask("SetTeamReq", Json::Object({{"Team", teams}})).body["Team"]), stored);

    void (*const forgeries[])(Teams&) = {
        [](Teams& forged) { forged[0].HeroIds[1] = 9999; },
        [](Teams& forged) { forged[0].HeroIds[1] = forged[0].HeroIds[0]; },
        [](Teams& forged) { forged[0].WeaponIds[0] = 14; },
        [](Teams& forged) { forged[1].Index = forged[0].Index; },
        [](Teams& forged) { forged.pop_back(); },
    };
    for (const auto forge : forgeries) {
        Teams forged = teams;
        forge(forged);
        EXPECT_EQ(client.Ask("SetTeamReq", Json::Object({{"Team", forged}})).name, "WarningRes");
        // A refusal comes as two messages, the warning and then the stored teams; the second is
        // read here.
        EXPECT_EQ(ToJsonText(client.Receive().body["Team"]), stored);
    }
    EXPECT_EQ(ToJsonText(GameClient(server).LogIn("lin").body["Player"]["Teams"]), stored);
}

}  // namespace
}  // namespace selvarn::server
