/*
 * Sets up the process-wide state of one run and takes it down again. The constructor puts
 * settings, translation and event hooks in place before any scene is loaded, because templates and
 * panels draw on them. Start then leads, through the logo or directly, to EnterMain, which builds
 * the canvases first and hands over to KApp.
 */
#include "client/core/Application.h"

#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/login/LogoSceneCtr.h"
#include "client/ui/KUIBase.h"
#include "engine/base/lifetime/AppState.h"
#include "engine/bundle/Assets.h"
#include "engine/bundle/Template.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Scene.h"

namespace selvarn {

Application::Application(AppSettings settings) {
    if (AppState<AppSettings>::Find()) throw Error("an Application is running already");
    // The region goes in as a function, not as a value: it reads the settings, which are adopted
    // only on the next line.
    I18n::LoadTable(Platform::GetPackagedFolder() / "translations.json", &KApp::GetRegionType);
    AppState<AppSettings>::Adopt(std::make_shared<AppSettings>(std::move(settings)));
    Template::SetTranslator(&I18n::GetText);
    KUIBase::HearServerThrough([](const char* message, Action<const Json&> handler) {
        KNetMng::Instance().OpEvent(message, std::move(handler), false);
    });
    // Its pictures with characters in them have variants.
    if (KApp::IsRegionType(eRegionType::TW)) Assets::SetVariant(EnumName(eRegionType::TW));
}

Application::~Application() {
    // The nodes go first, so that their last hooks still find every manager.
    Scene::Get().NotifyQuit();
    // Goes round again for as long as DestroyAll returns true, so nodes that appear while managers
    // are torn down are cleared as well.
    do {
        Scene::Get().Clear();
    } while (AppStateRegistry::DestroyAll());
}

void Application::Start(Logo logo) {
    if (logo == Logo::Skip) return EnterMain();
    const Ref<Node> scene = Assets::LoadBuiltIn<Template>("Scenes/logo")->Instantiate();
    scene->GetComponent<LogoSceneCtr>()->loadMain = {this, &Application::EnterMain};
}

void Application::BuildMainScene() {
    if (KTool::GetUIParent()) return;
    // A template has one root, but each canvas must be at the top of the scene.
    const Ref<Node> scene = Assets::LoadBuiltIn<Template>("Scenes/main")->Instantiate();
    // The canvases must leave the template's root before it is destroyed, or they would go with
    // it.
    for (const Ref<Node>& child : scene->GetChildren()) child->SetParent({});
    scene->DestroyImmediate();
    KApp::Instance().MatchCanvases();
    KApp::Instance().JoinLayers();
    DreamMapMng::Instance().UseScreen(Ref<RunScreen>(&RunScreen::Instance()));
}

void Application::EnterMain() {
    BuildMainScene();
    KApp::Instance().StartUp();
}

}  // namespace selvarn
