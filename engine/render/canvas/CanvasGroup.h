#pragma once

#include "engine/render/Visual.h"

namespace selvarn {

/// Fades the graphics on and below its node together, and can let the pointer pass through them all.
///
/// Fields: `alpha`, `blocksHits`.
class CanvasGroup : public Visual {
public:
    CanvasGroup() : Visual(Role::Group) {}

    float GetAlpha() const { return alpha; }
    void SetAlpha(float value) { alpha = value; }

    /// True, the default, leaves the graphics to be hit, even at alpha 0; with false none of them is.
    bool BlocksHits() const { return blocksHits; }
    void SetBlocksHits(bool value) { blocksHits = value; }

    void DeclareFields(Fields& fields) override;

private:
    float alpha = 1;
    bool blocksHits = true;
};

}  // namespace selvarn
