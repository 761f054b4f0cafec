// What time does to the account of a player who stays logged in.

#include "engine/base/Enum.h"
#include "engine/platform/Clock.h"
#include "server/rules/Counters.h"
#include "server/rules/Day.h"
#include "tests/server/AccountTest.h"
#include "tests/support/ScopedVariable.h"

namespace selvarn::server {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Not;
using testing::StartsWith;

class CalendarTest : public AccountTest {
protected:
    Json AskDaily() {
        Ask("GetDailyDreamlandReq");
        return answers["GetDailyDreamlandRes"]["DailyDreamland"];
    }
    // Takes up the session by a request instead of a login; the test of the old maps shows the
    // difference.
    void Reconnect() { Ask("RefreshPlayerReq", credentials); }

    const Json credentials = Json::Object({{"Account", "lin"}, {"Pwd", "open sesame"}});
};

TEST(DayTest, EndsAtMidnightInTheTimeZoneOfTheServer) {
    // In TZ the sign is turned round: CST-8 lies 8 hours east of Greenwich, so this midnight is
    // 16:00 UTC on the 15th. The C library takes up the changed variable with `tzset`.
    const ScopedVariable zone("TZ", "CST-8");
    ::tzset();
    const std::int64_t midnight = GetDayStart("2027-01-16", 0);
    EXPECT_EQ(DayOf(midnight - 1) + 1, DayOf(midnight));
    EXPECT_EQ(GetNextHalfDay(midnight - 1), midnight);
}

TEST_F(CalendarTest, WhatHasGrownBackIsPushedOnTheWayToTheNextRun) {
    for (const char* request : {"GetDailyDreamlandReq", "GetAchieveReq", "DreamlandDefeatReq", "RefreshPlayerReq"}) {
        SCOPED_TRACE(request);
        Edit([&](Player& player) {
            // RecoveryTime is in minutes: 5 hours give 300 / 30 = 10, well below the limit of 60.
            // The weapon's LastTime lies an hour ahead, so it has nothing to push at the first
            // request either.
            player.Ap = {.Num = 1, .LastTime = now, .MaxNum = 60, .RecoveryTime = 30};
            player.Weapons.at(2) = {.Tid = 2, .Durability = 0, .LastTime = now + kHour};
        });
        EXPECT_THAT(Ask(request, credentials), Not(Contains(StartsWith("Change"))));

        now += 5 * kHour;
        Ask(request, credentials);
        EXPECT_EQ(answers["ChangeAPRes"]["AP"]["Num"], 1 + 10);
        EXPECT_EQ(answers["ChangeDurabilityRes"]["Weapon"]["Durability"], 2);
        // What was pushed is settled in the record, so the same request at the same time brings no
        // second push.
        EXPECT_THAT(Ask(request, credentials), Not(Contains(StartsWith("Change"))));
    }
}

TEST_F(CalendarTest, OldMapsGoAtALoginOnceThereAreMany) {
    constexpr int kMost = 50;
    Edit([&](Player& player) {
        player.Maps = {{.Tid = 101, .Time = now}, {.Tid = 102, .Time = now + kDay}};
        // Makes 52 maps: 101, 102 and fifty of 103. An hour later the time of 51 has passed, and
        // 102 still has 23 hours.
        player.Maps.resize(kMost + 2, {.Tid = 103, .Time = now});
    });
    now += kHour;
    Reconnect();
    EXPECT_EQ(Stored().Maps.size(), kMost + 2) << "the client names a map by its place";

    client.LogIn("lin");
    // One map goes, the first. The other 50 whose time has passed stay, and 102 moves up to place
    // 0.
    EXPECT_EQ(Stored().Maps.size(), kMost + 1);
    EXPECT_EQ(Stored().Maps.at(0).Tid, 102);
}

TEST_F(CalendarTest, AClockThatWasAheadCostsNothingOnceItIsPutRight) {
    constexpr std::int64_t kFarOff = 3650 * kDay;
    Edit([&](Player& player) { player.Maps = {{.Tid = 101, .Time = now + kDay}}; });
    now += kFarOff;
    client.LogIn("lin");
    Edit([&](Player& player) {
        player.Ap.Num = 10;
        player.Weapons.at(1).Wear(now);
    });
    // The times that were written meanwhile lie ten years ahead. Taken as they stand, they would
    // hold back growth until then, but the checks want it to go on within 5 hours.
    now -= kFarOff;
    client.LogIn("lin");
    EXPECT_EQ(Stored().Ap.Num, 10);

    now += 5 * kHour;
    client.LogIn("lin");
    EXPECT_GT(Stored().Ap.Num, 10);
    EXPECT_EQ(Stored().Weapons.at(1).Durability, Weapon::kFullDurability);
    // This is the start of the test plus a day: the map has outlived the ten years and kept its
    // time.
    EXPECT_EQ(Stored().Maps.at(0).Time, now - 5 * kHour + kDay);
}

TEST_F(CalendarTest, WhatWasDoneWhileTheClockWasAheadOpensAgainAsUsual) {
    constexpr std::int64_t kFarOff = 3650 * kDay;
    const auto buyDailyPack = [this] {
        return Try("ShopBuyReq", Json::Object({{"ShopType", 5}, {"ItemIdOrItemIndex", 4}}));
    };
    now += kFarOff;
    client.LogIn("lin");
    GameClient newcomer(server);
    newcomer.Join("su");
    Edit([](Player& player) {
        player.Diamond = 10'000;
        player.Tasks.Task.front().Progress = 1000;
        player.Stele[0] = {.Award = {.Tid = 10001}, .SteleTime = kHour};
    });
    EXPECT_TRUE(Try("FetchTaskReq", "FetchTaskId", Stored().Tasks.Task.front().TaskId));
    EXPECT_TRUE(Try("StartSteleReq", Json::Object({{"SteleIndex", 0}, {"HeroList", std::vector{1}}})));
    EXPECT_TRUE(buyDailyPack());

    // The clock is right again, yet what was done stays done: the study is not finished, and the
    // pack is bought for this day. One more day must be enough for both, and for the empty slot on
    // the board.
    now -= kFarOff;
    client.LogIn("lin");
    EXPECT_FALSE(Try("FetchSteleReq", "SteleIndex", 0));
    EXPECT_FALSE(buyDailyPack());
    now += kDay;
    client.LogIn("lin");
    EXPECT_EQ(Stored().Tasks.Task.size(), 3);
    EXPECT_TRUE(Try("FetchSteleReq", "SteleIndex", 0));
    EXPECT_TRUE(buyDailyPack());

    // This account was made while the clock was ahead, so it dates from ten years hence. Its first
    // day must be open all the same.
    newcomer.LogIn("su");
    EXPECT_EQ(newcomer.Ask("SignInReq", Json::Object({{"Day", 1}})).name, "SignInRes");
}

TEST_F(CalendarTest, AClockThatWasBehindMakesNobodyOlder) {
    const auto signIn = [this](int day) {
        Ask("GetEventsReq");
        return Try("SignInReq", "Day", day);
    };
    // The clock falls back by so many days for one login and then returns. The second visit to the
    // past is ten days before the first, the third long after both, yet day 2 stays closed: a jump
    // is no day that has gone by.
    for (const std::int64_t days : {25'000, 25'010, 700}) {
        const std::int64_t behind = days * kDay;
        now -= behind;
        client.LogIn("lin");
        now += behind;
        client.LogIn("lin");
        EXPECT_FALSE(signIn(2)) << days;
    }
    now += kDay;
    EXPECT_TRUE(signIn(2));
}

TEST_F(CalendarTest, EachDayOnWhichThePlayerIsSeenCountsOnce) {
    client.LogIn("lin");
    now += 3 * kDay;
    AskDaily();
    client.LogIn("lin");
    // The day of joining and the one three days later. The two days between were not seen, and
    // further requests on a day that is counted add nothing.
    EXPECT_EQ(Stored().Achievement.at(ToInt(Achievement::DaysPlayed) - 1), 2);
}

TEST_F(CalendarTest, MidnightAlsoComesForAPlayerWhoStaysWhereHeIs) {
    const std::vector<int> offers = Stored().SpecialShopInfo;
    // Puts what midnight resets into a used state, so that the reset shows. The offers were noted
    // before, since the same ones must come back.
    Edit([](Player& player) {
        player.SpecialShopInfo.assign(player.SpecialShopInfo.size(), 0);
        player.Ap.LeanRefill = true;
        player.Energy.BuyEnergyNum = 3;
        player.Expedition.ResetNum = 0;
        player.Expedition.RefreshTime = 1;
        player.DailyDreamland.Status = 1;
    });
    EXPECT_THAT(Ask("GetServerTimeReq"), ElementsAre("GetServerTimeRes"));

    now += kDay;
    Ask("GetServerTimeReq");
    EXPECT_EQ(answers["SpecialShopRes"].Get<std::vector<int>>("Info"), offers);
    EXPECT_EQ(answers["ChangeAPRes"]["AP"]["LeanRefill"], false);
    EXPECT_EQ(answers["ChangeEnergyRes"]["Energy"]["BuyEnergyNum"], 0);
    EXPECT_EQ(answers["GetExpeditionRes"]["Expedition"]["ResetNum"], 1);
    EXPECT_EQ(answers["GetDailyDreamlandRes"]["DailyDreamland"]["Status"], 0);
    EXPECT_THAT(Ask("GetServerTimeReq"), ElementsAre("GetServerTimeRes"));
    EXPECT_THAT(Ask("GetDailyDreamlandReq"), Contains("SpecialShopRes")) << "a run has no store that heard of it";
}

TEST_F(CalendarTest, TheDailyDreamlandLastsItsDayAndThenMovesOnAmongTheOpenOnes) {
    // The start of a day, so that `kDay - 1` later it is still the same day, and a second more
    // brings the next.
    now = Clock::FromLocal({2101, 1, 15});
    const Json first = AskDaily();
    Edit([](Player& player) {
        player.DailyDreamland.Status = 1;
        player.Dreamlands[2] = {.Tid = 2};
    });

    now += kDay - 1;
    EXPECT_EQ(AskDaily()["Seed"], first["Seed"]);
    EXPECT_EQ(AskDaily()["Status"], Json(1));

    now += 1;
    const Json second = AskDaily();
    EXPECT_NE(second["Seed"], first["Seed"]);
    EXPECT_EQ(second["Status"], Json(0));
    now += kDay;
    // Two days in a row take the two open dreamlands by turns; which comes first is left open.
    EXPECT_THAT((std::array{second.Get<int>("DreamlandId"), AskDaily().Get<int>("DreamlandId")}),
                testing::UnorderedElementsAre(1, 2));
}

TEST_F(CalendarTest, APlayerWhoHasQualifiedSomewhereHasAChallengeThereEveryDay) {
    EXPECT_EQ(AskDaily()["DreamlandId"], 1);
    Edit([](Player& player) {
        // Progress 6 qualifies and 5 does not. So 2 is the choice on three days running, where
        // dreamlands that are merely open would take turns.
        player.Dreamlands[2] = {.Tid = 2, .Progress = 6};
        player.Dreamlands[3] = {.Tid = 3, .Progress = 5};
    });
    for (int day = 0; day < 3; ++day, now += kDay) EXPECT_EQ(AskDaily()["DreamlandId"], 2) << day;
}

}  // namespace
}  // namespace selvarn::server
