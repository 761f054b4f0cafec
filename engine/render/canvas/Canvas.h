#pragma once

#include "engine/render/Visual.h"

namespace selvarn {

/// Shows the graphics on and below its node, as a layer: a higher order is drawn over a lower one and is hit first,
/// wherever the two are in the tree. Equal orders follow the tree. A canvas escapes the masks above it, but not the
/// groups. A root canvas has a `CanvasScaler` beside it, which makes it fill the screen.
///
/// Fields: `order`, `reveal`.
class Canvas : public Visual {
public:
    Canvas() : Visual(Role::Canvas) {}

    int GetSortingOrder() const { return order; }
    void SetSortingOrder(int value) { order = value; }

    /// The graphics of a revealing canvas are neither seen nor hit: by their alpha they cut holes into every graphic
    /// with the shading `Darkness`.
    bool IsRevealing() const { return revealing; }
    void SetRevealing(bool value) { revealing = value; }

    void DeclareFields(Fields& fields) override;

private:
    int order = 0;
    bool revealing = false;
};

}  // namespace selvarn
