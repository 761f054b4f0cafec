/*
 * Gives a font asset its face: a new one made from the file's bytes, or the shared one from
 * `FontLibrary`.
 */
#include "engine/text/Font.h"

#include "engine/text/FontFace.h"
#include "engine/text/FontLibrary.h"

namespace selvarn {

// The base is built first and takes `name`, so the face must ask `GetName()`.
Font::Font(std::string name, std::string bytes)
    : Asset(std::move(name)), face(MakeShared<FontFace>(GetName(), std::move(bytes))) {}

Font::Font(std::string name, Weight weight) : Asset(std::move(name)), face(FontLibrary::Get().GetShippedFace(weight)) {}

}  // namespace selvarn
