/*
 * Opens the main menu for made-up accounts and checks its header, stamina countdown, dots,
 * buildings and dreamlands. Open loads an account from JSON members and builds a fresh menu on it.
 * The tests then change the shared player record or pass in a server message with Receive, and
 * look at the scene by node names. Changes made directly to the record are followed by UpdatePanel
 * or an event, which makes the menu read it again. Page turns and story lines take time, so the
 * helpers step the engine before anything is read.
 */
#include "client/core/KApp.h"
#include "client/core/KEventSingleton.h"
#include "client/core/settings/AppSettings.h"
#include "client/core/settings/CustomInfos.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/menu/MainMenuRightUICtr.h"
#include "client/screens/menu/MainMenuUICtr.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/dialogs/DialogMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/render/Image.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class MainMenuTest : public PanelTest {
protected:
    MainMenuTest() : PanelTest(eSceneType::Game) {}

    /// Opens the menu for an account with these members, and full stamina unless they say otherwise.
    void Open(std::string_view members = "{}") {
        // Clears the screen first, so that a test can open several accounts in turn without
        // finding nodes of an earlier menu.
        KUISingleton::Instance().ClearAllGo();
        player = &LoadPlayer(members);
        // A MaxNum of 0 means the members named no stamina. A full bar then keeps the countdown
        // out of tests that aren't about it.
        if (player->model->Ap->MaxNum == 0)
            player->SetAp(ParseJson<Shared<JsonApModel>>(R"({"Num": 30, "MaxNum": 30})"));
        KGameSetupSingleton::Instance().SetPlayer(player->model->Id);
        menu = KUISingleton::Instance().OpenWindow(KUIName_Game::MainMenuUICtr).As<MainMenuUICtr>();
        StepFrames(5);
    }

    void TurnPage() {
        Tap("btnChange");
        StepSeconds(1.2f);
    }

    /// Those of the nodes that are drawn.
    static std::vector<std::string> Shown(std::vector<std::string> names) {
        // The order of the names is kept, so the expected lists have to follow it. A node without
        // a graphic counts as shown as soon as it is found; one with a disabled graphic doesn't.
        std::erase_if(names, [](const std::string& name) {
            const Ref<Node> node = Find(name);
            const Ref<Graphic> graphic = node ? node->GetComponent<Graphic>() : Ref<Graphic>();
            return !node || (graphic && !graphic->IsEnabled());
        });
        return names;
    }

    /// The line of story that a tap brings, with its tags.
    std::string TapForStory(std::string_view button) {
        Tap(button);
        StepSeconds(8);
        std::string line;
        for (const Ref<Text>& text : Find("DialogUICtr")->GetComponentsInChildren<Text>()) line += text->GetText();
        // The dialog is put away again so that the next tap can reach the menu.
        DialogMng::Instance().HideInfo();
        StepSeconds(1);
        return line;
    }

    // Runs the handlers of a message as if the server had sent it.
    static void Receive(const std::string& name, std::string_view body) {
        KNetMng::Instance().RunEvent(name, Json::Parse(body));
    }

    GamePlayerMng* player = nullptr;
    Ref<MainMenuUICtr> menu;
};

TEST_F(MainMenuTest, TheHeaderShowsTheAccountAndFollowsItsGoldLeaves) {
    Open(fmt::format(R"({{"Name": "听雨客", "Diamond": 120, "CreateTime": {}}})", KApp::GetNowTimeLong()));
    EXPECT_EQ(TextOf("TexName"), "听雨客");
    EXPECT_EQ(TextOf("texVip"), "无名小卒");
    EXPECT_EQ(TextOf("TexDammon"), "120");
    EXPECT_EQ(TextOf("TexPower"), "X30");
    EXPECT_EQ(TextOf("TexPowerTimer"), "体力已满");

    // A negative balance is shown as 0. The event makes the header read the record again.
    player->model->Diamond = -5;
    KEventSingleton::Instance().RunEvent(KEventName::diammonUpdate);
    EXPECT_EQ(TextOf("TexDammon"), "0");
}

