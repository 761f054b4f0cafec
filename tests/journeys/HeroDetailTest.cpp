/*
 * Plays through the pages of a hero with driver scripts and checks what the screen shows, which
 * requests reach the server and what is left after a restart. The fixture logs in, edits the
 * player stored on the server and logs in again, so that the client loads the edited record. The
 * tests then start from the same path to the first hero's page, and one of them pushes a server
 * reply by hand to reach a state that would otherwise take many upgrades.
 */
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

/// The player has enough souls for his first hero's next star, a skin of his, and the reward of his second story.
class HeroDetailTest : public PlayTest {
protected:
    HeroDetailTest() {
        Run("login");
        driver.GetServer()->EditPlayer("player", [](server::Player& player) {
            player.Items[4001] = {4001, 25};
            player.Items[40001] = {40001, 1};
            // Progress is set to the story's own target, so its reward can be fetched without
            // playing for it.
            player.StoryInfo[12].FinishNum = player.StoryInfo[12].TargetNum;
        });
        Run("restart\n login\n");
    }

    static constexpr const char* kOpenHero = R"(
        tap btnHero
        wait AllHeroUICtr/btn3
        tap AllHeroUICtr/btn3
        tap @沈听澜
        wait GameHeroInfoUICtr/BtnInfo
        )";
};

TEST_F(HeroDetailTest, AHeroGainsAStarChangesHisLookAndEndsAStoryAndAllOfItIsKept) {
    Run(kOpenHero);
    // A star: his health and his talent are the new ones at once, and the souls are gone.
    Run(R"(expect-shown imgInfoRedPoint
           expect-shown goHp/@36
           tap imgBigInfo
           wait HeroUpgradeUICtr/btnUpgrade
           expect 25/20
           tap HeroUpgradeUICtr/btnUpgrade
           wait HeroUpgradeShow
           expect 气血:32
           step 1
           tap KMask
           wait-gone HeroUpgradeShow
           expect-shown goHp/@39
           expect-shown talent/@二级
           expect-hidden imgInfoRedPoint)");
    // Exactly one request may have gone out, although the upgrade was followed by further taps.
    EXPECT_THAT(TakeRequests("UpgradeHeroStarReq"), ElementsAre(R"({"HeroId":1})"));

    Run(R"(tap btnSkin
           wait ItemSelectUICtr/GoodUICtr[2]
           tap ItemSelectUICtr/GoodUICtr[2]
           wait-gone ItemSelectUICtr
           tap BtnStory
           expect-shown imgStroyRedPoint
           tap story2/btnGet
           wait GetNormalRewardUICtr
           tap KMask
           wait-gone GetNormalRewardUICtr
           expect-shown story2/imgEnd
           expect-hidden imgStroyRedPoint)");
    EXPECT_THAT(TakeRequests("ChangeHeroSkinReq"), ElementsAre(R"({"HeroId":1,"SkinId":40001})"));

    // The restart throws away what the client holds, so the checks below see what the server has
    // kept.
    Run("restart\n login");
    Run(kOpenHero);
    Run("expect-shown goHp/@39\n tap BtnStory\n expect-shown story2/imgEnd");
    EXPECT_EQ(GamePlayerMng::Instance().heroes.GetHero(1)->GetSkin(), 40001);
    // The upgrade takes 20 of the 25 souls and leaves 5. The other 10 come in afterwards, and the
    // story's reward is the only one fetched in between.
    EXPECT_EQ(GamePlayerMng::Instance().bag.GetGoodNum(4001), 15);
}

TEST_F(HeroDetailTest, AHeroWithoutStoriesShowsNoneOfTheOneBefore) {
    // The first hero's stories are opened first, so that the page has something to leave behind
    // for the next hero.
    Run(kOpenHero);
    Run(R"(tap BtnStory
           expect-shown story1
           tap GameHeroInfoUICtr/BtnClose
           wait-gone GameHeroInfoUICtr
           tap AllHeroUICtr/btn6
           tap @铁牛
           wait GameHeroInfoUICtr/BtnInfo
           tap BtnStory
           expect-hidden story1)");
}

TEST_F(HeroDetailTest, AHeroWithAllHisStarsSaysThatThereAreNoMore) {
    Run(kOpenHero);
    // Nobody asked for this reply. It lifts the hero to star 5 on the client without spending any
    // souls.
    Push("UpgradeHeroStarRes", R"({"HeroId": 1, "Star": 5})");
    Run(R"(wait HeroUpgradeShow
           step 1
           tap KMask
           wait-gone HeroUpgradeShow
           tap imgBigInfo
           expect 已达最高星级)");
}

}  // namespace
}  // namespace selvarn
