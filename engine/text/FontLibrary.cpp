#include "engine/text/FontLibrary.h"

#include <filesystem>

#include <SDL.h>

#include "engine/text/FontFace.h"

namespace selvarn {
namespace {

std::filesystem::path GetFontFolder() {
    const std::unique_ptr<char, decltype(&SDL_free)> programFolder(SDL_GetBasePath(), &SDL_free);
    return std::filesystem::path(programFolder ? programFolder.get() : ".") / "fonts";
}

}  // namespace

const Shared<FontFace>& FontLibrary::GetShippedFace(Font::Weight weight) {
    const bool isBold = weight == Font::Weight::Bold;
    Shared<FontFace>& face = isBold ? bold : regular;
    if (!face) face = MakeShared<FontFace>(GetFontFolder() / (isBold ? "Bold.ttf" : "Regular.ttf"));
    return face;
}

}  // namespace selvarn