TEST_F(MainMenuTest, TheStaminaCountdownStartsFromTheLastPointAndNeverAddsOverdueOnes) {
    // The recovery time is in minutes. With 100 of 360 seconds gone, 04:20 remain. A point that is
    // due or long overdue, or a last time in the future, starts a full interval. Minutes aren't
    // turned into hours, so 123 stay 123:00.
    const struct {
        int minutes;
        int secondsAgo;
        const char* shown;
    } cases[] = {{6, 100, "04:20"}, {6, 360, "06:00"}, {6, 5000, "06:00"}, {6, -50, "06:00"}, {123, 0, "123:00"}};
    Open();
    for (const auto& [minutes, secondsAgo, shown] : cases) {
        JsonApModel& ap = *player->model->Ap;
        ap.Num = 7;
        ap.RecoveryTime = minutes;
        ap.LastTime = KApp::GetNowTimeLong() - secondsAgo;
        // Reports the return from a pause, which makes the menu set its countdown anew.
        Scene::Get().NotifyPause(false);
        StepFrames(2);
        EXPECT_EQ(TextOf("TexPowerTimer"), shown);
        // Even after 5000 seconds, several intervals, the client adds none of the missed points
        // itself.
        EXPECT_EQ(TextOf("TexPower"), "X7");
    }
}

TEST_F(MainMenuTest, TheCountdownAddsOnePointHoweverOftenItIsRestartedAndEndsAtTheCap) {
    Open(fmt::format(R"({{"Ap": {{"Num": 28, "MaxNum": 30, "RecoveryTime": 1, "LastTime": {}}}}})",
                     KApp::GetNowTimeLong() - 58));
    // If a restart left the old countdown running, three of them would each add a point.
    menu->UpdatePanel();
    menu->UpdatePanel();
    // Two seconds were left of the minute. The point comes within this wait, and the rest of it
    // takes the next minute down to 00:59.
    StepSeconds(3.5f);
    EXPECT_EQ(TextOf("TexPower"), "X29");
    EXPECT_EQ(TextOf("TexPowerTimer"), "00:59");
    EXPECT_EQ(player->model->Ap->LastTime, KApp::GetNowTimeLong());
    // The second point reaches the cap of 30, so the countdown gives way to the text for full
    // stamina.
    StepSeconds(61);
    EXPECT_EQ(TextOf("TexPower"), "X30");
    EXPECT_EQ(TextOf("TexPowerTimer"), "体力已满");
}

TEST_F(MainMenuTest, TheControlsAppearAsTheTutorialGoesOn) {
    const std::vector<std::string> controls = {"common",   "btnHero",  "btnBag",   "btnChange", "btnArmy",
                                               "btnStore", "userInfo", "btnEmail", "btnAchieve"};
    Open();
    // Sets the stage of the tutorial and has the open menu apply it.
    const auto shownAt = [&](int stage) {
        KGuideManager::Instance().GetHelpInfo()->curProgress = stage;
        menu->UpdatePanel();
        return Shown(controls);
    };
    EXPECT_THAT(shownAt(1), IsEmpty());
    EXPECT_THAT(shownAt(2), ElementsAre("common", "btnHero", "btnBag"));
    // Stage 3 brings nothing new; the remaining controls come together at stage 4.
    EXPECT_THAT(shownAt(3), ElementsAre("common", "btnHero", "btnBag"));
    EXPECT_EQ(shownAt(4), controls);
}

