/*
 * Tests the rewards that a player can claim once and the things he buys with souls or leaves. A
 * test puts the stored player into a known state with Edit, sends requests, and reads the result
 * with Stored. Try tells whether a request was accepted, while Ask gives the names of the messages
 * in the order of their arrival, which matters to the client. Much of each test lies at a border:
 * one short, just enough, and once more.
 */
#include "engine/base/Enum.h"
#include "server/content/Goods.h"
#include "server/rules/Counters.h"
#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

using testing::ElementsAre;

using PurchasesAndClaimsTest = AccountTest;

TEST_F(PurchasesAndClaimsTest, AStepsRewardIsGivenOnceAndOnlyForAShortStepThatWasPassed) {
    Edit([](Player& player) {
        player.Diamond = 0;
        // The two dreamlands stand at different steps, so that row 12 can be the step being played
        // in the second while row 6 is passed in the first.
        player.Dreamlands[1].Progress = 7;
        player.Dreamlands[2] = {.Tid = 2, .Progress = 3, .AwardFetch = std::vector(8, 0)};
    });
    EXPECT_TRUE(Try("LandAwardFetchReq", "TplId", 1));
    EXPECT_TRUE(Try("LandAwardFetchReq", "TplId", 11));
    // Taken; a full step; the step being played; a dreamland not reached; no row.
    for (const int step : {1, 6, 12, 19, 0, -1, 999}) EXPECT_FALSE(Try("LandAwardFetchReq", "TplId", step)) << step;

    Player player = Stored();
    EXPECT_EQ(player.Diamond, 50 + 80);
    // Row 11 is booked in slot 0 of the second dreamland's own list, so the row number is not the
    // index.
    EXPECT_THAT(player.Dreamlands[2].AwardFetch, ElementsAre(1, 0, 0, 0, 0, 0, 0, 0));
}

TEST_F(PurchasesAndClaimsTest, ALaterDreamlandsRewardIsBookedAtItsOwnStep) {
    Edit([](Player& player) { player.Dreamlands[3] = {.Tid = 3, .Progress = 3, .AwardFetch = std::vector(8, 0)}; });
    EXPECT_TRUE(Try("LandAwardFetchReq", "TplId", 19));
    EXPECT_THAT(Stored().Dreamlands[3].AwardFetch, ElementsAre(1, 0, 0, 0, 0, 0, 0, 0));
}

TEST_F(PurchasesAndClaimsTest, APointRewardNeedsTheFinishedGoalsOfItsOwnDreamland) {
    constexpr int kHundredLeavesAtTen = 2, kAtTwenty = 3, kOfTheSecondDreamland = 21;
    // Sets both counters to the same number. Four leave the goals short of ten points, five reach
    // them.
    const auto clearFloors = [&](int floors) {
        Edit([&](Player& player) {
            player.Diamond = 0;
            player.DreamlandAchieve[0][0] = player.DreamlandAchieve[0][1] = floors;
        });
    };
    clearFloors(4);
    EXPECT_FALSE(Try("FetchDreamlandAwardReq", "AwardId", kHundredLeavesAtTen));
    clearFloors(5);
    EXPECT_TRUE(Try("FetchDreamlandAwardReq", "AwardId", kHundredLeavesAtTen));
    // With the state unchanged, these are the reward already taken, one that needs more points,
    // one of a dreamland whose goals are not finished, and two without a row.
    for (const int reward : {kHundredLeavesAtTen, kAtTwenty, kOfTheSecondDreamland, 0, 9999}) {
        EXPECT_FALSE(Try("FetchDreamlandAwardReq", "AwardId", reward)) << reward;
    }
    EXPECT_EQ(Stored().Diamond, 100);
}

TEST_F(PurchasesAndClaimsTest, AnAchievementRewardIsGivenOnceAtItsPoints) {
    constexpr int kHundredLeavesAt150 = 1, kAt200 = 2;
    // Heroes, cards, old weapons and counters are emptied, so the points come from the weapons
    // numbered 1 to steps alone. 29 miss the 150 points and 30 reach them.
    const auto setWeaponSteps = [&](int steps) {
        Edit([&](Player& player) {
            player.Diamond = 0;
            player.Heroes.clear();
            player.Cards.clear();
            player.Weapons.clear();
            std::ranges::fill(player.Achievement, 0);
            for (int id = 1; id <= steps; ++id) player.Weapons[id] = {.Tid = id};
        });
    };
    setWeaponSteps(29);
    EXPECT_FALSE(Try("FetchAchieveAwardReq", "AwardId", kHundredLeavesAt150));
    setWeaponSteps(30);
    EXPECT_TRUE(Try("FetchAchieveAwardReq", "AwardId", kHundredLeavesAt150));
    for (const int award : {kHundredLeavesAt150, kAt200, 0, -1, 99}) {
        EXPECT_FALSE(Try("FetchAchieveAwardReq", "AwardId", award)) << award;
    }
    EXPECT_EQ(Stored().Diamond, 100);
}

