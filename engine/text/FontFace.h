#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <unordered_map>
#include <vector>

struct FT_FaceRec_;
struct FT_LibraryRec_;

namespace selvarn {

/// The glyphs of one font file. Lengths are in ems: fractions of the font size.
class FontFace {
public:
    struct Glyph {
        /// 0 for a character that the font lacks.
        unsigned index = 0;
        float advance = 0;
    };

    /// How much of each pixel a glyph covers, the top row first. Empty for a blank.
    struct Coverage {
        std::vector<std::uint8_t> bytes;
        int width = 0;
        int height = 0;
        /// From the pen to the upper left corner, in pixels, y up.
        int left = 0;
        int top = 0;
    };

    /// Both throw when it is no scalable font. The file is mapped, not read.
    explicit FontFace(const std::filesystem::path& file);
    FontFace(const std::string& name, std::string bytes);
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;
    ~FontFace();

    /// No other face of this process ever has the same.
    unsigned GetSerial() const { return serial; }

    Glyph Find(char32_t character);
    /// With `margin` blank pixels all round.
    Coverage Rasterize(unsigned glyphIndex, int pixelsPerEm, int margin);

private:
    FontFace();
    void Check(int status, const std::string& name) const;

    unsigned serial;
    std::string bytes;
    FT_LibraryRec_* library = nullptr;  // Owns `face`.
    FT_FaceRec_* face = nullptr;
    std::unordered_map<char32_t, Glyph> glyphs;
};

}  // namespace selvarn
