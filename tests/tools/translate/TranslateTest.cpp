/*
 * Tests the two halves of translating: finding the texts in code and templates, and turning them
 * into another region's words by rows and characters. The finders return texts in their order of
 * appearance, and the rows are loaded from a file written for the test.
 */
#include "engine/platform/Files.h"
#include "tests/support/EngineTest.h"
#include "tools/translate/SourceTexts.h"
#include "tools/translate/TraditionalConverter.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

TEST(SourceTextsTest, LiteralsAreReadAsTheCompilerReadsThem) {
    constexpr std::string_view kCode = R"code(
        // "注释" doesn't count,
        /* nor does "这个". */
        Show('"', 1'000, "ascii", "http://例子");
        Show("两" // with a remark between
             "半\r\n", "引\"号\\");
        Show(R"x(原\n"样)x");
    )code";
    EXPECT_THAT(FindTextsInCode(kCode), ElementsAre("http://例子", "两半\r\n", "引\"号\\", "原\\n\"样"));
}

TEST(SourceTextsTest, TemplatesGiveTheirLabelsAndKeys) {
    // Blanks around a label are trimmed but the line break written as &#10; stays. A key is split
    // at its plus sign, and there the blank stays: " 取消".
    constexpr std::string_view kTemplate = R"(<node><!-- 注释 -->
        <text> 两&#10;行 </text>
        <text><![CDATA[<b>粗</b>]]></text>
        <text text="不译" with="LocalizationText" key="确定+ 取消"/>
    </node>)";
    EXPECT_THAT(FindTextsInTemplate(kTemplate), ElementsAre("两\n行", "<b>粗</b>", "确定", " 取消"));
    EXPECT_THAT([] { FindTextsInTemplate("<node>\n<text></node>"); }, FailsWith("line 2"));
}

TranslationRows LoadRows(const std::string& sections) {
    const TemporaryFolder folder;
    WriteFile(folder / "rows.xml", "<translations>\n" + sections + "</translations>");
    return TranslationRows::Load(folder / "rows.xml");
}

TEST(TranslationRowsTest, RowsKeepTheirBlanksAndLineBreaks) {
    // The break is written as character references because an XML parser turns a literal one in an
    // attribute into a blank.
    const TranslationRows rows = LoadRows("<region name='SG'><row from=' 甲 ' to='乙&#13;&#10;'/></region>");
    EXPECT_EQ(rows.SG, (TranslationRows::Rows{{" 甲 ", "乙\r\n"}}));
}

TEST(TranslationRowsTest, AMistakeIsNamedWithItsLine) {
    const std::pair<std::string, std::string> mistakes[] = {
        {"<terms>", "rows.xml:2: Start-end tags mismatch"},
        {"<row from='a' to='b'/>", "rows.xml:2: expected <region> or <terms>"},
        {"<region name='HK'/>", "rows.xml:2: a region's name is CN, SG or TW, not \"HK\""},
        {"<terms>\n<row from='a'/></terms>", "rows.xml:3: expected <row from"},
        {"<terms><row from='' to='b'/></terms>", "rows.xml:2: expected <row from"},
        {"<terms><row from='a' to=''/>\n<row from='a' to='c'/></terms>", "rows.xml:3: \"a\" already has a row"},
    };
    for (const auto& mistake : mistakes) EXPECT_THAT([&] { LoadRows(mistake.first); }, FailsWith(mistake.second));
}

TEST(TraditionalConverterTest, AKeptRowWinsOverTermsAndTermsOverCharacters) {
    // The row in TW covers the whole text "信息" and keeps it. Inside a longer text the term applies
    // instead and gives 資訊.
    const TraditionalConverter converter(
        {.TW = {{"信息", "信息"}}, .TWTerms = {{"信息", "資訊"}, {"岳沉舟", "岳沉舟"}}});
    EXPECT_EQ(converter.Convert("信息"), "信息");
    EXPECT_EQ(converter.Convert("<color=#61AA34FF>N张</color>卡牌信息\r\n"),
              "<color=#61AA34FF>N張</color>卡牌資訊\r\n");
    // The name's term maps it to itself, which shields its 岳, while the 岳 at the end is converted
    // to 嶽.
    EXPECT_EQ(converter.Convert("与岳沉舟问岳"), "與岳沉舟問嶽");
}

}  // namespace
}  // namespace selvarn
