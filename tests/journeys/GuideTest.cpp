/*
 * Puts rows of its own into the guide and dialog tables and plays them on the real main menu.
 * SetRows replaces a table's text, Begin starts the main line on such rows, and Run then taps,
 * drags and looks like a player. Step tells which row the guide has reached, and GuideUICtr on the
 * screen tells whether its overlay shows. The two can differ, since a step may be current while it
 * waits for its target, its stage, the network or a story.
 */
#include "client/core/KEventSingleton.h"
#include "client/core/settings/AppSettings.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/stele/GameShiBeiUICtr.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/TplTool.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/KEventTriggerListener.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "client/ui/dialogs/DialogMng.h"
#include "engine/platform/Platform.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/scene/Screen.h"
#include "engine/widgets/Button.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tools/driver/DriverAccount.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

/// The tutorial's overlay on the main menu, with steps of the test's own.
class GuideTest : public PlayTest {
protected:
    GuideTest() { Run("login"); }

    static KGuideManager& Guide() { return KGuideManager::Instance(); }
    static int Step() { return Guide().GetHelpInfo()->guideId; }
    // The rows name only the fields that a step needs.
    static void SetRows(eTplType table, const std::string& rows) {
        TplTool::Instance().GetTplList(table)->ReadText(rows);
    }
    /// Begins the main line anew, with these steps, whose ids count from 11.
    void Begin(const std::string& steps, int stage = GuideStage::kOver) {
        // The rows must be in place before Init, which picks the next step from them. The guideId
        // of 10 counts as the last step done, so 11 is the first to show.
        SetRows(eTplType::Tutorial, steps);
        Guide().Init(Json::Object({{"curProgress", stage}, {"guideId", 10}}).Dump());
        driver.Step(0.2f);
    }
};

TEST_F(GuideTest, WhatATapOnTheMaskDoesDependsOnTheStep) {
    // Three dialog rows with two, one and no choices. Step 15 below opens the first, result2 leads
    // from it to row 2, and result1 from there to row 3.
    SetRows(eTplType::Dialog, R"([{"id": 1, "content": "甲", "choice1": "去", "choice2": "问", "result2": 2},
                                  {"id": 2, "content": "乙", "choice1": "好", "result1": 3},
                                  {"id": 3, "content": "丙"}])");
    Begin(R"([{"id": 11, "type": 1, "path": "MainMenuUICtr", "content": "很长很长很长很长的一句话"},
              {"id": 12, "type": 1, "path": "MainMenuUICtr"},
              {"id": 13, "type": 3, "path": "btnBag", "content": "很长很长很长很长的一句话", "maskCanClick": 1},
              {"id": 14, "type": 3, "path": "btnBag"},
              {"id": 15, "type": 4, "path": "MainMenuUICtr", "dialogId": 1},
              {"id": 16, "type": 6, "path": "MainMenuUICtr", "content": "从前"},
              {"id": 17, "type": 2, "path": "btnBag"}])");
    Run("tap mask\n expect 很长很长很长很长的一句话");
    EXPECT_EQ(Step(), 11) << "the first tap only completes the text";
    // This tap ends step 11. Step 12 has no text and passes by itself, so the guide already stands
    // at 13.
    Run("tap mask\n step 0.3");
    EXPECT_EQ(Step(), 13) << "a step without a text ends as it shows";

    // Two taps on the mask do not move step 13, though the same two would have ended step 11. It
    // takes btnLeave and then one more tap on the mask to get to step 15.
    Run("tap mask\n tap mask");
    EXPECT_EQ(Step(), 13);
    Run("tap btnLeave\n step 0.3\n tap mask\n step 1");
    EXPECT_EQ(Step(), 15);

    // Only as many buttons show as the row has choices: no btn3 with two, no btn2 with one, and no
    // btn1 in the last row, which is tapped on infoShow instead.
    Run("expect-hidden btn3\n tap btn2\n step 1\n expect 乙\n expect-hidden btn2\n tap btn1\n step 1");
    Run("expect 丙\n expect-hidden btn1\n tap infoShow\n step 1\n tap mask");
    EXPECT_EQ(Step(), 16);
    // Step 16 needs no tap: it goes on by itself within these three seconds.
    Run("step 3");
    EXPECT_EQ(Step(), 17);
    Run("tap mask\n step 1\n tap mask");
    EXPECT_EQ(Step(), 17) << "only the target ends it";
}

