#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "engine/base/Error.h"

namespace selvarn {

/// A value that does not fit where it stands. The message reads "Lanterns.7.Wicks[2]: expected a number, found null".
class JsonError : public Error {
public:
    explicit JsonError(const std::string& reason) : JsonError("", reason) {}

    /// The same failure, seen from the object or the list that holds the value.
    JsonError Inside(std::string_view key) const;
    JsonError Inside(std::size_t index) const;

private:
    JsonError(std::string path, std::string reason);

    std::string path;
    std::string reason;
};

}  // namespace selvarn
