#pragma once

#include <string>

#include "engine/base/Error.h"

namespace selvarn::packer {

/// A line of a content file; line 0 is the file as a whole.
struct Place {
    std::string file;
    int line = 0;

    std::string ToString() const { return line > 0 ? fmt::format("{}:{}", file, line) : file; }
};

/// A mistake in the content, worded as a compiler would: "file:line: reason".
class ContentError : public Error {
public:
    template <class... Args>
    ContentError(const Place& place, fmt::format_string<const Args&...> format, const Args&... args)
        : Error(place.ToString() + ": " + fmt::vformat(format, fmt::make_format_args(args...))) {}
};

/// Runs `work`, and blames `place` for an error that names no place of its own.
template <class F>
decltype(auto) At(const Place& place, F&& work) {
    try {
        return work();
    } catch (const ContentError&) {
        throw;
    } catch (const Error& error) {
        throw ContentError(place, "{}", error.what());
    }
}

}  // namespace selvarn::packer
