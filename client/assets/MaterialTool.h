#pragma once

#include "engine/base/Enum.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Material;

/// `Mat_NoColor` greys an image, `MaskMar` is the darkness over the dreamland map, and `Burn` dissolves a card.
SELVARN_ENUM(eCustomMaterial, None, Mat_NoColor, MaskMar, SkelMaterial, SkelNoColor, Addtive, Frosted, Burn);

/// The built-in materials that the whole game shares.
class MaterialTool {
public:
    MaterialTool() = delete;

    /// The same object every time. `None` gives none, which is how an image draws plainly.
    static Shared<Material> GetMaterial(eCustomMaterial type);
};

}  // namespace selvarn
