/*
 * Checks translation at three depths: single strings through the text lookup, a card name through
 * the loaded tables, and labels of an instantiated template. The tests choose a region in the
 * shared application settings first and expect whatever is looked up, loaded or instantiated
 * afterwards to follow it.
 */
#include "client/i18n/I18n.h"
#include "client/i18n/LocalizationText.h"
#include "client/tables/cards/TplCard.h"
#include "engine/bundle/Template.h"
#include "engine/scene/Node.h"
#include "engine/text/Text.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using I18nTest = ClientTest;

TEST_F(I18nTest, EachRegionHasItsOwnWording) {
    using enum eRegionType;
    // A source is matched as a whole, spaces included: "格挡 " becomes "格擋 " in TW, while "格挡"
    // without the space comes back unchanged.
    const std::tuple<eRegionType, const char*, const char*> cases[] = {
        {CN, "充值任意金额", "充值任意金额\r\n立即获得："},
        {CN, "¥", "¥"},
        {SG, "¥", "$"},
        {SG, "确定", "确定"},
        {JP, "¥", "¥"},
        {JP, "充值任意金额", "充值任意金额"},
        // Kept by hand.
        {TW, "双击退出游戏", "按兩下退出遊戲"},
        {TW, "加载: ", "載入:"},
        {TW, "信息", "信息"},
        {TW, "格挡 ", "格擋 "},
        // Generated from the code.
        {TW, "请输入账号", "請輸入帳號"},
        {TW, "允许逃跑\r\n", "允許逃跑\r\n"},
        {TW, "(被复制的阵法卡不能再被复制)", "(被複製的陣法卡不能再被複製)"},
        // No text of the game.
        {TW, "格挡", "格挡"},
        {TW, "", ""},
        {TW, "这句话不在游戏里", "这句话不在游戏里"},
    };
    for (const auto& [region, source, wording] : cases) {
        AppSettings::Current().region = region;
        EXPECT_EQ(I18n::GetText(source), wording) << EnumName(region);
    }
}

TEST_F(I18nTest, TheTablesAreTraditionalInTW) {
    constexpr int kParryCardId = 17;
    AppSettings::Current().region = eRegionType::TW;
    LoadTables();
    EXPECT_EQ(TplCard::GetTpl(kParryCardId)->name, "架擋");
}

TEST_F(I18nTest, TemplatesAreTranslatedLabelByLabelAndKeyPartByPart) {
    AppSettings::Current().region = eRegionType::TW;
    // The parts of the key are translated one by one and joined without their plus signs, so
    // "+确定++强化" gives "確定強化" in place of "old".
    const Template panel(
        "panel",
        R"(<node><text name="label">设置</text>)"
        R"(<text name="joined" text="old"><component class="LocalizationText" key="+确定++强化"/></text></node>)");
    const Ref<Node> node = panel.Instantiate();
    StepFrames();
    EXPECT_EQ(node->Find("label")->GetComponent<Text>()->GetText(), "設定");
    EXPECT_EQ(node->Find("joined")->GetComponent<Text>()->GetText(), "確定強化");
}

}  // namespace
}  // namespace selvarn
