#pragma once

#include "engine/base/Service.h"
#include "engine/text/Font.h"
#include "engine/text/GlyphAtlas.h"

namespace selvarn {

/// What all texts share: the shipped fonts and the glyph atlas.
class FontLibrary : public Service<FontLibrary> {
public:
    // Each is opened at the first call, from the folder "fonts" beside the program. They throw when it is not there.

    const Shared<FontFace>& GetShippedFace(Font::Weight weight);
    /// The symbols and emoji that other fonts lack, as outlines.
    const Shared<FontFace>& GetSymbols();

    GlyphAtlas& GetAtlas() { return atlas; }

private:
    Shared<FontFace> regular;
    Shared<FontFace> bold;
    Shared<FontFace> symbols;
    GlyphAtlas atlas;
};

}  // namespace selvarn
