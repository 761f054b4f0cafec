/*
 * Plays complete runs with the automatic player and checks their results, rewards and costs in the
 * account. A test enters with Play(0), then lays events, sets the team's numbers or shortens the
 * floor, which all work on the run that is open, and finally lets the player go on. The fixture
 * collects the names of the panels from each call of Play, so a test can ask afterwards which
 * screens have come up. The lists of event kinds also feed a check that between them they reach
 * the screen of each kind there is.
 */
#include <set>
#include <span>

#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/ui/panels/KUISingleton.h"
#include "tests/journeys/RunTest.h"
#include "tools/driver/player/RunPlayer.h"

namespace selvarn {
namespace {

using Outcome = RunPlayer::Outcome;
using testing::Contains;
using testing::IsSupersetOf;

// What each run is sure to meet, whatever its seed has put on the floor.
constexpr eMapEventType kInEveryRun[] = {eMapEventType::HuoBanTalk, eMapEventType::Altar};
constexpr eMapEventType kInWonRun[] = {eMapEventType::TreasureBox, eMapEventType::BusinessPeople,
                                       eMapEventType::MainHero};
constexpr eMapEventType kInLostRun[] = {eMapEventType::Stele, eMapEventType::Corpse, eMapEventType::Hospital,
                                        eMapEventType::HeTong, eMapEventType::Tent};
constexpr eMapEventType kInResumedRun[] = {eMapEventType::IceHouse, eMapEventType::Oblivion, eMapEventType::ForgetWater,
                                           eMapEventType::Cave, eMapEventType::MysteryMan};

/// Runs from the menu to their end, by the automatic player's taps. The tests lay events on the floor and tip the
/// scales, so that they hold however the tables are balanced.
class WholeRunTest : public RunTest {
protected:
    // Fewer frames for a second of game time make a whole run quicker to play. The test that
    // restarts the game gives the command again.
    WholeRunTest() { Run("frame-rate 8"); }

    // With 0 cells the player only enters the run, which makes Dream() and Team() usable; with the
    // default it goes on until the run is won or lost. The report covers this call alone, whereas
    // the field panels keeps the names of all calls.
    RunPlayer::Report Play(int cells = RunPlayer::kToTheEnd) {
        RunPlayer::Report report = player.Play(dreamId, cells);
        panels.insert(report.panels.begin(), report.panels.end());
        return report;
    }

    void Lay(std::span<const eMapEventType> kinds) {
        for (const eMapEventType kind : kinds) laid.push_back(PlaceEvent(kind));
    }

    /// To save time: the boss is open at once, and the cells that are still closed count as visited.
    static void ShortenFloor(int bossLevel = 1) {
        // Collected first, so that the floor is not changed while its map is being walked.
        std::vector<MapItemPos> closed;
        for (const auto& [pos, cell] : Dream().GetFloor().GetMapInfo()) {
            if (!cell->Valid || cell->EventData->Type == eMapEventType::Boss) continue;
            // Laid events are already Opened, so they are spared and remain to be visited.
            const eMapEventState state = cell->EventData->State;
            if (state == eMapEventState::NoOpen || state == eMapEventState::OpenHalf) closed.push_back(pos);
        }
        for (const MapItemPos& pos : closed) {
            Dream().GetFloor().FinishMapEvent(pos, eMapEventState::FinishSusNoClick,
                                              {.addCount = false, .quit = false});
        }
        PlaceEvent(eMapEventType::Boss, 0, bossLevel);
    }

    /// Plays until the team has been to all that was laid, and has used their screens.
    void PlayThroughLaid() {
        const auto isOpen = [](const auto& cell) { return cell->EventData->State == eMapEventState::Opened; };
        while (std::ranges::any_of(laid, isOpen)) {
            // Refilled before each cell, so the team does not starve on the way; going one cell at
            // a time lets the loop look at the laid events again.
            Team().supplies.SetCurFood(40);
            ASSERT_EQ(Play(1).outcome, Outcome::Paused);
        }
        for (const eMapEventType kind : kInEveryRun) EXPECT_THAT(panels, Contains(RunScreen::GetMapEventUIName(kind)));
        for (const auto& cell : laid)
            EXPECT_THAT(panels, Contains(RunScreen::GetMapEventUIName(cell->EventData->Type)));
    }

