#include "client/dreamland/DreamMapMng.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void DreamMapMng::Enter(Shared<ISceneData>) { NotBuiltYet("DreamMapMng::Enter"); }

void DreamMapMng::Exit() { NotBuiltYet("DreamMapMng::Exit"); }

}  // namespace selvarn
