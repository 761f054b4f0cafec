/*
 * Checks that the client's mail list agrees with the server's after a claim, a new arrival and a
 * lost connection. The constructor posts three mails behind the welcome mail and opens the third
 * row, so each test starts with a chosen mail. Post acts on the server's side, while ShownTitles
 * reads the client's list.
 */
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/ServiceRecords.h"
#include "server/Request.h"
#include "server/rules/Ledger.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

/// The player has the welcome mail, and three more.
class MailTest : public PlayTest {
protected:
    MailTest() {
        Run("login");
        for (const char* title : {"甲", "乙", "丙"}) Post(title);
        Run("tap btnEmail\n wait EmailItem[3]/btnEmail\n tap EmailItem[3]/btnEmail");
    }

    void Post(const std::string& title) {
        ActForPlayer([&](server::Request& request) {
            server::Ledger(request).Post({.Title = title, .ItemList = {{server::kGoldLeaves, 1}}});
        });
    }

    static std::vector<std::string> ShownTitles() {
        std::vector<std::string> titles;
        for (const auto& mail : GamePlayerMng::Instance().news.GetEmails()) titles.push_back(mail->Title);
        return titles;
    }
};

TEST_F(MailTest, AClaimTakesTheChosenMailAndLeavesOneThatHasJustArrived) {
    Post("丁");
    Run("expect-shown right/@乙\n tap btnGet\n wait GetNormalRewardUICtr");

    // The third row, 乙, goes out as index 2, since the welcome mail counts as 0. The arrival of 丁
    // must not shift it.
    EXPECT_THAT(TakeRequests("FetchMailReq"), ElementsAre(R"({"MailIndex":2})"));
    EXPECT_EQ(GamePlayerMng::Instance().model->Diamond, 601);
    EXPECT_THAT(ShownTitles(), ElementsAre("初入江湖", "甲", "丙", "丁"));
    Run("restart\n login");
    EXPECT_THAT(ShownTitles(), ElementsAre("初入江湖", "甲", "丙", "丁"));
}

TEST_F(MailTest, AMailWhoseClaimWasNotAnsweredGoesWithTheReconnection) {
    // Removes the welcome mail on the server alone, as a claim does whose answer is lost. The
    // client still lists it until it reconnects.
    driver.GetServer()->EditPlayer(
        "player", [](server::Player& player) { player.MailInfo.Mail.erase(player.MailInfo.Mail.begin()); });
    Run("server drop\n wait BtnOne\n tap BtnOne\n step 1");
    EXPECT_THAT(ShownTitles(), ElementsAre("甲", "乙", "丙"));
}

}  // namespace
}  // namespace selvarn
