/*
 * Covers the way from the main menu into a dreamland run, with its rewards, stamina, teams and
 * daily challenge, and also the hero and team screens. Most tests shape the stored account first
 * and then tap through the lobby with a script. They check the outcome in three places: the
 * requests sent, the player's model, and the DreamInfo of the run that has started. Amounts are
 * written as start plus or minus change, so 600 - 100 reads as 600 leaves at the start and 100
 * spent.
 */
#include "client/core/settings/AppSettings.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/teams/GameArmyUICtr.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/dreamland/lobby/DreamModelSelectUICtr.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/platform/Platform.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tools/driver/RunShortcuts.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Both scripts start on the main menu. The second repeats the first and goes on to the ladder of
// steps.
constexpr const char* kOpenLobby = "tap shaolin\n wait BtnServer\n";
constexpr const char* kOpenLadder = "tap shaolin\n wait BtnServer\n tap BtnServer\n wait DreamProgressGetItem0\n";

class LobbyTest : public PlayTest {
protected:
    /// Ends on the main menu, with the account as `edit` has left it.
    void LogInWith(const std::function<void(server::Player&)>& edit) {
        // The account has to exist before it can be edited, and the client has to load it again to
        // notice the edit.
        Run("login");
        driver.GetServer()->EditPlayer("player", edit);
        Run("restart\n login");
    }

    /// Has cleared the normal steps of the first and the last dreamland, and taken the first one's rewards.
    static void MakeVeteran(server::Player& player) {
        player.Dreamlands[1] = {.Tid = 1, .Progress = 7, .AwardFetch = {1, 1, 1, 1, 1}};
        player.Dreamlands[6] = {.Tid = 6, .Progress = 6};
    }

    // The run's data is read only after the greeting has been passed, so the caller must already
    // have started a run.
    Shared<DreamInfo> AwaitRun() {
        PassGreeting(driver);
        return DreamMapMng::Instance().GetData();
    }
};

TEST_F(LobbyTest, AStepsRewardIsClaimedOnceAndThenTheNextStepStartsItsRun) {
    // Progress 1 means that one step is cleared with its reward still waiting, while the next step
    // can be played.
    LogInWith([](server::Player& player) { player.Dreamlands[1].Progress = 1; });
    Run(kOpenLadder);
    // The last tap falls on a reward that is already taken. It must send nothing, which the single
    // request below confirms.
    Run(R"(expect-shown imgServerPoint
           tap DreamProgressGetItem1
           wait GetNormalRewardUICtr
           tap KMask
           wait DreamProgressGetItem1/texOver
           tap DreamProgressGetItem1)");
    EXPECT_THAT(TakeRequests("LandAwardFetchReq"), ElementsAre(R"({"TplId":1})"));
    EXPECT_EQ(Account().model->Diamond, 600 + 50);

    // Starting the next step costs 4 of the 60 stamina.
    Run("tap DreamProgressGetItem0");
    EXPECT_EQ(AwaitRun()->progress, 1);
    EXPECT_EQ(Account().model->Ap->Num, 60 - 4);
}

TEST_F(LobbyTest, EachLanesRewardIsClaimedOnceAndTheDotsGoWithTheLast) {
    Run("login");
    // The lobby learns of this by asking.
    driver.GetServer()->EditPlayer(
        "player", [](server::Player& player) { player.DreamlandAchieve[0][0] = player.DreamlandAchieve[0][1] = 5; });
    Run(kOpenLobby);
    // The normal lane is claimed first and the dot on btn1 has to stay, because the special lane
    // still waits. Only the second claim clears it, and then the one on the menu button too. The
    // last tap, on a claimed reward, shows the item's details and does not claim again, so two
    // requests remain in all.
    Run(R"(wait btnMoreEvent/imgRedPoint
           tap btnMoreEvent
           wait DreamlandEventUICtr/btn1
           tap DreamlandEventUICtr/btn1
           tap eventItem[1]/goodNormal
           wait GetNormalRewardUICtr
           tap KMask
           wait eventItem[1]/imgNormalGeted
           expect-shown btn1/imgRedPoint
           tap eventItem[1]/goodSpecial
           wait GetNormalRewardUICtr
           tap KMask
           wait-gone btn1/imgRedPoint
           tap DreamlandEventUICtr/btnClose
           wait-gone btnMoreEvent/imgRedPoint
           tap btnMoreEvent
           wait DreamlandEventUICtr/btn1
           tap DreamlandEventUICtr/btn1
           tap eventItem[1]/goodSpecial
           wait EquipItemCommonUICtr)");
    EXPECT_THAT(TakeRequests("FetchDreamlandAwardReq"), ElementsAre(R"({"AwardId":1})", R"({"AwardId":2})"));
    EXPECT_EQ(Account().model->Diamond, 600 + 100);
}

