#pragma once

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/Math.h"

namespace selvarn {

class DistanceField;
class FontFace;

/// The pictures of the glyphs that have been drawn so far, as distance fields. Each exists in a small and, where it is
/// shown large, in a fine form, and serves every size and outline. When the atlas is full it starts again.
class GlyphAtlas {
public:
    /// How far the distances reach to either side of a glyph's edge, in ems.
    static constexpr float kSpread = 1.0f / 6;

    struct Picture {
        /// Null for a blank.
        const DistanceField* page = nullptr;
        /// Around the pen, in ems.
        Rect rect;
        Rect coordinates;
    };

    /// A page holds about a thousand small glyphs.
    explicit GlyphAtlas(std::size_t maxPages = 6);
    ~GlyphAtlas();

    /// For a glyph that is to be shown at about that size. Good until the next call.
    const Picture& Find(FontFace& face, unsigned glyphIndex, float pixelsPerEm);

    /// What its pages take of the memory.
    std::size_t CountBytes() const;

private:
    Picture Add(FontFace& face, unsigned glyphIndex, int pixelsPerEm);
    void MakeRoom(int width, int height);

    std::size_t maxPages;
    std::unordered_map<std::uint64_t, Picture> pictures;
    std::vector<std::unique_ptr<DistanceField>> pages;
    /// From before the last new start, which may have come in the middle of a frame that still draws from them.
    std::vector<std::unique_ptr<DistanceField>> formerPages;

    // The last page fills in rows from the top.
    int nextX = 0;
    int rowTop = 0;
    int rowHeight = 0;
};

}  // namespace selvarn
