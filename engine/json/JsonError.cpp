/*
 * Builds the path of a failure from the inside out, as each enclosing reader puts its own key or
 * index in front.
 */
#include "engine/json/JsonError.h"

#include <utility>

namespace selvarn {

JsonError::JsonError(std::string path, std::string reason)
    : Error(path.empty() ? reason : path + ": " + reason), path(std::move(path)), reason(std::move(reason)) {}

JsonError JsonError::Inside(std::string_view key) const {
    // An index takes no dot: "Wicks" around "[2]" gives "Wicks[2]", and "7" around that gives
    // "7.Wicks[2]".
    const bool needsDot = !path.empty() && !path.starts_with('[');
    return JsonError(fmt::format("{}{}{}", key, needsDot ? "." : "", path), reason);
}

JsonError JsonError::Inside(std::size_t index) const { return Inside(fmt::format("[{}]", index)); }

}  // namespace selvarn
