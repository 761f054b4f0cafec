/*
 * Tests text layout and drawing: line breaking, preferred sizes, rich text tags, shrinking to fit,
 * caret positions, fonts and the atlas that holds the glyphs. Most tests set a string on one text
 * component in an 80 by 60 box centred on the origin, then ask for measurements, which must be
 * right without a frame in between. Line breaks are read back indirectly, from the caret's
 * position before each character. Where the picture matters, the scene is recorded into a draw
 * list and its vertices are compared.
 */
#include "engine/base/Strings.h"
#include "engine/base/Utf8.h"
#include "engine/render/DrawList.h"
#include "engine/render/pictures/DistanceField.h"
#include "engine/text/Font.h"
#include "engine/text/FontFace.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/Text.h"
#include "tests/support/CanvasTest.h"

namespace selvarn {
namespace {

/// At size 20 a Chinese character is 20 wide and a line 24 high.
class TextTest : public CanvasTest {
protected:
    TextTest() { text->SetFontSize(20); }

    /// The plain text with a bar in front of each line but the first.
    std::string MarkLines() const {
        std::string marked;
        int index = 0;
        for (const char32_t character : Utf8::Decode(text->GetPlainText())) {
            // The y axis points up, so a caret lower than the one before it starts a new line.
            // Indexes count code points, and those out of range are clamped: at index 0 both
            // carets are the same and no bar is added. A line feed belongs to the line that it
            // ends, so the bar comes after it.
            if (text->GetCaretRect(index).max.y < text->GetCaretRect(index - 1).max.y) marked += '|';
            Utf8::Append(marked, character);
            ++index;
        }
        return marked;
    }

