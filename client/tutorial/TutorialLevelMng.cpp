/*
 * Tells which effect script a side of the scripted battle opens with, and shows the popup when the
 * battle is won. The scripts come from the row in `tutor`, which holds one for the player and one
 * for the enemy.
 */
#include "client/tutorial/TutorialLevelMng.h"

#include "client/core/NotBuiltYet.h"
#include "client/screens/battle/popups/MapBattleWinUICtr.h"
#include "client/tables/tutorial/TutorialRows.h"

namespace selvarn {

void TutorialLevelMng::Enter(Shared<ISceneData>) { NotBuiltYet("TutorialLevelMng::Enter"); }

void TutorialLevelMng::Exit() { NotBuiltYet("TutorialLevelMng::Exit"); }

int TutorialLevelMng::GetAutoCard(bool isPlayer) const {
    if (!tutor) return 0;
    return isPlayer ? tutor->card : tutor->npcCard;
}

void TutorialLevelMng::BattleWin() { MapBattleWinUICtr::OpInfo({}, false); }

void TutorialLevelMng::BattlingFinsh() { NotBuiltYet("TutorialLevelMng::BattlingFinsh"); }

void TutorialLevelMng::BattlingDefeat(bool) { NotBuiltYet("TutorialLevelMng::BattlingDefeat"); }

}  // namespace selvarn
