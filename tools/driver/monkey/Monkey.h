#pragma once

#include <cstdint>
#include <string>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "tools/driver/monkey/Dice.h"
#include "tools/driver/monkey/Patron.h"
#include "tools/driver/monkey/Reach.h"
#include "tools/driver/monkey/Trail.h"
#include "tools/driver/monkey/Watch.h"

namespace selvarn {

class Driver;

/// Plays the game at random from wherever it stands, with a player's means: fingers, the wheel, the keyboard and the
/// back key. Now and then it also leaves the window, loses the connection, or ends the game and starts it again.
class Monkey {
public:
    Monkey(Driver& driver, std::uint64_t seed);

    /// Throws on a logged error and on a screen without a way on, with the seed and the last actions.
    void Play(int actions);
    /// Where it has been.
    std::string Report() const;

private:
    void Act();
    /// Throws when nothing can be touched for a long time.
    std::vector<Touchable> AwaitTouchables();
    Touchable Choose(const std::vector<Touchable>& touchables);
    void Use(const Touchable& target);
    void Pause();

    void Tap(const Touchable& target);
    void TapTwice(const Touchable& target);
    void TapWithTwoFingers(const Touchable& target);
    void TapAnywhere(const Touchable&);
    void Hold(const Touchable& target);
    void DragAnywhere(const Touchable& target);
    void Drag(const Touchable& target, Vec2 way);
    void TurnWheel(const Touchable& target);
    void Type(const Touchable& target);
    void PressBack(const Touchable&);
    void LeaveWindow(const Touchable& target);
    void LoseConnection(const Touchable&);
    void Restart(const Touchable&);

    Vec2 PickPoint();
    void Note(const std::string& what);

    Driver& driver;
    Dice dice;
    Trail trail;
    Watch watch;
    Patron patron;

    int actionsDone = 0;
    /// How often each control has been chosen since the game last moved on, by its path.
    std::unordered_map<std::string, int> tries;
    std::unordered_set<std::string> everTried;
    /// The game time before which the back key would quit.
    float nextBackTime = 0;
};

}  // namespace selvarn
