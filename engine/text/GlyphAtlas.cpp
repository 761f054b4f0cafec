/*
 * Keeps glyphs as distance fields on shared pages. `Find` looks a glyph up by face, index and
 * form; if it is new, `Add` rasterizes it, lets `MakeRoom` choose the place, writes it there and
 * returns where it lies. The pages, the map of pictures and the position in the current row must
 * change together, since the pictures point into the pages.
 */
#include "engine/text/GlyphAtlas.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/render/pictures/DistanceField.h"
#include "engine/text/FontFace.h"

namespace selvarn {
namespace {

// In pixels to the em.
constexpr int kSmallForm = 48;
constexpr int kFineForm = 120;
// Up to here the small form is stretched, by at most 66 / 48, or about 1.4 times.
constexpr float kLargestOfSmallForm = 66;

}  // namespace

GlyphAtlas::GlyphAtlas(std::size_t maxPages) : maxPages(maxPages) {}

GlyphAtlas::~GlyphAtlas() = default;

const GlyphAtlas::Picture& GlyphAtlas::Find(FontFace& face, unsigned glyphIndex, float pixelsPerEm) {
    const bool fine = pixelsPerEm > kLargestOfSmallForm;
    // The lowest bit tells the forms apart: glyph 5 has 10 for the small and 11 for the fine one,
    // below the face's serial.
    const std::uint64_t key = std::uint64_t{face.GetSerial()} << 32 | glyphIndex << 1 | fine;
    if (const auto known = pictures.find(key); known != pictures.end()) return known->second;
    // `Add` may empty the map, so the entry is made only afterwards. Blanks are entered too, and
    // are not rasterized again.
    const Picture picture = Add(face, glyphIndex, fine ? kFineForm : kSmallForm);
    return pictures[key] = picture;
}

std::size_t GlyphAtlas::CountBytes() const {
    return (pages.size() + formerPages.size()) * DistanceField::kSide * DistanceField::kSide;
}

GlyphAtlas::Picture GlyphAtlas::Add(FontFace& face, unsigned glyphIndex, int pixelsPerEm) {
    const float em = static_cast<float>(pixelsPerEm);
    // The margin holds the whole reach of the distances: 48 / 6 = 8 pixels, or 20 in the fine
    // form.
    const int spread = static_cast<int>(std::lround(em * kSpread));
    const FontFace::Coverage coverage = face.Rasterize(glyphIndex, pixelsPerEm, spread);
    if (coverage.bytes.empty()) return {};

    MakeRoom(coverage.width, coverage.height);
    pages.back()->Write(nextX, rowTop, coverage.width,
                        DistanceField::FromCoverage(coverage.bytes, coverage.width, spread));
    const Vec2 place(std::exchange(nextX, nextX + coverage.width), rowTop);
    rowHeight = std::max(rowHeight, coverage.height);

    const Vec2 size(coverage.width, coverage.height);
    // The lower left corner, as y runs up here. Rows of a page run down, so the coordinates below
    // swap top and bottom.
    const Vec2 corner(coverage.left, coverage.top - coverage.height);
    const float side = DistanceField::kSide;
    return {pages.back().get(),
            {corner / em, (corner + size) / em},
            {(place + Vec2(0, size.y)) / side, (place + Vec2(size.x, 0)) / side}};
}

void GlyphAtlas::MakeRoom(int width, int height) {
    if (nextX + width > DistanceField::kSide) {
        nextX = 0;
        // The next row starts below the tallest glyph of this one.
        rowTop += std::exchange(rowHeight, 0);
    }
    if (!pages.empty() && rowTop + height <= DistanceField::kSide) return;

    if (pages.size() == maxPages) {
        // This frees the pages of the start before. The current ones live on for what was already
        // drawn from them, but the map must forget them, or `Find` would still hand them out.
        formerPages = std::exchange(pages, {});
        pictures.clear();
    }
    pages.push_back(std::make_unique<DistanceField>());
    nextX = rowTop = rowHeight = 0;
}

}  // namespace selvarn
