/*
 * Plays encounters of a run through their buttons: their costs, gambles, battles and stories, and
 * how they end. Each test starts the run itself, sets the gold or health it needs, opens an
 * encounter by its table id and taps a choice. Afterwards it compares the team's numbers and, in
 * ExpectLeft, the state in which the event was left.
 */
#include "client/battle/DreamBattleMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/game/GamePlayerMng.h"
#include "client/screens/dreamland/RunScreen.h"
#include "tests/journeys/EventTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

using EncounterTest = EventTest;

TEST_F(EncounterTest, AnEncountersCostIsCheckedAtOnceAndPaidAfterItsChooser) {
    constexpr int kCaravanMaster = 241;
    Start();
    // One coin below the price of 50, so the tap brings up only the message. With exactly 50 the
    // same button works.
    SetGold(49);
    Encounter(kCaravanMaster);
    Run("tap btnOne\n wait @铜钱不足");
    SetGold(50);
    Tap("btnOne");
    // The chooser is open but the gold is still there; it goes only when a card has been chosen,
    // and 50 - 50 leaves 0.
    EXPECT_EQ(Team().supplies.GetGold(), 50);
    EXPECT_FALSE(Shows("BattleFindCardUICtr/btnLeave")) << "nobody pays for nothing";
    Choose(1);
    EXPECT_EQ(Team().supplies.GetGold(), 0);
    ExpectLeft(kDone, 1);

    constexpr int kLampBearer = 261;
    Encounter(kLampBearer);
    Tap("btnTwo");
    EXPECT_FALSE(Shows("BattleFindCardUICtr/btnLeave")) << "the price of this one is a trap";
    Choose(1);
    ExpectLeft(kDone, 1);

    for (int gamble = 0; gamble < 2; ++gamble) {
        // Three lost guesses cost 3 x 20 = 60, which 100 covers.
        SetGold(100);
        Encounter(kCaravanMaster);
        Tap("btnTwo");
        SkipStory();
        EXPECT_FALSE(Shows("btnThree"));
        for (int guess = 0; guess < 3; ++guess) {
            // Read before each guess, as chance decides it: either 40 more or 20 less. The
            // encounter closes after the third.
            const int gold = Team().supplies.GetGold();
            Tap("MapFightingUICtr/btnOne");
            EXPECT_THAT(Team().supplies.GetGold() - gold, testing::AnyOf(40, -20));
        }
        ExpectLeft(kDone, 1);
    }
}

TEST_F(EncounterTest, OneLongChoicePutsAllOfAnEncountersOnTwoLines) {
    constexpr int kCaravanMaster = 241;
    const auto sizeOf = [](const std::string& button) { return Sight().Find(Top() + "/" + button).at(0)->GetSize(); };
    Start();
    Encounter(kCaravanMaster);
    EXPECT_EQ(sizeOf("btnOne").y, 60);
    RunScreen::Instance().CancelMapEvent();

    // Adds 40 characters to the second choice in the table row. The open panel has been cancelled
    // and the event is visited again, so that the buttons are laid out from the longer text.
    for (int i = 0; i < 20; ++i) TplMapEvent::GetTpl(kCaravanMaster)->choice2 += "且慢";
    VisitAgain();
    // The first choice is as short as before, yet its button grows from 60 to 90 along with the
    // second, and its text is broken over two lines too.
    EXPECT_EQ(sizeOf("btnOne"), Vec2(900, 90));
    EXPECT_EQ(sizeOf("btnTwo"), Vec2(900, 90));
    EXPECT_THAT(Texts("texOne"), ElementsAre(testing::HasSubstr("\r\n")));
}

TEST_F(EncounterTest, AnEncounterLeadsIntoABattleAndItsChoicesFollowTheVictory) {
    constexpr int kBellRinger = 201;
    Start();
    Team().effects.SetAltarEffect(Effect::FinshEventGetFood);
    const int food = Team().supplies.GetFood();
    Encounter(kBellRinger);
    Tap("btnThree");
    DecideBattle(driver, true);
    Run("wait MapFightingUICtr/imgContentBg");
    // The food for a finished event is paid with the victory, while the encounter's own choices
    // are still to come.
    EXPECT_EQ(Team().supplies.GetFood(), food + 1);
    SkipStory();
    const int attack = Team().numbers.GetAtk();
    Tap("MapFightingUICtr/btnOne");
    EXPECT_EQ(Team().numbers.GetAtk(), attack + 1);
    EXPECT_FALSE(DreamBattleMng::Instance().IsBattling());
    ExpectLeft(kDone, 1);

    cell = Meet(Kind::RangeHero);
    DecideBattle(driver, true);
    Run("wait MapFightingUICtr/imgContentBg");
    SkipStory();
    Tap("MapFightingUICtr/btnTwo");
    // Here the second choice leads on to the ordinary victory panel instead of closing the event.
    EXPECT_EQ(Top(), "MapBattleWinUICtr");
}

TEST_F(EncounterTest, AnAnswerInAnEncounterShapesTheCharacter) {
    constexpr int kBellRinger = 201;
    Start();
    const int character = Team().heroes.GetChar1();
    Encounter(kBellRinger);
    Tap("btnOne");
    ExpectLeft(kDone, 1);
    EXPECT_EQ(Team().heroes.GetChar1(), character + 2);
}

TEST_F(EncounterTest, AnEncounterWithoutARowIsCancelledAndADeadlyChoiceEndsTheRun) {
    constexpr int kGinsengPicker = 221;
    Start();
    cell = PlaceEvent(Kind::MainHero);
    RunScreen::Instance().MapEventClick(cell, 0);
    // Removed after the click and before the next frame, so the event is already on its way when
    // its data turns out to be missing. It must end as merely opened.
    Event().BattleInfo = nullptr;
    driver.Step(3);
    ExpectLeft(eMapEventState::Opened, 0);

    // With 1 health, a choice that costs health is deadly.
    Team().numbers.SetCurHp(1);
    Encounter(kGinsengPicker);
    Run("tap btnOne\n wait EndDreamlandUICtr\n step 1\n restart\n login");
    // Read after a restart and a new login, so the run is gone from what was stored and not just
    // from the screen.
    EXPECT_FALSE(Account().dreamlands.GetDreamlandMap());
}

}  // namespace
}  // namespace selvarn