TEST_F(MainMenuTest, DotsMarkWhatIsWaitingExceptOnAReviewBuild) {
    const std::vector<std::string> dots = {"imgEmailPoint", "imgAchievePoint", "imgVipPoint", "imgHeroPoint",
                                           "imgshaolinRedPoint"};
    Open();
    EXPECT_THAT(Shown(dots), IsEmpty());

    // Two of the conditions arrive as messages once the menu is open, so the dots have to follow
    // those as well as the account itself.
    Open(R"({"MailInfo": {"Mail": [{"ItemList": [{"Tid": 11, "Num": 1}]}]},
             "AchieveFetch": [0], "Items": {"4001": {"Tid": 4001, "Num": 500}},
             "Dreamlands": {"1": {"Tid": 1, "Progress": 1}}})");
    Receive(KNetName::CallBack::GetAchieveRes, R"({"AchievePoint": 100000})");
    Receive(KNetName::CallBack::GetVipInfoRes, R"({"Vip": {"VipFetch": []}})");
    EXPECT_EQ(Shown(dots), dots);

    // The account is unchanged, so the dots go because of the game type alone.
    AppSettings::Current().gameType = eGameType::Version;
    menu->UpdatePanel();
    EXPECT_THAT(Shown(dots), IsEmpty());
}

TEST_F(MainMenuTest, AdvertsLightTheStoreOnlyUntilItHasBeenVisitedThatDay) {
    Open(R"({"SpecialShopInfo": [0, 1]})");
    EXPECT_TRUE(Find("imgStorePoint"));
    // The last visit is kept in the local settings. The start of today is enough to count as
    // visited today.
    KGameSetupSingleton::Instance().GetPlayerInfo()->adRedPointTime = KApp::GetZeroTimeLong();
    menu->UpdatePanel();
    EXPECT_FALSE(Find("imgStorePoint"));
}

TEST_F(MainMenuTest, TheEventsButtonGoesWhenTheServerHasNoneLeft) {
    // The event began ten seconds ago and is still open, so the button is there at first.
    Open(fmt::format(R"({{"ServerConfig": {{"Events": {{"SignIn": {{"BeginTime": {}, "EndTime": {}}}}}}}}})",
                     KApp::GetNowTimeLong() - 10, KApp::GetNowTimeLong() + 1000));
    EXPECT_TRUE(Find("btnEvent"));
    Receive(KNetName::CallBack::GetEventsRes, R"({"Events": {}})");
    StepSeconds(0.2f);
    EXPECT_TRUE(Shows("暂无活动"));
    EXPECT_FALSE(Find("btnEvent"));
}

TEST_F(MainMenuTest, EventsReachAnAccountThatCameWithoutAServerConfiguration) {
    Open("{}");
    // The account has no ServerConfig to hold the events, so the handler must not rely on one. The
    // end time doesn't fit into 32 bits.
    Receive(KNetName::CallBack::GetEventsRes, R"({"Events": {"SignIn": {"EndTime": 99999999999}}})");
    EXPECT_EQ(GamePlayerMng::Instance().news.GetEvents().size(), 1u);
}

TEST_F(MainMenuTest, TheChangeButtonTurnsThePageAndMarksNewsOnTheOtherOne) {
    Open(R"({"Items": {"11": {"Tid": 11, "Num": 1}}})");
    // Item 11 gives the draw building on the left page something to show. While the right page is
    // open, the change button carries the mark in its place.
    EXPECT_THAT(Shown({"left", "right", "imgChangePoint"}), ElementsAre("right", "imgChangePoint"));
    EXPECT_EQ(SpriteOf("btnChange"), "shijing");

    TurnPage();
    EXPECT_TRUE(menu->IsLeft());
    // With its own dot in view, the change button no longer needs one.
    EXPECT_THAT(Shown({"left", "right", "imgChangePoint", "imgDrawPoint"}), ElementsAre("left", "imgDrawPoint"));
    EXPECT_EQ(SpriteOf("btnChange"), "selvarn");
    EXPECT_EQ(Find("btnChange")->GetAnchoredPosition().x, -63);
}

