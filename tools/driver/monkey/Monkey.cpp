/*
 * Drives the game one random action at a time. In each, the patron may first give something, then
 * Act waits until something can be touched, lets the watch look, chooses a target and a habit by
 * weight, performs the habit and pauses. Habits write to the trail before they send their input,
 * so an error thrown out of Play already lists the action that led to it. The patron and the
 * habits draw from the same dice, so one throw more or less changes the rest of the run for a
 * given seed.
 */
#include "tools/driver/monkey/Monkey.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "engine/scene/Time.h"
#include "engine/widgets/InputField.h"
#include "server/TemporaryServer.h"
#include "tools/driver/Driver.h"
#include "tools/driver/monkey/Tastes.h"

namespace selvarn {
namespace {

// Pressed straight through Input, beside the finger that the driver keeps.
constexpr int kSecondFinger = 1;
/// In simulated seconds.
constexpr float kLongestUntouchable = 60;
constexpr float kLookEvery = 0.2f;
constexpr float kBackKeyGap = 2;
/// How much more it likes a control that it has never tried.
constexpr float kCuriosity = 4;

/// How often a card of the hand is played rather than only touched, and how far up it goes, as a part of the screen.
constexpr float kPlayChance = 0.9f;
constexpr float kPlayHeight = 0.45f;

}  // namespace

// The patron keeps a reference to this monkey's dice, so the dice must be declared before it and
// the monkey must stay where it was built.
Monkey::Monkey(Driver& driver, std::uint64_t seed)
    : driver(driver),
      dice(seed),
      trail(fmt::format("The last actions of the monkey with seed {}:", seed)),
      watch(driver),
      patron(driver, dice) {}

void Monkey::Play(int actions) {
    try {
        for (int i = 0; i < actions; ++i) Act();
    } catch (const std::exception& failure) {
        // Whatever was thrown leaves as an Error that has the old message first and the trail
        // below it, so callers cannot tell the original types apart.
        throw Error("{}\n{}", failure.what(), trail.Describe());
    }
}

std::string Monkey::Report() const { return fmt::format("actions: {}\n{}", actionsDone, watch.Report()); }

void Monkey::Act() {
    struct Habit {
        float weight;
        void (Monkey::*act)(const Touchable&);
        /// It would get the monkey out of a screen without a way on.
        bool escapes = false;
    };
    // The weights are relative. They add up to 1001.7, so Use takes about 85 of 100 actions, and
    // Restart about one in 835.
    static constexpr Habit kHabits[] = {
        {850, &Monkey::Use},
        {25, &Monkey::TapTwice},
        {25, &Monkey::TapWithTwoFingers},
        {25, &Monkey::TapAnywhere},
        {20, &Monkey::Hold},
        {35, &Monkey::DragAnywhere},
        {8, &Monkey::TurnWheel},
        {8, &Monkey::PressBack},
        {3, &Monkey::LeaveWindow},
        {1.5f, &Monkey::LoseConnection, true},
        {1.2f, &Monkey::Restart, true},
    };

    // The gift comes before the search because it may restart the game, and nodes found earlier
    // would then be stale. Its line in the trail still bears the number of the action before.
    if (const std::string gift = patron.Provide(); !gift.empty()) Note("is given " + gift);
    const std::vector<Touchable> touchables = AwaitTouchables();
    watch.Look();
    // Cleared before Choose, so that boredom starts afresh in the new place. What has ever been
    // tried stays known.
    if (watch.HasJustMovedOn()) tries.clear();
    ++actionsDone;

    std::vector<float> weights;
    // A habit that escapes gets zero rather than being left out, because the drawn position must
    // still index kHabits.
    for (const Habit& habit : kHabits) weights.push_back(habit.escapes && watch.IsLingering() ? 0 : habit.weight);
    // Drawn for each habit, even one that ignores it, so a control's count can rise without a
    // touch.
    const Touchable target = Choose(touchables);
    (this->*kHabits[dice.Weigh(weights)].act)(target);
    Pause();
}

std::vector<Touchable> Monkey::AwaitTouchables() {
    // Counts the simulated time it asks for, not real time: about 300 looks, 0.2 seconds apart,
    // before it gives up.
    for (float waited = 0; waited < kLongestUntouchable; waited += kLookEvery) {
        if (auto touchables = FindTouchables(); !touchables.empty()) return touchables;
        driver.Step(kLookEvery);
    }
    throw Error("no way on: nothing could be touched for {} seconds", kLongestUntouchable);
}

// Weighs each control by appeal and novelty against crowd and boredom. A lone control of appeal 2
// weighs 2 * 4 / (1 * 1) = 8 at first, and 2 * 1 / (1 * 2) = 1 once it has been chosen. The list
// must not be empty, as Weigh needs a position to return.
Touchable Monkey::Choose(const std::vector<Touchable>& touchables) {
    std::vector<std::string> paths;
    for (const Touchable& touchable : touchables) paths.push_back(touchable.node->GetPath());
    std::vector<float> weights;
    for (std::size_t i = 0; i < paths.size(); ++i) {
        const std::string& path = paths[i];
        const float curiosity = everTried.contains(path) ? 1 : kCuriosity;
        // The many like items of a list must not drown the button that leaves it.
        const float crowd = std::sqrt(static_cast<float>(std::ranges::count(paths, path)));
        // Nodes with the same path share one count, so choosing one item of a list makes all its
        // like items duller.
        const auto boredom = static_cast<float>(1 + tries[path]);
        weights.push_back(Tastes::Appeal(touchables[i].node, path) * curiosity / (crowd * boredom));
    }
    const std::size_t chosen = dice.Weigh(weights);
    ++tries[paths[chosen]];
    everTried.insert(paths[chosen]);
    return touchables[chosen];
}

void Monkey::Use(const Touchable& target) {
    if (target.node->FindComponent<InputField>()) return Type(target);
    if (Tastes::IsHandCard(*target.node) && dice.Chance(kPlayChance)) {
        // Straight up from the card: on a screen 1000 high the finger slides by 450.
        return Drag(target, {0, Screen::Size().y * kPlayHeight});
    }
    if (Tastes::IsForHolding(*target.node) && dice.Chance(0.3f)) return Hold(target);
    Tap(target);
}

void Monkey::Pause() {
    // Mostly it goes on at once or in the middle of what it has set off; sometimes it lets everything come to rest.
    constexpr float kLongest[] = {0, 0.3f, 1, 4};
    constexpr float kWeights[] = {35, 45, 18, 2};
    // The first entry, 35 of 100, takes no step at all. The others are upper limits: a 4 may still
    // give a pause of half a second.
    if (const float longest = kLongest[dice.Weigh(kWeights)]; longest > 0) driver.Step(dice.Between(0, longest));
}

void Monkey::Tap(const Touchable& target) {
    Note("taps " + target.node->GetPath());
    driver.GetFinger().TapAt(target.point);
}

void Monkey::TapTwice(const Touchable& target) {
    Tap(target);
    Note("taps there again");
    driver.GetFinger().TapAt(target.point);
}

void Monkey::TapWithTwoFingers(const Touchable& target) {
    // Looks again and may choose the same control, in which case both fingers press one point.
    const Touchable other = Choose(FindTouchables());
    Note(fmt::format("taps {} and {} at once", target.node->GetPath(), other.node->GetPath()));
    Input::Get().Press(kSecondFinger, other.point);
    driver.GetFinger().PressAt(target.point);
    const bool together = dice.Chance(0.5f);
    // The second finger lifts before the first in half the cases and after it in the others, so
    // the game meets both orders.
    if (together) Input::Get().Release(kSecondFinger, other.point);
    driver.GetFinger().Release();
    if (!together) Input::Get().Release(kSecondFinger, other.point);
    driver.StepFrame();
}

void Monkey::TapAnywhere(const Touchable&) {
    const Vec2 point = PickPoint();
    Note(fmt::format("taps at {:.0f},{:.0f}", point.x, point.y));
    driver.GetFinger().TapAt(point);
}

void Monkey::Hold(const Touchable& target) {
    Note("holds " + target.node->GetPath());
    driver.GetFinger().PressAt(target.point);
    driver.Step(dice.Between(0.2f, 1.5f));
    // Counted before the release, while a panel that shows only during the hold is still up.
    watch.CountPanels();
    driver.GetFinger().Release();
}

// The difference makes the drag end at the random point: from 100,200 to 400,150 it goes by
// 300,-50.
void Monkey::DragAnywhere(const Touchable& target) { Drag(target, PickPoint() - target.point); }

void Monkey::Drag(const Touchable& target, Vec2 way) {
    Note(fmt::format("drags {} by {:.0f},{:.0f}", target.node->GetPath(), way.x, way.y));
    driver.GetFinger().PressAt(target.point);
    driver.GetFinger().Slide(way, dice.Between(0.03f, 0.2f));
    driver.GetFinger().Release();
}

void Monkey::TurnWheel(const Touchable& target) {
    Note("turns the wheel over " + target.node->GetPath());
    // The pointer has to be over the target before the wheel turns.
    Input::Get().Move(Input::kMouse, target.point);
    Input::Get().TurnWheel({0, dice.Between(-10, 10)});
    driver.StepFrame();
}

void Monkey::Type(const Touchable& target) {
    constexpr Key kKeys[] = {Key::Enter, Key::Tab,  Key::Backspace, Key::Delete, Key::Left,
                             Key::Home,  Key::Copy, Key::Cut,       Key::Paste};
    const std::string text = Tastes::PickText(target.node->GetName(), dice);
    Tap(target);
    Note(fmt::format("types \"{}\"", text));
    // Selects what the field holds, so that the text replaces it instead of being added.
    Input::Get().PressKey(Key::SelectAll);
    Input::Get().TypeText(text);
    if (dice.Chance(0.1f)) Input::Get().PressKey(dice.Pick(kKeys));
    driver.StepFrame();
}

void Monkey::PressBack(const Touchable&) {
    while (Time::Now() < nextBackTime) driver.StepFrame();
    Note("presses back");
    Input::Get().PressKey(Key::Back);
    driver.StepFrame();
    // Counted from after the frame that handled the key. If that ends at 10 s, the next press
    // waits, frame by frame, until 12 s.
    nextBackTime = Time::Now() + kBackKeyGap;
}

// The finger goes down for one frame and is then cancelled, not released, so the game has to drop
// a press that is under way. The pause and the return get a frame each, so that both are seen.
void Monkey::LeaveWindow(const Touchable& target) {
    Note("leaves the window while holding " + target.node->GetPath());
    Input::Get().Press(kSecondFinger, target.point);
    driver.StepFrame();
    Input::Get().CancelTouches();
    Scene::Get().NotifyPause(true);
    driver.StepFrame();
    Scene::Get().NotifyPause(false);
    driver.StepFrame();
}

void Monkey::LoseConnection(const Touchable&) {
    Note("loses the connection");
    driver.GetServer()->DropConnections();
    driver.StepFrame();
}

void Monkey::Restart(const Touchable&) {
    Note("starts the game again");
    // Must come before the restart, since the client reads the changed record at its next login.
    // The restart goes ahead even if nothing was promoted.
    patron.Promote();
    driver.Restart();
}

Vec2 Monkey::PickPoint() { return {dice.Between(0, Screen::Size().x), dice.Between(0, Screen::Size().y)}; }

void Monkey::Note(const std::string& what) {
    std::string line = fmt::format("{:7} {:9.2f} s  {}: {}", actionsDone, Time::UnscaledNow(), watch.GetPlace(), what);
    // Logged first, because the trail then takes the string over.
    Log::Info(line);
    trail.Add(std::move(line));
}

}  // namespace selvarn
