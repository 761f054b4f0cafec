/*
 * Remembers the reported texts in the application's state, so a repeated call stays silent.
 */
#include "client/core/NotBuiltYet.h"

#include <set>
#include <string>

#include "client/core/AppState.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

struct Reported {
    std::set<std::string> features;
};

}  // namespace

void NotBuiltYet(std::string_view what) {
    // `second` is true only when the text was not in the set.
    if (AppState<Reported>::Get().features.emplace(what).second) Log::Warning("not built yet: {}", what);
}

}  // namespace selvarn