TEST_F(MainMenuTest, ATurnThatInterruptsAnotherEndsOnItsOwnPage) {
    Open();
    // The two delays catch the first turn at different points of its course.
    for (const float after : {0.2f, 0.7f}) {
        menu->ShowSelvarn(false, false);
        StepSeconds(after);
        menu->ShowSelvarn(true, true);
        StepSeconds(1.5f);
        ASSERT_THAT(Shown({"left", "right"}), ElementsAre("right"));
        // A fade that was cut off must not leave the buildings half transparent.
        EXPECT_EQ(Find("shaolin")->GetComponent<Image>()->GetAlpha(), 1);
    }
}

TEST_F(MainMenuTest, ALockedBuildingTellsItsStoryUntilItsTicketIsInTheBag) {
    const std::vector<std::string> names = {"texDrawName", "texShopName",   "texShiBeiName",
                                            "texAnimName", "texWeaponName", "texTaskName"};
    Open();
    TurnPage();
    // The draw building needs no ticket, so it is the one that is named from the start.
    EXPECT_THAT(Shown(names), ElementsAre("texDrawName"));
    EXPECT_THAT(TapForStory("btnShop"), testing::HasSubstr("商店老板拦住了试图走入的少年。"));

    // Item 3001 opens the shop. It goes straight into the bag, so the menu has to be told to look
    // again.
    player->bag.AddGood({MakeShared<JsonItemModel>(3001, 1)});
    menu->UpdatePanel();
    EXPECT_THAT(Shown(names), ElementsAre("texDrawName", "texShopName"));
}

TEST_F(MainMenuTest, ABountyThatARunHasFinishedShowsOnTheWayToTheCityAndThere) {
    Open(R"({"Items": {"3005": {"Tid": 3005, "Num": 1}}})");
    // The ticket 3005 alone is no news; the mark waits for a task whose progress has reached its
    // target.
    EXPECT_THAT(Shown({"imgChangePoint"}), IsEmpty());
    Receive(KNetName::CallBack::GetTaskRes, R"({"TaskModel": {"Task": [{"TaskId": 1, "Progress": 100000}]}})");
    EXPECT_THAT(Shown({"imgChangePoint"}), ElementsAre("imgChangePoint"));
    TurnPage();
    EXPECT_THAT(Shown({"imgTaskPoint"}), ElementsAre("imgTaskPoint"));
}

TEST_F(MainMenuTest, ALockedDreamlandTellsSixLinesAndThenRepeatsTheLast) {
    Open(R"({"Dreamlands": {"1": {"Tid": 1, "Progress": 6}, "2": {"Tid": 2}}})");
    EXPECT_THAT(Shown({"texshaolin", "texhuashan", "texdamo"}), ElementsAre("texshaolin", "texhuashan"));
    // The menu counts the taps, so the parts must come in this order. The seventh tap finds no
    // further line and gets the sixth again.
    for (const char* part :
         {"越过<color=#59E800FF>华山</color>向后", "好高骛远", "应该是通关", "耐心", "徒劳", "水滴石穿", "水滴石穿"})
        EXPECT_THAT(TapForStory("damo"), testing::HasSubstr(part));
}

TEST_F(MainMenuTest, BeyondARegionsLastDreamlandTheWayIsUnderConstruction) {
    // Region and game type together decide where the dreamlands end, and they have to be set
    // before the menu opens.
    AppSettings::Current().region = eRegionType::SG;
    AppSettings::Current().gameType = eGameType::Version;
    Open(R"({"Dreamlands": {"4": {"Tid": 4}}})");
    ASSERT_EQ(player->dreamlands.GetMaxDreamlandId(), 4);
    EXPECT_THAT(TapForStory("zhulin"), testing::HasSubstr("施工中"));
    // A dreamland within the region's range keeps its normal story for a locked place.
    EXPECT_THAT(TapForStory("damo"), testing::HasSubstr("少年的眼神越过"));
}