TEST_F(LobbyTest, TheSpecialLaneEndsInALegendaryHero) {
    constexpr int kLegend = 6;
    // A count far above the need opens the rewards up to the end of the lane.
    LogInWith([](server::Player& player) { std::ranges::fill(player.DreamlandAchieve[0], 9999); });
    Run(kOpenLobby);
    Run(R"(tap btnMoreEvent
           wait DreamlandEventUICtr/btn1
           tap DreamlandEventUICtr/btn1
           drag eventItem[3] -900 0
           step 2)");
    // Script indexes start at 1, so the number of matches is also the index of the last one: with
    // 5 found, goodSpecial[5] is tapped.
    Run(fmt::format("tap goodSpecial[{}]", Sight().Find("goodSpecial").size()));
    Run(R"(wait HeroShowUICtr/btnSure
           tap HeroShowUICtr/btnSure
           wait DreamlandEventUICtr/btnClose)");
    EXPECT_TRUE(Account().heroes.HaveHero(kLegend));
}

TEST_F(LobbyTest, BoughtStaminaStartsTheBloodBattleThatLackedIt) {
    LogInWith([](server::Player& player) {
        MakeVeteran(player);
        // The battle costs 3 * 14 = 42, so 41 is one short and the offer to buy stamina appears.
        player.Ap.Num = 41;
        player.Ap.LeanRefill = true;
    });
    Run(kOpenLadder);
    Run(R"(tap btnXueZhan
           step 0.3
           tap DreamProgressGetItem0
           wait ApLessUICtr/BtnOne
           expect 再补也只能多得少许金叶子
           tap ApLessUICtr/BtnOne)");
    const Shared<DreamInfo> run = AwaitRun();
    EXPECT_EQ(run->progress, 6);
    EXPECT_EQ(run->Star, 2);
    EXPECT_EQ(Account().model->Diamond, 600 - 100);
    // The purchase brings stamina to 60 before the battle takes its 42, which leaves 18. If it
    // were added on top of the 41, the result would differ.
    EXPECT_EQ(Account().model->Ap->Num, 60 - 3 * 14);
}

TEST_F(LobbyTest, ATreasureMapStartsARunWithThePickedTeam) {
    Run("login");
    Run(kOpenLobby);
    // The team is changed before the map is picked, because using the map starts the run at once.
    Run(R"(expect-hidden btnDailyModel
           tap btnChangeArmy
           wait AymyItem[2]/btnSure
           tap AymyItem[2]/btnSure
           wait btnMapModel
           tap btnMapModel
           wait ItemSelectUICtr/btnClose
           tap ItemSelectUICtr/GoodUICtr[1]
           step 1
           tap EquipItemCommonUICtr/enterText)");
    const Shared<DreamInfo> run = AwaitRun();
    EXPECT_EQ(run->Type, IDreamData::kMapRun);
    // The second entry on screen is index 1 in the data, which counts from 0.
    EXPECT_EQ(run->TeamIndex, 1);
    // The map is used up by the run it starts.
    EXPECT_THAT(Account().bag.GetAllMaps(), IsEmpty());
}

TEST_F(LobbyTest, ItFitsAWindowThatBecomesNarrower) {
    Run("login");
    Run(kOpenLobby);
    // A tap on the close button succeeds only if the button still lies within the smaller window.
    // The lobby is then opened once more, so that one built at the new size is checked as well as
    // one resized while open.
    Run("resize 1140x750\n step 0.1\n tap DreamModelSelectUICtr/btnClose\n wait-gone DreamModelSelectUICtr");
    Run(kOpenLobby);
    Run("tap DreamModelSelectUICtr/btnClose\n wait-gone DreamModelSelectUICtr");
}

TEST_F(LobbyTest, ANewDayShowsItsChallengeInTheOpenLobby) {
    LogInWith(MakeVeteran);
    // Removes the challenge that came with the login, so that the button can appear only through
    // the pushes below.
    Account().dreamlands.SetDreamDaily(nullptr);
    Run(kOpenLobby);
    for (const int dreamland : {1, 6}) {
        // Doubled braces are how fmt writes a single one, so the first push reads
        // {"DailyDreamland": {"DreamlandId": 1}}.
        Push("GetDailyDreamlandRes", fmt::format(R"({{"DailyDreamland": {{"DreamlandId": {}}}}})", dreamland));
        // The button shows for dreamland 1 and has to disappear again when 6 replaces it.
        EXPECT_EQ(Shows("btnDailyModel"), dreamland == 1);
    }
}

