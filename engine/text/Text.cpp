/*
 * Lays out a node's text when needed, draws it and converts between points and caret positions.
 * Setters that affect the layout go through `Change`, which drops it; `GetLayout` builds it again
 * at the next question, and `GetBlock` breaks it into lines for the node's present size.
 * `GetLineCorner` places those lines in the rectangle, for the carets as well as for drawing, so
 * both agree. `Draw` paints the outline first and the characters over it.
 */
#include "engine/text/Text.h"

#include <algorithm>

#include "engine/base/Utf8.h"
#include "engine/render/DrawList.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/text/FontLibrary.h"
#include "engine/text/Outline.h"

namespace selvarn {
namespace {

/// The share of the glyphs' spread that an outline may take; the rest is for its smooth edge.
constexpr float kMaxOutlineShare = 0.75f;
/// Thin strokes would drown in their outline, so outlined characters grow by this much all round, in canvas units.
constexpr float kOutlinedGrowth = 0.3f;

/// 0 for the first member of either alignment, a half for the middle, 1 for the last.
template <class Align>
float ShareOfSlack(Align align) {
    // Relies on the order of the members: `Right` and `Bottom` are number 2 and give 2 / 2 = 1.
    return static_cast<float>(ToInt(align)) / 2;
}

}  // namespace

SELVARN_COMPONENT(Text);

Text::Text() { SetHitTarget(false); }

// For whatever the layout depends on. Alignment does without it, because `GetLineCorner` reads it
// afresh each time. References to blocks or characters of the old layout are dead afterwards.
template <class T>
void Text::Change(T& field, T value) {
    if (field == value) return;
    field = std::move(value);
    // Must precede the reset, which loses the layout's own count: 3 former ones and 2 of its own
    // become 5.
    formerLayoutCount = GetLayoutCount();
    layout.reset();
    MarkLayoutDirty(*GetNode());
}

void Text::SetText(std::string value) { Change(text, std::move(value)); }

void Text::SetFont(Shared<Font> value) { Change(font, std::move(value)); }

void Text::SetBold(bool value) { Change(bold, value); }

void Text::SetFontSize(float size) { Change(fontSize, size); }

void Text::SetMinFontSize(float size) { Change(minFontSize, size); }

void Text::SetWrap(bool value) { Change(wrap, value); }

void Text::SetRich(bool value) { Change(rich, value); }

void Text::SetLineSpacing(float factor) { Change(lineSpacing, factor); }

float Text::GetPreferredWidth() { return GetLayout().GetNaturalWidth(); }

// Not `GetBlock`, which would shrink the text to the node's present height. The width does count,
// so it has to be set before this is asked.
float Text::GetPreferredHeight() { return GetLayout().Wrapped(GetNode()->GetSize().x).size.y; }

// Built from the laid out characters, so its characters have the same indexes as the carets, and
// every line break is a single "\n".
std::string Text::GetPlainText() {
    std::string plain;
    for (const auto& character : GetLayout().GetCharacters()) Utf8::Append(plain, character.code);
    return plain;
}

int Text::GetLineCount() { return static_cast<int>(GetBlock().lines.size()); }

bool Text::Fits() { return GetBlock().FitsInto(GetNode()->GetSize()); }

int Text::GetLayoutCount() const { return formerLayoutCount + (layout ? layout->GetBreakCount() : 0); }

Rect Text::GetCaretRect(int index) {
    const TextLayout::Block& block = GetBlock();
    // The last line that begins at or before the index. With lines from 0, 5 and 9, index 5 finds
    // the one from 9 and steps back to the one from 5. The first line begins at 0 and the index is
    // raised to at least 0, so there is always one to step back to.
    const auto& line =
        *std::prev(std::ranges::upper_bound(block.lines, std::max(index, 0), {}, &TextLayout::Line::begin));
    Vec2 top = GetLineCorner(block, line);
    for (int i = line.begin; i < std::min(index, line.end); ++i)
        top.x += layout->GetCharacters()[i].advance * block.scale;
    // As y runs up, the lower end comes first.
    return {top - Vec2(0, line.size * TextLayout::kLineHeight), top};
}

int Text::GetCaretIndexAt(Vec2 point) {
    const TextLayout::Block& block = GetBlock();
    // A point above the text gets the first line, one below it the last.
    auto line = block.lines.begin();
    while (line + 1 != block.lines.end() && point.y < GetLineCorner(block, line[1]).y) ++line;

    float pen = GetLineCorner(block, *line).x;
    for (int i = line->begin; i < line->end; ++i) {
        const float advance = layout->GetCharacters()[i].advance * block.scale;
        // The middle of a character decides: with an advance of 10 from pen 0, x = 4 gives the
        // caret before it and x = 6 the one after it.
        if (point.x < pen + advance / 2) return i;
        pen += advance;
    }
    return line->end;
}

void Text::Draw(DrawList& list) {
    // Returns before a layout is made or a font is opened.
    if (text.empty()) return;
    list.SetTint(kWhite);
    const bool outlined = outline && outline->IsActiveAndEnabled();
    if (outlined) DrawGlyphs(list, outline->GetWidth(), outline->GetColor());
    DrawGlyphs(list, outlined ? kOutlinedGrowth : 0, std::nullopt);
}

// Draws each glyph as a shape cut from its distance field, and thickens it by moving the cut
// outwards. `edgeColor` replaces the colours of the characters, but their alpha still counts,
// squared: 0.5 leaves a quarter.
void Text::DrawGlyphs(DrawList& list, float growth, const std::optional<Color>& edgeColor) {
    GlyphAtlas& atlas = FontLibrary::Get().GetAtlas();
    const TextLayout::Block& block = GetBlock();
    for (const TextLayout::Line& line : block.lines) {
        Vec2 pen = GetLineCorner(block, line) - Vec2(0, line.size * TextLayout::kBaseline);
        // Glyphs may reach out of the box above the baseline, as the tail of a "g" does, so half a
        // font size is added on each side before a line is skipped.
        if (!list.IsVisible({pen - line.size / 2, pen + Vec2(line.width, line.size) + line.size / 2})) continue;

        for (const auto& character : layout->GetCharacters().subspan(line.begin, line.end - line.begin)) {
            // The pen moves on before anything is skipped, so that blanks and invisible characters
            // keep their room.
            const Vec2 origin = std::exchange(pen, pen + Vec2(character.advance * block.scale, 0));
            const float size = character.size * block.scale;
            DrawList::FieldStyle style{character.color.value_or(GetColor()), 0.5f, 2 * GlyphAtlas::kSpread * size};
            // Blanks and control characters have no face. The size must be above 0 for the
            // division by `range` below.
            if (!character.face || style.color.a <= 0 || size <= 0) continue;
            // At size 24 the range is 2 / 6 * 24 = 8 units, so a growth of 1.5 lowers the edge
            // from 0.5 by 0.1875 to 0.3125. The cap of 0.375 stops it at 3 units, an eighth of the
            // size.
            style.edge -= std::min(growth / style.range, kMaxOutlineShare / 2);
            // The outline also lies under the character, and would darken a fading one unless it faded faster.
            if (edgeColor) style.color = *edgeColor * kWhite.WithAlpha(style.color.a * style.color.a);
            // The atlas chooses the form by size on the screen, hence the pixel scale. The
            // reference is used up before the next `Find`, which may empty the atlas.
            const auto& picture = atlas.Find(*character.face, character.glyph, size * list.GetPixelScale());
            if (!picture.page) continue;
            const Rect rect{origin + picture.rect.min * size, origin + picture.rect.max * size};
            list.AddFieldShape(*picture.page, rect, picture.coordinates, style);
        }
    }
}

void Text::DeclareFields(Fields& fields) {
    Graphic::DeclareFields(fields);
    fields.Add("text", text);
    fields.Add("font", font);
    fields.Add("bold", bold);
    fields.Add("fontSize", fontSize);
    fields.Add("minFontSize", minFontSize);
    fields.Add("align", align);
    fields.Add("valign", verticalAlign);
    fields.Add("wrap", wrap);
    fields.Add("rich", rich);
    fields.Add("lineSpacing", lineSpacing);
    // Only `Awake` uses these two; from then on the `Outline` component has the say.
    fields.Add("outline", outlineColor);
    fields.Add("outlineWidth", outlineWidth);
}

void Text::Awake() {
    outline = GetNode()->GetComponent<Outline>();
    // An `Outline` that is already on the node wins over the fields, and a colour without alpha,
    // the default, asks for none.
    if (outline || outlineColor.a <= 0) return;
    outline = GetNode()->AddComponent<Outline>();
    outline->SetColor(outlineColor);
    outline->SetWidth(outlineWidth);
}

TextLayout& Text::GetLayout() {
    if (!layout) {
        FontLibrary& fonts = FontLibrary::Get();
        FontFace* shipped = fonts.GetShippedFace(bold ? Font::Weight::Bold : Font::Weight::Regular).Get();
        FontFace* own = font ? &font->GetFace() : shipped;
        // The order is the order of search: a character comes from the first face that has it. The
        // layout holds bare pointers, kept valid by `font` and the library, so a change of font
        // must drop the layout.
        layout.emplace(text,
                       TextLayout::Style{{own, shipped, fonts.GetSymbols().Get()}, fontSize, lineSpacing, rich, wrap});
    }
    return *layout;
}

// Passes the present size each time, so a resize needs no `Change`; the layout breaks its lines
// again only when the size asks for it.
const TextLayout::Block& Text::GetBlock() { return GetLayout().Fitted(GetNode()->GetSize(), minFontSize); }

Vec2 Text::GetLineCorner(const TextLayout::Block& block, const TextLayout::Line& line) const {
    const Rect rect = GetNode()->GetRect();
    // Each line has its own slack in width, but the block as a whole in height. It is negative for
    // what overflows: a centred line of 120 in a width of 100 starts 10 to the left of the
    // rectangle.
    const Vec2 slack = rect.Size() - Vec2(line.width, block.size.y);
    return {rect.min.x + slack.x * ShareOfSlack(align), rect.max.y - slack.y * ShareOfSlack(verticalAlign) - line.top};
}

}  // namespace selvarn
