#pragma once

#include <vector>

#include "engine/json/Json.h"

namespace selvarn::server {

class Request;
struct Run;

/// The progress in a dreamland that opens the next one.
constexpr int kProgressToOpenNext = 4;

/// What the client tells of a run's end.
struct RunReport {
    bool Win = false;
    std::vector<int> Heros;
    std::vector<int> Equipments;
    SELVARN_JSON(Win, Heros, Equipments);
};

/// Books a finished run into the account: its loot, the counters, and the progress or else the wear of its weapons.
/// The saved texts must still be there; a damaged one costs only the counters that are read from it.
void Settle(Request& request, const Run& run, const RunReport& report);

}  // namespace selvarn::server
