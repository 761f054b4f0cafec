#pragma once

#include "engine/scene/Component.h"

namespace selvarn {

/// A component that `DrawOrder` heeds: a graphic, or something that changes how the graphics below it show.
class Visual : public Component {
public:
    enum class Role { Graphic, Canvas, Group, Mask };

    Role GetRole() const { return role; }
    Visual* AsVisual() final { return this; }

protected:
    explicit Visual(Role role) : role(role) {}

private:
    Role role;
};

}  // namespace selvarn
