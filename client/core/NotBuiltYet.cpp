#include "client/core/NotBuiltYet.h"

#include <set>
#include <string>

#include "engine/base/Log.h"

namespace selvarn {

void NotBuiltYet(std::string_view what) {
    static std::set<std::string> reported;
    if (reported.emplace(what).second) Log::Warning("not built yet: {}", what);
}

}  // namespace selvarn
