/*
 * Drives the shared dialogs the way a player does: open one, let time pass, tap, then look at what
 * is shown and which actions ran. Actions append a mark to `notes`, so a single string tells which
 * of them ran, in what order and how often. Several of these dialogs are reused between showings
 * or opened again from their own buttons, and much of what is checked is that nothing leaks from
 * one showing to the next.
 */
#include "client/assets/KLoad.h"
#include "client/tables/GoodEnums.h"
#include "client/tables/GuideEnums.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "client/ui/dialogs/DialogMng.h"
#include "client/ui/dialogs/InputPanelCtr.h"
#include "client/ui/dialogs/KCommonViewMng.h"
#include "client/ui/dialogs/KWaitSerUIMng.h"
#include "client/ui/dialogs/SystemShowUICtr.h"
#include "engine/render/Image.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/widgets/InputField.h"
#include "tests/client/support/PanelTest.h"
#include "tests/support/TestSound.h"

namespace selvarn {
namespace {

class DialogsTest : public PanelTest {
protected:
    DialogsTest() : PanelTest(eSceneType::Dream) {}

    // The action refers to the fixture without owning it, so it must not run after the test has
    // ended.
    Action<> Note(std::string mark) {
        return Unowned([this, mark] { notes += mark; });
    }

    std::string notes;
};

TEST_F(DialogsTest, AConfirmationsButtonClosesItEvenWhileItArrivesAndActsOnce) {
    CommonSureUICtr::ShowInfo({.info = "离开幻境？",
                               .oneInfo = "确定",
                               .delOne = Note("yes"),
                               .twoInfo = "再想想",
                               .delTwo = Note("no"),
                               .closeSelf2 = false});
    // Short enough for the dialog to be still arriving when it is tapped.
    StepSeconds(0.2f);
    Tap("BtnTwo");
    // The second button was told not to close the dialog, so it runs its action and leaves the
    // question up.
    EXPECT_TRUE(Shows("离开幻境？"));
    Tap("BtnOne");
    EXPECT_FALSE(Shows("离开幻境？"));
    EXPECT_EQ(notes, "noyes");
    EXPECT_THAT(TestSound::Playing(), testing::Contains("comomn_Click"));
}

TEST_F(DialogsTest, AConfirmationThatMustBeAnsweredIgnoresTapsBesideItForOneShowing) {
    // Opened from inside the first question's own button, so closing the first must not take the
    // second away with it.
    const auto askAgain = [] { CommonSureUICtr::ShowInfo("第二问", "好"); };
    CommonSureUICtr::ShowInfo("第一问", "重连", askAgain)->SetNoClick();
    StepSeconds(0.5f);
    TapAt({600, 300});
    // A lone button sits in the middle.
    EXPECT_EQ(Find("BtnOne")->GetLocalPosition().x, 0);
    Tap("BtnOne");
    StepSeconds(0.5f);
    EXPECT_TRUE(Shows("第二问"));
    TapAt({600, 300});
    // SetNoClick was meant for the first question alone; a tap beside the second closes it as
    // usual.
    EXPECT_FALSE(Shows("第二问"));
}

TEST_F(DialogsTest, AWarningMarksItsAnswerForOneShowing) {
    CommonSureUICtr::ShowInfo({.info = "结束幻境？", .oneInfo = "继续", .twoInfo = "结束"})->WarnOfTwo();
    EXPECT_EQ(SpriteOf("BtnOne"), "button-seal");
    EXPECT_EQ(SpriteOf("BtnTwo"), "button-warning");
    CommonSureUICtr::ShowInfo({.info = "进入幻境？", .oneInfo = "进入", .twoInfo = "取消"});
    // The warning look has to be undone by the next showing.
    EXPECT_EQ(SpriteOf("BtnTwo"), "button-paper");
}

TEST_F(DialogsTest, TheInputPanelHandsOnWhatWasTypedAndRemindsOfAnEmptyField) {
    InputPanelCtr::Show("请输入兑换码", Unowned([this](const std::string& text) { notes += "[" + text + "]"; }));
    StepSeconds(0.5f);
    Tap("confirmBtn");
    EXPECT_EQ(TextOf("normalMoveItem/TexInfo"), "请输入兑换码");

    Find("input")->GetComponent<InputField>()->SetText(" 侠 ");
    Tap("confirmBtn");
    // One entry proves that the empty field was not handed on, and the brackets show that spaces
    // are kept.
    EXPECT_EQ(notes, "[ 侠 ]");
}

TEST_F(DialogsTest, TheWaitOverlayBlocksAtOnceButSpinsOnlyAfterTwoSeconds) {
    KWaitSerUIMng& overlay = KWaitSerUIMng::Instance();
    // Starts from a hidden overlay, whatever the setup has left.
    overlay.Hide();
    CommonSureUICtr::ShowInfo("问", "好", Note("tapped"));
    overlay.Show(false, true);
    StepSeconds(1.8f);
    TapAt({0, -92});
    // The tap lands where the dialog's button is, but the overlay takes it even before the spinner
    // shows.
    EXPECT_EQ(notes, "");
    EXPECT_FALSE(Shows("请稍候……"));
    StepSeconds(0.2f);
    EXPECT_TRUE(Shows("请稍候……"));

    overlay.Show(false, true);
    StepSeconds(1);
    overlay.Hide();
    overlay.Show(false, true);
    // By now 2.5 seconds have passed since the first of these two showings and 1.5 since the
    // second, so a timer that outlived Hide would give itself away.
    StepSeconds(1.5f);
    EXPECT_FALSE(Shows("请稍候……")) << "hiding cancels the pending spinner";
}

TEST_F(DialogsTest, TheStartUpViewSurvivesARetryThatFailsAtOnce) {
    const auto failAgain = [] { KCommonViewMng::Instance().ShowInfo("又失败了").SetBtnInfo("退出", [] {}); };
    KCommonViewMng::Instance().ShowInfo("失败").SetBtnInfo("重试", failAgain);
    Tap("btnSure");
    // The retry fills the same view while its button is being handled, so the view must close
    // before the action runs, not after it.
    EXPECT_TRUE(Shows("又失败了"));
    Tap("btnSure");
    EXPECT_FALSE(Shows("又失败了"));
}

TEST_F(DialogsTest, AStoryLineTakesOneTapToCompleteAndOneToAdvance) {
    DialogMng& story = DialogMng::Instance();
    story.ShowInfo(std::vector<std::string>{"山雨欲来，风满高楼。", "且入梦去。"}, Note("dropped"));
    // While a story is being told a new one adds no lines, but its end action replaces the earlier
    // one: "finished" is noted and "dropped" is not.
    story.ShowInfo("插不进来", Unowned([&] {
                       notes += "finished";
                       // The story still counts as running during its end action, so this one does
                       // not start either.
                       story.ShowInfo("也不会开始");
                   }));
    // Two frames leave the line partly written; the first tap completes it and the second moves
    // on.
    StepFrames(2);
    TapAt({});
    EXPECT_EQ(TextOf("texContent"), "山雨欲来，风满高楼。");
    TapAt({});
    // Long enough for the line to finish by itself, after which one tap ends the story.
    StepSeconds(2);
    EXPECT_EQ(TextOf("texContent"), "且入梦去。");
    TapAt({});
    EXPECT_EQ(notes, "finished");
    EXPECT_FALSE(Find("DialogUICtr"));
}

TEST_F(DialogsTest, AStoryThatIsEmptyHiddenOrCutOffBlocksNoOther) {
    DialogMng& story = DialogMng::Instance();
    // An empty list must not count as a story in progress, or the next one would be turned away.
    story.ShowInfo(std::vector<std::string>{});
    story.ShowInfo("被打断", Note("dropped"));
    EXPECT_TRUE(Shows("被打断"));
    story.HideInfo();
    story.ShowInfo("新的故事");
    EXPECT_TRUE(Shows("新的故事"));
    story.ClearUI();
    EXPECT_FALSE(story.IsTelling());
    // Neither hiding nor clearing runs the end action of the story it cuts off.
    EXPECT_EQ(notes, "");
}

TEST_F(DialogsTest, TheWeaponAnnouncementPicturesTheKindOfGoods) {
    for (const auto& [goods, sprite] :
         {std::pair{ToInt(eGoodType::WeaponItem), "SysWeapon1Info"}, {2, "SysWeapon2Info"}}) {
        SystemShowUICtr::Show(eTriggerGuideType::Weapon, goods);
        EXPECT_EQ(Find("imgInfo")->GetComponent<Image>()->GetSprite(), KLoad::LoadSprite(eABType::DreamSprite, sprite));
    }
    // Reads the text of the last showing, the one for goods 2.
    EXPECT_THAT(TextOf("texDesc"), testing::EndsWith("合成<color=#BC0303FF>神兵</color>"));
    StepSeconds(0.5f);
    Tap("btnClose");
    EXPECT_FALSE(Shows("神兵利器"));
}

}  // namespace
}  // namespace selvarn
