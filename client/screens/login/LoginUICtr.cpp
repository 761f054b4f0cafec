/*
 * Draws the title screen for the current region and leads on to the server panel. Init sets up
 * what stays the same, while Enter refreshes the version and the prompt at each opening.
 */
#include "client/screens/login/LoginUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/assets/update/KDownHelp.h"
#include "client/core/KApp.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KSDKManager.h"
#include "client/screens/login/Blink.h"
#include "client/ui/NativeSize.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(LoginUICtr);

void LoginUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnEnter", {this, &LoginUICtr::BtnInputUserClick});

    skelCtr = KSkelMng::Instance().GetNormalAnimObj(eABType::LoginSkel, "loading_SkeletonData", GetGo("bg"));
    // Without a skeleton the title screen simply goes without its animation.
    if (skelCtr) {
        skelCtr->PlayAnim("animation", true);
        skelCtr->GetNode()->SetLocalScale(KApp::GetSuitScale());
    }
    Blink(texEnter);

    // The advice on healthy play, which only the mainland requires.
    GetGo("Text")->SetActive(KApp::IsRegionType(eRegionType::CN));
    // Regions other than these two keep the picture that the logo node already has.
    if (KApp::IsRegionType(eRegionType::CN)) ShowLogo("logoCN");
    if (KApp::IsRegionType(eRegionType::SG)) ShowLogo("logoSG");
}

void LoginUICtr::ShowLogo(const std::string& sprite) {
    ShowAtNativeSize(logo, KLoad::LoadSprite(eABType::LoginSprite, sprite));
}

void LoginUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    texEnter->GetNode()->SetActive(true);
    texVersion->SetText(I18n::GetText("资源版本:v.") + KDownHelp::Instance().GetVersionInfo());
    // For SG the panel opens without a tap. This has to come after the prompt is switched on
    // above, because the click handler hides it again.
    if (KApp::IsRegionType(eRegionType::SG)) BtnInputUserClick();
}

void LoginUICtr::BtnInputUserClick() {
    texEnter->GetNode()->SetActive(false);
    KUISingleton::Instance().OpenPopupNoMask(KUIName_Login::ServerSelectUICtr);
    KSDKManager::Instance().InitSdk();
}

}  // namespace selvarn