TEST_F(GuideTest, AStepMakesRoomForAQuestion) {
    CommonSureUICtr::ShowInfo("问", "答");
    Begin(R"([{"id": 11, "type": 2, "path": "btnBag", "content": "看这里"}])");
    // While the question is open the step's text is gone, and after the answer it returns. This
    // runs twice because the first question is there before the step begins, and the second comes
    // over a step that is already showing.
    const auto answer = [this] { Run("step 1\n expect-not 看这里\n tap BtnOne\n step 1\n expect 看这里"); };
    answer();
    CommonSureUICtr::ShowInfo("问", "答");
    answer();
}

TEST_F(GuideTest, AStepInTheLibraryWaitsUntilTheRoomsStoryHasBeenTold) {
    // Stops right after the tap that opens the library, so that the step begins before the room's
    // story has appeared.
    Run("tap btnChange\n wait btnDraw\n step 1\n tap btnDraw\n wait DrawUICtr/btnHero\n tap btnHero");
    Begin(R"([{"id": 11, "type": 1, "path": "DrawUICtr", "content": "灯"}])");
    // The overlay must stay away both in the gap before the dialog opens and while it is open.
    // Otherwise it would cover the story.
    Run("expect-hidden GuideUICtr\n wait DialogUICtr\n expect-hidden GuideUICtr");
    while (DialogMng::Instance().IsTelling()) DialogMng::Instance().BtnNext();
    Run("step 0.2\n expect-shown GuideUICtr");
}

TEST_F(GuideTest, ATapOnTheTargetDoesItsWorkAndEndsTheStepAndLeavesNoTrace) {
    Begin(R"([{"id": 11, "type": 2, "path": "btnEmail", "content": "信"},
              {"id": 12, "type": 2, "path": "EmailUICtr/btnClose", "lastShow": 1, "waitTime": 0.5},
              {"id": 13, "type": 5, "path": "btnBag"},
              {"id": 14, "type": 1, "path": "nothing"}])");
    // Held because the same button is examined during the step and after it. While it is the
    // target it carries a Canvas of its own, and afterwards neither that nor the listener may
    // remain.
    const Ref<Node> button = KTool::FindChildRecursive("btnEmail");
    EXPECT_TRUE(button->GetComponent<Canvas>());
    Run("tap btnEmail");
    EXPECT_EQ(Step(), 12);
    EXPECT_FALSE(button->GetComponent<Canvas>());
    EXPECT_FALSE(button->GetComponent<KEventTriggerListener>());
    // The target closes the panel in which it lies. The step must still count as done, although
    // its target has gone with the panel.
    Run("step 2\n tap EmailUICtr/btnClose\n wait-gone EmailUICtr\n step 0.5");
    EXPECT_EQ(Step(), 13) << "it has closed its own panel";

    // A drag step asks for some distance: 15 is too short and leaves step 13 standing, 40 ends it.
    Run("drag btnBag 0 15");
    EXPECT_EQ(Step(), 13);
    Run("drag btnBag 0 40\n step 0.3");
    EXPECT_EQ(Step(), 14);
    // Step 14 is current, but no node has the name it asks for, so nothing is shown.
    Run("expect-hidden GuideUICtr");
}

TEST_F(GuideTest, ATapThatDestroysItsOwnTargetLeadsOnWithoutAPause) {
    const Ref<Node> bag = KTool::FindChildRecursive("btnBag");
    // The button is destroyed in the middle of its own click, while the guide is still dealing
    // with that tap.
    bag->GetComponent<Button>()->onClick.Add(Unowned([bag] { bag->DestroyImmediate(); }));
    std::vector<int> shown;
    // Notes the id of every step as it starts. The list must be exactly 11 and 12, so a step that
    // started twice would be noticed as well.
    KEventSingleton::Instance().AddEvent(
        KEventName::GuideStart,
        KEventSingleton::ValueListener(Unowned([&](const Value& step) { shown.push_back(step.As<int>()); })));
    Begin(R"([{"id": 11, "type": 2, "path": "btnBag"}, {"id": 12, "type": 1, "path": "btnEmail", "content": "信"}])");
    Run("tap btnBag\n step 0.5");
    EXPECT_THAT(shown, testing::ElementsAre(11, 12));
}

