/*
 * Sends hero requests to a server and checks both the answer and what is stored afterwards. Own
 * and Edit prepare the player, Try tells whether a request was accepted, Ask lists the messages it
 * led to, and Stored reads the player back. Refused requests stand between accepted ones, so the
 * stored values checked at the end also show that a refusal changed nothing.
 */
#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

using testing::ElementsAre;

constexpr int kHero = 1, kSouls = 4001;

class HeroGrowthTest : public AccountTest {
protected:
    bool Wear(int hero, int skin) {
        return Try("ChangeHeroSkinReq", Json::Object({{"HeroId", hero}, {"SkinId", skin}}));
    }
};

TEST_F(HeroGrowthTest, AHeroWearsOnlyHisOwnSkinsThatAreInTheBag) {
    constexpr int kSkin = 40001, kSkinOfAnother = 40003;
    EXPECT_FALSE(Wear(kHero, kSkin));
    Own({{kSkin, 1}, {kSkinOfAnother, 1}});
    EXPECT_TRUE(Wear(kHero, kSkin));
    // Both skins are in the bag by now, so this refusal rests on whose skin it is, not on lacking
    // it.
    EXPECT_FALSE(Wear(kHero, kSkinOfAnother));
    // Goods that are no skin, no skin at all, and a hero whom the player lacks.
    for (const auto& [hero, skin] : {std::pair{kHero, 11}, {kHero, -1}, {6, 0}}) EXPECT_FALSE(Wear(hero, skin)) << skin;
    EXPECT_EQ(Stored().Heroes[kHero].CurrentSkin, kSkin);
    // Skin 0 is accepted without being owned, and leaves the hero with no skin.
    EXPECT_TRUE(Wear(kHero, 0));
    EXPECT_EQ(Stored().Heroes[kHero].CurrentSkin, 0);
}

TEST_F(HeroGrowthTest, AStorysRewardIsPaidOnceItIsFinishedAndOnlyOnce) {
    static constexpr int kStory = 12;
    Edit([](Player& player) { player.StoryInfo[kStory].FinishNum = player.StoryInfo[kStory].TargetNum - 1; });
    EXPECT_FALSE(Try("FetchStoryAwardReq", "StoryId", kStory));
    Edit([](Player& player) { ++player.StoryInfo[kStory].FinishNum; });
    EXPECT_THAT(Ask("FetchStoryAwardReq", Json::Object({{"StoryId", kStory}})),
                ElementsAre("AddItemsRes", "GetAwardRes", "FetchStoryAwardRes"));
    // Story 12 is finished but already paid; a second payment would make the count below 20.
    for (const int story : {kStory, 61, 0, -1}) EXPECT_FALSE(Try("FetchStoryAwardReq", "StoryId", story)) << story;
    EXPECT_EQ(Stored().Items[kSouls].Num, 10);
}

TEST_F(HeroGrowthTest, SoulsRaiseAWarSoulUpToTheTenthLevel) {
    Own({{kSouls, 9}});
    EXPECT_FALSE(Try("UpgradeZhanHunLevelReq", "HeroId", kHero));
    // Own sets the count rather than adding to the 9: the nine steps cost 405, so 412 leaves 7.
    Own({{kSouls, 10 + 15 + 20 + 30 + 40 + 50 + 60 + 80 + 100 + 7}});
    for (int level = 2; level <= 10; ++level) {
        ASSERT_TRUE(Try("UpgradeZhanHunLevelReq", "HeroId", kHero));
        EXPECT_EQ(answers["UpgradeZhanHunLevelRes"].Get<int>("HeroLevel"), level);
    }
    for (const int hero : {kHero, 6}) EXPECT_FALSE(Try("UpgradeZhanHunLevelReq", "HeroId", hero)) << hero;
    EXPECT_EQ(Stored().Items[kSouls].Num, 7);
    EXPECT_EQ(Stored().Heroes[kHero].ZhanHunLevel, 10);
}

}  // namespace
}  // namespace selvarn::server
