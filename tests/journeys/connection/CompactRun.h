#pragma once

#include <functional>
#include <optional>
#include <sstream>
#include <string>
#include <vector>

#include "client/dreamland/floor/MapItemPos.h"
#include "client/tables/DreamEnums.h"
#include "engine/json/JsonTree.h"
#include "tests/journeys/connection/FaultyProxy.h"
#include "tools/driver/Driver.h"

namespace selvarn {

/// The stretches of a `CompactRun` that can be played by themselves.
SELVARN_ENUM(eChapter, Whole, Cells, Floors, Defeats);

/// A logged-in game behind a faulty proxy, and a short way through every kind of message that dreamland runs send:
/// one run that is won on its second floor, one that is lost, and one that is given up from the menu.
///
/// A stage begins by a shortcut. From there it is played by taps, so whatever covers the screen for good fails it.
class CompactRun {
public:
    struct Stage {
        std::string name;
        /// Also for another attempt, from wherever a fault has left the game.
        std::function<void()> begin;
        /// As the player sees it.
        std::function<bool()> isDone;
    };

    CompactRun();

    /// In the order in which they must be played.
    std::vector<Stage> GetStages(eChapter chapter);
    Stage Enter(std::string name);
    /// `prepare` gives the team what the event asks for.
    Stage Visit(std::string name, eMapEventType kind, std::function<void(MapItemPos)> prepare = {});
    Stage Leave(std::string name);
    /// Begins it until it is done, as a player would. Throws when that does not help.
    void Play(const Stage& stage);

    /// Reconnects, and answers every screen, until the game waits on the map, in the menu or after a lost run.
    /// Throws when it never gets there.
    void ComeToRest();
    /// The way back to the map, if a restart has left the run waiting in the menu.
    void Resume();
    void RestartGame();
    void RestartServer();
    /// Plays the lines of a journey.
    void Run(const std::string& script);

    /// The server's record of the player, with the saved texts as trees.
    Json GetStoredAccount();
    /// Where the running game differs from that record; empty when they agree.
    std::string CompareGameWithServer();

    FaultyProxy proxy;
    std::ostringstream output;
    Driver driver;
    /// Runs whenever the game offers to reconnect, before the offer is taken.
    std::function<void()> onBreak;
    /// Runs before each move, with the name of the panel on top.
    std::function<void(const std::string&)> onLook;

private:
    /// False when there was nothing to do or to wait for.
    bool Move();

    bool winsBattles = true;
    /// Of the stage in play, once it has chosen one.
    std::optional<MapItemPos> cell;
};

/// False for the messages of the time, which is polled in the background.
bool IsOfStage(const std::string& messageName);

/// The path of the first value that differs, with both sides; empty when the trees are equal.
std::string FindDifference(const Json& one, const Json& other, const std::string& path = "");

}  // namespace selvarn
