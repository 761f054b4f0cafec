#pragma once

#include "engine/base/Service.h"
#include "engine/text/Font.h"
#include "engine/text/GlyphAtlas.h"

namespace selvarn {

/// What all texts share: the shipped font and the glyph atlas.
class FontLibrary : public Service<FontLibrary> {
public:
    /// Opened at the first call, from the folder "fonts" beside the program. Throws when it is not there.
    const Shared<FontFace>& GetShippedFace(Font::Weight weight);

    GlyphAtlas& GetAtlas() { return atlas; }

private:
    Shared<FontFace> regular;
    Shared<FontFace> bold;
    GlyphAtlas atlas;
};

}  // namespace selvarn
