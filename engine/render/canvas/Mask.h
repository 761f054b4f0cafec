#pragma once

#include "engine/base/Math.h"
#include "engine/render/Visual.h"

namespace selvarn {

/// Lets the graphics below its node show, and be hit, only inside the node's rectangle. With an `Image` beside it,
/// they show only where that has a picture, with its soft edges. Masks nest; of several that are shaped or turned,
/// the outer ones clip the drawing by their upright bounds. A mask costs no draw call.
///
/// Fields: `showGraphic`.
class Mask : public Visual {
public:
    Mask() : Visual(Role::Mask) {}

    /// Whether the graphic on the mask's own node is drawn too, as it is by default. It can be hit either way.
    bool ShowsGraphic() const { return showGraphic; }
    void SetShowGraphic(bool show) { showGraphic = show; }

    /// How far inside each edge the graphics fade out, in the node's units. A mask that is turned has hard edges.
    const Rect& GetFade() const { return fade; }
    void SetFade(Vec2 leftBottom, Vec2 rightTop) { fade = {leftBottom, rightTop}; }

    /// Whether it takes the shape of the image beside it.
    virtual bool IsShaped() const { return true; }

    void DeclareFields(Fields& fields) override;

private:
    bool showGraphic = true;
    Rect fade;
};

/// Clips to the node's rectangle, whatever image is on it.
class RectMask : public Mask {
public:
    bool IsShaped() const override { return false; }
};

}  // namespace selvarn
