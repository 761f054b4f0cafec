/*
 * Runs the item popup: a detail pane that does the drawing, two configurable buttons and an
 * optional daily section. Enter resets the daily section and the buttons, so content and choices
 * have to be set after each opening. The ShowInfo overloads for records pass through to the pane,
 * while the one for choices sets texts, actions and positions of the buttons. A tap on either
 * button goes through InfoClick.
 */
#include "client/widgets/iteminfo/EquipItemUICtr.h"

#include "client/widgets/iteminfo/DailyUICtr.h"
#include "client/widgets/iteminfo/GameBagLeftUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

/// Where the first button stands when it is alone.
constexpr float kMiddleX = 5.5f;

}  // namespace

SELVARN_COMPONENT(EquipItemUICtr);

void EquipItemUICtr::Init() {
    KUIPanel::Init();
    btnOne = InitBtnHaveSound("BtnOne", {this, &EquipItemUICtr::BtnOneClick});
    btnTwo = InitBtnHaveSound("BtnTwo", {this, &EquipItemUICtr::BtnTwoClick});
    InitBtnHaveSound("btnClose", {this, &EquipItemUICtr::CloseSelf});
    // Read before any layout, because ShowInfo later moves this button and the template's position
    // would be lost.
    xTwo = btnOne->GetNode()->GetLocalPosition().x;

    info = GetNode()->GetComponent<GameBagLeftUICtr>();
    info->Init();
    // The template may lack this section; dailyUICtr then stays null and is tested before each
    // use.
    if (GetOptionalGo("Daily")) {
        dailyUICtr = GetGo<DailyUICtr>("Daily");
        dailyUICtr->Init();
    }
}

void EquipItemUICtr::End() {
    KUIPanel::End();
    info->End();
}

void EquipItemUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    if (dailyUICtr) dailyUICtr->Hide();
    HideButtons();
}

void EquipItemUICtr::AccountReplaced() { CloseNow(); }

EquipItemUICtr& EquipItemUICtr::ShowInfo(const Shared<JsonItemModel>& item) {
    info->ShowInfo(item);
    return *this;
}

EquipItemUICtr& EquipItemUICtr::ShowInfo(const Shared<JsonEquipModel>& piece) {
    info->ShowInfo(piece);
    return *this;
}

EquipItemUICtr& EquipItemUICtr::ShowInfo(const Shared<GameHeroModel>& hero, bool isMp) {
    info->ShowInfo(hero, isMp);
    return *this;
}

EquipItemUICtr& EquipItemUICtr::ShowInfo(const Shared<JsonWeaponModel>& weapon, bool isMp) {
    info->ShowInfo(weapon, isMp);
    return *this;
}

void EquipItemUICtr::ShowDaily(int dreamlandId, Shared<DailyDreamlandModel> daily,
                               Action<Shared<DailyDreamlandModel>> chooseDifficulty) {
    // Hides the pane's own sections, so that the daily section stands alone.
    info->ShowType(GameBagLeftUICtr::kNoSection);
    if (dailyUICtr) dailyUICtr->Show(dreamlandId, std::move(daily), std::move(chooseDifficulty));
}

void EquipItemUICtr::ShowInfo(Choice first, Choice second) {
    one = std::move(first);
    two = std::move(second);
    // An empty text hides its button, so two default choices hide both.
    btnOne->GetNode()->SetActive(!one.text.empty());
    btnTwo->GetNode()->SetActive(!two.text.empty());
    texOne->SetText(one.text);
    texTwo->SetText(two.text);
    // Set on every call, since the button may still stand where the last layout put it: at 5.5
    // when alone, at xTwo beside the second.
    btnOne->GetNode()->SetLocalX(two.text.empty() ? kMiddleX : xTwo);
}

void EquipItemUICtr::SetMapEnter(Action<> enter) { info->SetMapEnter(std::move(enter)); }

void EquipItemUICtr::SetBallSure(Action<> use) {
    // The action is captured by value because the tap comes long after this call has returned.
    // Here it runs before the popup closes, whereas InfoClick closes first.
    const auto useAndClose = [this, use] {
        use();
        CloseNow();
    };
    info->SetBallSure({this, useAndClose});
}

void EquipItemUICtr::BtnOneClick() { InfoClick(one); }

void EquipItemUICtr::BtnTwoClick() { InfoClick(two); }

// With `close` false, the popup and its buttons stay as they are, and the choice can be tapped
// again.
void EquipItemUICtr::InfoClick(const Choice& choice) {
    // A copy, because the action may open the popup anew.
    const auto [text, action, close] = choice;
    if (close) CloseNow();
    action();
    if (close) HideButtons();
}

void EquipItemUICtr::HideButtons() { ShowInfo(Choice(), Choice()); }

}  // namespace selvarn
