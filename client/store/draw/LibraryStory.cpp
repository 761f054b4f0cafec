/*
 * Joins translated pieces into the texts of the story and the rules. Every piece goes through
 * I18n::GetText on its own, with numbers and coloured words put in between, so moving a split
 * changes what is looked up.
 */
#include "client/store/draw/LibraryStory.h"

#include "client/i18n/I18n.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"

namespace selvarn::LibraryStory {
namespace {

constexpr int kParagraphGap = 10;

// The text is translated before it is coloured, so the colour markup does not become part of the
// lookup.
std::string Highlight(std::string_view text) {
    return KExtend::ChangeStrColor(I18n::GetText(text), ColorConst::GreenLow);
}

}  // namespace

std::vector<std::string> EnterRoom(int number) {
    // The colour tag opens in one piece and closes in the next, so a translation has to keep both
    // halves around the number.
    return {
        I18n::GetText("少年进入图书馆的第<color=#61AA34FF>") + std::to_string(number) + I18n::GetText("</color>间房。"),
        I18n::GetText("“每间房都藏着1卷<color=#61AA34FF>神秘卷轴</color>。”门外的少女低声提醒少年。")};
}

std::string MissScroll() {
    return I18n::GetText("少年没有发现") + Highlight("神秘卷轴") +
           I18n::GetText("，他在图书馆里重新搜索了一个下午之后，终于在角落发现了异样。");
}

// With an exchange, a late find mentions two dolls and an early one a single doll. Without an
// exchange there are none.
std::string FindScroll(bool late, bool heroExchange) {
    if (late && heroExchange) {
        return I18n::GetText("“哈！还是被你找到啦！”") + "\r\n" +
               I18n::GetText(
                   "少年转头看去，图书管理员正趴在窗沿笑看着少年。少年正要上前，她却跳下窗沿躲闪而去，只留下") +
               Highlight("两个可爱的布偶") + I18n::GetText("呆呆地坐着。");
    }
    if (late) {
        return I18n::GetText("“果然，这就是这间房的") + Highlight("神秘卷轴") + I18n::GetText("。”") +
               I18n::GetText("少年喃喃道。");
    }
    const std::string found =
        I18n::GetText("不知是眼光还是运气，少年很快就找到了") + Highlight("神秘卷轴") + I18n::GetText("。");
    if (!heroExchange) return found;
    return found + I18n::GetText("在卷轴旁边，") + Highlight("一个可爱的布偶") +
           I18n::GetText("呆呆地坐着，少年顺手将它也拿了起来。");
}

std::string GetRules() {
    const std::string gap = KExtend::ChangeSize("\r\n\r\n", kParagraphGap);
    // The third rule comes in two pieces without a gap, because the bracket belongs to it.
    return I18n::GetText("1.图书馆每一层有9格，每一层有一个神秘卷轴，打开后获得史诗/传奇武侠。") + gap +
           I18n::GetText("2.若玩家找到神秘卷轴，则直接进入下一层。") + gap +
           I18n::GetText("3.若玩家的某史诗/传奇武侠已经满星，则在图书馆中不会再开出该武侠。") +
           I18n::GetText("（除非与该武侠同品质的所有武侠都已满星）") + gap +
           I18n::GetText("4.若连续9层未开出传奇武侠，则在下一层必定开出传奇武侠");
}

}  // namespace selvarn::LibraryStory
