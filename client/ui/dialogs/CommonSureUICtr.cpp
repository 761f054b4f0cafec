/*
 * Fills one dialog from a `CommonInfo` and answers its two buttons. `ShowInfo` passes the data as
 * the only panel argument, `Enter` unpacks it and resets what the last showing changed, and a tap
 * goes through `Answer`. `SetNoClick` and the warnings therefore have to be called after
 * `ShowInfo`, on the handle it returns.
 */
#include "client/ui/dialogs/CommonSureUICtr.h"

#include "client/assets/KLoad.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(CommonSureUICtr);

Ref<CommonSureUICtr> CommonSureUICtr::ShowInfo(CommonInfo shown) {
    const PopupTypes types{ePopupType::EnterAnim, ePopupType::MaxTop};
    return KUISingleton::Instance()
        .OpenPopup(KUIName_Common::CommonSureUICtr, types, {std::move(shown)})
        .As<CommonSureUICtr>();
}

Ref<CommonSureUICtr> CommonSureUICtr::ShowInfo(std::string text, std::string btnOneDes, Action<> delOne) {
    return ShowInfo({.info = std::move(text), .oneInfo = std::move(btnOneDes), .delOne = std::move(delOne)});
}

void CommonSureUICtr::Init() {
    KUIPanel::Init();
    imgSelf = GetNode()->GetComponent<Image>();
    btnOne = InitBtnHaveSound("BtnOne", {this, &CommonSureUICtr::BtnOneClick});
    btnTwo = InitBtnHaveSound("BtnTwo", {this, &CommonSureUICtr::BtnTwoClick});
    // The looks are read here, before any warning can have changed them, so that `Enter` can
    // restore them at each showing.
    lookOne = LookOf(btnOne);
    lookTwo = LookOf(btnTwo);
    // The template places the first button for the case of two. `Enter` moves it, so this place
    // has to be noted beforehand.
    xTwo = btnOne->GetNode()->GetLocalPosition().x;
}

void CommonSureUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    info = args.at(0).As<CommonInfo>();
    texInfo->SetText(info.info);
    texOne->SetText(info.oneInfo);
    texTwo->SetText(info.twoInfo);
    // Undoes the `SetNoClick` of an earlier showing.
    imgSelf->SetHitTarget(false);
    // A lone first button is centred at x = 0. With a second label it returns to `xTwo`, beside
    // the other button.
    btnOne->GetNode()->SetLocalX(info.twoInfo.empty() ? 0 : xTwo);
    btnOne->GetNode()->SetActive(!info.oneInfo.empty());
    btnTwo->GetNode()->SetActive(!info.twoInfo.empty());
    // The node `answers` is shown if at least one label is filled, so a bare message hides it
    // altogether.
    answers->SetActive(!info.oneInfo.empty() || !info.twoInfo.empty());
    Dress(btnOne, lookOne);
    Dress(btnTwo, lookTwo);
}

void CommonSureUICtr::SetNoClick() { imgSelf->SetHitTarget(true); }

void CommonSureUICtr::WarnOfOne() { Dress(btnOne, WarningLook()); }

void CommonSureUICtr::WarnOfTwo() { Dress(btnTwo, WarningLook()); }

CommonSureUICtr::Look CommonSureUICtr::LookOf(const Ref<Button>& button) {
    return {button->GetNode()->GetComponent<Image>()->GetSprite(),
            button->GetNode()->GetComponentInChildren<Text>()->GetColor()};
}

void CommonSureUICtr::Dress(const Ref<Button>& button, const Look& look) {
    button->GetNode()->GetComponent<Image>()->SetSprite(look.ground);
    button->GetNode()->GetComponentInChildren<Text>()->SetColor(look.words);
}

CommonSureUICtr::Look CommonSureUICtr::WarningLook() {
    return {KLoad::LoadSprite(eABType::CommonSprite, "button-warning"), KExtend::HexToColor(ColorConst::Red)};
}

void CommonSureUICtr::BtnOneClick() { Answer(info.closeSelf1, info.delOne); }

void CommonSureUICtr::BtnTwoClick() { Answer(info.closeSelf2, info.delTwo); }

// `action` is taken by value: it may show this dialog again, and `Enter` then overwrites `info`,
// where the original is kept.
void CommonSureUICtr::Answer(bool close, Action<> action) {
    // Also during the enter animation: a dialog that stayed open could run its action twice.
    if (close) CloseNow();
    action();
}

}  // namespace selvarn
