#pragma once

namespace selvarn {

/// Like the handlers of PointerEvent.h, for what only a mouse does.
class HoverHandler {
public:
    /// Whether the mouse, its button up, points where a press would go to this node. Fingers never hover.
    virtual void OnHover(bool hovered) = 0;

protected:
    ~HoverHandler() = default;
};

}  // namespace selvarn