    Ref<Text> text = Add<Text>(canvas, {}, {80, 60});
};

TEST_F(TextTest, WrapsBetweenWordsAndCharactersButNeverBeforeClosingPunctuation) {
    // Each string is both input and expectation: the bars are removed before it is set and must
    // come back. With 20 per character, a width of 80 holds four. In the second case the comma
    // would start the next line, so the character before it moves down as well.
    const std::pair<float, std::string> cases[] = {
        {80, "一二三四|五"},   {80, "一二三|四，五"},  {80, "一二|三。」）"},  {80, "一二三|（四）"},
        {80, "一二三|1234点"}, {80, "ink and |paper"}, {80, "一二三四   |五"}, {20, "一|二！”|三"},
        {0, "一|二"},          {80, "一二三四\n|五"},  {50, "1234|5"},         {60, "？？？|？？？？"},
        {60, "一二|❤️！"},
    };
    for (const auto& [width, marked] : cases) {
        text->GetNode()->SetWidth(width);
        text->SetText(ReplaceAll(marked, "|", ""));
        EXPECT_EQ(MarkLines(), marked);
    }
}

TEST_F(TextTest, ALastCharacterIsNotLeftAloneUnlessItIsBeingTyped) {
    text->GetNode()->SetWidth(120);
    // Six characters fit on a line. Seven would leave the last one alone, closing marks not
    // counted, so the sixth goes down with it; eight leave two and need no change. The rule holds
    // for each paragraph by itself.
    for (const std::string marked : {"一二三四五|六七。”", "一二三四五|六七\n一二三四五六|七八"}) {
        text->SetText(ReplaceAll(marked, "|", ""));
        // MarkLines also sets a bar after a line feed. It is removed here because the expected
        // strings mark only the wrapped lines.
        EXPECT_EQ(ReplaceAll(MarkLines(), "\n|", "\n"), marked);
    }
    text->SetRich(false);
    text->SetText("一二三四五六七");
    EXPECT_EQ(MarkLines(), "一二三四五六|七");
}

TEST_F(TextTest, PreferredSizesAreRightAtOnce) {
    // The width is that of the longest line without wrapping, the height that of the text wrapped
    // at 80. Thus five characters are 100 wide and two lines, 48, high. In the fourth case the
    // widths add up to 20 + 40 + 10 + 40 + 20 = 130, and the wrap leaves a character of size 40 on
    // both lines, each 48 high.
    const std::tuple<std::string, float, float> cases[] = {
        {"", 0, 24},
        {"一二三四五", 100, 48},
        {"一\r\n二三\r", 40, 72},
        {"一<size=40>二<size=10>三</size>四</size>五", 130, 96},
        {"一<size=10>\r\n\r\n</size>二", 20, 24 + 12 + 24},
        {"<color=#FF000000>一二</color>體", 60, 24},
    };
    for (const auto& [content, width, height] : cases) {
        text->SetText(content);
        EXPECT_THAT(Vec2(text->GetPreferredWidth(), text->GetPreferredHeight()), IsNear(width, height)) << content;
    }

    text->SetText("一二三四五");
    text->SetLineSpacing(0.5f);
    // The spacing scales the distance between lines, not the height of the last one: 24 * 0.5 +
    // 24.
    EXPECT_FLOAT_EQ(text->GetPreferredHeight(), 12 + 24);
    // A text given exactly its preferred width must not wrap through rounding.
    text->GetNode()->SetWidth(text->GetPreferredWidth());
    EXPECT_EQ(text->GetLineCount(), 1);
    text->SetWrap(false);
    text->GetNode()->SetWidth(10);
    EXPECT_EQ(text->GetLineCount(), 1);
}

TEST_F(TextTest, TagsNestAndThoseThatAreMalformedStayText) {
    const auto parsed = ParseRichText("<color=#ff0000>a<color=#00FF0080>b</color>c</color>d<size=9>e", 20, true);
    ASSERT_EQ(parsed.size(), 5);
    // The inner tag hides the outer colour until it closes, and its last two digits are the alpha:
    // hexadecimal 80 is 128 of 255. An unclosed tag, like the size at the end, applies to what
    // follows it.
    EXPECT_EQ(parsed[1].color, (Color{0, 1, 0, 128 / 255.0f}));
    EXPECT_EQ(parsed[2].color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(parsed[3].color, std::nullopt);
    EXPECT_EQ(parsed[4].size, 9);

    for (const char* content : {"<color=#12>a</color>", "a</size>", "1<2>0", "<size=-1><size=nan><size=1e9><size=>",
                                "<color=#FF0000FF", "<<>"}) {
        text->SetText(content);
        EXPECT_EQ(text->GetPlainText(), content);
    }
    // One byte that can never start a character and one that lacks its continuation each become a
    // replacement character; the control character after them is kept.
    text->SetText("<size=0>\xFF\xE4\x01</size>");
    EXPECT_EQ(text->GetPlainText(), "\uFFFD\uFFFD\x01");
    EXPECT_TRUE(DrawList().RecordScene().vertices.empty());
    text->SetText("<size=9>");
    text->SetRich(false);
    EXPECT_EQ(text->GetPlainText(), "<size=9>");
}

TEST_F(TextTest, ShrinksToTheLargestSizeThatFits) {
    text->SetText("一二三四五六七八九十一二三四五");
    EXPECT_FALSE(text->Fits());
    text->SetMinFontSize(18);
    EXPECT_FALSE(text->Fits());
    // When even the smallest allowed size is too large, that size is used and the text overflows.
    EXPECT_NEAR(text->GetCaretRect(0).Size().y, 18 * 1.2f, 1e-3f);

    // Three lines of five.
    text->SetMinFontSize(8);
    EXPECT_TRUE(text->Fits());
    // At 16, five characters fill the width of 80 and three lines take 57.6 of the 60. At 17 only
    // four fit, which makes four lines of 20.4. The preferred height ignores the shrinking and
    // stays at four lines of size 20.
    EXPECT_NEAR(text->GetCaretRect(0).Size().y, 16 * 1.2f, 1e-3f);
    EXPECT_FLOAT_EQ(text->GetPreferredHeight(), 4 * 24);
}

TEST_F(TextTest, TheCaretFollowsTheAlignment) {
    text->SetText("一二\n三");
    // Centred, the two lines of 24 reach from 24 down to -24, and the caret between the two
    // characters of the first line is at x = 0.
    EXPECT_THAT(text->GetCaretRect(1).max, IsNear(0, 24));
    text->SetAlign(TextAlign::Right);
    text->SetVerticalAlign(VerticalAlign::Bottom);
    EXPECT_THAT(text->GetCaretRect(99).min, IsNear(40, -30));
    text->SetAlign(TextAlign::Left);
    text->SetVerticalAlign(VerticalAlign::Top);
    EXPECT_THAT(text->GetCaretRect(3).max, IsNear(-40, 6));

    // The first character spans -40 to -20, so its middle at -30 decides between index 0 and 1.
    // Points above or below the text count for the first or last line.
    EXPECT_EQ(text->GetCaretIndexAt({-31, 99}), 0);
    EXPECT_EQ(text->GetCaretIndexAt({-29, 10}), 1);
    EXPECT_EQ(text->GetCaretIndexAt({99, 10}), 2);
    EXPECT_EQ(text->GetCaretIndexAt({99, -99}), 4);
}

TEST_F(TextTest, AnUnchangedTextIsNotLaidOutAgain) {
    text->SetText("一二三四五六七八九十一二三四五");
    text->SetMinFontSize(8);
    DrawList list;
    // Lays the text out once, so that the count taken next is a settled baseline.
    list.RecordScene();
    const int count = text->GetLayoutCount();

    text->SetText(text->GetText());
    text->SetAlpha(0.5f);
    text->GetNode()->SetLocalScale(2);
    text->GetPreferredHeight();
    list.RecordScene();
    EXPECT_EQ(text->GetLayoutCount(), count);

    text->GetNode()->SetWidth(90);
    list.RecordScene();
    EXPECT_GT(text->GetLayoutCount(), count);
}

TEST_F(TextTest, FontsCanBeSwitchedAndABrokenOneIsNamed) {
    EXPECT_THAT([] { Font("brush", "not a font"); }, FailsWith("the font brush cannot be read"));

    text->SetText("一");
    DrawList list;
    const Vec2 regular = list.RecordScene().vertices.at(0).coordinates;
    text->SetFont(MakeShared<Font>("numbers", Font::Weight::Bold));
    EXPECT_NE(list.RecordScene().vertices.at(0).coordinates, regular);
}

TEST_F(TextTest, EachEmojiHasAPictureOfItsOwnWhateverItsSkinTone) {
    const auto draw = [this](const char* content) {
        text->SetText(content);
        DrawList list;
        return list.RecordScene().vertices;
    };
    EXPECT_NE(draw("😀").at(0).coordinates, draw("👍").at(0).coordinates);
    // The skin tone is a second code point, but must not add a glyph of its own.
    EXPECT_EQ(draw("👍🏽").size(), draw("👍").size());
}

TEST_F(TextTest, AFullAtlasStartsAgainAndKeepsThePageThatTheFrameStillUses) {
    const Font font("font", Font::Weight::Regular);
    GlyphAtlas atlas(1);
    const auto find = [&](char32_t code) { return atlas.Find(font.GetFace(), font.GetFace().Find(code).index, 200); };

    const Ref<const DistanceField> firstPage = find(U'鼎').page;
    char32_t code = U'鐵';
    // The bound of 300 characters ends the loop if the atlas never starts a new page.
    while (firstPage == find(code).page && code < U'鐵' + 300) {
        EXPECT_LE(find(code).coordinates.min.y, 1);
        ++code;
    }
    // The atlas has moved on, yet the page held from before must still exist. The first character
    // is now found on the same new page as the latest one.
    EXPECT_TRUE(firstPage);
    EXPECT_NE(find(U'鼎').page, firstPage.Get());
    EXPECT_EQ(find(U'鼎').page, find(code).page);
}

TEST(DistanceFieldTest, DistancesGrowEvenlyFromTheEdge) {
    const std::uint8_t coverage[] = {0, 0, 0, 0, 0, 128, 255, 255, 255, 255, 255};
    // Half coverage marks the edge and gives 128. With a spread of 4 the value changes by about 32
    // per step, reaching 0 or 255 four steps away and staying there.
    EXPECT_THAT(DistanceField::FromCoverage(coverage, std::size(coverage), 4),
                testing::ElementsAre(0, 0, 32, 64, 96, 128, 159, 191, 223, 255, 255));
}

}  // namespace
}  // namespace selvarn
