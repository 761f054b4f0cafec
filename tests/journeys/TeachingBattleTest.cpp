/*
 * Plays teaching battles and checks when a win is reported to the server and what becomes of it if
 * the report or its answer is lost. The main fixture brings its own table row for the battle and
 * its own handler for TeachingEndReq, whose behaviour a test steers through refuses and loss.
 * Fight enters the battle, WinAndLeave goes back to the menu, and the requests taken afterwards
 * tell how often the client reported. The last test uses the game's own table and the server's own
 * rules, and comes to the battle through the lobby.
 */
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/teaching/ITutorialData.h"
#include "client/battle/teaching/TutorialLevelMng.h"
#include "client/core/KApp.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/tutorial/TutorialRows.h"
#include "server/Request.h"
#include "server/Routes.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tests/support/TestSound.h"
#include "tools/driver/DriverAccount.h"

namespace selvarn {
namespace {

/// None of the first dreamland's battles has been won, and the first step of its ladder has been.
void OpenFirstBattle(Driver& driver) {
    // Changes only the server's record. A client that is logged in has to log in again, or have
    // its model set by hand.
    driver.GetServer()->EditPlayer(DriverAccount::kName, [](server::Player& player) {
        player.Teaching.front() = 0;
        player.Dreamlands.at(TplDreamland::ShaoLin).Progress = 1;
    });
}

class TeachingBattleTest : public PlayTest {
protected:
    /// What a broken connection swallows.
    enum class Loss { None, Report, Answer };

    TeachingBattleTest()
        : PlayTest({.addRoutes = [this](server::Routes& routes) {
              // The handler reads refuses and loss, which are initialised only after PlayTest is
              // built, so no such request may come before the constructor's body runs.
              routes.On("TeachingEndReq", [this](server::Request& request) { EndTeaching(request); });
          }}) {
        Run("login");
        // Fight looks up row 1, so the lesson's name and the tip that the tests search for come
        // from here.
        TplTutorialEvent::GetList().ReadText(R"([
            {"id": 1, "dreamland": 1, "heroId": 1, "desc": "第一课", "tips": "先护住自己", "hp": 20, "maxHp": 30, "ap": 3,
             "atk": 1, "def": 2, "deck": "[1,1,17,2]", "npcId": 2001, "npcHp": 15, "npcAp": 2, "npcAtk": 1, "npcDef": 1,
             "npcDeck": "[5002,5001,3]", "card": 5951, "npcCard": 5951}])");
        // One battle, not won yet. The client reports a win only while the entry is 0.
        GamePlayerMng::Instance().model->Teaching = {0};
    }

    /// Answers as the real one does for a battle that its own tables have.
    void EndTeaching(server::Request& request) {
        // The order makes the cases differ: a refusal or a lost report leaves the progress at 0,
        // while a lost answer comes after it was saved as 1.
        if (refuses) throw server::Refusal("没有可以完成的教学");
        if (loss == Loss::Report) return;
        request.GetPlayer().Teaching.front() = 1;
        if (loss == Loss::Answer) return;
        request.Send("TeachingEndRes", Json::Object({{"TeachingProgress", std::vector{1, 0}}}));
    }

    void Fight() {
        // Enters the scene directly, so the lobby's rules about which battle is open do not
        // matter.
        KApp::Instance().EnterScene(eSceneType::TutorialBattling,
                                    MakeShared<ITutorialData>(TplTutorialEvent::GetTpl(1)));
        Run("wait MapBattlingUICtr\n step 4");
    }

    void WinAndLeave() { Run("battle win\n wait MapBattleWinUICtr\n wait BtnSure\n tap BtnSure\n wait MainMenuUICtr"); }

