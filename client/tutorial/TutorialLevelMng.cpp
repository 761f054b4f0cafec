#include "client/tutorial/TutorialLevelMng.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void TutorialLevelMng::Enter(Shared<ISceneData>) { NotBuiltYet("TutorialLevelMng::Enter"); }

void TutorialLevelMng::Exit() { NotBuiltYet("TutorialLevelMng::Exit"); }

}  // namespace selvarn
