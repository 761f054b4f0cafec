/*
 * Shows a tooltip for either a plain text or a weapon id; Enter tells the two apart by the type of
 * the first argument. Both paths set the text first and then call UpdatePos, which measures it,
 * places the body at the point and ends in SetWidthLength for the width and the screen limits. del
 * belongs to the current opening only.
 */
#include "client/widgets/SkillInfoDescUICtr.h"

#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/DarkGround.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

/// What the body has beyond its text.
constexpr Vec2 kMargins{50, 78};
constexpr Vec2 kTopPivot{0.5f, 1};
constexpr Vec2 kBottomPivot{0.5f, 0};
/// From the body's lower edge to the middle of the use button.
constexpr float kButtonDrop = 30;
// How far a weapon's tooltip stands above its point.
constexpr float kRise = 10;
constexpr float kRiseWithButton = 70;

}  // namespace

SELVARN_COMPONENT(SkillInfoDescUICtr);

Ref<SkillInfoDescUICtr> SkillInfoDescUICtr::OpenInfo(std::string text, Vec2 position, Vec2 offset) {
    return OpInfo({std::move(text), position, offset});
}

void SkillInfoDescUICtr::OpenInfo(int weaponId, Vec2 position, Action<> use) {
    OpInfo({weaponId, position, std::move(use)});
}

Ref<SkillInfoDescUICtr> SkillInfoDescUICtr::OpInfo(const PanelArgs& args) {
    return KUISingleton::Instance()
        .OpenPopupNoMask(KUIName_UnLessLogin::SkillInfoDescUICtr, args)
        .As<SkillInfoDescUICtr>();
}

void SkillInfoDescUICtr::Init() {
    KUIPanel::Init();
    btnUse = InitBtnHaveSound("btnUse", {this, &SkillInfoDescUICtr::BtnUseClick});
    GetTex("useText")->SetText(I18n::GetText("使用"));
}

void SkillInfoDescUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // The text path does not set del, so the action of an earlier weapon has to be dropped here.
    del = nullptr;
    SetTexAnchor(TextAlign::Center);
    // An empty text gets an empty body, and not whatever the last opening said.
    if (const auto text = args.at(0).TryAs<std::string>(); text && args.size() > 2) {
        UpdateDescInfo(*text, args[1].As<Vec2>(), args[2].As<Vec2>());
    } else if (KTool::TranToInt(args[0]) > 0) {
        UpdateWeaponInfo(args);
    }
}

void SkillInfoDescUICtr::SetTexAnchor(TextAlign align) { texDesc->SetAlign(align); }

void SkillInfoDescUICtr::SetWidthLength(float width) {
    parent->SetWidth(width);
    // A new width moves the body's edges, so the limits are applied again.
    KeepOnScreen();
}

void SkillInfoDescUICtr::SetMapDescExtra() {
    SetTexAnchor(TextAlign::Left);
    SetWidthLength(NormalWidth);
}

void SkillInfoDescUICtr::BtnUseClick() {
    // The copy keeps the action alive whatever happens to del during the close, and the action
    // runs after the close call.
    const Action<> use = del;
    if (!use) return;
    KUISingleton::Instance().ClosePopupPanel(KUIName_UnLessLogin::SkillInfoDescUICtr, false);
    use();
}

void SkillInfoDescUICtr::showDescInfo(const std::string& text) { texDesc->SetText(ForDarkGround(text)); }

void SkillInfoDescUICtr::UpdateDescInfo(const std::string& text, Vec2 position, Vec2 offset) {
    showDescInfo(text);
    UpdatePos(kTopPivot, position, offset, false);
}

void SkillInfoDescUICtr::UpdateWeaponInfo(const PanelArgs& args) {
    const auto weapon = GamePlayerMng::Instance().weapons.GetWeapon(KTool::TranToInt(args.at(0)));
    if (args.size() > 2) del = args[2].TryAs<Action<>>().value_or(nullptr);

    // A weapon that is not found still gets a body, with an empty text and no button.
    std::string text = weapon ? weapon->GetBattingDesc() : "";
    if (weapon && weapon->curCdCool > 0) {
        text += I18n::GetText("\r\n冷却时间:") + std::to_string(weapon->curCdCool) + I18n::GetText("场战斗");
    }
    showDescInfo(text);
    const bool use = weapon && weapon->CanUse();
    UpdatePos(kBottomPivot, args.at(1).As<Vec2>(), {0, use ? kRiseWithButton : kRise}, use);
}

void SkillInfoDescUICtr::UpdatePos(Vec2 pivot, Vec2 position, Vec2 offset, bool use) {
    const Vec2 wanted = Vec2(texDesc->GetPreferredWidth(), texDesc->GetPreferredHeight()) + kMargins;
    // A text 200 wide wants 250 with its margins and stays centred; one 400 wide wants 450, so the
    // body is held at 370 and the text goes to the left.
    const bool narrow = wanted.x < NormalWidth;
    SetTexAnchor(narrow ? TextAlign::Center : TextAlign::Left);

    // The pivot decides which edge lands on the point, so it is set before the position.
    parent->SetPivot(pivot);
    parent->SetHeight(wanted.y);
    parent->SetWorldPosition(position);
    parent->SetAnchoredPosition(parent->GetAnchoredPosition() + offset);
    btnUse->GetNode()->SetActive(use);
    btnUse->GetNode()->SetLocalPosition({0, -(wanted.y * 0.5f + kButtonDrop)});
    // Comes last, because KeepOnScreen inside it needs the final pivot, height and position.
    SetWidthLength(narrow ? wanted.x : NormalWidth);
}

void SkillInfoDescUICtr::KeepOnScreen() {
    const Rect screen = GetNode()->GetRect();
    const Rect body = parent->GetRect();
    // Both rectangles are relative to their pivots, so these differences are the lowest and
    // highest positions allowed. With a screen from -400 to 400 and a body from -185 to 185, x
    // stays within -215 and 215. The upper limit is applied last and wins when the body is larger
    // than the screen.
    const Vec2 position = glm::max(parent->GetLocalPosition(), screen.min - body.min);
    parent->SetLocalPosition(glm::min(position, screen.max - body.max));
}

}  // namespace selvarn
