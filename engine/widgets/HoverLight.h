#pragma once

#include "engine/input/HoverHandler.h"
#include "engine/scene/Component.h"

namespace selvarn {

/// Brightens the control on its node while the mouse points at it and can use it.
class HoverLight : public Component, public HoverHandler {
public:
    void OnHover(bool hovered) override;

protected:
    void OnDisable() override;
};

}  // namespace selvarn
