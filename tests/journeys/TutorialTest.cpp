/*
 * Plays the tutorial of a new account with the automatic Pupil or by single taps, and checks where
 * it leads, what the account holds afterwards and that its steps leave later fights alone.
 * PlayUntil stops the play at a chosen step, so that a test can then skip, restart or cut the
 * connection just there. KGuideManager holds the client's current step and stage, while GetStored
 * reads what the server has kept.
 */
#include "client/core/tools/KTool.h"
#include "client/screens/tutorial/TutorialGuide.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/tutorial/TutorialRows.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/render/Image.h"
#include "engine/render/pictures/Sprite.h"
#include "server/content/Content.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tools/driver/DriverAccount.h"
#include "tools/driver/player/Pupil.h"

namespace selvarn {
namespace {

/// A player's first minutes, by taps.
class TutorialTest : public PlayTest {
protected:
    TutorialTest() : PlayTest({.hasTutorial = true}) { Run("login"); }

    /// Plays until that step shows, within a run too.
    void PlayUntil(int step) {
        // Pupil::Play runs on by itself, so the frame callback throws this type to get out of it
        // at the wanted step. If the play ends without reaching the step, nothing is thrown and
        // the expectation fails.
        struct HasCome {};
        driver.SetFrame([step] {
            Engine::Get().Step();
            const bool isAtStep = KGuideManager::Instance().GetHelpInfo()->guideId == step;
            // Not in the middle of a tap, which would leave the finger down.
            if (isAtStep && Pupil::IsTaught() && Input::Touches().empty()) throw HasCome();
        });
        EXPECT_THROW(Pupil(driver).Play(), HasCome);
        // The old callback would throw again while the step still shows, so the plain one goes
        // back in before the test goes on.
        driver.SetFrame([] { Engine::Get().Step(); });
    }

    server::Player GetStored() { return driver.GetServer()->GetPlayer(DriverAccount::kName); }

