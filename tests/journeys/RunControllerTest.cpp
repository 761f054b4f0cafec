/*
 * Takes runs from their start through fights, floors, restarts and lost connections to their end,
 * and checks that each step happens once and is kept. Most tests call Start, change the team or
 * the map through Dream() and Team(), and then break something. Snapshot gives the run as its two
 * saved texts, so comparing two of them shows whether anything was lost or came twice. The
 * account, the server and the running game each hold a part of the state: a restart rebuilds the
 * run from the server, while Account() is what the client has at the moment.
 */
#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/dreamland/run/RunEnd.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonMapModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/dreamland/end/EndDreamlandUICtr.h"
#include "client/screens/dreamland/end/LoserSelectUICtr.h"
#include "client/screens/dreamland/map/DreamlandUICtr.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"
#include "client/tables/goods/TplItem.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/dialogs/DialogMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/Screen.h"
#include "server/Request.h"
#include "server/Routes.h"
#include "server/storage/Player.h"
#include "tests/journeys/RunTest.h"
#include "tools/driver/Sight.h"
#include "tools/driver/player/RunPlayer.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

constexpr int kPiece = 2001;

// Helpers for the ways in and out of a run. They wait for certain panels, so they work only from
// the screen that the code before them has left open.
class RunControllerTest : public RunTest {
protected:
    static DreamBattleMng& Battle() { return DreamBattleMng::Instance(); }

    /// Both saved texts, as the running game would write them now.
    static std::pair<std::string, std::string> Snapshot() {
        return {Dream().GetFloor().GetDreamMapJsonData(), Team().GetPlayerDataJson()};
    }

    // Marks the cell's event as finished without playing it. The step leaves time for what follows
    // from it before the test goes on.
    void Finish(const MapItemPos& pos) {
        Dream().GetFloor().FinishMapEvent(pos, eMapEventState::FinishSusNoClick);
        driver.Step(0.2f);
    }

    /// From the main menu.
    void Continue() { Run("wait shaolin\n tap shaolin\n wait BtnOne\n tap BtnOne"); }

    // Ends on the map's choice of cells, so it does not suit a run that goes on elsewhere, as that
    // of a dead team does.
    void RestartAndContinue() {
        Run("restart\n login");
        Continue();
        Run("wait MapSelectUICtr");
    }

    // Confirms the dialog that a lost connection brings up, and leaves a second for the game to
    // catch up.
    void Reconnect() { Run("wait CommonSureUICtr/BtnOne\n tap CommonSureUICtr/BtnOne\n step 1"); }

    /// Lets the account reach the first step that has several floors.
    void ReachLongStep() {
        // Relies on the tables having such a step for the first dream. To be called before the run
        // starts, as the run takes its number of floors from the step.
        const auto steps = TplDreamlandProgress::GetTpls(1);
        const auto step = std::ranges::find_if(steps, [](const auto& row) { return row->floor > 1; });
        ReachStep(driver, 1, (*step)->progress);
    }

    // The title stays until it is dismissed. The three seconds after it cover the fade into the
    // floor.
    void PassFloorTitle() {
        ASSERT_TRUE(driver.StepUntil([] { return Shows("@少年步入"); }, 10));
        DialogMng::Instance().BtnNext();
        driver.Step(3);
    }

    /// Confirms every stage.
    void PassEndScreen() {
        Run("wait EndDreamlandUICtr/btnSure");
        // The number of stages differs between runs, so this goes on until the account no longer
        // has the run.
        while (Account().dreamlands.GetDreamlandMap())
            Run("wait EndDreamlandUICtr/btnSure\n tap EndDreamlandUICtr/btnSure");
    }

    // Loses a fight, takes the second button of the loser's panel, which ends the run, and stops
    // where a keepsake can be chosen.
    void LoseAFight() {
        Meet(eMapEventType::Fighting);
        Run("battle lose\n wait MapBattleLoserUICtr/BtnTwo\n tap MapBattleLoserUICtr/BtnTwo");
        PassEndScreen();
        Run("wait LoserSelectUICtr/imgContentBg\n tap LoserSelectUICtr/imgContentBg\n wait itemParent");
    }

    // Needs a keepsake to be chosen already, since btnOne is hidden until then.
    void TryAgain() {
        Run("wait btnOne\n expect 已选择\n tap btnOne\n step 0.1\n tap imgContentBg\n wait btnAgain\n tap btnAgain");
    }
};

