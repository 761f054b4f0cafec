#include "engine/text/TextLayout.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/text/FontFace.h"
#include "engine/text/LineBreaks.h"

namespace selvarn {
namespace {

/// A node that was given a text's preferred size fits it, whatever rounding has done to the number.
constexpr float kTolerance = 0.01f;
constexpr float kSpacesPerTab = 4;
constexpr int kMostHanging = 3;
/// On a line that gives one away.
constexpr int kLeastKept = 4;
/// Shrinking tries no more sizes than this.
constexpr float kMaxShrinkSteps = 64;

/// Control characters, and the marks that only steer joining, direction and form.
bool IsInvisible(char32_t code) {
    return code < ' ' || (code >= 0x7F && code < 0xA0) || (code >= 0x200B && code <= 0x200F) || code == 0xFEFF ||
           LineBreaks::IsFormMark(code);
}

TextLayout::Character Shape(const StyledCharacter& styled, const TextLayout::Style& style) {
    FontFace* face = style.faces.front();
    if (styled.code == '\t') return {styled, nullptr, 0, face->Find(' ').advance * kSpacesPerTab * styled.size};
    if (IsInvisible(styled.code)) return {styled};
    const auto found =
        std::ranges::find_if(style.faces, [&](FontFace* each) { return each->Find(styled.code).index != 0; });
    if (found != style.faces.end()) face = *found;
    const FontFace::Glyph glyph = face->Find(styled.code);
    return {styled, LineBreaks::IsSpace(styled.code) ? nullptr : face, glyph.index, glyph.advance * styled.size};
}

}  // namespace

bool TextLayout::Block::FitsInto(Vec2 room) const {
    // The air above the first line and below the last may stick out.
    const float air = (kLineHeight - 1) * (lines.front().size + lines.back().size) / 2;
    return size.x <= room.x + kTolerance && size.y - air <= room.y + kTolerance;
}

TextLayout::TextLayout(std::string_view text, const Style& style) : style(style) {
    const std::vector<StyledCharacter> parsed = ParseRichText(text, style.size, style.rich);
    characters.reserve(parsed.size());
    for (const StyledCharacter& character : parsed) characters.push_back(Shape(character, style));
}

float TextLayout::GetNaturalWidth() const {
    float widest = 0;
    float width = 0;
    for (const Character& character : characters) {
        width = character.code == '\n' ? 0 : width + character.advance;
        widest = std::max(widest, width);
    }
    return widest;
}

const TextLayout::Block& TextLayout::Wrapped(float width) {
    if (!style.wrap) width = 0;
    if (std::exchange(wrappedWidth, width) != width) wrapped = Break(width, 1);
    return wrapped;
}

const TextLayout::Block& TextLayout::Fitted(Vec2 room, float minSize) {
    if (minSize <= 0 || minSize >= style.size || Wrapped(room.x).FitsInto(room)) return Wrapped(room.x);
    if (std::exchange(fittedRoom, room) == room) return fitted;

    const float step = std::max(1.0f, style.size / kMaxShrinkSteps);
    float size = style.size;
    do {
        size = std::max(size - step, minSize);
        fitted = Break(room.x, size / style.size);
    } while (size > minSize && !fitted.FitsInto(room));
    return fitted;
}

TextLayout::Block TextLayout::Break(float width, float scale) {
    ++breakCount;
    const float room = style.wrap ? (width + kTolerance) / scale : std::numeric_limits<float>::infinity();
    const int count = static_cast<int>(characters.size());

    Block block{.scale = scale};
    float top = 0;
    for (int begin = 0; begin <= count;) {
        const int end = KeepCompany(begin, FindLineEnd(begin, room));
        const bool wraps = end < count && characters[end].code != '\n';
        Line line = MeasureLine(begin, end, wraps);
        line.width *= scale;
        line.size *= scale;
        line.top = top;
        block.lines.push_back(line);
        block.size = {std::max(block.size.x, line.width), top + line.size * kLineHeight};
        top += line.size * kLineHeight * style.lineSpacing;
        begin = wraps ? end : end + 1;
    }
    return block;
}

int TextLayout::FindLineEnd(int begin, float width) const {
    int end = begin;
    for (float used = 0; end < std::ssize(characters) && characters[end].code != '\n'; ++end) {
        used += characters[end].advance;
        if (used <= width || end == begin || LineBreaks::IsSpace(characters[end].code)) continue;

        for (int cut = end; cut > begin; --cut) {
            if (LineBreaks::IsAllowed(characters[cut - 1].code, characters[cut].code)) return cut;
        }
        return ForceLineEnd(begin, end);
    }
    return end;
}

/// One character alone would look lost on a last line, so the one before it comes along: most words have two. Not while
/// a player types, or it would jump there and back.
int TextLayout::KeepCompany(int begin, int end) const {
    int letters = 0;
    for (int i = end; i < std::ssize(characters) && characters[i].code != '\n' && letters < 2; ++i) {
        letters += LineBreaks::IsSpace(characters[i].code) || LineBreaks::IsClosing(characters[i].code) ? 0 : 1;
    }
    if (letters != 1 || !style.rich) return end;
    for (int cut = end - 1; cut >= begin + kLeastKept; --cut) {
        if (LineBreaks::IsAllowed(characters[cut - 1].code, characters[cut].code)) return cut;
    }
    return end;
}

/// Cuts a word that is longer than the line. Closing punctuation that cannot move down hangs beyond the line's end,
/// unless there is too much of it, as in a row of question marks.
int TextLayout::ForceLineEnd(int begin, int overflowing) const {
    const auto mayStartLine = [this](int index) {
        return !LineBreaks::IsClosing(characters[index].code) && !LineBreaks::IsSpace(characters[index].code);
    };
    for (int cut = overflowing; cut > begin; --cut) {
        if (mayStartLine(cut)) return cut;
    }
    int cut = overflowing;
    while (cut < std::ssize(characters) && !mayStartLine(cut)) ++cut;
    return cut - overflowing <= kMostHanging ? cut : overflowing;
}

TextLayout::Line TextLayout::MeasureLine(int begin, int end, bool wraps) const {
    if (begin == end) return {begin, end, 0, end < std::ssize(characters) ? characters[end].size : style.size, 0};

    Line line{begin, end, 0, 0, 0};
    float pen = 0;
    for (int i = begin; i < end; ++i) {
        pen += characters[i].advance;
        if (!wraps || !LineBreaks::IsSpace(characters[i].code)) line.width = pen;
        line.size = std::max(line.size, characters[i].size);
    }
    return line;
}

}  // namespace selvarn
