// What the server's pushes and the reward popup do while a run is under way.

#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/menu/GameMng.h"
#include "server/storage/Player.h"
#include "tests/journeys/RunTest.h"
#include "tools/driver/DriverAccount.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

constexpr int kHerb = 1001;
constexpr int kOre = 201;

// Leaves starting the run to each test, because one must first change the stored player and log in
// again, and another enters the run by its own call to check the cost.
class RunPushesTest : public RunTest {
protected:
    // Sends one push holding an item of Num 1 for each id, in the given order. It does not step
    // the game, so callers must do that before looking for the popup.
    void Award(std::initializer_list<int> goodsIds) {
        std::vector<Json> items;
        for (const int id : goodsIds) items.push_back(Json::Object({{"Tid", id}, {"Num", 1}}));
        Push("GetAwardRes", Json::Object({{"ItemGroup", items}}).Dump());
    }

    // Waits until the popup is on top, then taps near the screen's corner instead of a button. A
    // failed ASSERT_TRUE leaves only this helper, and the calling test goes on.
    void CloseReward() {
        ASSERT_TRUE(driver.StepUntil([] { return IsOnTop("GetNormalRewardUICtr"); }, 10));
        driver.Step(0.6f);
        driver.GetFinger().TapAt({1, 1});
    }

    /// Wins the battle, and takes the first of the cards that it offers.
    void Win() {
        Run(R"(battle win
               wait MapBattleWinUICtr/BtnSure
               tap MapBattleWinUICtr/BtnSure
               step 2
               tap BattleFindCardUICtr/Bottom[1])");
    }
};

TEST_F(RunPushesTest, AnAwardInABattleIsKeptAtOnceButShownAndSavedOnlyAfterIt) {
    Start();
    Meet(eMapEventType::Fighting);
    Run("wait BtnEndRound");
    // Empties the recorded saves, so that the check after the award concerns the award alone.
    TakeRequests("SetDreamlandPlayerInfoReq");

    Award({kHerb});
    Run("step 1\n expect-hidden GetNormalRewardUICtr");
    EXPECT_TRUE(Team().bag.HaveDreamItem(kHerb));
    EXPECT_THAT(TakeRequests("SetDreamlandPlayerInfoReq"), testing::IsEmpty());

    // The popup and the save that were held back are both due once the battle and its card choice
    // are over.
    Win();
    Run("wait GetNormalRewardUICtr\n expect 赤芍");
    EXPECT_THAT(TakeRequests("SetDreamlandPlayerInfoReq"), testing::Not(testing::IsEmpty()));
}

TEST_F(RunPushesTest, APopupThatABattleOvertakesDoesNotHoldBackLaterAwards) {
    Start();
    Award({kHerb});
    // No step is made between the award and the fight, so the battle begins before the first popup
    // has been dealt with.
    Meet(eMapEventType::Fighting);
    Win();

    Award({kOre});
    EXPECT_TRUE(driver.StepUntil([] { return IsOnTop("GetNormalRewardUICtr"); }, 10));
}

TEST_F(RunPushesTest, ClosingThePopupExplainsOneNewKindOfGoodsBeginningWithTheLast) {
    // The stored player is edited before the restart so that the login loads the new guide.
    // Replacing guideHave whole leaves HuoBan as its one entry, and the goods below count as new.
    driver.GetServer()->EditPlayer(DriverAccount::kName, [](server::Player& player) {
        Json guide = Json::Parse(player.Guide);
        guide.Set("guideHave", Json::Object({{"HuoBan", true}}));
        player.Guide = guide.Dump();
    });
    Run("restart\n login");
    Start();

    // The same pair is awarded each time. The first closing explains the herb, which is last in
    // the list, and the second explains the ore.
    for (const char* title : {"武侠经脉", "神兵利器"}) {
        Award({kOre, kHerb});
        CloseReward();
        Run(fmt::format("wait SystemShowUICtr/btnClose\n expect {}\n tap SystemShowUICtr/btnClose\n step 2", title));
        EXPECT_TRUE(IsOnTop("MapSelectUICtr"));
    }
    // Both kinds are now known, so closing the popup leads straight back to the map.
    Award({kOre, kHerb});
    CloseReward();
    EXPECT_TRUE(IsOnTop("MapSelectUICtr"));
}

TEST_F(RunPushesTest, TheStaminaThatARunCostsIsToldOnItsMap) {
    // Must be read before entering, since entering is what takes the stamina.
    const int before = GamePlayerMng::Instance().model->Ap->Num;
    GameMng::Instance().RealEnterDream(MakeRunRequest(1));
    const int cost = GameMng::Instance().GetNeedAp(MakeRunRequest(1));

    EXPECT_TRUE(driver.StepUntil([&] { return !Sight().Find(fmt::format("@-{}", cost)).empty(); }, 10));
    EXPECT_EQ(GamePlayerMng::Instance().model->Ap->Num, before - cost);
}

TEST_F(RunPushesTest, PushesForTheAccountReachItWithoutTheMenu) {
    constexpr int kHero = 41;
    Start();
    // Read after Start, so that only the push can account for the difference of 5.
    const int leaves = GamePlayerMng::Instance().model->Diamond;

    Push("ChangeDiamondRes", R"({"Diamond": 5})");
    Push("AddMailRes", R"({"MailDetail": [{"Title": "甲", "ItemList": [{"Tid": 11, "Num": 1}]}]})");
    Push("SendRollingMsgRes", R"({"RollingMsg": {"Message": "今夜有雨", "EndTime": 99999999999}})");
    Run("step 2\n expect 今夜有雨");
    // Doubled braces are literal ones to fmt; the text sent is {"Hero": {"Tid": 41, "Star": 2}}.
    Push("AddHeroRes", fmt::format(R"({{"Hero": {{"Tid": {}, "Star": 2}}}})", kHero));
    Run("wait HeroShowUICtr/btnSure\n step 1\n tap HeroShowUICtr/btnSure");

    EXPECT_TRUE(IsOnTop("MapSelectUICtr"));
    EXPECT_EQ(GamePlayerMng::Instance().model->Diamond, leaves + 5);
    EXPECT_TRUE(GamePlayerMng::Instance().news.HaveEmailGet());
    EXPECT_TRUE(GamePlayerMng::Instance().heroes.HaveHero(kHero));
}

TEST_F(RunPushesTest, TheRevealOfATeamMemberLeavesHisFigureToTheRun) {
    Start();
    // Pushes a hero who is already in the team, so the reveal and the run both need his figure.
    Push("AddHeroRes", fmt::format(R"({{"Hero": {{"Tid": {}, "Star": 2}}}})", Team().heroes.GetHeroIds().at(0)));
    Run("wait HeroShowUICtr/btnSure\n step 1\n tap HeroShowUICtr/btnSure");
    Meet(eMapEventType::Fighting);
    // Nothing is asserted: the test passes if the fight can be played through after the reveal, as
    // Run throws when a script fails.
    Run("fight");
}

}  // namespace
}  // namespace selvarn
