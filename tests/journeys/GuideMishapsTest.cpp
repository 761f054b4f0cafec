/*
 * Disturbs the guide once at every step it shows and checks that the player still reaches its end.
 * The fixture replaces the driver's frame: after each engine step it looks at the current guide
 * step and, if that is new, strikes with the mishap given as the test's parameter. Finish repeats
 * a way of playing until the guide table is done, and when a strike throws HasQuit it restarts the
 * client and logs in again. The flag isPlaying keeps mishaps away from the restart and the login.
 * One suite plays the tutorial itself, the other visits the places explained after it.
 */
#include <set>

#include "client/battle/DreamBattleMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/GameHeroInfoUICtr.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/robot/machine/RobotLevelShow.h"
#include "client/screens/menu/GameMng.h"
#include "client/screens/menu/MainMenuUICtr.h"
#include "client/tables/TplTool.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/scene/Screen.h"
#include "tests/journeys/PlayTest.h"
#include "tools/driver/RobotShortcuts.h"
#include "tools/driver/Sight.h"
#include "tools/driver/player/Pupil.h"

namespace selvarn {
namespace {

/// The player has closed the game, or it has been ended.
struct HasQuit {};

// A mishap strikes from inside the frame, so it may fall into the middle of any driver command
// that steps the engine. The name becomes part of the test's name.
struct Mishap {
    const char* name;
    void (*strike)(Driver& driver);
};

// Outside a battle this does nothing, but the step still counts as struck.
void LoseFight(Driver&) {
    if (DreamBattleMng::Instance().IsBattling()) DreamBattleMng::Instance().ActorDead(true);
}

// Switches the height between 750 and 1000, so that each strike really changes the size.
void TurnScreen(Driver&) { Screen::Get().Resize(Screen::Width(), Screen::Height() == 750 ? 1000 : 750); }

// The lost fight has to stay last, because the suite of visits leaves out the last entry.
constexpr Mishap kMishaps[] = {
    {"Quit", [](Driver&) { throw HasQuit(); }},
    {"LostConnection", [](Driver& driver) { driver.GetServer()->DropConnections(); }},
    {"BackKey", [](Driver&) { Input::Get().PressKey(Key::Back); }},
    {"TurnedScreen", &TurnScreen},
    {"LostFight", &LoseFight},
};

// Enters the machine's mode only if its main panel does not come to the top by itself. The level
// is then set straight in the client's record, and the popup that announces it is closed again.
void OpenMachineLevel(Driver& driver, int level) {
    const auto isThere = [] { return IsOnTop("RobotMainUICtr"); };
    if (!driver.StepUntil(isThere, 5)) EnterMachineMode(driver);
    GamePlayerMng::Instance().robots.GetMachine()->Level = level;
    RobotLevelShow::ShowInfo();
    driver.Step(1);
    KUISingleton::Instance().ClosePopupPanel(false);
}

/// Whatever befalls a player at a step, he can go on. Here it happens once at every step that shows.
class GuideMishapsTest : public PlayTest, public testing::WithParamInterface<Mishap> {
protected:
    explicit GuideMishapsTest(bool hasTutorial) : PlayTest({.hasTutorial = hasTutorial}) {
        // Set before the login, so the login already runs through this frame. Until isPlaying is
        // true it only steps the engine.
        driver.SetFrame([this] {
            Engine::Get().Step();
            const auto help = KGuideManager::Instance().GetHelpInfo();
            if (!isPlaying || !Pupil::IsTaught()) return;
            // The step is noted before the strike. Quit leaves by an exception, and if its step
            // were not in the set by then, the game would quit there again after every login.
            if (struck.emplace(help->guideType, help->guideId).second) GetParam().strike(driver);
        });
        LogIn();
    }

    static KGuideManager& Guide() { return KGuideManager::Instance(); }

    /// Plays on until that table is finished, after a quit too.
    void Finish(eTplType table, const std::function<void()>& play) {
        // The table is asked again after every pass, so play may end early and is simply called
        // once more.
        while (!Guide().GetIsFinshed(table)) {
            try {
                play();
            } catch (const HasQuit&) {
                // Restarting steps the engine as well, and a mishap during it would hit no player.
                // LogIn sets the flag again.
                isPlaying = false;
                driver.Restart();
                LogIn();
            }
        }
    }

