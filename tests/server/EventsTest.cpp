/*
 * Checks the monthly events: sign-in, top-up, spending, gift packs, hero exchange and notices.
 * EarnAll reads the targets from the server's own answer and meets them exactly, and the table of
 * claims lets one loop try every kind of event. Time passes only when a test moves the clock,
 * which is how the tests reach the next day or the next round.
 */
#include "server/rules/Counters.h"
#include "server/rules/Ledger.h"
#include "server/rules/TimedEvents.h"
#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

/// The events are those of the sample game, of which each kind has one. A month begins as the account is made.
class EventsTest : public AccountTest {
protected:
    static constexpr int kMonth = 31 * kDay;

    Events GetEvents() {
        Ask("GetEventsReq");
        return answers["GetEventsRes"].Get<Events>("Events");
    }

    /// Enough of everything for the first entry of each event.
    void EarnAll() {
        const Events events = GetEvents();
        server->ActFor("lin", [&](Request& request) {
            Player& player = request.GetPlayer();
            CountTopUp(request, player, events.TotalTopUp.Targets[0]);
            const Stack toSpend = events.TotalConsume.Targets[0];
            Ledger ledger(request);
            // Granting and charging the same stack counts it as spent and leaves the holdings as
            // they were.
            ledger.Grant({toSpend});
            ledger.Charge({toSpend});
            // Exactly the price of one pack and one exchange, so a second purchase could not be
            // paid from this.
            ledger.Grant({{kGoldLeaves, events.GiftPacks.GiftPacks[0].Price}, {kDoll, events.HeroExchange.Prices[0]}});
        });
    }
};

constexpr struct {
    const char* request;
    const char* key;
    // The number of the first entry: days count from 1, indexes from 0.
    int first = 0;
} kClaims[] = {{"SignInReq", "Day", 1},
               {"GetTotalTopUpAwardReq", "Index"},
               {"GetTotalConsumeAwardReq", "Index"},
               {"BuyEventGiftPackReq", "GiftPackIndex"},
               {"GetHeroExchangeReq", "Index"}};

TEST_F(EventsTest, EachEntryIsGrantedOnceToWhoeverHasEarnedIt) {
    Edit([](Player& player) { player.Diamond = 0; });
    for (const auto& [request, key, first] : kClaims) {
        // For an index these are -1, 1 and 99, for the sign-in the days 0, 2 and 99.
        for (const int wrong : {first - 1, first + 1, 99}) EXPECT_FALSE(Try(request, key, wrong)) << request << wrong;
        // The first day of the sign-in is open at once.
        if (first == 0) {
            EXPECT_FALSE(Try(request, key, first)) << request;
        }
    }
    EarnAll();
    for (const auto& [request, key, first] : kClaims) {
        EXPECT_TRUE(Try(request, key, first)) << request;
        // The whole player is compared, so a second claim that changes anything at all is noticed.
        const Json granted = ToJson(Stored());
        EXPECT_FALSE(Try(request, key, first)) << request;
        EXPECT_EQ(ToJson(Stored()), granted) << request;
    }
    const Events events = GetEvents();
    // Goods used up vanish from the map instead of staying with a count of 0.
    EXPECT_EQ(Stored().Items.count(kDoll), 0u);
    EXPECT_TRUE(Stored().Heroes.contains(events.HeroExchange.Heroes[0]));
    EXPECT_EQ(events.SignIn.Status, (std::vector{1, 0, 0, 0, 0, 0, 0}));
}

TEST_F(EventsTest, ADayOfTheSignInOpensAtEachMidnight) {
    // One tick short of a full day the second day is still closed.
    now += kDay - 1;
    EXPECT_FALSE(Try("SignInReq", "Day", 2));
    now += 1;
    EXPECT_TRUE(Try("SignInReq", "Day", 2));
    // A day that was passed over can be claimed later.
    EXPECT_TRUE(Try("SignInReq", "Day", 1));
    EXPECT_FALSE(Try("SignInReq", "Day", 3));
    // The enumeration counts from 1, the stored list from 0.
    EXPECT_EQ(Stored().Achievement.at(ToInt(Achievement::SignIns) - 1), 2);
}

TEST_F(EventsTest, OneNoticeRunsWithoutABreakWhenTheMonthTurns) {
    // Asked once, before the month turns: this single answer has to hold the notices of both
    // months.
    const Events told = GetEvents();
    for (const int later : {0, kMonth - 1, kMonth}) {
        const auto runs = [&](const PictureEvent& notice) { return notice.IsRunningAt(now + later); };
        EXPECT_EQ(std::ranges::count_if(told.Picture, runs), 1) << later;
    }
}

TEST_F(EventsTest, AnEventThatHasEndedGivesNothingAndTheNextRoundBeginsWithNothingDone) {
    ASSERT_TRUE(Try("SignInReq", "Day", 1));
    EarnAll();
    ASSERT_TRUE(Try("GetTotalTopUpAwardReq", "Index", 0));
    now += kMonth;
    // What is spent now counts for the new round, of which the client has yet to hear.
    server->ActFor("lin", [](Request& request) { Ledger(request).Charge({{kGoldLeaves, 1}}); });
    for (const auto& [request, key, first] : kClaims) {
        // The second entry was not claimed before, so the refusal cannot be for a repeated claim;
        // the message shows that it is for the ended event.
        EXPECT_FALSE(Try(request, key, first + 1)) << request;
        EXPECT_EQ(answers["WarningRes"]["Msg"], "活动已结束") << request;
    }

    const Events next = GetEvents();
    // The new round begins at the very moment the old one ends.
    EXPECT_EQ(next.TotalTopUp.BeginTime, now);
    EXPECT_EQ(next.TotalTopUp.Total, 0);
    EXPECT_EQ(next.TotalTopUp.Status[0], 0);
    // The one leaf was spent before the client asked for the new round, and it is counted there.
    EXPECT_EQ(next.TotalConsume.Consume[0], 1);
    EXPECT_EQ(next.SignIn.Status[0], 1) << "an account signs in once";
    EarnAll();
    EXPECT_TRUE(Try("BuyEventGiftPackReq", "GiftPackIndex", 0));
}

}  // namespace
}  // namespace selvarn::server
