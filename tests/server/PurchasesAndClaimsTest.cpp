#include <gmock/gmock.h>

#include "server/storage/Player.h"
#include "tests/server/GameClient.h"

namespace selvarn::server {
namespace {

using testing::ElementsAre;

class PurchasesAndClaimsTest : public testing::Test {
protected:
    void SetUp() override { client.Join("lin"); }

    /// The names of the messages up to the reply or the refusal.
    std::vector<std::string> Ask(const std::string& request, const Json& body = {}) {
        std::vector<std::string> names{client.Ask(request + "Req", body).name};
        while (names.back() != request + "Res" && names.back() != "WarningRes" && !names.back().empty()) {
            names.push_back(client.Receive().name);
        }
        return names;
    }
    bool Grants(const std::string& request, const char* key, int value) {
        return Ask(request, Json::Object({{key, value}})).back() == request + "Res";
    }

    Player Stored() {
        Player stored;
        server->EditPlayer("lin", [&](Player& player) { stored = player; });
        return stored;
    }

    TemporaryServer server{{.clock = [] { return 4'102'444'800; }}};
    GameClient client{server};
};

TEST_F(PurchasesAndClaimsTest, AStepsRewardIsGivenOnceAndOnlyForAShortStepThatWasPassed) {
    server->EditPlayer("lin", [](Player& player) {
        player.Diamond = 0;
        player.Dreamlands[1].Progress = 7;
        player.Dreamlands[2] = {.Tid = 2, .Progress = 3, .AwardFetch = std::vector(8, 0)};
    });
    EXPECT_TRUE(Grants("LandAwardFetch", "TplId", 1));
    EXPECT_TRUE(Grants("LandAwardFetch", "TplId", 11));
    // Taken; a full step; the step being played; a dreamland not reached; no row.
    for (const int step : {1, 6, 12, 19, 0, -1, 999}) EXPECT_FALSE(Grants("LandAwardFetch", "TplId", step)) << step;

    Player player = Stored();
    EXPECT_EQ(player.Diamond, 50 + 80);
    EXPECT_THAT(player.Dreamlands[2].AwardFetch, ElementsAre(1, 0, 0, 0, 0, 0, 0, 0));
}

TEST_F(PurchasesAndClaimsTest, APointRewardNeedsTheFinishedGoalsOfItsOwnDreamland) {
    constexpr int kHundredLeavesAtTen = 2, kAtTwenty = 3, kOfTheSecondDreamland = 21;
    const auto clearFloors = [&](int floors) {
        server->EditPlayer("lin", [&](Player& player) {
            player.Diamond = 0;
            player.DreamlandAchieve[0][0] = player.DreamlandAchieve[0][1] = floors;
        });
    };
    clearFloors(4);
    EXPECT_FALSE(Grants("FetchDreamlandAward", "AwardId", kHundredLeavesAtTen));
    clearFloors(5);
    EXPECT_TRUE(Grants("FetchDreamlandAward", "AwardId", kHundredLeavesAtTen));
    for (const int reward : {kHundredLeavesAtTen, kAtTwenty, kOfTheSecondDreamland, 0, 9999}) {
        EXPECT_FALSE(Grants("FetchDreamlandAward", "AwardId", reward)) << reward;
    }
    EXPECT_EQ(Stored().Diamond, 100);
}

TEST_F(PurchasesAndClaimsTest, SoulsRecruitAHeroAndThenBuyHisStarsUpToTheLast) {
    constexpr int kPurpleHero = 21, kSouls = 4021;
    const auto giveSouls = [&](int count) {
        server->EditPlayer("lin", [&](Player& player) { player.Items[kSouls] = {kSouls, count}; });
    };
    giveSouls(29);
    EXPECT_FALSE(Grants("UpgradeHeroStar", "HeroId", kPurpleHero));
    EXPECT_FALSE(Stored().Heroes.contains(kPurpleHero));

    giveSouls(30 + 40 + 80 + 120 + 500);
    for (int star = 2; star <= 5; ++star) {
        ASSERT_TRUE(Grants("UpgradeHeroStar", "HeroId", kPurpleHero));
        EXPECT_EQ(Stored().Heroes[kPurpleHero].Star, star);
    }
    for (const int hero : {kPurpleHero, 1001, 999}) EXPECT_FALSE(Grants("UpgradeHeroStar", "HeroId", hero)) << hero;
    EXPECT_EQ(Stored().Items[kSouls].Num, 500);
    EXPECT_EQ(Stored().Heroes[kPurpleHero].Star, 5);
}

TEST_F(PurchasesAndClaimsTest, StaminaIsRefilledBeforeTheReplyAndNeverSoldToOneWhoIsFullOrPoor) {
    const auto set = [&](int stamina, int leaves) {
        server->EditPlayer("lin", [&](Player& player) {
            player.Ap.Num = stamina;
            player.Diamond = leaves;
        });
    };
    set(60, 100);
    EXPECT_THAT(Ask("BuyAp"), ElementsAre("WarningRes"));
    set(3, 99);
    EXPECT_THAT(Ask("BuyAp"), ElementsAre("WarningRes"));
    set(3, 100);
    EXPECT_THAT(Ask("BuyAp"), ElementsAre("ChangeDiamondRes", "ChangeAPRes", "BuyApRes"));

    const Player player = Stored();
    EXPECT_EQ(player.Diamond, 0);
    EXPECT_EQ(player.Ap.Num, 60);
    EXPECT_EQ(player.Ap.BuyApNum, 1);
}

}  // namespace
}  // namespace selvarn::server
