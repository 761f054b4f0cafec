#pragma once

#include <array>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/text/RichText.h"

namespace selvarn {

class FontFace;

/// One text in one style: its glyphs, and its lines at the widths that were last asked for.
class TextLayout {
public:
    /// A line's height, and its baseline's depth below its top, in font sizes. Chinese characters lie in its middle.
    static constexpr float kLineHeight = 1.2f;
    static constexpr float kBaseline = 0.96f;

    struct Style {
        /// Each has characters that those before it lack. They outlive the layout.
        std::array<FontFace*, 3> faces;
        float size;
        float lineSpacing;
        bool rich;
        bool wrap;
    };

    struct Character : StyledCharacter {
        /// Null for what is not drawn.
        FontFace* face = nullptr;
        unsigned glyph = 0;
        float advance = 0;
    };

    struct Line {
        /// Its characters, without the break.
        int begin;
        int end;
        /// Without the blanks at which it was wrapped.
        float width;
        /// The largest font size on it.
        float size;
        /// Below the top of the block.
        float top;
    };

    /// At least one line. Its lengths have `scale` in them; those of the characters do not.
    struct Block {
        std::vector<Line> lines;
        Vec2 size;
        float scale = 1;

        bool FitsInto(Vec2 room) const;
    };

    TextLayout(std::string_view text, const Style& style);

    std::span<const Character> GetCharacters() const { return characters; }
    /// Of the longest line, when nothing is wrapped.
    float GetNaturalWidth() const;

    const Block& Wrapped(float width);
    /// At the largest font size that fits the room, going down in whole units as far as `minSize`.
    const Block& Fitted(Vec2 room, float minSize);

    /// How often it has been broken into lines.
    int GetBreakCount() const { return breakCount; }

private:
    Block Break(float width, float scale);
    int FindLineEnd(int begin, float width) const;
    int KeepCompany(int begin, int end) const;
    int ForceLineEnd(int begin, int overflowing) const;
    Line MeasureLine(int begin, int end, bool wraps) const;

    Style style;
    std::vector<Character> characters;
    int breakCount = 0;

    std::optional<float> wrappedWidth;
    Block wrapped;
    std::optional<Vec2> fittedRoom;
    Block fitted;
};

}  // namespace selvarn