    std::atomic<bool> refuses = false;
    std::atomic<Loss> loss = Loss::None;
};

TEST_F(TeachingBattleTest, ALostOneBeginsAgainWithItsTipAndAWonOneIsReportedOnce) {
    Fight();
    Run("expect 第一课\n expect-not 先护住自己");
    EXPECT_THAT(TestSound::Playing(), testing::Contains("dream_battling_bgsound"));
    for (const bool isPlayer : {true, false}) {
        EXPECT_EQ(DreamBattleMng::Instance().GetActorCtr(isPlayer)->Health().GetExtraHp(), 12) << "by its script";
    }
    Run("battle lose\n wait MapBattleLoserUICtr\n step 2");
    Run("tap BtnTwo\n step 5\n expect 先护住自己");
    EXPECT_EQ(TakeRequests("TutorialDefeatReq").size(), 1u);

    WinAndLeave();
    EXPECT_EQ(TakeRequests("TeachingEndReq").size(), 1u);
    EXPECT_EQ(GamePlayerMng::Instance().model->Teaching.front(), 1);
    EXPECT_EQ(TutorialLevelMng::Instance().GetAutoCard(true), 0);

    Fight();
    WinAndLeave();
    // The model already holds 1 for this battle, so winning it again sends nothing.
    EXPECT_EQ(TakeRequests("TeachingEndReq").size(), 0u);
}

TEST_F(TeachingBattleTest, TheDevelopersPanelFindsNoFloorToReveal) {
    Fight();
    // The button's name is in quotes because it contains a space.
    Run("tap BtnGM\n wait GMUI\n tap \"btn (4)\"");
}

TEST_F(TeachingBattleTest, ARefusedReportStillLeadsBackToTheMenu) {
    refuses = true;
    Fight();
    WinAndLeave();
    // WinAndLeave has already waited for the menu; the refused win must not count on the client
    // either.
    EXPECT_EQ(GamePlayerMng::Instance().model->Teaching.front(), 0);
}

TEST_F(TeachingBattleTest, AfterALostConnectionAWinIsReportedAgainUnlessItCounts) {
    // The second value is the number of reports after the reconnection: 1 if the first had no
    // effect, 0 if the server had saved the win and only its answer was missing.
    for (const auto& [lost, reports] : {std::pair(Loss::Report, 1u), std::pair(Loss::Answer, 0u)}) {
        OpenFirstBattle(driver);
        GamePlayerMng::Instance().model->Teaching = {0};
        loss = lost;
        Fight();
        // WinAndLeave would not do here, as the menu comes only after the reconnection.
        Run("battle win\n wait MapBattleWinUICtr\n wait BtnSure\n tap BtnSure\n step 1");
        EXPECT_EQ(TakeRequests("TeachingEndReq").size(), 1u);

        // Set before the client reconnects, so that a repeated report is handled and answered.
        loss = Loss::None;
        Run("server drop\n wait @重连\n step 0.5\n tap @重连\n wait MainMenuUICtr");
        EXPECT_EQ(TakeRequests("TeachingEndReq").size(), reports);
        EXPECT_EQ(GamePlayerMng::Instance().model->Teaching.front(), 1);
    }
}

// Has neither the row nor the handler of the fixture above, so nothing here replaces the game's
// own data.
class TeachingLadderTest : public PlayTest {};

TEST_F(TeachingLadderTest, AWinOpensTheNextBattleInTheLobby) {
    Run("login");
    OpenFirstBattle(driver);
    // The restart loads the record edited above. The lobby lists the second battle only after the
    // first is won and its reward closed.
    Run(R"(restart
           login
           tap shaolin
           tap btnTutrialModel
           wait DreamProgressGetItem0
           expect-hidden DreamProgressGetItem1
           step 1
           tap DreamProgressGetItem0
           wait MapBattlingUICtr
           step 4
           expect 见招拆招
           battle win
           wait MapBattleWinUICtr/BtnSure
           step 2
           tap MapBattleWinUICtr/BtnSure
           wait GetNormalRewardUICtr
           tap KMask
           wait DreamProgressGetItem1)");
}

}  // namespace
}  // namespace selvarn
