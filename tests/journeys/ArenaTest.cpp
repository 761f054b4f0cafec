/*
 * Plays the arena screen by scripted taps against the driver's own server, and checks the texts
 * shown and the requests sent. The fixture logs in and opens the arena with its list of opponents.
 * Tests that need a certain outcome first change the server's record of the player, then let a
 * script fight, replay or refresh on the client. Script names count from 1, while the server's
 * list and the requests count from 0.
 */
#include "server/storage/Database.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tools/driver/RobotShortcuts.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ArenaTest : public PlayTest {
protected:
    ArenaTest() {
        Run("login");
        EnterMachineMode(driver);
        Run(R"(step 1
               tap btnSports
               step 1
               tap btnLeftInfo
               wait opponent1
               step 1)");
    }

    // The edit reaches only the server's record. The client goes on showing what it was last sent,
    // so a test can make the two disagree on purpose.
    void EditPlayer(const std::function<void(server::Player&)>& edit) {
        driver.GetServer()->EditPlayer("player", edit);
    }
    /// Gives the first of the offered opponents these numbers, and so low a level that he teaches little.
    void SetFirstOpponent(int health, int attack) {
        // Index 0 is the row that scripts call opponent1. The call throws if nobody is on offer,
        // so it has to come while the list is filled.
        EditPlayer([&](server::Player& player) {
            server::ArenaOpponent& opponent = player.ArenaInfo.Enemy.at(0);
            opponent.MachineLevel = 1;
            opponent.Prop[eRobotProperty::Hp] = health;
            // With the lowest and highest attack equal, the strength of a blow has no range to be
            // drawn from.
            opponent.Prop[eRobotProperty::MinAtk] = opponent.Prop[eRobotProperty::MaxAtk] = attack;
        });
    }
};

TEST_F(ArenaTest, FightsLeadBackToTheArenaAndTheirRecordsToTheList) {
    SetFirstOpponent(/*health=*/1, /*attack=*/1);
    Run(R"(expect 我的排名:21
           expect 挑战次数:10/10
           tap opponent1/btnSure
           wait RobotWinUICtr/BtnSure 120
           tap BtnSure
           wait opponent1
           step 1
           expect 挑战次数:9/10
           expect-not 我的排名:21)");
    // Set anew after the first fight, for whoever is now first in the list. With these numbers the
    // player loses.
    SetFirstOpponent(/*health=*/10'000, /*attack=*/10'000);
    // The newest record comes first: entry 1 replays this defeat and entry 2 the earlier victory.
    // The count ends at 8/10, so the two fights have each cost an attempt and the two replays
    // none.
    Run(R"(tap opponent1/btnSure
           wait RobotLoserUICtr/BtnSure 120
           tap BtnSure
           wait opponent1
           step 1
           tap btnRecord
           wait btnLookRecord[2]
           expect 时,少年输给
           expect 时,少年战胜
           tap btnLookRecord[1]
           wait RobotLoserUICtr/BtnSure 120
           tap BtnSure
           wait btnLookRecord[2]
           tap btnLookRecord[2]
           wait btnChangeTimer
           tap btnChangeTimer
           wait RobotWinUICtr/BtnSure 120
           tap BtnSure
           wait btnLookRecord[2]
           tap KMask
           wait-gone RobotRecordUICtr
           expect 挑战次数:8/10)");
    EXPECT_THAT(TakeRequests("ReplayReq"), ElementsAre(R"({"ReplayIndex":0})", R"({"ReplayIndex":1})"));
}

TEST_F(ArenaTest, OtherPlayersNamesAreNeverReadAsRichText) {
    SetFirstOpponent(/*health=*/1, /*attack=*/1);
    // The player and the opponent get the same name, which holds a size tag. A text that read the
    // tag as mark-up would not show it, and the whole name expected below would be missing.
    EditPlayer([](server::Player& player) { player.Name = player.ArenaInfo.Enemy.at(0).Name = "<size=300>大"; });
    // The ranking is kept in the arena table, so its first row is set through the database. This
    // has to be done before btnOrder opens the list.
    server::Database(driver.GetServer().GetDataFolder() / "selvarn.db")
        .Run("UPDATE arena SET member = 1 WHERE rank = 1");
    Run(R"(tap btnOrder
           wait robotOrderItem[4]
           expect <size=300>大
           tap KMask
           wait-gone RobotOrderUICtr
           tap opponent1/btnSure
           wait btnChangeTimer
           expect <size=300>大
           wait RobotWinUICtr/BtnSure 120
           tap BtnSure
           wait opponent1
           step 1
           tap btnRecord
           wait btnLookRecord
           expect 少年战胜<size=300>大)");
}

TEST_F(ArenaTest, TheRankingShowsTheBestAndTheirSkills) {
    // Rows 3 and 4 are the two sides of a border: texOrder is hidden in the third row and shows in
    // the fourth.
    Run(R"(tap btnOrder
           wait robotOrderItem[4]
           expect-hidden robotOrderItem[3]/texOrder
           expect-shown robotOrderItem[4]/texOrder
           tap robotOrderItem[1]/imgSkill1
           wait RobotSkillUICtr
           expect 发动几率)");
}

TEST_F(ArenaTest, ARefusedChallengeLeavesThePlayerInTheArena) {
    // The server has forgotten whom it offered.
    EditPlayer([](server::Player& player) { player.ArenaInfo.Enemy.clear(); });
    // The client still shows the old opponents, so the tap is possible and the server's refusal
    // comes back as a message. The refresh then fills the list again for the second half.
    Run(R"(tap opponent1/btnSure
           step 0.5
           expect 没有这个对手
           tap btnRefresh
           step 1)");
    EditPlayer([](server::Player& player) { player.ArenaInfo.ArenaNum.Num = 0; });
    // Empties the record of challenges, which still holds the refused one from above. Otherwise
    // the check for none at the end would fail.
    TakeRequests("ArenaBattleReq");
    // The refresh brings the count of 0 to the client, which then turns the tap down itself,
    // without a request or a loading screen.
    Run(R"(tap btnRefresh
           step 1
           tap opponent1/btnSure
           step 0.5
           expect 挑战次数已达上线
           expect-hidden LoadingUICtr)");
    EXPECT_THAT(TakeRequests("ArenaBattleReq"), IsEmpty());
}

TEST_F(ArenaTest, AfterAReconnectionTheTappedOpponentIsFoughtAndTheFightGoesOn) {
    Run(R"(server drop
           wait @重连
           step 1
           tap @重连
           wait-gone CommonSureUICtr
           step 1
           tap opponent3/btnSure
           wait btnChangeTimer)");
    // The third opponent has index 2. A single entry also shows that the reconnection did not send
    // the challenge twice.
    EXPECT_THAT(TakeRequests("ArenaBattleReq"), ElementsAre(R"({"TargetIndex":2})"));
    // This time the connection drops during the fight. Nothing has fixed the outcome, so the
    // script waits for a BtnSure without naming the victory or the defeat panel. One attempt is
    // gone, not two.
    Run(R"(server drop
           wait @重连
           step 1
           tap @重连
           wait BtnSure 120
           tap BtnSure
           wait opponent1
           step 1
           expect 挑战次数:9/10)");
}

}  // namespace
}  // namespace selvarn
