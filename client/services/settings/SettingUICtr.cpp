/*
 * Runs the settings popup. Init wires the buttons and toggles once and hides what the region or a
 * store review rules out, while Enter redraws name, portrait and switches from GamePlayerMng and
 * KGameSetupSingleton. A click opens another panel or goes to the SDK, and a flipped switch goes
 * straight to KAudioSingleton, so the panel keeps no settings of its own.
 */
#include "client/services/settings/SettingUICtr.h"

#include "client/assets/audio/KAudioSingleton.h"
#include "client/core/KApp.h"
#include "client/core/KPlatform.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KSDKManager.h"
#include "client/net/ServerList.h"
#include "client/services/ActivityUICtr.h"
#include "client/ui/NativeSize.h"
#include "client/ui/dialogs/InputPanelCtr.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Toggle.h"

namespace selvarn {

SELVARN_COMPONENT(SettingUICtr);

void SettingUICtr::Init() {
    KUIPanel::Init();
    InitSomeInfo();
}

void SettingUICtr::InitSomeInfo() {
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    InitBtnHaveSound("btnHeadBg", {this, &SettingUICtr::BtnChangeHeadClick});
    InitBtnHaveSound("btnChangeIcon", {this, &SettingUICtr::BtnChangeHeadClick});
    InitBtnHaveSound("btnChangeName", {this, &SettingUICtr::BtnChangeNameClick});
    // These four are kept in fields because HideWhatIsNotOffered switches them off later; the
    // buttons above need no handle after wiring.
    btnReward = InitBtnHaveSound("btnReward", {this, &SettingUICtr::BtnRewardClick});
    btnActivity = InitBtnHaveSound("btnActivity", {this, &SettingUICtr::BtnConnectClick});
    btnExit = InitBtnHaveSound("btnExit", {this, &SettingUICtr::BtnExitClick});
    btnHelp = InitBtnHaveSound("btnHelp", {this, &SettingUICtr::BtnHelpClick});
    togMusic = GetGo<Toggle>("togMusic");
    togMusic->onValueChanged.Add({this, &SettingUICtr::BtnMusicChange});
    togEffect = GetGo<Toggle>("togEffect");
    togEffect->onValueChanged.Add({this, &SettingUICtr::BtnEffectChange});

    if (KApp::IsRegionType(eRegionType::CN) && !KPlatform::IsIOS()) {
        GetTex("exitText")->SetText(I18n::GetText("账号/福利"));
    }
    // Has to follow the wiring, because it reads the button fields filled above.
    HideWhatIsNotOffered();
}

// Only hides and never shows, and runs once from Init. Under review, CN loses all four buttons and
// TW loses btnReward. SG loses btnReward with or without a review, and CN outside a review keeps
// everything.
void SettingUICtr::HideWhatIsNotOffered() {
    const auto isReviewedIn = [](eRegionType region) { return KApp::IsReviewing() && KApp::IsRegionType(region); };
    if (isReviewedIn(eRegionType::CN)) {
        for (const Ref<Button>& button : {btnReward, btnHelp, btnExit, btnActivity})
            button->GetNode()->SetActive(false);
    }
    if (isReviewedIn(eRegionType::TW) || KApp::IsRegionType(eRegionType::SG)) btnReward->GetNode()->SetActive(false);
}

void SettingUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    UpdatePanel();
}

void SettingUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    texName->SetText(GamePlayerMng::Instance().GetName());
    ShowAtNativeSize(imgHead, GamePlayerMng::Instance().GetHeadIcon());
    // True selects music and false the effects, the same meaning as the second argument of
    // ChangeSetting in the two handlers below.
    togMusic->SetOn(KGameSetupSingleton::Instance().GetAudioSetting(true));
    togEffect->SetOn(KGameSetupSingleton::Instance().GetAudioSetting(false));
}

void SettingUICtr::BtnMusicChange(bool on) { KAudioSingleton::Instance().ChangeSetting(on, true); }

void SettingUICtr::BtnEffectChange(bool on) { KAudioSingleton::Instance().ChangeSetting(on, false); }

void SettingUICtr::BtnChangeNameClick() {
    KUISingleton::Instance().OpenPopupNormal(KUIName_Game::SettingChangeNameUICtr);
}

void SettingUICtr::BtnChangeHeadClick() {
    KUISingleton::Instance().OpenPopupNormal(KUIName_Game::SettingChangeIconUICtr);
}

void SettingUICtr::BtnRewardClick() {
    // The prompt gets ExchangeCDKey as its callback, so this panel neither checks the code nor
    // hears the result.
    InputPanelCtr::Show(I18n::GetText("请输入兑换码"), {&KSDKManager::Instance(), &KSDKManager::ExchangeCDKey});
}

void SettingUICtr::BtnConnectClick() { ActivityUICtr::OpenActivity(ServerList::Instance().GetServerId()); }

void SettingUICtr::BtnExitClick() {
    // With the SDK, leaving the account is left to its own screen, and LogoutCall is not reached
    // from here.
    if (KApp::HaveSdk()) return KSDKManager::Instance().ShowSdkMainUI();
    KSDKManager::Instance().LogoutCall();
}

void SettingUICtr::BtnHelpClick() { KSDKManager::Instance().ShowFAQ(); }

}  // namespace selvarn
