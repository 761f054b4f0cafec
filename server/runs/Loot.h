#pragma once

namespace selvarn::server {

class Request;
struct Run;
struct SavedCell;

/// Draws what a used-up cell leaves, adds it to the run and has the client show it. Nothing for a cell that has been
/// looted. The account gets it only when the run ends.
void DropLoot(Request& request, Run& run, const SavedCell& cell);

}  // namespace selvarn::server