TEST_F(RunControllerTest, ARunSurvivesARestartOfTheGameOrOfItsServer) {
    Start();
    // Also empties the record, so that the check at the end of the test sees just the requests
    // made after the start.
    ASSERT_THAT(TakeRequests("EnterDreamlandReq"), SizeIs(1));
    const auto fresh = Snapshot();
    Run(fmt::format("expect {0}/{0}", Team().numbers.GetMaxHp()));
    RestartAndContinue();
    EXPECT_EQ(Snapshot(), fresh);

    Team().equipment.AddEquip(MapEquipGenMng::Instance().SpawnEquip(kPiece, 5));
    Team().numbers.SetCurHp(17);
    const Shared<MapItemData> altar = Dream().GetFloor().GetMapItemData(Dream().GetFloor().GetStartPos());
    Finish(altar->Pos);
    // Finishing the cell where the run starts opens those around it.
    for (const auto& [dir, pos] : altar->GetRealNeighbours())
        EXPECT_EQ(Dream().GetFloor().GetMapItemData(pos)->EventData->State, eMapEventState::Opened);
    const auto saved = Snapshot();
    EXPECT_NE(saved, fresh);

    // The game keeps running here and only the server is new, so the run has to come from what the
    // server stored.
    Run("server stop\n server start");
    Reconnect();
    EXPECT_EQ(Snapshot(), saved);

    // The fight is entered but not finished, and the restart goes back to the map as it was
    // before.
    Meet(eMapEventType::Fighting);
    Run("server stop\n server start");
    RestartAndContinue();
    EXPECT_EQ(Snapshot(), saved) << "what was not finished has not happened";
    EXPECT_EQ(Team().numbers.GetCurHp(), 17);
    // Continuing a run must not ask the server for a new one.
    EXPECT_THAT(TakeRequests("EnterDreamlandReq"), IsEmpty());
}

TEST_F(RunControllerTest, EveryStepOfAFloorSurvivesARestart) {
    ReachLongStep();
    Start();
    // Makes the team strong enough to get through the floor, as a defeat would end the loop with
    // another outcome.
    Team().numbers.ChangeUserAtk(500);
    Team().numbers.ChangeUserHp(5000);
    RunPlayer player(driver);
    // Ends once the played step has led to the next floor.
    for (int step = 1; Dream().Info->CurFloor == 1; ++step) {
        const RunPlayer::Report report = player.Play(1, 1);
        SCOPED_TRACE(fmt::format("step {}, {}", step, report.Describe()));
        ASSERT_EQ(report.outcome, RunPlayer::Outcome::Paused);
        const auto played = Snapshot();
        // Both rebuild the run from the server's texts, but a restart takes far longer.
        if (step % 6 == 0) {
            RestartAndContinue();
        } else {
            Run("server stop\n server start");
            Reconnect();
        }
        // An assertion that stops the test, as later steps would only repeat the first difference.
        ASSERT_EQ(Snapshot(), played);
    }
}

TEST_F(RunControllerTest, AReconnectionLeavesAFightAsItIs) {
    Start();
    const MapItemPos pos = Meet(eMapEventType::Fighting)->Pos;
    // The server keeps running and only the connection is lost, in the middle of the fight.
    Run("step 3\n server drop");
    Reconnect();
    // Reloading the map must not lay its parts over the fight that is still going on.
    EXPECT_FALSE(KTool::GetMaskUIRoot()->IsActiveInHierarchy()) << "the map's fog";
    Run("battle win\n wait MapBattleWinUICtr/BtnSure");
    RunPlayer(driver).Play(1, 0);
    EXPECT_EQ(Dream().GetFloor().GetMapItemData(pos)->EventData->State, eMapEventState::FinishSusNoClick);
}

TEST_F(RunControllerTest, ATeamThatIsDeadAtAReconnectionEndsItsRunOnce) {
    Start();
    Meet(eMapEventType::Fighting);
    // The connection goes while the loser's panel is open, when the team is dead but its run has
    // not been ended yet.
    Run("battle lose\n wait MapBattleLoserUICtr/BtnTwo\n server drop");
    Reconnect();
    Run("tap MapBattleLoserUICtr/BtnTwo");
    // Both the reconnection and the button could end the run, yet the server must hear of it once.
    EXPECT_THAT(TakeRequests("EndDreamlandReq"), SizeIs(1));
    PassEndScreen();
    Run("wait LoserSelectUICtr");
}

TEST_F(RunControllerTest, GivingUpFromTheMenuOutlastsTheConnection) {
    Start();
    Run("restart\n login\n wait shaolin\n server stop");
    // Asked for while the server is down, so it can take effect only after the reconnection. The
    // wanted dream is what the player gets to choose for once the end screen has passed.
    Dream().GetEnd().EndDreamGame({.leavesScene = false});
    Dream().GetEnd().SetWantDreamId(1);
    Run("server start");
    Reconnect();
    PassEndScreen();
    Run("wait DreamModelSelectUICtr");
}

