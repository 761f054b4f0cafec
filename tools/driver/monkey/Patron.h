#pragma once

#include <string>

namespace selvarn {

class Dice;
class Driver;

/// Makes up for the monkey's lack of skill and patience, so that it sees the late game too. It gives stamina, open
/// dreamlands, other heroes, and in some runs a strong team. It also stages what the sample game never does by itself:
/// a rolling notice, a stele on the floor, and goods that are met for the first time.
class Patron {
public:
    Patron(Driver& driver, Dice& dice) : driver(driver), dice(dice) {}

    /// Before each action. Returns what it did, if anything.
    std::string Provide();
    /// Opens dreamlands, fills the purse and the bag, and forms new teams in the stored record, which the client reads
    /// at its next login. False, and no change, before a login and during the tutorial.
    bool Promote();

private:
    std::string RefillStamina();
    std::string SendNotice();
    std::string RaiseStele();
    std::string HelpTeam();

    Driver& driver;
    Dice& dice;
    bool hasPromoted = false;
    bool helpsThisRun = false;
};

}  // namespace selvarn
