#pragma once

#include <string_view>

namespace selvarn {

/// Stands where the game calls a feature that does not exist yet. Logs a warning the first time for each `what`.
void NotBuiltYet(std::string_view what);

}  // namespace selvarn
