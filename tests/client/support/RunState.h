#pragma once

// A run's state without a server, a floor or a screen, for any `ClientTest` that has loaded a player.

#include <vector>

#include "client/dreamland/party/DreamPlayerMng.h"

namespace selvarn {

/// A new team of those heroes, whom the account gains where it lacks them. `DreamMapMng` knows of no run.
DreamPlayerMng& BeginTeam(const std::vector<int>& heroIds = {1}, int dreamId = 1);
/// The same as a normal run, on its first floor.
DreamPlayerMng& BeginRun(const std::vector<int>& heroIds = {1}, int dreamId = 1);

}  // namespace selvarn
