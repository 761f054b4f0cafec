#pragma once

#include <map>
#include <string>

namespace selvarn {

class Driver;

/// Follows where the monkey gets to, and tells a screen without a way on from one that it is only slow to leave.
class Watch {
public:
    explicit Watch(Driver& driver) : driver(driver) {}

    /// Takes note of the game before an action. Throws when it has been stuck for too many of them:
    /// - one panel has stayed on top, and no battle has moved on beneath it; or
    /// - popups may come and go, but the scene is the same, no battle moves on and the server is asked nothing.
    void Look();
    /// A part of `Look`; also for the panels that show only under a held finger.
    void CountPanels();

    /// The top panel, or the scene while there is none.
    const std::string& GetPlace() const { return place; }
    /// Whether the last action has ended a standstill of the second kind.
    bool HasJustMovedOn() const { return withoutProgress == 0; }
    /// Whether either kind has lasted for a while.
    bool IsLingering() const;

    /// The runs and battles that were played, and the panels that showed and those that never did.
    std::string Report() const;

private:
    bool CountRequests();

    Driver& driver;
    std::string place;
    /// The scene, and the round and the side of a battle.
    std::string stage;
    bool wasBattling = false;
    int inPlace = 0;
    int withoutProgress = 0;

    int battles = 0;
    std::map<std::string, int> actionsByPanel;
    std::map<std::string, int, std::less<>> requests;
};

}  // namespace selvarn
