#pragma once

#include <optional>
#include <string>

#include "engine/base/Enum.h"
#include "engine/render/Graphic.h"
#include "engine/scene/LayoutElement.h"
#include "engine/text/TextLayout.h"

namespace selvarn {

class Font;
class Outline;

SELVARN_ENUM(TextAlign, Left, Center, Right);
SELVARN_ENUM(VerticalAlign, Top, Middle, Bottom);

/// Characters in its node's rectangle, by default centred, wrapped, 24 units high and no hit target. Lines that do
/// not fit overflow. It understands nested `<color=#RRGGBB>`, `<color=#RRGGBBAA>` and `<size=N>`; a tag's colour
/// replaces the text's own, alpha included. It is laid out when somebody asks, and only after a change.
///
/// Fields: `text`, `font`, `bold`, `fontSize`, `minFontSize`, `align`, `valign`, `wrap`, `rich`, `lineSpacing`, and
/// those of `Graphic`. `outline` (a colour) and `outlineWidth` give the node an `Outline`.
class Text : public Graphic, public LayoutElement {
public:
    Text();

    const std::string& GetText() const { return text; }
    void SetText(std::string value);

    /// Empty for the default font.
    const Shared<Font>& GetFont() const { return font; }
    void SetFont(Shared<Font> value);
    /// Takes the bold cut of the default font.
    void SetBold(bool value);

    /// The height of a Chinese character's square, in canvas units.
    float GetFontSize() const { return fontSize; }
    void SetFontSize(float size);
    /// Above 0, a text that does not fit the rectangle shrinks until it does, but not below this size.
    void SetMinFontSize(float size);

    TextAlign GetAlign() const { return align; }
    void SetAlign(TextAlign value) { align = value; }
    VerticalAlign GetVerticalAlign() const { return verticalAlign; }
    void SetVerticalAlign(VerticalAlign value) { verticalAlign = value; }

    bool IsWrapping() const { return wrap; }
    void SetWrap(bool value);
    /// False shows tags as they are written.
    void SetRich(bool value);

    /// A factor on the distance between lines, which is 1.2 font sizes.
    float GetLineSpacing() const { return lineSpacing; }
    void SetLineSpacing(float factor);

    /// Of its longest line, were nothing wrapped or shrunk.
    float GetPreferredWidth() override;
    /// Wrapped at the node's width, and not shrunk. An empty text has one line.
    float GetPreferredHeight() override;

    /// What the reader sees: the text without its tags.
    std::string GetPlainText();
    int GetLineCount();
    /// Whether it lies within the rectangle, after any shrinking.
    bool Fits();

    /// The caret in front of the character at `index` (tags not counted), in the node's own space: as high as the
    /// line, without width. An index past the end means the end.
    Rect GetCaretRect(int index);
    /// The caret position nearest to a point of the node's own space.
    int GetCaretIndexAt(Vec2 point);

    /// How often it has been laid out.
    int GetLayoutCount() const;

    void Draw(DrawList& list) override;
    void DeclareFields(Fields& fields) override;

protected:
    void Awake() override;

private:
    friend class Outline;

    template <class T>
    void Change(T& field, T value);
    TextLayout& GetLayout();
    const TextLayout::Block& GetBlock();
    /// The upper left corner of a line, in the node's own space.
    Vec2 GetLineCorner(const TextLayout::Block& block, const TextLayout::Line& line) const;
    /// Thicker by `growth` all round; in their own colours unless it is their outline that is drawn.
    void DrawGlyphs(DrawList& list, float growth, const std::optional<Color>& edgeColor);

    std::string text;
    Shared<Font> font;
    bool bold = false;
    float fontSize = 24;
    float minFontSize = 0;
    TextAlign align = TextAlign::Center;
    VerticalAlign verticalAlign = VerticalAlign::Middle;
    bool wrap = true;
    bool rich = true;
    float lineSpacing = 1;
    Color outlineColor = kClear;
    float outlineWidth = 1.5f;

    Ref<Outline> outline;
    std::optional<TextLayout> layout;  // Nothing after a change.
    int formerLayoutCount = 0;
};

}  // namespace selvarn
