#pragma once

#include <string>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Sprite;

/// The icons of a run's properties, as the floating messages and the battle texts show them.
class PropertyIcons {
public:
    PropertyIcons() = delete;

    /// From the bundle that the menu and the dreamland share, else from the dreamland's own.
    static Shared<Sprite> Load(const std::string& name);

    /// A gain with its plus sign: "+7", "0", "-3".
    static std::string SignedText(int change);
};

}  // namespace selvarn