TEST_F(RunControllerTest, CompanionsJoinAShortTeamAtItsGreetingAndStay) {
    // The zeros are empty places, which companions 501 and 502 fill at the greeting.
    Account().teams.GetTeam(0)->HeroIds = {1, 0, 0};
    Start();
    EXPECT_THAT(Team().heroes.GetHeroIds(), ElementsAre(1, 501, 502));
    const auto joined = Snapshot();
    RestartAndContinue();
    EXPECT_EQ(Snapshot(), joined);
}

TEST_F(RunControllerTest, CompanionsWhoseGreetingWasCutShortJoinAndCountAsTheRunGoesOn) {
    Account().teams.GetTeam(0)->HeroIds = {1, 0, 0};
    // Enters the scene directly, because this test has to stop in the middle of the greeting.
    KApp::Instance().EnterScene(eSceneType::Dream, MakeRunRequest(1));
    Run("wait MapGuideHuoBanUICtr/btnOne\n step 1");
    RestartAndContinue();
    EXPECT_THAT(Team().heroes.GetHeroIds(), ElementsAre(1, 501, 502));
    // The health shown has to be full with the companions counted in, just as after a greeting
    // that ran to its end.
    Run(fmt::format("expect {0}/{0}", Team().numbers.GetMaxHp()));
}

