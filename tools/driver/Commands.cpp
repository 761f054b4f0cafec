/*
 * Turns the words of a driver command into taps, waits, checks and shortcuts in the running game.
 * RunCommand looks the first word up in a table, checks the number of arguments against the
 * described form, and calls the function listed there. Most functions act through the driver's
 * finger or the input, then step frames so that the game can respond; others look at the screen
 * through Sight or hand over to a larger helper. A failure is thrown as an Error, usually with a
 * text that says what the screen lacked.
 */
#include "tools/driver/Commands.h"

#include <algorithm>
#include <array>
#include <ostream>
#include <utility>

#include "client/core/settings/KGameSetupSingleton.h"
#include "engine/base/Strings.h"
#include "engine/input/Input.h"
#include "engine/platform/Files.h"
#include "engine/render/Renderer.h"
#include "engine/render/Window.h"
#include "engine/render/pictures/Bitmap.h"
#include "engine/scene/Node.h"
#include "engine/scene/Screen.h"
#include "engine/scene/Time.h"
#include "engine/widgets/InputField.h"
#include "server/TemporaryServer.h"
#include "server/storage/Possessions.h"
#include "tools/driver/Driver.h"
#include "tools/driver/DriverAccount.h"
#include "tools/driver/DriverOptions.h"
#include "tools/driver/Finger.h"
#include "tools/driver/RobotShortcuts.h"
#include "tools/driver/RunShortcuts.h"
#include "tools/driver/ScreenPlayer.h"
#include "tools/driver/Sight.h"
#include "tools/driver/Tour.h"
#include "tools/driver/monkey/Monkey.h"
#include "tools/driver/player/Pupil.h"
#include "tools/driver/player/RunPlayer.h"

