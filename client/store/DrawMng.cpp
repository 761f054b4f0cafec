#include "client/store/DrawMng.h"

#include "client/core/KApp.h"
#include "client/core/NotBuiltYet.h"

namespace selvarn {

void DrawMng::Enter(Shared<ISceneData>) {
    NotBuiltYet("DrawMng::Enter");
    // A scene without its screen has no way out.
    KApp::Instance().EnterScene(eSceneType::Game);
}

void DrawMng::Exit() { NotBuiltYet("DrawMng::Exit"); }

}  // namespace selvarn