TEST_F(RunControllerTest, ATreasureMapIsUsedUpAndGivesItsRunItsSeedStarAndAffixes) {
    // Too large for a double, whose neighbouring values lie 128 apart here: it would come back
    // ending in 128 instead of 123.
    constexpr std::int64_t kSeed = 638'000'000'000'000'123;
    driver.GetServer()->EditPlayer("player", [](server::Player& player) {
        player.Maps = {{.Tid = 101, .Quality = 3, .Star = 2, .Seed = kSeed, .Time = 4'000'000'000}};
    });
    Run("restart\n login");
    const Shared<JsonMapModel> map = Account().bag.GetAllMaps().at(0);
    // Carries the map itself, from which the run takes its seed and its star. The star of 2 turns
    // up again as diff.
    const auto request = MakeShared<IDreamData>(IDreamData::kMapRun, 1, 0, 1, map, false);
    StartRun(driver, request);
    RestartAndContinue();
    EXPECT_THAT(Account().bag.GetAllMaps(), IsEmpty());
    EXPECT_EQ(Dream().Info->GetDreamlandSeed(), kSeed);
    EXPECT_EQ(Dream().Info->diff, 2);
    EXPECT_THAT(Dream().GetAffixes().GetDreamAffix().Keys(), testing::Not(IsEmpty()));

    Dream().GetEnd().EndDreamGame({.isWon = false});
    PassEndScreen();
    // A run from a map leads to the main menu when it is lost, without the choice of a keepsake.
    Run("wait MainMenuUICtr");
}

TEST_F(RunControllerTest, TheNextFloorFeedsAndHealsOnceAndIsSaved) {
    ReachLongStep();
    Start();
    Team().numbers.SetCurHp(5);
    Finish(Dream().GetFloor().GetEndPointData()->Pos);
    // Reaching the end of a floor wins the run only on the last one.
    EXPECT_FALSE(Dream().GetFloor().IsWinDream());
    const int food = Team().supplies.GetFood();

    // Called twice on purpose. The second call must be ignored, or there would be two requests and
    // 8 food instead of 4.
    Dream().RequireEnterNextFloor();
    Dream().RequireEnterNextFloor();
    driver.Step(1);
    // The screen stays black behind the title, until the new floor is there.
    EXPECT_TRUE(Shows("imgBlack"));
    PassFloorTitle();
    EXPECT_FALSE(Shows("imgBlack"));
    EXPECT_THAT(TakeRequests("InitDreamlandFloorReq"), SizeIs(1));
    EXPECT_EQ(Dream().Info->CurFloor, 2);
    EXPECT_EQ(Team().supplies.GetFood(), food + 4);
    EXPECT_EQ(Team().numbers.GetCurHp(), Team().numbers.GetMaxHp());

    const auto second = Snapshot();
    RestartAndContinue();
    EXPECT_EQ(Snapshot(), second);
}

TEST_F(RunControllerTest, ARequestThatIsLostWithTheConnectionCanBeMadeAgain) {
    ReachLongStep();
    Start();
    Finish(Dream().GetFloor().GetEndPointData()->Pos);
    Run("server stop");
    // The request cannot arrive. The game must not go on waiting for its answer, or the second
    // call below would be ignored as a repeated one.
    Dream().RequireEnterNextFloor();
    Run("server start");
    Reconnect();
    EXPECT_EQ(Dream().Info->CurFloor, 1);
    Dream().RequireEnterNextFloor();
    PassFloorTitle();
    EXPECT_EQ(Dream().Info->CurFloor, 2);

    Run("server stop");
    // Ending needs no second call: after the reconnection the end screen comes by itself.
    Dream().GetEnd().EndDreamGame({.isWon = false});
    Run("server start");
    Reconnect();
    Run("wait EndDreamlandUICtr/btnSure");
}

TEST_F(RunControllerTest, ARunThatTheServerRefusesLeadsBackToTheMenu) {
    // The account has not reached this dream yet, so the server refuses the run and the notice
    // tells why.
    KApp::Instance().EnterScene(eSceneType::Dream, MakeRunRequest(2));
    ASSERT_TRUE(driver.StepUntil([] { return Shows("@幻境尚未开启"); }, 20));
    Run("wait shaolin");
    EXPECT_FALSE(Dream().OnDreaming());
    // The refused attempt must leave nothing behind that would keep a later run from starting.
    Start(2);
    EXPECT_EQ(Dream().GetDreamId(), 2);
}

TEST_F(RunControllerTest, DamagedTextsLeadBackToTheMenuAndTheRunCanBeGivenUp) {
    Start();
    const auto [map, team] = Snapshot();
    // Replaces one entry of a saved text and leaves the rest as it was, so that each case below
    // has a single cause.
    const auto changed = [](const std::string& text, std::string_view key, Json value) {
        Json json = Json::Parse(text);
        json.Set(key, std::move(value));
        return json.Dump();
    };
    // Puts the texts into the account while the game is in the menu, then enters the scene without
    // a request, which continues the run they describe.
    const auto resume = [&](const std::string& mapText, const std::string& teamText) {
        KApp::Instance().EnterScene(eSceneType::Game);
        Run("wait MainMenuUICtr\n step 3");
        Account().dreamlands.SetDreamlandMap(mapText);
        Account().dreamlands.SetDreamlandPlayer(teamText);
        KApp::Instance().EnterScene(eSceneType::Dream);
    };

    // An empty entry and a cell at (9, 9) do not keep the run from opening.
    resume(changed(map, "opInfo", Json::Parse(R"([null, {"pos": {"X": 9, "Y": 9}, "valid": true, "type": 4}])")), team);
    Run("wait MapSelectUICtr");

    // A piece, an item and a contract with ids that the tables lack are left out, and the run
    // opens without them.
    const std::string oddPiece = changed(team, "equips", Json::Parse(R"([{"id": 987654, "suit": 1, "pos": 1}])"));
    const std::string oddItem = changed(oddPiece, "dicItem", Json::Parse(R"({"987654": {"Tid": 987654, "Num": 1}})"));
    resume(map, changed(oddItem, "hetongInfo", Json::Parse(R"({"cardId": 987654, "equipId": -1})")));
    Run("wait MapSelectUICtr");
    EXPECT_THAT(Team().bag.GetAllBag(), IsEmpty());
    EXPECT_FALSE(Team().history.GetHeTong());

    const auto withCell = [&](std::string_view fields) {
        // The doubled braces are for fmt and come out single. Those within the inserted fields are
        // left alone, as fmt does not read its arguments as a format.
        return changed(map, "opInfo",
                       Json::Parse(fmt::format(R"([{{"pos": {{"X": 2, "Y": 2}}, "valid": true, {}}}])", fields)));
    };
    // Here the run cannot be rebuilt: a text is cut off or empty, or names a floor, dream, event,
    // enemy or hero that does not exist. Each pair damages one text and keeps the other whole.
    const std::pair<std::string, std::string> damaged[] = {
        {map.substr(0, 40), team},
        {"{}", team},
        {changed(map, "floor", 99), team},
        {changed(map, "dreamlandId", 77), team},
        {withCell(R"("type": 987654)"), team},
        {withCell(R"("type": 100, "battleInfo": {"npcId": 987654})"), team},
        {map, ""},
        {map, changed(team, "heros", Json::Parse(R"([{"id": 987654}])"))},
        {map, "{}"}};
    for (const auto& [mapText, teamText] : damaged) {
        SCOPED_TRACE(mapText.substr(0, 60) + " with " + teamText.substr(0, 60));
        resume(mapText, teamText);
        ASSERT_TRUE(driver.StepUntil([] { return Shows("@未知错误，请重试"); }, 20));
        Run("wait MainMenuUICtr");
        EXPECT_FALSE(Dream().OnDreaming());
    }

    // The run that could not be opened is still the account's, so the menu offers to continue it
    // or, with BtnTwo, to give it up.
    Run("wait shaolin\n tap shaolin\n wait BtnTwo\n tap BtnTwo");
    PassEndScreen();
    Run("wait DreamModelSelectUICtr\n expect-hidden EndDreamlandUICtr");
    Start();
    Run("wait MapSelectUICtr");
}

TEST_F(RunControllerTest, AWonRunEndsOnceAndOpensTheNextStep) {
    const int step = Account().dreamlands.GetDreamlandProgress(1);
    Start();
    // Finishes the end cell of each floor but the last, however many the step has.
    while (!Dream().GetFloor().IsLastFloor()) {
        Finish(Dream().GetFloor().GetEndPointData()->Pos);
        Dream().RequireEnterNextFloor();
        PassFloorTitle();
    }
    EXPECT_FALSE(Dream().GetFloor().IsWinDream());
    Finish(Dream().GetFloor().GetEndPointData()->Pos);
    ASSERT_TRUE(Dream().GetFloor().IsWinDream());

    Dream().GetEnd().EndDreamGame({.isWon = true});
    // The second call comes while the first is under way and must not send another request.
    Dream().GetEnd().EndDreamGame({.isWon = true});
    const auto requests = TakeRequests("EndDreamlandReq");
    ASSERT_THAT(requests, SizeIs(1));
    // The request names the heroes who were in the team.
    EXPECT_EQ(Json::Parse(requests[0]).Get<std::vector<int>>("Heros"), Team().heroes.GetHeroIds());
    Run("expect 正在结束幻境\n step 1\n expect-hidden EndDreamlandUICtr");
    // The boss's loot is shown first.
    KUISingleton::Instance().GetCurTopPanel()->CloseSelf();
    Run("wait EndDreamlandUICtr/btnSure\n expect-shown titleWinner");
    PassEndScreen();
    Run("wait DreamModelSelectUICtr");
    EXPECT_FALSE(Dream().OnDreaming());
    // The new step and the missing run are then read from the server rather than from what the
    // client remembered.
    Run("restart\n login");
    EXPECT_FALSE(Account().dreamlands.GetDreamlandMap());
    EXPECT_EQ(Account().dreamlands.GetDreamlandProgress(1), step + 1);
}

TEST_F(RunControllerTest, ALostRunStartsAgainWithItsHeroesAndOneKeepsake) {
    Start();
    const std::vector<int> heroes = Team().heroes.GetHeroIds();
    const int gold = Team().supplies.GetGold();
    const std::size_t cards = Team().deck.GetAllCards().size();
    const std::int64_t seed = Dream().Info->GetDreamlandSeed();

    // A defeat pays 4 gold for each of the first count, of which at most 10 are taken, and 2 for
    // each of the second: 12 and 3 give 4 * 10 + 2 * 3 = 46.
    Team().GetPlayData()->counts = {12, 3};
    LoseAFight();
    // Another team is set for new runs, to show that the next attempt takes the heroes of the lost
    // one.
    Account().teams.GetTeam(0)->HeroIds = {2, 7, 501};
    // The second keepsake is a piece of equipment, and without any it cannot be confirmed. The
    // third is the gold.
    Run("tap itemParent/Bottom[2]\n step 0.5\n expect 没有装备\n expect-hidden btnOne\n tap itemParent/Bottom[3]");
    TryAgain();
    PassGreeting(driver);
    EXPECT_EQ(Team().heroes.GetHeroIds(), heroes);
    EXPECT_EQ(Team().supplies.GetGold(), gold + 4 * 10 + 2 * 3);
    EXPECT_NE(Dream().Info->GetDreamlandSeed(), seed);

    Team().equipment.AddEquip(MapEquipGenMng::Instance().SpawnEquip(kPiece, 5));
    LoseAFight();
    Run("tap itemParent/Bottom[2]\n wait SelectEquipUICtr/GoodUICtr\n tap SelectEquipUICtr/GoodUICtr");
    TryAgain();
    PassGreeting(driver);
    EXPECT_TRUE(Team().equipment.GetEquip(kPiece));
    // With the piece as keepsake the gold is back at the amount of a fresh run.
    EXPECT_EQ(Team().supplies.GetGold(), gold);

    LoseAFight();
    Run("tap itemParent/Bottom[1]\n wait MapCardsPageUICtr/btnInfo[1]\n tap MapCardsPageUICtr/btnInfo[1]\n wait "
        "@保留\n tap @保留");
    TryAgain();
    PassGreeting(driver);
    // The kept card comes on top of the cards that a run starts with. The piece from the attempt
    // before is not handed on again.
    EXPECT_THAT(Team().deck.GetAllCards(), SizeIs(cards + 1));
    EXPECT_FALSE(Team().equipment.GetEquip(kPiece));

    LoseAFight();
    // Another attempt costs strength like a new run. Without any the purchase is offered, and
    // declining it leaves the way out open.
    Account().model->Ap->Num = 0;
    Run("tap itemParent/Bottom[3]");
    TryAgain();
    Run("wait ApLessUICtr/BtnTwo\n step 0.5\n tap ApLessUICtr/BtnTwo\n wait btnExit\n tap btnExit\n wait "
        "DreamModelSelectUICtr");
}

TEST_F(RunControllerTest, ATeamThatWasSavedDeadEndsItsRunWhenItIsContinued) {
    Start();
    Team().SetDead();
    // Saved by hand, since SetDead is called here without the fight that would lead to the end.
    Team().SaveDreamlandPlayerJson();
    Run("step 0.2\n restart\n login");
    // Not RestartAndContinue, which would wait for the map: a dead team goes to the end screen.
    Continue();
    PassEndScreen();
    Run("wait LoserSelectUICtr");
}

TEST_F(RunControllerTest, TheEndScreenPagesThroughGoalsAndShowsTenGoods) {
    const auto drop = MakeShared<JosnDreamlandReward>();
    // Twelve goods for a screen that shows ten, each with another count to tell them apart.
    for (int count = 1; count <= 12; ++count) drop->Items.push_back(MakeShared<JsonItemModel>(1001, count));
    auto goals = GamePlayerMng::Instance().dreamlands.GetTpls(1, PlayerDreamlands::GoalOrder::UnfinishedFirst);
    // Seven goals fit on a page, so eight make a second page with a single one.
    goals.resize(8);
    int ends = 0;
    // Counts how often the panel reports its end.
    const auto end = Unowned([&](const Shared<CacheDreamlandMapData>&) { ++ends; });
    const auto panel = EndDreamlandUICtr::Open({.delSure = end, .reward = drop, .dreamEvents = goals});
    // The button is hidden while a stage is building up, which is why each tap is preceded by a
    // wait.
    Run("step 0.5\n expect-hidden btnSure\n wait btnSure\n expect 0分");
    panel->RealCloseInfo();

    Run("tap btnSure\n expect-hidden btnSure\n wait btnSure\n expect 下一页");
    EXPECT_THAT(Sight().Find("dreamEventItem"), SizeIs(7));
    Run("tap btnSure\n wait btnSure\n expect-not 下一页");
    EXPECT_THAT(Sight().Find("dreamEventItem"), SizeIs(1));
    Run("tap btnSure\n step 1\n expect 重生\n expect-shown titleLoser");
    EXPECT_THAT(Sight().Find("goodUI/GoodUICtr"), SizeIs(10));
    EXPECT_EQ(ends, 0);
    // Two taps in a row on the last stage may report the end only once.
    Run("tap btnSure\n tap btnSure");
    EXPECT_EQ(ends, 1);

    // Skipping reports the end within Open, without a tap.
    EndDreamlandUICtr::Open({.delSure = end, .reward = drop, .isSkip = true});
    EXPECT_EQ(ends, 2) << "skipped";
}

TEST_F(RunControllerTest, AFightTakesTheTeamAsItIsAndGivesBackWhatIsLeft) {
    Start();
    Team().numbers.SetCurHp(30);
    Team().effects.SetAltarEffect(eMapEventEffectType::MoreHandCard);
    const MapItemPos pos = Meet(eMapEventType::Fighting)->Pos;
    EXPECT_EQ(Battle().Left()->Health().GetCurHp(), 30);
    EXPECT_EQ(Battle().Left()->Health().GetMaxHp(), Team().numbers.GetMaxHp());
    // The blessing reaches the fight as six extra cards in hand.
    EXPECT_EQ(Battle().Left()->Model()->addHandCount, 6);

    // The player escapes, and the cell waits.
    ASSERT_TRUE(driver.StepUntil([] { return Battle().IsGameState(eBattleState::LeftCtr); }, 20));
    Battle().Left()->Health().OpCurHp(21, Change::Set);
    // The flag says who escapes: true is the player, false the enemy.
    Battle().ChangeGameState(eBattleState::Escaping, true);
    Run("wait MapSelectUICtr");
    EXPECT_EQ(Team().numbers.GetCurHp(), 21);
    // An escape leaves the cell open, so the same fight can be entered again below.
    EXPECT_EQ(Dream().GetFloor().GetMapItemData(pos)->EventData->State, eMapEventState::Opened);

    // The enemy escapes, and the cell is done.
    RunScreen::Instance().MapEventClick(Dream().GetFloor().GetMapItemData(pos), 0);
    ASSERT_TRUE(driver.StepUntil([] { return Battle().IsGameState(eBattleState::LeftCtr); }, 20));
    Battle().ChangeGameState(eBattleState::Escaping, false);
    Run("wait MapSelectUICtr");
    EXPECT_EQ(Dream().GetFloor().GetMapItemData(pos)->EventData->State, eMapEventState::FinishSusNoClick);

    Meet(eMapEventType::Fighting);
    Battle().Left()->Health().OpCurHp(9, Change::Set);
    Run("battle win\n wait MapBattleWinUICtr");
    EXPECT_EQ(Team().numbers.GetCurHp(), 9);
    // Three fights were entered, but the two that ended in an escape do not count as won.
    EXPECT_THAT(Team().GetPlayData()->listWin, SizeIs(1));
}

TEST_F(RunControllerTest, ANarrowScreenShrinksFigureAndStageAlike) {
    // Has to come before the run starts, so that the stage is laid out for a screen of 3 to 2.
    Screen::Get().Resize(1125, 750);
    Start();
    Meet(eMapEventType::Fighting);
    // Leaves the figures time to reach their places.
    Run("wait BtnEndRound\n step 3");
    const Ref<DreamlandUICtr> stage = RunScreen::Instance().DreamlandUICtr;
    for (const bool isUser : {true, false}) {
        const Ref<KSkelPeopleCtr> figure = Battle().GetActorCtr(isUser)->Figures().GetFirstOne();
        // The player's figure and the enemy's are placed by different functions of the stage, and
        // both must agree with where the figures stand.
        const Vec2 place = isUser ? stage->GetPos(ePointType::People, 0, 3, true) : stage->GetPosPoint(0, false);
        EXPECT_THAT(figure->GetSkelPos(Space::World), IsNear(place.x, place.y, 0.01f));
        EXPECT_NEAR(figure->GetNode()->GetWorldScale().y, stage->GetNode()->GetWorldScale().y, 0.0001f);
    }
}

TEST_F(RunControllerTest, TheTutorialsThirdFightStartsOverBehindTheFade) {
    Start();
    // Enters two fights into the history, so that the one met next is the third.
    for (int fight = 0; fight < 2; ++fight) Team().history.OpenDreamlandEvent(1, eMapEventType::Fighting);
    Meet(eMapEventType::Fighting);
    KGuideManager::Instance().SetCurProgress(GuideStage::kSecondRun);
    // Set to 1 so that a full enemy afterwards proves that the fight was reset.
    Battle().Right()->Health().OpCurHp(1, Change::Set);
    Run("battle lose\n step 3\n expect 少年必须快速领悟");
    DialogMng::Instance().BtnNext();
    // At 1.4 seconds the screen is black and the revival still under way. At 1.6 the fight stands
    // ready at the player's turn, both sides full, while the screen is yet to clear.
    Run("step 1.4\n expect-shown imgBlack");
    EXPECT_TRUE(Battle().IsReviving());
    driver.Step(0.2f);
    EXPECT_TRUE(Battle().IsGameState(eBattleState::LeftCtr));
    EXPECT_EQ(Battle().Left()->Health().GetCurHp(), Battle().Left()->Health().GetMaxHp());
    EXPECT_EQ(Battle().Right()->Health().GetCurHp(), Battle().Right()->Health().GetMaxHp());
    Run("step 1\n expect-hidden imgBlack");
}

TEST_F(RunControllerTest, TheTutorialsFirstRunOpensWithARescueOfFixedNumbers) {
    KGuideManager::Instance().SetCurProgress(GuideStage::kFirstRun);
    // The companions' guide counts as not yet seen.
    KGuideManager::Instance().GetHelpInfo()->guideHave.Set(eTriggerGuideType::HuoBan, false);
    Account().teams.GetTeam(0)->HeroIds = {1, 0, 0};
    KApp::Instance().EnterScene(eSceneType::Dream, MakeRunRequest(1));
    ASSERT_TRUE(driver.StepUntil([] { return Battle().IsGameState(eBattleState::LeftCtr); }, 30));
    // One companion joins here, where an ordinary run fills both empty places.
    EXPECT_THAT(Team().heroes.GetHeroIds(), ElementsAre(1, 501));
    EXPECT_THAT(Team().GetPlayData()->cards, SizeIs(3));
    EXPECT_EQ(Battle().Left()->Health().GetMaxHp(), 25);
    // Up to the first turn of the rescue the run has sent nothing to be saved.
    EXPECT_THAT(TakeRequests("SetDreamlandOpInfoReq"), IsEmpty());
}

TEST_F(RunControllerTest, ARunThatTheServerNoLongerHasEndsWithAnError) {
    Start();
    // The run is gone on the server while the client is still playing it, which shows at the
    // reconnection.
    driver.GetServer()->EditPlayer("player", [](server::Player& player) { player.DreamlandData = {}; });
    Run("server drop\n wait @重连\n step 0.5\n tap @重连");
    ASSERT_TRUE(driver.StepUntil([] { return Shows("@未知错误，请重试"); }, 5));
    Run("wait MainMenuUICtr");
    EXPECT_FALSE(Dream().OnDreaming());
}

TEST_F(RunControllerTest, TheDailyRunHasTheDaysSeedAndAffixesAndOffersNoSecondAttempt) {
    const Shared<DailyDreamlandModel> daily = Account().dreamlands.GetDailyDreamland();
    // The day's dream has to be open to the account before its run can start.
    ReachStep(driver, daily->DreamlandId, 6);
    StartRun(driver, MakeShared<IDreamData>(daily->DreamlandId, 0, 1, daily));
    RestartAndContinue();
    // Checked after a restart, so the seed and the affixes have also survived being saved.
    EXPECT_EQ(Dream().Info->GetDreamlandSeed(), daily->Seed);
    EXPECT_EQ(Dream().GetAffixes().GetDreamAffix().Keys(), daily->GetMapAffix(daily->DreamlandId).Keys());
    EXPECT_THAT(Dream().GetAffixes().GetMapMapAffixDesc(), testing::Not(IsEmpty()));

    Dream().GetEnd().EndDreamGame({.isWon = false});
    PassEndScreen();
    // The way leads straight to the main menu, past the choice that would allow another attempt.
    Run("wait MainMenuUICtr");
}

TEST_F(RunControllerTest, GoodsThatArePushedDuringARunJoinItsBag) {
    Start();
    Push("GetAwardRes", R"({"ItemGroup": [{"Tid": 1001, "Num": 2}]})");
    Run("wait GetNormalRewardUICtr");
    // The goods come as a message to the account, and have to reach the bag of the run as well.
    EXPECT_TRUE(Team().bag.HaveDreamItem(1001));
}

TEST_F(RunControllerTest, TheDevelopersPanelActsOnlyOnFieldsThatMakeSense) {
    Start();
    const auto before = Snapshot();
    Run("tap BtnGM\n step 0.5");
    // The fields get an unknown id and pairs that do not fit. The strings need the delimiter x
    // because the names in them contain a bracket followed by a quote, which would end a plain raw
    // string.
    Run(R"x(type InputUserName 987654
            type "InputUserName (3)" 3,7
            type "InputUserName (4)" 5,x
            type "InputUserName (8" 3)x");
    // Taps the buttons that read those fields. The snapshot has to stay the same.
    for (const int button : {5, 6, 7, 8, 9, 10, 11, 12, 15}) driver.GetFinger().Tap(fmt::format("btn ({})", button));
    EXPECT_EQ(Snapshot(), before);

    const int gold = Team().supplies.GetGold();
    Run(R"x(type "InputUserName (1)" 40
            tap "btn (7)")x");
    // The new amount is also shown at once on the map's panel.
    EXPECT_TRUE(Shows(fmt::format("MapSelectUICtr/@{}", gold + 40)));
    // The same button that did nothing with 3 in its field opens a treasure box with 9.
    Run(R"x(tap "btn (4)"
            type "InputUserName (8" 9
            tap "btn (15)"
            wait MapEventTreasureBoxUICtr)x");
    EXPECT_EQ(Team().supplies.GetGold(), gold + 40);
    EXPECT_EQ(Dream().GetFloor().GetEndPointData()->EventData->State, eMapEventState::Opened);
}

/// A server that fails the first time it is to end a run.
server::ServerOptions FailToEndOnce() {
    server::ServerOptions options;
    options.addRoutes = [](server::Routes& routes) {
        // A copy of the real handler, taken before the route is replaced, so that the new one can
        // still call it.
        const server::Handler end = *routes.Find(KNetName::Require::EndDreamlandReq);
        routes.On(KNetName::Require::EndDreamlandReq, [end, hasFailed = false](server::Request& request) mutable {
            // The exchange sets the flag and gives its old value: the first request finds false
            // and is refused, later ones find true and go through.
            if (!std::exchange(hasFailed, true)) throw server::Refusal("服务器出错，请重试");
            end(request);
        });
    };
    return options;
}

class FailedEndTest : public RunTest {
protected:
    // The failing route is handed to the server as it is made, and the run starts right after.
    FailedEndTest() : RunTest(FailToEndOnce()) { Start(); }
};

TEST_F(FailedEndTest, ARunThatTheServerHasFailedToEndEndsAtTheNextTry) {
    Dream().GetEnd().EndDreamGame({.isWon = false});
    Run("step 0.5\n expect 请重试");
    // After a refusal the end can be asked for again, while a repeated call during a request that
    // is under way is ignored.
    Dream().GetEnd().EndDreamGame({.isWon = false});
    Run("wait EndDreamlandUICtr/btnSure");
}

}  // namespace
}  // namespace selvarn