namespace selvarn {
namespace {

using Arguments = std::span<const std::string>;

// In seconds. It applies to waits that were given no time of their own.
constexpr float kDefaultPatience = 30;
constexpr float kDefaultDragSeconds = 0.3f;
/// What still moves after this long is taken to move for ever.
constexpr float kLongestSettling = 2;
/// Until a popup has grown into place, and can be closed.
constexpr float kPopupSeconds = 0.5f;

float Number(const std::string& word) {
    if (const auto number = ParseFloat(word)) return *number;
    // Throwing keeps a mistyped word from passing as 0.
    throw Error("{} is not a number", word);
}

// Only a missing argument gives `otherwise`. One that is there but is no number still throws.
float NumberOr(Arguments arguments, std::size_t index, float otherwise) {
    return index < arguments.size() ? Number(arguments[index]) : otherwise;
}

int WholeNumber(const std::string& word) {
    if (const auto number = ParseInt(word)) return *number;
    throw Error("{} is not a whole number", word);
}

int WholeNumberOr(Arguments arguments, std::size_t index, int otherwise) {
    return index < arguments.size() ? WholeNumber(arguments[index]) : otherwise;
}

std::string Joined(Arguments words, std::string_view separator = " ") {
    return fmt::to_string(fmt::join(words, separator));
}

// Builds a new Sight on each call, so a condition that is polled while frames pass looks at the
// screen afresh.
bool Shows(std::string_view name) { return !Sight().Find(name).empty(); }

bool CanRead(std::string_view part) {
    const Sight sight;
    // The part must lie within a single text; words spread over two labels do not match.
    return std::ranges::any_of(sight.GetTexts(), [part](const std::string& text) { return Contains(text, part); });
}

// Reads `arguments[0]` without a check, as its neighbours do, because RunCommand has already
// compared the count with the command's form.
void Tap(Driver& driver, Arguments arguments) { driver.GetFinger().Tap(arguments[0]); }

void Hold(Driver& driver, Arguments arguments) {
    driver.GetFinger().Press(arguments[0]);
    // Without a time the finger stays down when the command ends, so that later commands can move
    // and release it.
    if (arguments.size() == 1) return;
    driver.Step(Number(arguments[1]));
    driver.GetFinger().Release();
}

// Moves a finger that is already down, so "hold" or the press in Drag has to come first.
void Move(Driver& driver, Arguments arguments) {
    driver.GetFinger().Slide({Number(arguments[0]), Number(arguments[1])}, NumberOr(arguments, 2, kDefaultDragSeconds));
}

void Release(Driver& driver, Arguments) { driver.GetFinger().Release(); }

void Drag(Driver& driver, Arguments arguments) {
    driver.GetFinger().Press(arguments[0]);
    // Dropping the name puts the distances where Move expects them: "drag Card 0 200" calls it
    // with "0" and "200", and the slide takes the default 0.3 seconds.
    Move(driver, arguments.subspan(1));
    driver.GetFinger().Release();
}

void Wheel(Driver& driver, Arguments arguments) {
    // The mouse has to be over the target before the wheel turns, since a wheel event carries no
    // place of its own here. The frame afterwards lets the game take the input.
    Input::Get().Move(Input::kMouse, Finger::Aim(arguments[0]).point);
    Input::Get().TurnWheel({0, Number(arguments[1])});
    driver.StepFrame();
}

void Type(Driver& driver, Arguments arguments) {
    const Ref<Node> node = Finger::Aim(arguments[0]).node;
    // The name may lead to something inside the field, such as its label, so the search goes up
    // through the parents.
    const auto field = node->GetComponentInParent<InputField>();
    if (!field) throw Error("{} is no input field", node->GetPath());
    driver.GetFinger().Tap(arguments[0]);
    // Tested again because the tap runs the game, which may have removed the field or refused to
    // edit it.
    if (!field || !field->IsEditing()) throw Error("the field does not take any text");
    // Selecting everything first makes the typed text replace the old one instead of adding to it.
    Input::Get().PressKey(Key::SelectAll);
    Input::Get().TypeText(Joined(arguments.subspan(1)));
    driver.StepFrame();
}

void Back(Driver& driver, Arguments) {
    Input::Get().PressKey(Key::Back);
    driver.StepFrame();
}

void Pass(Driver& driver, Arguments arguments) { driver.Step(Number(arguments[0])); }

/// The first shown node of that name that a player could use now; it need not be anything that can be used at all.
Ref<Node> FindReady(std::string_view name) {
    for (const Ref<Node>& node : Sight().Find(name)) {
        // Something without a press or click handler is ready as soon as it shows. A control also
        // needs a point where a touch would reach it, so a covered button is passed over in favour
        // of the next node of that name.
        const bool isControl = node->FindComponent<PressHandler>() || node->FindComponent<ClickHandler>();
        if (!isControl || Sight::FindTouchPoint(node)) return node;
    }
    return {};
}

// Waits in two stages: until a node of that name is ready, which must happen in time, and then
// until it rests, which may fail to happen. The second stage matters because a tap aimed at a
// moving button could miss it.
void Wait(Driver& driver, Arguments arguments) {
    const std::string& name = arguments[0];
    Ref<Node> node;
    // The condition also stores the node it found, which the second stage goes on watching.
    if (!driver.StepUntil([&] { return bool(node = FindReady(name)); }, NumberOr(arguments, 1, kDefaultPatience))) {
        const auto shown = Sight().Find(name);
        // Tells a name that never appeared from a node that shows but cannot be touched, for which
        // the reason is given.
        throw Error(shown.empty() ? "it never showed" : Sight::ExplainUntouchable(shown.front()));
    }
    // An animation may linger for a frame at its start or its turn.
    constexpr int kStillFrames = 3;
    Rect bounds;
    int still = 0;
    // The result is ignored on purpose: something that moves without end, such as a pulsing
    // button, must not make the command fail.
    driver.StepUntil(
        [&] {
            // The node may disappear while it is being watched; there is nothing left to wait for
            // then.
            if (!node) return true;
            const Rect now = ScreenBounds(*node);
            // Compares with the bounds of the frame before and stores the new ones in the same
            // step. With the bounds A, B, B, B, B the count goes 0, 0, 1, 2, 3, and the wait ends
            // there.
            still = std::exchange(bounds, now) == now ? still + 1 : 0;
            return still == kStillFrames;
        },
        kLongestSettling);
}

void WaitGone(Driver& driver, Arguments arguments) {
    // Every node of that name has to be gone, not just the first.
    const auto isGone = [&] { return !Shows(arguments[0]); };
    if (!driver.StepUntil(isGone, NumberOr(arguments, 1, kDefaultPatience))) throw Error("it still shows");
}

void Expect(Driver&, Arguments arguments) {
    if (CanRead(Joined(arguments))) return;
    // Lists all texts on the screen, each in quotes, so that a failed script can be understood
    // without a picture.
    throw Error("no text says so; the screen has \"{}\"", Joined(Sight().GetTexts(), "\", \""));
}

void ExpectNot(Driver&, Arguments arguments) {
    if (CanRead(Joined(arguments))) throw Error("a text says so");
}

void ExpectShown(Driver&, Arguments arguments) {
    if (!Shows(arguments[0])) throw Error("it does not show");
}

void ExpectHidden(Driver&, Arguments arguments) {
    if (const auto shown = Sight().Find(arguments[0]); !shown.empty()) throw Error("{} shows", shown[0]->GetPath());
}

void Tree(Driver& driver, Arguments arguments) {
    const Sight sight;
    // Without a name the list holds one empty reference, so the loop runs once and Describe is
    // asked without a particular node.
    const auto roots = arguments.empty() ? std::vector<Ref<Node>>(1) : sight.Find(arguments[0]);
    if (roots.empty()) throw Error("it does not show");
    for (const Ref<Node>& root : roots) driver.GetOutput() << sight.Describe(root) << std::flush;
}

void Shot(Driver&, Arguments arguments) {
    WriteFile(std::filesystem::absolute(arguments[0]), Renderer::Capture().ToPng());
}

// Treats the one name as a list of length 1, without copying it, so the default patience applies.
void WaitFor(Driver& driver, const std::string& name) { Wait(driver, {&name, 1}); }

void GoOnTour(Driver& driver, Arguments) { TakeTour(driver); }

void Picture(Driver& driver, Arguments arguments) {
    // Asks only whether the panel shows. Wait would also demand that a control be uncovered, which
    // a picture does not need.
    if (!driver.StepUntil([&] { return Shows(arguments[0]); }, kDefaultPatience)) throw Error("it never showed");
    driver.Step(kPopupSeconds);
    // The caption's words become part of the file name: "picture Shop sold out" is taken as
    // "Shop-sold-out".
    driver.GetAlbum().Take(Joined(arguments, "-"));
}

// Follows the way a player takes: past the title, past an announcement if one opens, through the
// login form, and through the creation of a role if the account has none. Each step waits for its
// control first, so it must start at the title screen.
void Login(Driver& driver, Arguments arguments) {
    const std::string account = arguments.empty() ? DriverAccount::kName : arguments[0];
    const auto fill = [&](const std::string& field, const std::string& text) {
        WaitFor(driver, field);
        // The temporary array lives until Type returns, so the span that refers to it stays valid.
        Type(driver, std::array{field, text});
    };
    const auto tap = [&](const std::string& button) {
        WaitFor(driver, button);
        driver.GetFinger().Tap(button);
    };

    WaitFor(driver, "LoginUICtr");
    // The server panel may be open already, in which case there is nothing to enter.
    if (!Shows("ServerSelectUICtr")) tap("LoginUICtr/btnEnter");
    // The announcement opens by itself, as soon as it has been fetched.
    if (driver.StepUntil([] { return Shows("ActivityUICtr"); }, 1)) {
        // The panel is still growing when it first shows, and a tap on its button could come too
        // early.
        driver.Step(kPopupSeconds);
        tap("ActivityUICtr/btnClose");
    }
    fill("InputUserName", account);
    fill("InputPwd", DriverAccount::kPassword);
    tap("BtnLogin");

    // There are two ways forward: a new account is asked for a role, while for a known one the
    // server panel closes. Waiting for just one of them would hang on the other.
    if (!driver.StepUntil([] { return Shows("creatHero") || !Shows("ServerSelectUICtr"); }, kDefaultPatience)) {
        throw Error("the login does not get through");
    }
    if (Shows("creatHero")) {
        fill("InputName", DriverAccount::kRoleName);
        tap("BtnCreat");
    }
    WaitFor(driver, "MainMenuUICtr");
    // Lets the menu settle, so that the next command finds it usable.
    driver.Step(kPopupSeconds);
}

void Dream(Driver& driver, Arguments arguments) {
    StartRun(driver, MakeRunRequest(WholeNumber(arguments[0]), WholeNumberOr(arguments, 1, kStepReached)));
}

void Meet(Driver& driver, Arguments arguments) {
    // The word must be the name of a member of the enum, as there is no list of the kinds here.
    const auto kind = EnumFromName<eMapEventType>(arguments[0]);
    if (!kind) throw Error("{} is no member of eMapEventType", arguments[0]);
    // Without further words the NPC is 0 and the level 1.
    MeetEvent(driver, *kind, WholeNumberOr(arguments, 1, 0), WholeNumberOr(arguments, 2, 1));
}

void Decide(Driver& driver, Arguments arguments) {
    // Anything but the two words is refused here, so the comparison below cannot take a typing
    // error for a defeat.
    if (arguments[0] != "win" && arguments[0] != "lose") throw Error("a battle can be told to win or to lose");
    DecideBattle(driver, arguments[0] == "win");
}

void FightMachine(Driver& driver, Arguments arguments) {
    if (!arguments.empty() && arguments[0] != "beast") throw Error("a machine fights another one, or the beast");
    StartMachineFight(driver, /*againstBeast=*/!arguments.empty());
}

void Reach(Driver& driver, Arguments arguments) {
    ReachStep(driver, WholeNumber(arguments[0]), WholeNumber(arguments[1]));
}

void Arrive(Driver& driver, Arguments arguments) {
    ArriveAtStep(driver, WholeNumber(arguments[0]), WholeNumber(arguments[1]));
}

void Grow(Driver& driver, Arguments arguments) {
    driver.GetOutput() << GrowAccount(driver, WholeNumber(arguments[0])) << std::flush;
}

void ChooseTeam(Driver&, Arguments arguments) {
    const int number = WholeNumber(arguments[0]);
    // `cmp_greater` compares correctly even if the two types differ in sign, where a plain
    // comparison could convert a negative number.
    if (number < 1 || std::cmp_greater(number, server::Team::kCount))
        throw Error("the teams are 1 to {}", server::Team::kCount);
    // Players count teams from 1, the setting from 0, so "team 1" stores 0.
    KGameSetupSingleton::Instance().SetArmyIndex(number - 1);
}

void PlayRun(Driver& driver, Arguments arguments) {
    const RunPlayer::Report report =
        RunPlayer(driver).Play(WholeNumberOr(arguments, 0, 1), WholeNumberOr(arguments, 1, RunPlayer::kToTheEnd));
    driver.GetOutput() << report.Describe() << '\n' << std::flush;
}

void FollowTutorial(Driver& driver, Arguments arguments) {
    Pupil(driver).Play(WholeNumberOr(arguments, 0, Pupil::kToTheEnd));
}

void FrameRate(Driver&, Arguments arguments) { Time::SetTargetFrameRate(WholeNumber(arguments[0])); }

void Resize(Driver& driver, Arguments arguments) {
    // Borrows the parser of the program's own --size option, so both accept the same form and
    // report the same errors.
    const DriverOptions options = DriverOptions::Parse({"--size", arguments[0]});
    Screen::Get().Resize(options.width, options.height);
    // Gives the game a frame to lay itself out at the new size before the next command looks at
    // it.
    driver.StepFrame();
}

void Restart(Driver& driver, Arguments) { driver.Restart(); }

void ControlServer(Driver& driver, Arguments arguments) {
    server::TemporaryServer& server = driver.GetServer();
    if (arguments[0] == "stop") return server.Stop();
    if (arguments[0] == "start") return server.Start();
    // Starting and stopping concern the holder of the server; dropping connections is asked of the
    // server inside it, hence the arrow.
    if (arguments[0] == "drop") return server->DropConnections();
    throw Error("the server can stop, start, or drop its connections");
}

void Fight(Driver& driver, Arguments arguments) {
    // A lost battle is a normal result and is only printed. The seed is 1 if none is given, so
    // repeated runs make the same start.
    const bool won = ScreenPlayer(driver, WholeNumberOr(arguments, 0, 1)).Fight();
    driver.GetOutput() << (won ? "won" : "not won") << '\n';
}

void Open(Driver& driver, Arguments arguments) { driver.Open(arguments[0]); }

void LooseMonkey(Driver& driver, Arguments arguments) {
    // Takes the driver's seed, so the same seed gives the monkey the same choices to start from.
    Monkey monkey(driver, driver.GetSeed());
    monkey.Play(WholeNumber(arguments[0]));
    driver.GetOutput() << monkey.Report() << std::flush;
}

void Play(Driver&, Arguments) { Window("Selvarn").Run(); }

// One row of the command table. The same texts serve the help, the error about a wrong form and
// the count of arguments, so a change to `parameters` also changes what is accepted.
struct Command {
    std::string_view name;
    /// Also says how many it takes: one in brackets may be left out, and "..." stands for any more.
    std::string_view parameters;
    std::string_view purpose;
    // A plain function pointer, so all commands share this signature, and those that need no
    // driver or arguments leave them unnamed.
    void (*run)(Driver& driver, Arguments arguments);
};

// The help lists the commands in this order. A name may appear only once, because the search stops
// at the first match.
constexpr Command kCommands[] = {
    {"tap", "NAME", "Presses and releases", Tap},
    {"hold", "NAME [SECONDS]", "Presses for that long, or else until release", Hold},
    {"move", "DX DY [SECONDS]", "Slides the held finger; pixels, rightwards and upwards", Move},
    {"release", "", "Lifts the held finger", Release},
    {"drag", "NAME DX DY [SECONDS]", "Presses, slides and releases", Drag},
    {"wheel", "NAME NOTCHES", "Turns the wheel over it; negative scrolls down", Wheel},
    {"type", "NAME TEXT ...", "Taps an input field and types in place of its text", Type},
    {"back", "", "Presses the back key", Back},
    {"step", "SECONDS", "Lets time pass", Pass},
    {"frame-rate", "FRAMES", "That many a second, until a restart; fewer make a long play cheaper", FrameRate},
    {"wait", "NAME [SECONDS]", "Steps until it shows, is at rest and, if a control, is uncovered", Wait},
    {"wait-gone", "NAME [SECONDS]", "Steps until it no longer shows", WaitGone},
    {"expect", "TEXT ...", "Fails unless a text on the screen contains it", Expect},
    {"expect-not", "TEXT ...", "Fails if one does", ExpectNot},
    {"expect-shown", "NAME", "Fails unless it shows", ExpectShown},
    {"expect-hidden", "NAME", "Fails if it does", ExpectHidden},
    {"tree", "[NAME]", "Prints what shows, with rectangles and texts", Tree},
    {"shot", "FILE.png", "Takes a picture", Shot},
    {"picture", "PANEL [CAPTION]", "Waits for it, and adds a picture to the folder of --pictures", Picture},
    {"tour", "", "Goes from the title screen through every panel, with a picture of each", GoOnTour},
    {"login", "[ACCOUNT]", "Goes from the title screen to the main menu, and creates a role if need be", Login},
    {"dream", "DREAMLAND [STEP]", "Starts a run from the main menu, and goes on to its map", Dream},
    {"meet", "KIND [NPC] [LEVEL]", "Puts an event of that eMapEventType on a cell, and walks there", Meet},
    {"battle", "win|lose", "Ends the battle with that result", Decide},
    {"machine", "[beast]", "Enters robot mode if need be, and fights another machine or the wild beast", FightMachine},
    {"reach", "DREAMLAND STEP", "Gives the account that progress, from 0", Reach},
    {"arrive", "DREAMLAND STEP", "The same, with the steps that lead there and their rewards", Arrive},
    {"grow", "DAYS", "Gives the account what an active player who buys nothing has after so many days, and lists it",
     Grow},
    {"team", "NUMBER", "Has the lobby offer that team, from 1", ChooseTeam},
    {"run", "[DREAMLAND] [CELLS]", "Plays a whole run by taps, or that many cells of it, and says how it went",
     PlayRun},
    {"tutorial", "[STEP]", "Does what the tutorial shows, from the menu to its end, or until that step of the menu",
     FollowTutorial},
    {"resize", "WIDTHxHEIGHT", "Gives the window that size, in pixels", Resize},
    {"restart", "", "Ends the game and starts it again on the same device", Restart},
    {"server", "stop|start|drop", "Takes the server down, brings it back, or cuts its connections", ControlServer},
    {"fight", "[SEED]", "Plays the battle to its end by drags and taps, checking the numbers shown", Fight},
    {"open", "TEMPLATE", "Opens a panel, or shows any other template, of a loaded bundle", Open},
    {"monkey", "ACTIONS", "Plays at random from here, by the seed, and reports where it got to", LooseMonkey},
    {"play", "", "Hands the game over to you in a real window, until that is closed", Play},
};

// Derives the allowed counts from the written form. "NAME DX DY [SECONDS]" gives at least 3 and at
// most 4, while "NAME TEXT ..." gives at least 2 with no upper limit. Alternatives such as
// "win|lose" contain no space and count as one.
bool Takes(const Command& command, std::size_t count) {
    std::size_t least = 0;
    std::size_t most = 0;
    for (const std::string_view parameter : SplitViews(command.parameters, " ")) {
        // Returns at once, so the dots have to come last; a parameter after them would not be
        // counted.
        if (parameter == "...") return count >= least;
        // A command without parameters may yield an empty piece, which must not count as an
        // argument.
        if (parameter.empty()) continue;
        ++most;
        if (!parameter.starts_with('[')) ++least;
    }
    return count >= least && count <= most;
}

}  // namespace

// Needs at least one word, since it reads the first without a check. The count is tested before
// the call, which is what allows the functions to index their arguments freely.
void RunCommand(Driver& driver, std::span<const std::string> words) {
    const auto command = std::ranges::find(kCommands, words.front(), &Command::name);
    if (command == std::end(kCommands)) throw Error("there is no such command; --help lists them");
    if (!Takes(*command, words.size() - 1)) throw Error("the form is: {} {}", command->name, command->parameters);
    // Passes the arguments without the command's name, so `arguments[0]` is the first parameter.
    command->run(driver, words.subspan(1));
}

std::string DescribeCommands() {
    std::string help;
    for (const Command& command : kCommands) {
        // The form is padded to 28 characters so that the purposes line up. One of 28 or more
        // would run into its purpose without a gap.
        help += fmt::format("  {:28}{}\n", fmt::format("{} {}", command.name, command.parameters), command.purpose);
    }
    return help;
}

}  // namespace selvarn
