#pragma once

#include "engine/base/lifetime/Shared.h"
#include "engine/scene/Component.h"

namespace selvarn {

class Image;
class Material;

/// Sits beside an `Image`: keeps taps off its clear pixels, and can fade its colour.
///
/// Fields: `alpha`, `canNoColor`.
class KImage : public Component {
public:
    /// The image of this node, or none. The two fields take effect at the first call.
    Ref<Image> GetImage();
    /// From 1, full colour, to 0, grey. Nothing without `canNoColor`.
    void SetFadeLevel(float level);

    void DeclareFields(Fields& fields) override;

    /// Pixels with less alpha are not hit.
    float alpha = 0.5f;
    /// Whether the image gets a colour-fade material of its own.
    bool canNoColor = false;

private:
    Shared<Material> mat;
    Ref<Image> img;
};

}  // namespace selvarn