TEST_F(LobbyTest, TheDailyChallengeCostsNoStamina) {
    LogInWith([](server::Player& player) {
        MakeVeteran(player);
        player.DailyDreamland.DreamlandId = 1;
        // With no stamina at all, a run that cost even one point could not start.
        player.Ap.Num = 0;
    });
    Run(kOpenLobby);
    Run(R"(tap btnDailyModel
           wait BtnDailyEnter
           tap BtnDailyEnter
           wait DreamProgressGetItem2
           tap DreamProgressGetItem2)");
    EXPECT_EQ(AwaitRun()->Type, IDreamData::kDailyRun);
}

TEST_F(LobbyTest, AHeroIsRecruitedFromHisSoulsAndRevealed) {
    // Recruiting takes 70 of the 75 souls. The 5 left over count towards the next goal, shown as
    // 5/80, and the heroes owned go from 2/4 to 3/4.
    LogInWith([](server::Player& player) { player.Items[4022] = {4022, 75}; });
    Run(R"(tap btnHero
           wait AllHeroUICtr/btn3
           expect 2/4
           tap @75/70
           wait HeroShowUICtr/btnSure
           expect 小铃铛
           tap HeroShowUICtr/btnSure
           expect 3/4
           expect 5/80
           tap @0/30
           wait EquipItemCommonUICtr)");
    EXPECT_THAT(TakeRequests("UpgradeHeroStarReq"), ElementsAre(R"({"HeroId":22})"));
    EXPECT_TRUE(Account().heroes.HaveHero(22));
}

TEST_F(LobbyTest, AChangeOfLeaderSendsAwayThoseWhoDoNotSuitHimAndARefusedChangeSendsNothing) {
    Run("login\n tap btnArmy\n wait team2/btnInfo\n tap team2/btnInfo");
    const auto screen = KUISingleton::Instance().GetCurTopPanel().As<GameArmyUICtr>();
    // Makes a change directly on the screen object, gives the answer time to arrive, and returns
    // the team as the model then has it. Slot 0 is the leader's, and index 1 is the team opened
    // through team2.
    const auto change = [&](int slot, int heroId) {
        screen->DelHeroChange(slot, heroId);
        driver.Step(0.3f);
        return Account().teams.GetArmyHeros(1);
    };
    // Hero 10 does not suit leader 2, so the team stays as it was and a message says why.
    EXPECT_THAT(change(1, 10), ElementsAre(2, 7, 501));
    Run("expect 不是同阵营");
    // Hero 7 already stands in slot 1 and cannot take a second place.
    EXPECT_THAT(change(2, 7), ElementsAre(2, 7, 501));
    EXPECT_THAT(TakeRequests("SetTeamReq"), IsEmpty());

    EXPECT_THAT(change(2, 502), ElementsAre(2, 7, 502));
    // Under the new leader 10, hero 7 has to go, 502 stays and 501 joins them.
    EXPECT_THAT(change(0, 10), ElementsAre(10, 501, 502));
    // Taking the leader away empties the whole team.
    EXPECT_THAT(change(0, 0), ElementsAre(0, 0, 0));
    // One request for each of the three accepted changes; the two refused ones were checked above.
    EXPECT_EQ(TakeRequests("SetTeamReq").size(), 3u);
}

TEST_F(LobbyTest, TaiwanIsAskedForAReviewOnReachingTheSecondOrThirdDreamlandUntilItHasAnswered) {
    Run("login");
    AppSettings::Current().region = eRegionType::TW;
    // Status 0 stands for a player who has not answered yet.
    KGuideManager::Instance().SetReviewStatus(0);
    const auto open = [&](int dreamId, const std::string& then) {
        DreamModelSelectUICtr::ShowInfo(dreamId, false);
        Run("step 1\n" + then);
    };
    // The first dreamland does not ask, the second does, and after that answer the third stays
    // quiet. The order matters, since the answer given at the second is what silences the third.
    open(1, "expect-hidden CommonSureUICtr");
    open(2, "tap CommonSureUICtr/BtnOne");
    EXPECT_THAT(Platform::GetOpenedUrls(), ElementsAre("https://example.org/selvarn/android"));
    open(3, "expect-hidden CommonSureUICtr");
}

}  // namespace
}  // namespace selvarn
