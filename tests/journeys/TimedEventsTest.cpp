/*
 * Taps through the event screen and compares its labels and red dots with the requests that the
 * server receives. The fixture first fulfils the first entry of the top-up, spending and
 * hero-exchange events on the server's side, then opens the screen, so there is something to
 * claim. Two tests change the stored account or the client's records directly and use a
 * reconnection or a pushed reply to make the screen catch up.
 */
#include "client/game/GamePlayerMng.h"
#include "client/net/records/EventsModel.h"
#include "server/Request.h"
#include "server/rules/Ledger.h"
#include "server/rules/TimedEvents.h"
#include "tests/journeys/PlayTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

/// The player has earned the first entry of each event, and sees the events.
class TimedEventsTest : public PlayTest {
protected:
    TimedEventsTest() {
        Run("login");
        // The amounts come from the player's own event tables, so the first targets are met
        // whatever numbers the tables hold.
        ActForPlayer([](server::Request& request) {
            server::Player& player = request.GetPlayer();
            const server::Events& events = player.ServerConfig.Events;
            server::CountTopUp(request, player, events.TotalTopUp.Targets[0]);
            server::CountSpending(request, player, events.TotalConsume.Targets[0]);
            server::Ledger(request).Grant({{server::kDoll, events.HeroExchange.Prices[0]}});
        });
        Run("tap btnEvent\n wait EventUICtr/gotoBtn");
    }

    // The tap on KMask closes what the claim has opened, so the next tap reaches the event screen
    // again.
    void Claim(int tab, const std::string& entry) {
        Run(fmt::format("tap EventTab[{}]/eventTabBtn\n tap {}/getBtn\n step 1\n tap KMask\n step 1", tab, entry));
    }
};

TEST_F(TimedEventsTest, EachKindHasADotUntilItIsClaimedByATapAndThenGrey) {
    for (const int tab : {3, 4, 6}) Run(fmt::format("expect-shown EventTab[{}]/imgRedPoint", tab));
    Claim(3, "EventItemBanner[1]");
    Run("expect-shown EventItemBanner[1]/@已领取\n expect-shown EventItemBanner[2]/@还需充值");
    Run("expect-hidden EventTab[3]/imgRedPoint");
    // Entries on the screen count from 1 and requests from 0, so banner 1 asks for Index 0.
    EXPECT_THAT(TakeRequests("GetTotalTopUpAwardReq"), ElementsAre(R"({"Index":0})"));
    Claim(4, "EventItemPanel[1]");
    Run("expect-shown EventItemPanel[1]/@已领取");
    EXPECT_THAT(TakeRequests("GetTotalConsumeAwardReq"), ElementsAre(R"({"Index":0})"));

    // The last tap, on the second hero, must send nothing: the only exchange request is the one
    // for Index 0.
    Run(R"(tap EventTab[6]/eventTabBtn
           tap EventItemPanel[1]/itemCtr
           wait EquipItemCommonUICtr/@鹿山翁
           step 1
           tap KMask
           wait-gone EquipItemCommonUICtr
           tap EventItemPanel[1]/getBtn
           wait HeroShowUICtr/btnSure
           step 3
           tap HeroShowUICtr/btnSure
           wait-gone HeroShowUICtr
           expect-shown EventItemPanel[1]/@已兑换
           expect-hidden EventTab[6]/imgRedPoint
           tap EventItemPanel[2]/getBtn
           step 1)");
    EXPECT_THAT(TakeRequests("GetHeroExchangeReq"), ElementsAre(R"({"Index":0})")) << "one hero in the region CN";
}

TEST_F(TimedEventsTest, AClaimWhoseReplyWasLostShowsAfterTheReconnection) {
    Run("tap EventTab[2]/eventTabBtn\n expect-shown day1/@领取");
    // Marks day 1 as claimed on the server alone, which is the state that a lost reply leaves
    // behind: the client still offers the claim until it reconnects.
    driver.GetServer()->EditPlayer("player",
                                   [](server::Player& player) { player.ServerConfig.Events.SignIn.Status[0] = 1; });
    Run("server drop\n wait BtnOne\n tap BtnOne\n step 1\n expect-shown day1/@已领取");
}

TEST_F(TimedEventsTest, TheScreenLeavesOutWhatHasEndedAndClosesWithTheLastEvent) {
    const auto events = GamePlayerMng::Instance().news.GetEvents();
    Run("tap EventTab[2]/eventTabBtn");
    for (const auto& event : events) {
        if (event->Type == eEventType::SignIn) event->EndTime = 0;
    }
    // The reply makes the screen look at the end times again. One tab fewer leaves no sixth one,
    // and the screen turns from the ended sign-in to the top-up banners.
    Push("SignInRes", R"({"Status": [1, 0, 0, 0, 0, 0, 0]})");
    Run("expect-hidden EventTab[6]\n expect-shown EventItemBanner[2]/@还需充值");
    for (const auto& event : events) event->EndTime = 0;
    Push("SignInRes", R"({"Status": [1, 0, 0, 0, 0, 0, 0]})");
    Run("wait-gone EventUICtr");
}

}  // namespace
}  // namespace selvarn
