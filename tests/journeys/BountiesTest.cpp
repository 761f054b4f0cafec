/*
 * Checks the bounty board on the server and on the screen together. ActForPlayer changes the
 * player's record inside the server, SendBounties passes the board on to the client, and scripts
 * then read and tap its three slots. The fixture lays out the same bounties for each test, and a
 * test opens the board when its own preparations are done.
 */
#include "client/core/KApp.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/services/tasks/TaskItemUICtr.h"
#include "client/tables/goods/TplItem.h"
#include "server/Request.h"
#include "server/rules/Counters.h"
#include "tests/journeys/PlayTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

/// The board has a battle to win, stamina to spend and a hero to recruit.
class BountiesTest : public PlayTest {
protected:
    // The first bounty stands at 4 of 5, so one more battle finishes it. The board is not sent
    // from here; these bounties show when OpenBoard opens the page.
    BountiesTest() {
        Run("login");
        ActForPlayer([](server::Request& request) {
            request.GetPlayer().Tasks.Task = {
                {.TaskId = 1, .Type = 1, .Progress = 4}, {.TaskId = 10, .Type = 5}, {.TaskId = 11, .Type = 6}};
        });
    }

    void OpenBoard() { Run("tap btnChange\n wait btnTask\n step 1\n tap btnTask\n wait TaskItemUICtr[3]\n step 1"); }
};

TEST_F(BountiesTest, AFinishedOneIsPaidOnceAndTheOthersMoveUp) {
    OpenBoard();
    Run("expect-shown TaskItemUICtr[1]/@4/5\n tap TaskItemUICtr[1]/btnGet\n expect 无法领取");
    // Raises the count from 4 to 5 and then sends the board. In the other order the client would
    // still hold the unfinished one.
    ActForPlayer([](server::Request& request) {
        Raise(request.GetPlayer(), server::Achievement::Battles, 1);
        SendBounties(request);
    });
    // The second and third move up and the last slot counts down. The time is given without its
    // final digit, so up to ten seconds may pass before the check.
    Run(R"(tap TaskItemUICtr[1]/btnGet
           wait GetNormalRewardUICtr
           tap KMask
           wait-gone GetNormalRewardUICtr
           expect-shown TaskItemUICtr[1]/@风尘仆仆
           expect-shown TaskItemUICtr[2]/@广结善缘
           expect-shown TaskItemUICtr[3]/@未知悬赏
           expect-shown TaskItemUICtr[3]/@05:59:5
           expect-hidden TaskItemUICtr[3]/btnGet)");
    // One request for two taps: the first tap, at 4 of 5, was turned down without asking the
    // server.
    EXPECT_THAT(TakeRequests("FetchTaskReq"), ElementsAre(R"({"FetchTaskId":1})"));

    Run("restart\n login");
    EXPECT_EQ(GamePlayerMng::Instance().model->Diamond, 620);
    OpenBoard();
    // After the restart only the hour and the tens of minutes are compared, as logging in again
    // takes time.
    Run("expect-shown TaskItemUICtr[2]/@广结善缘\n expect-shown TaskItemUICtr[3]/@05:5");
}

TEST_F(BountiesTest, ASlotWhoseTimeHasRunOutOffersItsLastOneAndThenShowsTheNext) {
    ActForPlayer([](server::Request& request) {
        server::BountyBoard& board = request.GetPlayer().Tasks;
        // The last bounty needs a single recruit, so this finishes it and its slot can be emptied
        // below.
        board.Task.back().Progress = 1;
        SendBounties(request);
    });
    OpenBoard();
    Run("tap TaskItemUICtr[3]/btnGet\n wait GetNormalRewardUICtr\n tap KMask\n wait-gone GetNormalRewardUICtr");
    ActForPlayer([](server::Request& request) {
        // RefreshTime is when the slot was emptied. Two refill times back puts the next bounty
        // well past due.
        request.GetPlayer().Tasks.RefreshTime = request.now - 2 * TaskItemUICtr::kSecondsToRefill;
        SendBounties(request);
    });
    Run("step 0.2\n expect-shown TaskItemUICtr[3]/@未知悬赏\n expect-shown TaskItemUICtr[3]/@招募武侠1次");
    // The slot offers the old, finished bounty again, but taking it is refused, and the refusal
    // brings up the next one.
    Run("tap TaskItemUICtr[3]/btnGet\n step 0.2\n expect 这份悬赏无法领取\n expect-not 未知悬赏");
}

TEST_F(BountiesTest, TheNextOneShowsOnceItsTimeHasCome) {
    OpenBoard();
    // The slot is due at emptied + kSecondsToRefill, which comes to now + 2. So the countdown
    // shows after 0.2 seconds and is over after 4 more.
    const std::int64_t emptied = KApp::GetNowTimeLong() + 2 - TaskItemUICtr::kSecondsToRefill;
    ActForPlayer([emptied](server::Request& request) {
        server::BountyBoard& board = request.GetPlayer().Tasks;
        board.Task.pop_back();
        board.RefreshTime = emptied;
        SendBounties(request);
        // Done after the board was sent: the client still counts two seconds down, while by the
        // server's record the slot is already 98 seconds overdue.
        board.RefreshTime -= 100;  // Frames pass faster than the server's clock.
    });
    TakeRequests("");
    Run("step 0.2\n expect-shown TaskItemUICtr[3]/@倒计时\n step 4\n expect-not 未知悬赏");
    // Many frames pass after the countdown has ended, but the client asks for the next bounty
    // once.
    EXPECT_THAT(TakeRequests("GetTaskReq"), testing::SizeIs(1));
}

TEST_F(BountiesTest, ABallChangesOne) {
    OpenBoard();
    const int balls = GamePlayerMng::Instance().bag.GetGoodNum(TplItem::taskBall);
    Run("tap TaskItemUICtr[2]/btnRefresh\n wait BtnUseBall\n tap BtnUseBall\n wait-gone EquipItemCommonUICtr\n step "
        "0.5");
    // Slot 2 holds the bounty with id 10. The request names that id, not the slot.
    EXPECT_THAT(TakeRequests("RefreshTaskReq"), ElementsAre(R"({"RefreshTaskId":10})"));
    EXPECT_EQ(GamePlayerMng::Instance().bag.GetGoodNum(TplItem::taskBall), balls - 1);
    // The changed bounty is gone, and its neighbours keep their places.
    Run("expect-hidden TaskItemUICtr/@风尘仆仆\n expect-shown TaskItemUICtr[1]/@小试身手\n expect-shown "
        "TaskItemUICtr[3]/@广结善缘");
}

}  // namespace
}  // namespace selvarn