TEST_F(PurchasesAndClaimsTest, AMailIsPaidOnceAndOnlyFromAPlaceInTheBox) {
    Edit([](Player& player) {
        player.Diamond = 0;
        // Two mails with different amounts show which one was paid: 70 in the end, and nothing of
        // the first mail's 5.
        player.MailInfo.Mail = {{.ItemList = {{kGoldLeaves, 5}}}, {.ItemList = {{kGoldLeaves, 70}}}};
    });
    for (const int place : {-1, 2}) EXPECT_FALSE(Try("FetchMailReq", "MailIndex", place)) << place;
    // The reply comes first: it moves the next mail up before the player can take that.
    EXPECT_THAT(Ask("FetchMailReq", Json::Object({{"MailIndex", 1}})),
                ElementsAre("FetchMailRes", "ChangeDiamondRes", "GetAwardRes"));
    // Taking the mail removed it, so place 1 is now past the end of a box with one mail.
    EXPECT_FALSE(Try("FetchMailReq", "MailIndex", 1));
    EXPECT_EQ(Stored().Diamond, 70);
}

TEST_F(PurchasesAndClaimsTest, SoulsRecruitAHeroAndThenBuyHisStarsUpToTheLast) {
    constexpr int kPurpleHero = 21, kSouls = 4021;
    // One soul short of the 30 that recruit him, and the refusal must not leave an empty hero
    // behind.
    Own({{kSouls, 29}});
    EXPECT_FALSE(Try("UpgradeHeroStarReq", "HeroId", kPurpleHero));
    EXPECT_FALSE(Stored().Heroes.contains(kPurpleHero));

    // Recruiting takes 30, and the stars 3, 4 and 5 take 40, 80 and 120. The other 500 stay, so
    // that the refusal of a further star is not for want of souls.
    Own({{kSouls, 30 + 40 + 80 + 120 + 500}});
    // The first round recruits him with two stars, and the other three buy one star each.
    for (int star = 2; star <= 5; ++star) {
        ASSERT_TRUE(Try("UpgradeHeroStarReq", "HeroId", kPurpleHero));
        EXPECT_EQ(Stored().Heroes[kPurpleHero].Star, star);
    }
    for (const int hero : {kPurpleHero, 1001, 999}) EXPECT_FALSE(Try("UpgradeHeroStarReq", "HeroId", hero)) << hero;
    EXPECT_EQ(Stored().Items[kSouls].Num, 500);
    EXPECT_EQ(Stored().Heroes[kPurpleHero].Star, 5);
}

TEST_F(PurchasesAndClaimsTest, StaminaIsRefilledBeforeTheReplyAndNeverSoldToOneWhoIsFullOrPoor) {
    // A full 60 is refused despite enough leaves, and 99 leaves are one short of the price.
    const auto set = [&](int stamina, int leaves) {
        Edit([&](Player& player) {
            player.Ap.Num = stamina;
            player.Diamond = leaves;
        });
    };
    set(60, 100);
    EXPECT_THAT(Ask("BuyApReq"), ElementsAre("WarningRes"));
    set(3, 99);
    EXPECT_THAT(Ask("BuyApReq"), ElementsAre("WarningRes"));
    set(3, 100);
    EXPECT_THAT(Ask("BuyApReq"), ElementsAre("ChangeDiamondRes", "ChangeAPRes", "BuyApRes"));

    const Player player = Stored();
    EXPECT_EQ(player.Diamond, 0);
    EXPECT_EQ(player.Ap.Num, 60);
    EXPECT_EQ(player.Ap.BuyApNum, 1);
    // Just the one purchase is counted as spent, not the two refusals.
    EXPECT_EQ(player.Achievement.at(ToInt(Achievement::LeavesSpent) - 1), 100);

    set(3, 100);
    // After a day the first request also brings the messages of the new day. By then the stamina
    // has grown back, so the purchase is refused and the 100 leaves stay.
    now += kDay;
    EXPECT_THAT(Ask("BuyApReq"), ElementsAre("ChangeAPRes", "SpecialShopRes", "GiftPackShopRes", "ChangeAPRes",
                                             "ChangeEnergyRes", "WarningRes"));
    EXPECT_EQ(Stored().Diamond, 100);
}

TEST_F(PurchasesAndClaimsTest, EnergyGetsDearerWithEachRefillOfADay) {
    // Empties the energy as of now, so that nothing has grown back, and returns the price as what
    // is missing from 1000 leaves.
    const auto pay = [&] {
        Edit([&](Player& player) {
            player.Energy.Num = 0;
            player.Energy.LastTime = now;
            player.Diamond = 1000;
        });
        EXPECT_THAT(Ask("BuyEnergyReq"), ElementsAre("ChangeDiamondRes", "ChangeEnergyRes", "BuyEnergyRes"));
        return 1000 - Stored().Diamond;
    };
    EXPECT_THAT(Ask("BuyEnergyReq"), ElementsAre("WarningRes"));
    // The price rises by 100 after each second refill, and the list covers six of them.
    for (const int price : {100, 100, 200, 200, 300, 300}) EXPECT_EQ(pay(), price);
    EXPECT_EQ(answers["BuyEnergyRes"]["BuyEnergyNum"], 6);
    EXPECT_TRUE(Stored().Energy.IsFull());

    now += kDay;
    // Takes the extra messages of the new day, since pay expects exactly its own three. The price
    // then starts at 100 again.
    Ask("GetDailyDreamlandReq");
    EXPECT_EQ(pay(), 100);
}

}  // namespace
}  // namespace selvarn::server
