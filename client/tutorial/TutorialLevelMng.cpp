#include "client/tutorial/TutorialLevelMng.h"

#include "client/core/NotBuiltYet.h"
#include "client/tables/tutorial/TutorialRows.h"

namespace selvarn {

void TutorialLevelMng::Enter(Shared<ISceneData>) { NotBuiltYet("TutorialLevelMng::Enter"); }

void TutorialLevelMng::Exit() { NotBuiltYet("TutorialLevelMng::Exit"); }

int TutorialLevelMng::GetAutoCard(bool isPlayer) const {
    if (!tutor) return 0;
    return isPlayer ? tutor->card : tutor->npcCard;
}

void TutorialLevelMng::BattleWin() { NotBuiltYet("TutorialLevelMng::BattleWin"); }

}  // namespace selvarn