TEST_F(GuideTest, AStepWaitsForItsTargetAndAgainWhenThatGoesAway) {
    // The row asks for progress 2, but the account is still at its first run. The target is on the
    // screen, so only the stage holds the step back until SetCurProgress.
    Begin(R"([{"id": 11, "type": 2, "path": "btnBag", "CurProgress": 2}])", GuideStage::kFirstRun);
    Run("step 1\n expect-hidden GuideUICtr");
    Guide().SetCurProgress(GuideStage::kFirstBossBeaten);
    Run("step 0.2\n expect-shown GuideUICtr");

    const Ref<Node> button = KTool::FindChildRecursive("btnBag");
    button->SetActive(false);
    Run("step 0.2\n expect-hidden GuideUICtr");
    // The target comes back while the network is away. That alone is not enough, and the overlay
    // returns only when both are there.
    Platform::SetReachable(false);
    button->SetActive(true);
    Run("step 0.5\n expect-hidden GuideUICtr");
    Platform::SetReachable(true);
    Run("step 0.2\n expect-shown GuideUICtr");
    // Waiting does not use up the step: it is still the same one.
    EXPECT_EQ(Step(), 11);

    button->DestroyImmediate();
    Run("step 0.2\n expect-hidden GuideUICtr");
}

TEST_F(GuideTest, TheCompanionStaysWithHisTargetInAWiderWindow) {
    Begin(R"([{"id": 11, "type": 2, "path": "btnEmail"}])");
    const auto measure = [] {
        // Measures the distance between the two and not their places, since a wider window moves
        // both.
        const Vec2 companion = Sight().Find("imgEffect").front()->GetWorldPosition();
        return glm::distance(companion, KTool::FindChildRecursive("btnEmail")->GetWorldPosition());
    };
    Run("step 1");
    const float distance = measure();
    Screen::Get().Resize(1600, 750);
    Run("step 1");
    EXPECT_NEAR(measure(), distance, 1);
}

TEST_F(GuideTest, AReconnectionShowsTheStepAgainAndLeavesNothingOfTheOldOne) {
    SetRows(eTplType::Tutorial_Shop,
            R"([{"id": 1, "type": 2, "path": "btnBag"}, {"id": 2, "type": 2, "path": "MainMenuUICtr/btnHero"},
                                         {"id": 3, "type": 1, "path": "nothing"}])");
    Guide().Init(R"({"curProgress": 4, "dicGuideInfo": {"Tutorial": true}})");
    // The call returns false here, and yet the guide has begun, as the tap on its first target
    // shows.
    EXPECT_FALSE(Guide().TriggerTutorial(eTplType::Tutorial_Shop));
    Run("step 0.3\n tap btnBag\n step 0.3\n expect-shown GuideUICtr");
    // Initialises the guide again from the account's record while step 2 is on the screen, as a
    // reconnection does. It has to resume at step 2, not at step 1.
    Guide().Init(GamePlayerMng::Instance().model->Guide);
    Run("step 0.3\n expect-shown GuideUICtr");
    EXPECT_EQ(Step(), 2);
    // A listener left over from before the second Init would answer the same tap too. Step 3 has
    // no target to be found, so the overlay goes.
    Run("tap MainMenuUICtr/btnHero\n step 0.3\n expect-hidden GuideUICtr");
    EXPECT_EQ(Step(), 3) << "one tap ends one step";
}

TEST_F(GuideTest, TheWayToTheMachineShowsAtOnceAndAgainAfterALogin) {
    AppSettings::Current().gameType = eGameType::Dev;
    Guide().Init(R"({"curProgress": 4, "dicGuideInfo": {"Tutorial": true}})");
    // Marks every story of hero 1 as fetched in the account, before the machine's guide is asked
    // for.
    for (const int story : TplHero::GetTpl(1)->story)
        (Account().model->StoryInfo[story] = MakeShared<JsonStoryModel>())->Fetch = 1;
    KGuideManager::Instance().CheckOpenRobot(PlayerCards::allNum.front());
    Run("step 1\n expect-shown GuideUICtr\n expect-shown btnAnim");
    // The restart drops the client's own state, so what shows now has come back with the login.
    Run("restart\n login\n step 1\n expect-shown GuideUICtr\n expect-shown btnAnim");
}

TEST_F(GuideTest, TheSkipEndsTheTutorialWithATeamOfOwnedHeroes) {
    AppSettings::Current().gameType = eGameType::Dev;
    Begin(R"([{"id": 11, "type": 1, "path": "MainMenuUICtr", "content": "从前"}])", GuideStage::kFirstBossBeaten);
    Run("tap btnSkip\n step 0.5\n expect-hidden GuideUICtr");
    EXPECT_EQ(Guide().GetCurProgress(), GuideStage::kOver);
    EXPECT_TRUE(Guide().GetIsFinshed(eTplType::Tutorial));
    // Reads the server's copy, which shows that the team has been stored there and not merely set
    // in the client.
    const server::Player player = driver.GetServer()->GetPlayer(DriverAccount::kName);
    EXPECT_THAT(player.Teams.front().HeroIds, testing::ElementsAre(501, 502, 0)) << "he lacks hero 50";
}

}  // namespace
}  // namespace selvarn
