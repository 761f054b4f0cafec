#pragma once

#include "client/tables/DreamEnums.h"

namespace selvarn::server {

struct Run;
struct SavedCell;

/// How many cells of that kind the client places on a floor at most.
int GetMostOnFloor(eMapEventType kind);

/// Counts a finished cell, once, as what it was then. False when it counts for nothing, because a floor can't hold it.
bool CountCell(Run& run, const SavedCell& cell);

}  // namespace selvarn::server
