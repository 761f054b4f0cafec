#include "engine/text/FontLibrary.h"

#include "engine/platform/Platform.h"
#include "engine/text/FontFace.h"

namespace selvarn {

const Shared<FontFace>& FontLibrary::GetShippedFace(Font::Weight weight) {
    const bool isBold = weight == Font::Weight::Bold;
    Shared<FontFace>& face = isBold ? bold : regular;
    const char* file = isBold ? "fonts/Bold.ttf" : "fonts/Regular.ttf";
    if (!face) face = MakeShared<FontFace>(Platform::GetProgramFolder() / file);
    return face;
}

}  // namespace selvarn
