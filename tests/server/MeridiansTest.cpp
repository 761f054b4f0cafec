/*
 * Tests the opening of a hero's meridian points and the crafting of materials by recipe. Both take
 * goods that Own has put into the bag and are checked against the stored player. Open points are
 * the bits of one integer: 0 to 9 are one line, 10 to 19 the other, and 20 is the last point.
 */
#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

using testing::ElementsAre;

/// Hero 1's first points take 12 of the herb 1001 on one line, and 12 of 1003 on the other.
class MeridiansTest : public AccountTest {
protected:
    static constexpr int kHero = 1, kHerb = 1001, kPowder = 1011, kAchievement = 12;

    // Reading with [] lets a test count goods that the bag may not hold.
    int CountStored(int goodsId) { return Stored().Items[goodsId].Num; }
    bool Open(int point, int hero = kHero) {
        return Try("ActiveMeridianReq", Json::Object({{"HeroId", hero}, {"MeridianId", point}}));
    }
    bool Craft(int recipe, const char* items) {
        return Try("TransmuteReq", Json::Object({{"FormulaId", recipe}, {"Items", Json::Parse(items)}}));
    }
};

TEST_F(MeridiansTest, PointsOpenInOrderForTheirMaterials) {
    // Herbs are one short of the 12 that point 0 takes, so the ample other goods do not help.
    Own({{kHerb, 11}, {1002, 99}, {1003, 99}});
    EXPECT_FALSE(Open(0));
    // Own sets the number and does not add to it: 15 - 12 leaves the 3 checked below.
    Own({{kHerb, 15}});
    EXPECT_THAT(Ask("ActiveMeridianReq", Json::Object({{"HeroId", kHero}, {"MeridianId", 0}})),
                ElementsAre("RemoveItemsRes", "ActiveMeridianRes"));
    EXPECT_EQ(answers["ActiveMeridianRes"]["Hero"].Get<int>("Meridian"), 1);
    EXPECT_EQ(CountStored(kHerb), 3);

    // Open already, out of order, no such point, and a hero whom the player lacks.
    for (const int point : {0, 2, 11, 20, 21, 32, -1}) EXPECT_FALSE(Open(point)) << point;
    EXPECT_FALSE(Open(0, 6));
    EXPECT_TRUE(Open(1));
    EXPECT_TRUE(Open(10));
    const Player stored = Stored();
    // Bits 0, 1 and 10 stand for the three points opened above.
    EXPECT_EQ(stored.Heroes.at(kHero).Meridian, 0b10'000'000'011);
    EXPECT_EQ(stored.Achievement.at(kAchievement - 1), 3);
}

TEST_F(MeridiansTest, TheLastPointFollowsTheEndsOfBothLines) {
    Own({{1031, 9}});
    // The first mask lacks bit 9, the end of one line, and the second lacks bit 19, the end of the
    // other.
    for (const int open : {0x1ff | 0x3ff << 10, 0x3ff | 0x1ff << 10}) {
        Edit([&](Player& player) { player.Heroes[kHero].Meridian = open; });
        EXPECT_FALSE(Open(20)) << open;
    }
    Edit([](Player& player) { player.Heroes[kHero].Meridian = 0xfffff; });
    EXPECT_TRUE(Open(20));
}

TEST_F(MeridiansTest, ARecipeTakesItsMaterialsAndAWholeNumberOfTimesOnly) {
    Own({{kHerb, 10}, {1021, 2}, {1022, 2}, {1023, 2}});
    // The recipe turns 3 herbs into one powder, so 6 make 2 and leave 4 of the 10.
    EXPECT_TRUE(Craft(1, "[[1001, 6]]"));
    EXPECT_TRUE(Craft(9, "[[1021, 2], [1022, 2], [1023, 2]]"));
    EXPECT_EQ(CountStored(kHerb), 4);
    EXPECT_EQ(CountStored(kPowder), 2);
    EXPECT_EQ(CountStored(1031), 2);

    Own({{1021, 9}, {1022, 9}, {1023, 9}});
    // Four herbs are left here. 2147483646 is a multiple of 3, so it is the amount that must be
    // refused and not the remainder.
    const std::pair<int, const char*> faulty[] = {
        {1, "[]"},
        {1, "[[1001, 0]]"},
        {1, "[[1001, -3]]"},
        {1, "[[1001, 4]]"},
        {1, "[[1001, 6]]"},
        {1, "[[1002, 3]]"},
        {1, "[[1001, 3], [1001, 3]]"},
        {99, "[[1001, 3]]"},
        {9, "[[1021, 1]]"},
        {1, "[[1001, 2147483646]]"},
        {9, "[[1021, 2], [1022, 2], [1023, 1]]"},
    };
    for (const auto& [recipe, items] : faulty) EXPECT_FALSE(Craft(recipe, items)) << items;
    EXPECT_EQ(CountStored(kHerb), 4);
    EXPECT_EQ(CountStored(1021), 9);
}

}  // namespace
}  // namespace selvarn::server
