#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "tools/packer/source/ContentError.h"

namespace selvarn::packer {

/// Bytes that are costly to make. They are made only when the cache lacks them, and then on any thread.
struct Recipe {
    /// `method` names the way of making, with a number to raise whenever that changes; `source` is all that the
    /// result depends on.
    static std::string KeyOf(std::string_view method, std::string_view source);

    std::string key;
    /// Is blamed when `make` throws.
    Place place;
    /// It must own all that it uses.
    std::function<std::string()> make;
};

}  // namespace selvarn::packer
