/*
 * Opens the shipped font files on demand and keeps each face, so that later calls and all texts
 * share it.
 */
#include "engine/text/FontLibrary.h"

#include "engine/platform/Platform.h"
#include "engine/text/FontFace.h"

namespace selvarn {
namespace {

const Shared<FontFace>& Open(Shared<FontFace>& face, const char* file) {
    // When opening throws, `face` stays empty and the next call tries again.
    if (!face) face = MakeShared<FontFace>(Platform::GetProgramFolder() / "fonts" / file);
    return face;
}

}  // namespace

const Shared<FontFace>& FontLibrary::GetShippedFace(Font::Weight weight) {
    return weight == Font::Weight::Bold ? Open(bold, "Bold.ttf") : Open(regular, "Regular.ttf");
}

const Shared<FontFace>& FontLibrary::GetSymbols() { return Open(symbols, "Symbols.ttf"); }

}  // namespace selvarn