TEST_F(MainMenuTest, ASavedRunHidesTheOtherDreamlandsDotsAndCanBeEndedOnlyAfterTheTutorial) {
    Open(R"({"Dreamlands": {"1": {"Tid": 1, "Progress": 1}, "2": {"Tid": 2}}})");
    EXPECT_TRUE(MainMenuRightUICtr::HaveInfo());
    // The saved run is in dreamland 2, so whatever waits in dreamland 1 is no longer announced.
    player->dreamlands.SetDreamlandMap(R"({"dreamlandId": 2})");
    menu->UpdatePanel();
    EXPECT_FALSE(MainMenuRightUICtr::HaveInfo());
    EXPECT_FALSE(Find("imgshaolinRedPoint"));

    Tap("shaolin");
    StepSeconds(0.6f);
    EXPECT_TRUE(Shows("是否继续上次幻境探险?"));
    EXPECT_EQ(TextOf("TexTwo"), "结束");
    TapAt({600, 300});

    // At this stage of the tutorial the run can be continued but not ended, so the second button
    // is missing.
    KGuideManager::Instance().GetHelpInfo()->curProgress = GuideStage::kSecondRun;
    Tap("shaolin");
    StepSeconds(0.6f);
    EXPECT_THAT(Shown({"BtnOne", "BtnTwo"}), ElementsAre("BtnOne"));
}

TEST_F(MainMenuTest, TheDailyMarkNeedsTheNormalStepsAndTheTeachingBehindThePlayer) {
    // Progress 6 in the daily dreamland is enough and 5 isn't, and the teaching must be done as
    // well.
    const struct {
        int progress;
        int taught;
        bool marked;
    } cases[] = {{6, 1, true}, {5, 1, false}, {6, 0, false}};
    // The row ties lesson 1 to dreamland 2, and the second entry of Teaching tells whether that
    // lesson was taken.
    SetRows(eTplType::Tutorial_Event, R"([{"id": 1, "dreamland": 2}])");
    for (const auto& [progress, taught, marked] : cases) {
        Open(fmt::format(R"({{"DailyDreamland": {{"DreamlandId": 2}}, "Teaching": [0, {}],
                              "Dreamlands": {{"1": {{"Tid": 1, "Progress": 9}}, "2": {{"Tid": 2, "Progress": {}}}}}}})",
                         taught, progress));
        EXPECT_EQ(bool(Find("imghuashanDaily")), marked) << progress << " " << taught;
        EXPECT_FALSE(Find("imgshaolinDaily"));
    }
}

TEST_F(MainMenuTest, TheTutorialLightsUpTheFirstDreamlandAtTheEndOfItsThirdStep) {
    // Announces the end of a tutorial step with the table and the number of the step.
    const auto endStep = [](int step) {
        KEventSingleton::Instance().RunEvent(KEventName::GuideEnd, std::vector{ToInt(eTplType::Tutorial), step});
    };
    Open();
    KGuideHelp& guide = *KGuideManager::Instance().GetHelpInfo();
    guide.dicGuideInfo[eTplType::Tutorial] = false;
    guide.guideType = eTplType::Tutorial;
    guide.guideId = 3;
    menu->UpdatePanel();
    // Step 2 isn't the one that lights the dreamland, so it stays dark even after the time a
    // lighting would take.
    endStep(2);
    StepSeconds(1.2f);
    EXPECT_THAT(Shown({"texshaolin", "imgshaolinRedPoint"}), IsEmpty());

    guide.dicGuideInfo[eTplType::Tutorial] = true;  // So that it does not go on to ask the server.
    // With a saved run a tap on shaolin would bring up the question with BtnOne, which makes an
    // accepted tap visible.
    player->dreamlands.SetDreamlandMap(R"({"dreamlandId": 1})");
    endStep(3);
    StepSeconds(0.5f);
    // Half a second after the end of step 3 the colours are still coming, and the tap has to be
    // ignored. The wait after it lets them finish.
    Tap("shaolin");
    StepSeconds(0.7f);
    EXPECT_FALSE(Find("BtnOne")) << "a tap counted while the colours were coming";
    EXPECT_THAT(Shown({"texshaolin", "imgshaolinRedPoint"}), testing::SizeIs(2));
}

}  // namespace
}  // namespace selvarn
