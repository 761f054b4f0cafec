/*
 * Brings up the Draw scene step by step, each step starting from the callback of the one before:
 * bundles, panels, window. The loading screen goes last, after the window has been opened.
 */
#include "client/store/draw/DrawMng.h"

#include "client/assets/KResourceMng.h"
#include "client/assets/LoadingMng.h"
#include "client/ui/panels/KUISingleton.h"

namespace selvarn {

void DrawMng::Enter(Shared<ISceneData>) {
    // The bundles fill half of the bar, and the panels the other.
    KResourceMng::Instance().LoadScenesRes(eSceneType::Draw, {this, &DrawMng::MakePanels}, 2);
}

void DrawMng::MakePanels() {
    LoadingMng::Instance().UpdateProgress(0.5f, "");
    // Panels half made stand at 0.5 + 0.5 * 0.5 = 0.75 of the bar.
    const auto progress = [](float made) { LoadingMng::Instance().UpdateProgress(0.5f + 0.5f * made, ""); };
    KUISingleton::Instance().LoadABProgrss(eSceneType::Draw, Unowned(progress), {this, &DrawMng::OpenScreen});
}

void DrawMng::OpenScreen() {
    KUISingleton::Instance().OpenWindow(KUIName_Draw::DrawUICtr);
    LoadingMng::Instance().HideLoading();
}

void DrawMng::Exit() {}

}  // namespace selvarn