    // Brings the client back to the city from wherever the last mishap left it. It answers a
    // waiting question, closes other popups one by one, and returns only when the main menu is on
    // top.
    void ShowCity() {
        // An isle that is still locked tells a story.
        for (; !Sight().Find("DialogUICtr").empty(); driver.Step(0.5f)) Run("tap DialogUICtr");
        while (!IsOnTop("MainMenuUICtr")) {
            if (IsOnTop("CommonSureUICtr")) {
                Run("wait BtnOne\n tap BtnOne");  // Connects again.
            } else {
                KUISingleton::Instance().ClosePopupPanel(false);
            }
            driver.Step(0.5f);
        }
        GameMng::Instance().GetUi()->ShowSelvarn(false, true);
        driver.Step(0.5f);
    }

private:
    void LogIn() {
        Run("login\n frame-rate 10");
        isPlaying = true;
    }

    bool isPlaying = false;
    /// The steps at which it has happened.
    std::set<std::pair<eTplType, int>> struck;
};

class TutorialMishapsTest : public GuideMishapsTest {
protected:
    TutorialMishapsTest() : GuideMishapsTest(/*hasTutorial=*/true) {}
};

/// With the tutorial behind him, and every place still to be seen.
class VisitMishapsTest : public GuideMishapsTest {
protected:
    // Starts with the tutorial marked as finished. The state is also sent off to be saved, because
    // a quit leads to a new login, which must not begin the tutorial again.
    VisitMishapsTest() : GuideMishapsTest(/*hasTutorial=*/false) {
        Guide().Init(
            R"({"curProgress": 4, "dicGuideInfo": {"Tutorial": true}, "dicSysOpen": {"Tutorial_ShiBei1": true}})");
        Guide().RequireSaveGuideInfo();
    }
};

TEST_P(TutorialMishapsTest, TheTutorialComesToItsEnd) {
    Finish(eTplType::Tutorial, [this] { Pupil(driver).Play(); });
}

TEST_P(VisitMishapsTest, EveryPlaceIsExplained) {
    using enum eTplType;
    // The text is put into a driver script, so it may carry further commands after the building's
    // name, as the second stele table does.
    const auto tap = [this](const char* building) {
        return [this, building] {
            ShowCity();
            Run(std::string("tap ") + building);
        };
    };
    const auto trigger = [this](eTplType table) {
        return [this, table] {
            ShowCity();
            Guide().TriggerTutorial(table);
        };
    };
    // Each table is paired with the way to make its guide begin. A way may run several times,
    // since mishaps interrupt it, so each starts from the city or opens its own panel.
    const std::pair<eTplType, std::function<void()>> places[] = {
        {Tutorial_Shop, tap("btnShop")},
        {Tutorial_Task, tap("btnTask")},
        {Tutorial_Weapon, tap("btnWeapon")},
        {Tutorial_ShiBei1,
         [&] {
             tap("btnShiBei")();
             // The stele does so itself when it is first seen after a login.
             Guide().TriggerTutorial(Tutorial_ShiBei1);
         }},
        {Tutorial_ShiBei2, tap("btnShiBei\n step 1\n tap BtnTwo")},
        {Tutorial_HeroUpgrade,
         [] {
             GameHeroInfoUICtr::ShowHero(1, true);
             Guide().TriggerTutorial(Tutorial_HeroUpgrade);
         }},
        {Tutorial_HuaShan, trigger(Tutorial_HuaShan)},
        {Tutorial_Damo, trigger(Tutorial_Damo)},
        {Tutorial_GuMu, trigger(Tutorial_GuMu)},
        {Tutorial_BingHuoDao, trigger(Tutorial_BingHuoDao)},
        {Tutorial_ZhuLin, trigger(Tutorial_ZhuLin)},
        {Tutorial_robot_Anim, trigger(Tutorial_robot_Anim)},
        {Tutorial_robot_4Ji, [this] { OpenMachineLevel(driver, 4); }},
        {Tutorial_robot_6Ji, [this] { OpenMachineLevel(driver, 6); }},
    };
    for (const auto& [table, visit] : places) {
        // Counts across restarts, because it lives outside the function that Finish calls. The
        // eleventh visit throws an Error, which Finish does not catch, so a table that never
        // finishes fails the test instead of looping forever.
        int visits = 0;
        Finish(table, [&, this] {
            if (++visits > 10) throw Error("table {} is never finished", EnumName(table));
            visit();
            driver.Step(1);
            while (Pupil(driver).Obey()) driver.Step(0.5f);
        });
    }
}

std::string NameOfMishap(const testing::TestParamInfo<Mishap>& info) { return info.param.name; }

INSTANTIATE_TEST_SUITE_P(, TutorialMishapsTest, testing::ValuesIn(kMishaps), NameOfMishap);
// Without a lost fight.
INSTANTIATE_TEST_SUITE_P(, VisitMishapsTest, testing::ValuesIn(std::begin(kMishaps), std::end(kMishaps) - 1),
                         NameOfMishap);

}  // namespace
}  // namespace selvarn
