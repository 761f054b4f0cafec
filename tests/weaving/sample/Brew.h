#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/lifetime/Object.h"

namespace selvarn {

SELVARN_ENUM(Leaf, Green = 1, Black = 5);

inline constexpr int kCupsInPot = 6;

/// A plain record that can be copied.
struct Brew {
    Leaf leaf = Leaf::Green;
    std::string name;
    std::vector<int> minutes;
};

/// It claims that it can be copied, but a copy would not compile.
struct Tray {
    std::vector<std::unique_ptr<Brew>> brews;
};

struct Guest : Object {
    int cups = 0;
};

}  // namespace selvarn
