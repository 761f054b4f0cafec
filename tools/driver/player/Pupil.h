#pragma once

#include <limits>

namespace selvarn {

class Driver;

/// Does what the tutorial asks, with the driver's finger alone. Each step goes into the driver's album.
class Pupil {
public:
    static constexpr int kToTheEnd = std::numeric_limits<int>::max();

    explicit Pupil(Driver& driver) : driver(driver) {}

    /// Whether a step shows.
    static bool IsTaught();
    /// Takes one step. False when none shows.
    bool Obey();

    /// From the menu of a new account to the end of the main line, or until that step shows outside a run. Where the
    /// tutorial leaves the player alone, he plays as `RunPlayer` does. Throws when nothing leads on.
    void Play(int lastStep = kToTheEnd);

private:
    /// Takes care of a lost connection or a told story, which lie over the step. False when there is none.
    bool Answer();

    Driver& driver;
};

}  // namespace selvarn
