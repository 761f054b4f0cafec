/*
 * Opens one font with FreeType and answers with glyph indexes, advances and coverage pictures.
 * Both public constructors run the private one first, which starts a library for this face alone,
 * then open the face and leave it to `Check` to throw. `Find` remembers its answers, while
 * `Rasterize` sets the pixel size and renders anew at each call.
 */
#include "engine/text/FontFace.h"

#include <algorithm>
#include <atomic>

#include <freetype/freetype.h>
#include <freetype/ftadvanc.h>

#include "engine/base/Error.h"

namespace selvarn {
namespace {

/// A glyph that is wider or higher than this many ems is a fault of its font, and stays blank.
constexpr long kMaxGlyphEms = 4;
/// FreeType's sizes are in 64ths of a pixel.
constexpr long kSubpixels = 64;

std::atomic<unsigned> lastSerial;

}  // namespace

FontFace::FontFace() : serial(++lastSerial) {
    if (FT_Init_FreeType(&library) != 0) throw Error("FreeType cannot start");
}

// Once the private constructor is done, the destructor runs even if `Check` throws, so the library
// is freed.
FontFace::FontFace(const std::filesystem::path& file) : FontFace() {
    Check(FT_New_Face(library, file.c_str(), 0, &face), file.string());
}

FontFace::FontFace(const std::string& name, std::string file) : FontFace() {
    // FreeType reads from this buffer as long as the face is open, so it is stored first and must
    // not change.
    bytes = std::move(file);
    Check(FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(bytes.data()), std::ssize(bytes), 0, &face),
          name);
}

FontFace::~FontFace() { FT_Done_FreeType(library); }

void FontFace::Check(int status, const std::string& name) const {
    // Comes first because `face` is still null when opening has failed.
    if (status != 0) throw Error("the font {} cannot be read (FreeType error {})", name, status);
    if (!FT_IS_SCALABLE(face) || face->units_per_EM == 0) throw Error("the font {} is not scalable", name);
}

FontFace::Glyph FontFace::Find(char32_t character) {
    const auto [entry, isNew] = glyphs.try_emplace(character);
    Glyph& glyph = entry->second;
    if (isNew) {
        glyph.index = FT_Get_Char_Index(face, character);
        FT_Fixed advance = 0;
        FT_Get_Advance(face, glyph.index, FT_LOAD_NO_SCALE, &advance);
        // From font units to ems: 1024 of 2048 units give 0.5.
        glyph.advance = static_cast<float>(advance) / face->units_per_EM;
    }
    return glyph;
}

FontFace::Coverage FontFace::Rasterize(unsigned glyphIndex, int pixelsPerEm, int margin) {
    if (FT_Set_Pixel_Sizes(face, 0, pixelsPerEm) != 0) return {};
    if (FT_Load_Glyph(face, glyphIndex, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return {};
    const FT_GlyphSlot slot = face->glyph;
    // Tested before rendering, so that no huge bitmap is made. At 48 pixels to the em the limit is
    // 4 * 48 * 64 = 12288, which is 192 pixels.
    if (std::max(slot->metrics.width, slot->metrics.height) > kMaxGlyphEms * pixelsPerEm * kSubpixels) return {};
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0) return {};

    const int width = static_cast<int>(slot->bitmap.width);
    const int height = static_cast<int>(slot->bitmap.rows);
    if (width == 0 || height == 0) return {};
    Coverage coverage{
        {}, width + 2 * margin, height + 2 * margin, slot->bitmap_left - margin, slot->bitmap_top + margin};
    coverage.bytes.resize(coverage.width * coverage.height);
    for (int y = 0; y < height; ++y) {
        // Source rows lie `pitch` bytes apart, which may be more than `width`. With a margin of 8,
        // a glyph 10 wide gets rows of 26 and starts at byte 8 * 26 + 8 = 216.
        std::copy_n(slot->bitmap.buffer + y * slot->bitmap.pitch, width,
                    &coverage.bytes[(y + margin) * coverage.width + margin]);
    }
    return coverage;
}

}  // namespace selvarn
