#include <set>

#include "server/content/Goods.h"
#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

using testing::ElementsAre;

// A blue card of the rangers, whom the heroes 1 and 30 belong to, and a neutral one, which suits all heroes.
constexpr int kRangersCard = 10301, kNeutralCard = 10001;
constexpr int kBall = 17;
constexpr int kStudies = 15;

class SteleTest : public AccountTest {
protected:
    void SetUp() override {
        Edit([](Player& player) {
            player.Stele = {{0, MakeSlot(kNeutralCard)}, {1, MakeSlot(kRangersCard)}, {2, MakeSlot(kNeutralCard)}};
            player.Items = {{kBall, {kBall, 1}}};
            player.Diamond = 25;
            player.Tasks.Task = {{.TaskId = 1, .Type = 7}};
        });
    }

    static SteleSlot MakeSlot(int fragments) { return {.Award = {.Tid = fragments}, .SteleTime = kHour}; }

    bool Start(int place, const std::vector<int>& heroes) {
        return Try("StartSteleReq", Json::Object({{"SteleIndex", place}, {"HeroList", heroes}}));
    }
    bool Fetch(int place, bool atOnce = false) {
        return Try("FetchSteleReq", Json::Object({{"SteleIndex", place}, {"FastFetch", atOnce ? 1 : 0}}));
    }
    int Count(int goodsId) { return Stored().Items[goodsId].Num; }
};

TEST_F(SteleTest, AStudyEarnsFragmentsForEachHeroOnceItsTimeHasPassed) {
    ASSERT_TRUE(Start(1, {1, 30}));
    EXPECT_FALSE(Fetch(1));
    now += kHour;
    client.LogIn("lin");
    EXPECT_THAT(Ask("FetchSteleReq", Json::Object({{"SteleIndex", 1}, {"FastFetch", 1}})),
                ElementsAre("AddItemsRes", "GetAwardRes", "FetchSteleRes"));
    EXPECT_FALSE(Fetch(1));

    EXPECT_EQ(Count(kRangersCard), 10);
    EXPECT_EQ(Count(kBall), 1) << "a study that is over costs no ball";
    const Player player = Stored();
    EXPECT_NE(player.Stele.at(1).Award.Tid, kRangersCard);
    EXPECT_EQ(player.Achievement[kStudies - 1], 1);
    EXPECT_EQ(player.Tasks.Task.front().Progress, 1);
}

TEST_F(SteleTest, OnlyFreeHeroesWhomTheCardSuitsCanStudyAtAFreePlace) {
    ASSERT_TRUE(Start(0, {30}));
    const std::pair<int, std::vector<int>> refused[] = {{0, {1}}, {1, {30}}, {1, {2}},    {1, {22}},
                                                        {1, {}},  {1, {-1}}, {1, {1, 1}}, {2, {1, 2, 7, 10}},
                                                        {3, {1}}, {-1, {1}}};
    for (const auto& [place, heroes] : refused)
        EXPECT_FALSE(Start(place, heroes)) << place << testing::PrintToString(heroes);
    for (const int place : {1, 3, -1}) EXPECT_FALSE(Fetch(place, true)) << place;
    EXPECT_TRUE(Stored().Stele[1].HeroList.empty());
    EXPECT_TRUE(Start(1, {1}));
}

TEST_F(SteleTest, ABallEndsAStudyAndLeavesBuyAnotherCardForAFreePlace) {
    ASSERT_TRUE(Start(0, {1}));
    ASSERT_TRUE(Start(2, {2}));
    EXPECT_FALSE(Try("RefreshSteleReq", "SteleIndex", 0));
    EXPECT_TRUE(Fetch(0, true));
    EXPECT_FALSE(Fetch(2, true)) << "there was one ball";

    EXPECT_TRUE(Try("RefreshSteleReq", "SteleIndex", 1));
    EXPECT_NE(Stored().Stele[1].Award.Tid, kRangersCard);
    EXPECT_TRUE(Try("RefreshSteleReq", "SteleIndex", 1));
    EXPECT_FALSE(Try("RefreshSteleReq", "SteleIndex", 1));
    EXPECT_EQ(Stored().Diamond, 5);
}

TEST_F(SteleTest, ADayAllowsNineStudies) {
    Edit([](Player& player) { player.Stele[1].FinishNum = 8; });
    ASSERT_TRUE(Start(0, {1}));
    EXPECT_FALSE(Start(2, {2}));
    now += kDay;
    EXPECT_TRUE(Start(2, {2}));
}

TEST_F(SteleTest, EachPlaceOffersAnotherCardThatAnOwnedHeroCanStudyAndThatCanGrow) {
    static constexpr int kFinishedCard = 301;
    Edit([](Player& player) {
        player.Heroes = {{1, {.Tid = 1}}};
        player.Cards = {{kFinishedCard, {.Tid = kFinishedCard, .Star = 3}}};
        player.Items[kBall].Num = 300;
    });
    for (int draw = 0; draw < 10; ++draw) {
        Edit([](Player& player) { player.Stele.clear(); });
        ++now;
        ASSERT_TRUE(Try("GetSteleReq", {}));
        std::set<int> offers;
        for (const auto& [place, slot] : Stored().Stele) {
            offers.insert(slot.Award.Tid);
            EXPECT_TRUE(Start(place, {1}) && Fetch(place, true)) << slot.Award.Tid;
        }
        EXPECT_EQ(offers.size(), 3);
        EXPECT_FALSE(offers.contains(kFinishedCard + kFragmentOffset));
    }
}

}  // namespace
}  // namespace selvarn::server
