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
    constexpr std::string_view kTemplate = R"(<node><!-- 注释 -->
        <text> 两&#10;行 </text>
        <text><![CDATA[<b>粗</b>]]></text>
        <text text="不译" with="LocalizationText" key="确定+ 取消"/>
    </node>)";
    EXPECT_THAT(FindTextsInTemplate(kTemplate), ElementsAre("两\n行", "<b>粗</b>", "确定", " 取消"));
    EXPECT_THAT([] { FindTextsInTemplate("<node>\n<text></node>"); }, FailsWith("line 2"));
}

TEST(TraditionalConverterTest, AKeptRowWinsOverTermsAndTermsOverCharacters) {
    const TraditionalConverter converter({.TW = {{"信息", "信息"}}, .TWTerms = {{"信息", "資訊"}}});
    EXPECT_EQ(converter.Convert("信息"), "信息");
    EXPECT_EQ(converter.Convert("<color=#61AA34FF>N张</color>卡牌信息\r\n"),
              "<color=#61AA34FF>N張</color>卡牌資訊\r\n");
}

}  // namespace
}  // namespace selvarn