    static void MakeInvincible() {
        Team().numbers.ChangeUserAtk(500);
        Team().numbers.ChangeUserHp(5000);
    }

    RunPlayer player{driver};
    int dreamId = 1;
    std::vector<Shared<MapItemData>> laid;
    std::set<std::string> panels;
};

// A kind that is added to the enum fails here until one of the lists reaches its screen. "None" is
// in the set from the start, for kinds that have no screen of their own.
TEST(WholeRuns, OpenEveryEventScreenBetweenThem) {
    std::set<std::string> opened{"None"};
    for (const std::span<const eMapEventType> kinds :
         std::initializer_list<std::span<const eMapEventType>>{kInEveryRun, kInWonRun, kInLostRun, kInResumedRun}) {
        for (const eMapEventType kind : kinds) opened.insert(RunScreen::GetMapEventUIName(kind));
    }
    for (const eMapEventType kind : EnumValues<eMapEventType>()) {
        EXPECT_THAT(opened, Contains(RunScreen::GetMapEventUIName(kind)));
    }
}

TEST_F(WholeRunTest, AfterAWonRunItsRewardsAndTheNextStepWaitOnTheMenu) {
    const Shared<TplDreamlandProgress> first = TplDreamlandProgress::GetTpl(1, 0);
    const Shared<TplDreamlandProgress> second = TplDreamlandProgress::GetTpl(1, 1);
    Run("expect-hidden imgshaolinRedPoint");
    Play(0);
    MakeInvincible();
    Lay(kInWonRun);
    // Enough experience for a level, which brings up the UpgradeUICtr expected below.
    Team().numbers.AddExp(Team().numbers.GetExp()[1]);
    PlayThroughLaid();
    Team().supplies.SetCurFood(0);

    ASSERT_EQ(Play().outcome, Outcome::Won);
    EXPECT_THAT(panels,
                IsSupersetOf({"MapBattleWinUICtr", "BattleFindCardUICtr", "UpgradeUICtr", "EndDreamlandUICtr"}));
    EXPECT_FALSE(Account().dreamlands.GetDreamlandMap());
    EXPECT_EQ(Account().dreamlands.GetDreamlandProgress(1), 1);

    // The step's reward is gold leaves, and is given once.
    const int leaves = Account().model->Diamond;
    Run("expect-shown imgshaolinRedPoint\n tap shaolin\n wait BtnServer\n tap BtnServer\n wait btnTe");
    Run("expect " + second->name + "\n tap btnTe\n step 1");
    EXPECT_EQ(Account().model->Diamond, leaves + first->reward.at(1));

    Play(0);
    EXPECT_EQ(Dream().Info->progress, 1);
    EXPECT_EQ(Account().model->Diamond, leaves + first->reward.at(1));
}

TEST_F(WholeRunTest, HeroesWhomTheStepsGiveStrengthenATeamThatTheyAreNotIn) {
    // The first is the reward of step 1, and the second has to be claimed on the ladder.
    constexpr int kTrainer = 53, kPasserBy = 50;
    Run("arrive 1 3");
    EXPECT_TRUE(Account().heroes.HaveHero(kTrainer));
    EXPECT_FALSE(Account().heroes.HaveHero(kPasserBy));
    const auto bonus = [] { return Account().talents.GetPlayerExtraInfo(eHeroFaction::YouXia, ePlayerProperty::Atk); };
    // The bonus belongs to the account and not to a team: the test puts the new hero in none, yet
    // the attack of the YouXia faction rises by 1.
    const int before = bonus();
    Run("reach 1 4");
    Play(0);
    EXPECT_TRUE(Account().heroes.HaveHero(kPasserBy));
    EXPECT_EQ(bonus(), before + 1);
}

TEST_F(WholeRunTest, TheWayOutTappedAgainWhileTheLootIsFlyingStillLeadsToTheScore) {
    // The step after this one has a floor more.
    Run("reach 1 1");
    Play(0);
    Dream().GetFloor().FinishMapEvent(PlaceEvent(eMapEventType::Boss)->Pos, eMapEventState::FinishSusNoClick);
    Run("wait GetNormalRewardUICtr\n step 1");
    // Closes the popups until the map is on top again, which brings the way out within reach while
    // the loot still flies.
    while (!KUISingleton::Instance().GetCurTopPanel()->Same("MapSelectUICtr")) {
        KUISingleton::Instance().ClosePopupPanel(false);
    }
    // Both taps come without a step between them. The second must neither end the run twice nor
    // ask for a next floor, hence one request to end and none for a floor.
    Run("tap imgNextAnim\n tap imgNextAnim\n wait EndDreamlandUICtr");
    EXPECT_EQ(TakeRequests("EndDreamlandReq").size(), 1);
    EXPECT_EQ(TakeRequests("InitDreamlandFloorReq").size(), 0);
}

TEST_F(WholeRunTest, ALostRunLeadsToItsChoicesAndToANewTry) {
    Play(0);
    const int startingGold = Team().supplies.GetGold();
    Lay(kInLostRun);
    ShortenFloor(/*bossLevel=*/11);
    PlayThroughLaid();
    // One point each of food and health is left for the meeting with the boss of level 11, so the
    // run ends in defeat.
    Team().supplies.SetCurFood(1);
    Team().numbers.SetCurHp(1);
    // The purse is emptied, so the gold of the new try can only be the starting sum and the coins
    // for opened cells.
    Team().supplies.ChangeGold(-Team().supplies.GetGold());

    const RunPlayer::Report report = Play();
    ASSERT_EQ(report.outcome, Outcome::Lost);
    EXPECT_THAT(report.panels, IsSupersetOf({"MapBattleLoserUICtr", "EndDreamlandUICtr", "LoserSelectUICtr"}));
    EXPECT_EQ(Account().dreamlands.GetDreamlandProgress(1), 0);

    // Each opened cell of the first floor, up to ten, leaves four coins.
    const int kept = 4 * std::min(Team().history.GetMapItemOpenedCount().at(0), 10);
    const int stamina = Account().model->Ap->Num;
    ASSERT_EQ(Play(0).outcome, Outcome::Paused);
    // Seven opened cells would add 4 * 7 = 28 coins, and fifteen only 4 * 10 = 40.
    EXPECT_EQ(Team().supplies.GetGold(), startingGold + kept);
    EXPECT_EQ(Team().numbers.GetCurHp(), Team().numbers.GetMaxHp());
    EXPECT_EQ(Account().model->Ap->Num, stamina - TplDreamlandProgress::GetTpl(1, 0)->ap);
}

TEST_F(WholeRunTest, AResumedRunGoesOnWhereItStoodAndIsWon) {
    dreamId = 2;
    Run("reach 2 2");
    Play(0);
    MakeInvincible();
    Lay(kInResumedRun);
    ShortenFloor();
    PlayThroughLaid();
    // One flat list of the team's numbers and the finish count of each valid cell, so a single
    // comparison shows whether the resumed run has lost or repeated something.
    const auto describe = [] {
        std::vector<int> state{Team().numbers.GetCurHp(), Team().supplies.GetGold(), Team().supplies.GetFood(),
                               Team().numbers.GetLevel(), static_cast<int>(Team().deck.GetAllCards().size())};
        for (const auto& [pos, cell] : Dream().GetFloor().GetMapInfo()) {
            if (cell->Valid) state.push_back(cell->EventData->FinshCount);
        }
        return state;
    };
    const std::vector<int> before = describe();
    const int stamina = Account().model->Ap->Num;

    Run("restart\n login\n frame-rate 8");
    Play(0);
    EXPECT_EQ(describe(), before);
    // The stamina was paid on entering; going on with a run is free.
    EXPECT_EQ(Account().model->Ap->Num, stamina);

    ShortenFloor();
    while (Dream().Info->CurFloor == 1) ASSERT_EQ(Play(1).outcome, Outcome::Paused);
    // The second floor has its own closed cells and needs its own boss.
    ShortenFloor();
    EXPECT_EQ(Play().outcome, Outcome::Won);
    EXPECT_EQ(Account().dreamlands.GetDreamlandProgress(2), 3);
}

}  // namespace
}  // namespace selvarn
