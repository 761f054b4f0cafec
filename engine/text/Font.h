#pragma once

#include <string>

#include "engine/base/Asset.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class FontFace;

/// A TrueType or OpenType font. Characters that it lacks come from the default font.
class Font final : public Asset {
public:
    enum class Weight { Regular, Bold };

    /// From the bytes of a font file. Throws when they are none.
    Font(std::string name, std::string bytes);
    /// The font that is shipped beside the program, under another name. It needs no bundle and no window.
    Font(std::string name, Weight weight);

    FontFace& GetFace() const { return *face; }

private:
    Shared<FontFace> face;
};

}  // namespace selvarn
