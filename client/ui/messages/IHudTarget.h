#pragma once

#include "engine/base/Math.h"

namespace selvarn {

/// A component that chooses where the texts over its node begin. Without one that is the top of the node.
class IHudTarget {
public:
    virtual ~IHudTarget() = default;

    /// In the space of the node.
    virtual Vec2 GetSkillPos() const = 0;
};

}  // namespace selvarn
