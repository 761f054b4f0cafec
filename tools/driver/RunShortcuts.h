#pragma once

// Short ways into a dreamland run, for scripts and tests. Each throws when the game does not get there.

#include <string>

#include "client/tables/DreamEnums.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Driver;
class IDreamData;
class MapItemData;

/// Stands for the step that the account has reached.
inline constexpr int kStepReached = -1;

/// The request for an ordinary run of the first team.
Shared<IDreamData> MakeRunRequest(int dreamId, int step = kStepReached);

/// Lets the account "player" reach that step, on the server and in the game, unless it has come that far.
void ReachStep(Driver& driver, int dreamId, int step);

/// Makes the account "player" one that has come to that step by the shortest way: it has won the steps that lead there,
/// and has their rewards. For the main menu.
void ArriveAtStep(Driver& driver, int dreamId, int step);

/// Makes the account "player" one that a `server::ActivePlayer` has after that many days, and describes those. For the
/// main menu.
std::string GrowAccount(Driver& driver, int days);

/// Enters the run without the lobby, unlocking its step if need be, and then does `PassGreeting`.
void StartRun(Driver& driver, const Shared<IDreamData>& request);

/// Accepts the greeting of a run that is starting and reads its opening lines, until the map is ready.
void PassGreeting(Driver& driver);

/// Puts an open event of that kind on the floor: the altar and the boss in their places, any other on the closed cell
/// that is nearest to the start. `npcId` 0 picks one of the dreamland's enemies.
Shared<MapItemData> PlaceEvent(eMapEventType kind, int npcId = 0, int level = 1);

/// Places it and walks there for free, until its screen has opened or its battle has begun.
Shared<MapItemData> MeetEvent(Driver& driver, eMapEventType kind, int npcId = 0, int level = 1);

/// Waits for the player's round, and then kills one side.
void DecideBattle(Driver& driver, bool win);

}  // namespace selvarn