    /// The game is balanced for an account that has had everything from the start.
    void ExpectWholeCollection() {
        // The expected collection comes from the built content and not from numbers in the test,
        // so it follows a change of the tables.
        const server::StartingCollection usual = server::Content(server::Content::GetBuiltFolder()).start;
        const server::Player player = GetStored();
        for (const int id : usual.heroes) EXPECT_TRUE(player.Heroes.contains(id)) << "hero " << id;
        for (const int id : usual.weapons) EXPECT_TRUE(player.Weapons.contains(id)) << "weapon " << id;
        // Gold leaves and maps are kept outside Items, so each has its own way of counting; goods
        // that the player has no entry for count as 0.
        const auto count = [&](int goodsId) {
            if (goodsId == server::kGoldLeaves) return player.Diamond;
            if (goodsId == server::kMapOffset + 1) return static_cast<int>(player.Maps.size());
            const auto held = player.Items.find(goodsId);
            return held == player.Items.end() ? 0 : held->second.Num;
        };
        // A lower bound, so that what the player has earned on the way does not fail the check.
        for (const auto& [id, least] : server::ReadGoods(usual.goods)) EXPECT_GE(count(id), least) << "goods " << id;
        EXPECT_EQ(player.Teams.front().WeaponIds, usual.teams.front().WeaponIds);
        EXPECT_EQ(player.MailInfo.Mail.size(), usual.mail.size());
    }
};

TEST_F(TutorialTest, ItLeadsFromAnEmptyAccountToTheFreeMenu) {
    Pupil(driver).Play();
    Run("step 1\n expect-hidden GuideUICtr\n expect-shown btnArmy\n tap btnBag\n wait GamePageUICtr");
    EXPECT_EQ(KGuideManager::Instance().GetCurProgress(), GuideStage::kOver);
    const server::Player player = GetStored();
    EXPECT_EQ(player.Dreamlands.at(1).Progress, 2);
    EXPECT_EQ(player.Heroes.at(50).Meridian, 1);
    ExpectWholeCollection();
}

TEST_F(TutorialTest, WhoSkipsItHasTheSame) {
    Run("wait btnSkip\n tap btnSkip\n step 1\n expect-hidden GuideUICtr\n expect-shown btnArmy");
    ExpectWholeCollection();
    EXPECT_EQ(GetStored().Teams.front().HeroIds, (std::array{50, 501, 502}));
    Run("restart\n login\n step 1\n expect-hidden GuideUICtr");
}

// The restart comes while a run is open, yet the login lands in the lobby, where the guide sends
// the player in through shaolin again.
TEST_F(TutorialTest, ItLeadsBackIntoARunThatWasNeverSaved) {
    Run("tutorial 7\n step 3\n tap DreamProgressGetItem0\n restart\n login\n step 3");
    Run("expect 就是这座山寺\n tap shaolin\n step 3\n expect 从这里进去");
}

TEST_F(TutorialTest, WhoSkipsItInTheLobbyFindsAllItsButtonsThere) {
    Run("tutorial 6\n wait btnSkip\n tap btnSkip\n step 1");
    for (const char* button : {"btnChangeArmy", "btnSuitView", "btnMapModel", "btnTutrialModel"})
        EXPECT_TRUE(Shows(button)) << button;
}

TEST_F(TutorialTest, WhoSkipsItInARunComesHome) {
    constexpr int kRescue = 8, kMap = 19;
    for (const int step : {kRescue, kMap, KGuideManager::huobanId}) {
        // A login name for each step starts the tutorial from its beginning, because the round
        // before has already skipped it.
        Run(fmt::format("restart\n login skips{}", step));
        PlayUntil(step);
        Run("step 3\n tap btnSkip\n wait DreamModelSelectUICtr\n step 2\n expect-hidden GuideUICtr");
        Run("tap DreamModelSelectUICtr/btnClose\n step 1\n tap btnArmy\n wait GameArmyUICtr");
    }
}

TEST_F(TutorialTest, EachHeroFightsUnderHisOwnPortrait) {
    constexpr int kRescue = 8;
    const std::pair<int, std::string> portraits[] = {{kRescue, "501"}, {KGuideManager::skillIndex, "50"}};
    // There is no restart in between: the second PlayUntil goes on from where the first has
    // stopped, so the steps have to stand in the order of play.
    for (const auto& [step, portrait] : portraits) {
        PlayUntil(step);
        EXPECT_EQ(KTool::FindChildRecursive("imgLeftHead")->GetComponent<Image>()->GetSprite()->GetName(), portrait);
    }
}

TEST_F(TutorialTest, WhoLeavesBeforeTheCompanionHasJoinedStillHearsHerStory) {
    PlayUntil(KGuideManager::huobanId);
    Run("restart\n login");
    EXPECT_EQ(KGuideManager::Instance().GetHelpInfo()->guideId, KGuideManager::huobanId);
}

TEST_F(TutorialTest, AReconnectionLeavesTheAnsweredGreetingClosed) {
    PlayUntil(KGuideManager::skillIndex);
    Run("server drop\n wait CommonSureUICtr/BtnOne\n tap CommonSureUICtr/BtnOne\n step 3");
    Run("expect-hidden MapGuideHuoBanUICtr");
}

TEST_F(TutorialTest, WhoHasGuardedHimselfIsNotToldToInALaterFight) {
    constexpr int kGuard = 47;  // Points at the third card, which only the first fight of that floor sets.
    KGuideManager& guide = KGuideManager::Instance();
    // Init takes the saved progress as JSON, with its braces doubled for fmt, and has to move on
    // past a step that no longer fits the fight.
    guide.Init(fmt::format(R"({{"curProgress": {}, "guideId": {}}})", GuideStage::kSecondRun, kGuard));
    EXPECT_GT(guide.GetHelpInfo()->guideId, kGuard);
}

TEST_F(TutorialTest, AStepOfTheRescueHoldsNoCardInLaterFights) {
    KGuideManager& guide = KGuideManager::Instance();
    guide.Init(R"({"curProgress": 1, "guideId": 18})");
    EXPECT_EQ(guide.GetHelpInfo()->guideId, 19) << "the rescue is over";
    // Put back by hand to a step that forbids dragging, which the assertion confirms; the card
    // must be free all the same.
    guide.GetHelpInfo()->guideId = 9;
    ASSERT_EQ(guide.GetTutorial(9)->noDrag, 1);
    EXPECT_TRUE(TutorialGuide::CardCanDrag());
}

}  // namespace
}  // namespace selvarn
