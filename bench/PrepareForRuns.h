#pragma once

namespace selvarn {

/// Loads the Dream scene's bundles, the tables, the sounds and a player whose tutorial is over.
void PrepareForRuns();

}  // namespace selvarn
