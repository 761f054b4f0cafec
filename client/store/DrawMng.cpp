#include "client/store/DrawMng.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void DrawMng::Enter(Shared<ISceneData>) { NotBuiltYet("DrawMng::Enter"); }

void DrawMng::Exit() { NotBuiltYet("DrawMng::Exit"); }

}  // namespace selvarn
