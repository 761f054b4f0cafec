/*
 * Shows the logo for two seconds, then destroys its own node and calls loadMain, which the class
 * itself never sets.
 */
#include "client/screens/login/LogoSceneCtr.h"

#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "engine/base/Log.h"
#include "engine/bundle/Assets.h"
#include "engine/render/Image.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Node.h"

namespace selvarn {
namespace {

constexpr float kShownSeconds = 2;

}  // namespace

SELVARN_COMPONENT(LogoSceneCtr);

void LogoSceneCtr::Start() {
    Log::Info("enter loading");
    CallAfter(kShownSeconds, {this, &LogoSceneCtr::EnterMain});

    const Ref<Image> logo = KTool::FindChildRecursive("logo", GetNode())->GetComponent<Image>();
    if (KApp::IsRegionType(eRegionType::SG)) {
        // If there is no regional sprite, the logo keeps the one it has.
        if (const auto regional = Assets::Find("logo-sg", typeid(Sprite))) logo->SetSprite(regional.As<Sprite>());
    }
    // Sizing comes last so that it fits whichever sprite was chosen.
    logo->SetNativeSize();
}

void LogoSceneCtr::EnterMain() {
    GetNode()->Destroy();
    loadMain();
}

}  // namespace selvarn
