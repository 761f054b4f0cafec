/*
 * Hands each call for the Game scene to NotBuiltYet with the method's own name.
 */
#include "client/game/GameMng.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void GameMng::Enter(Shared<ISceneData>) { NotBuiltYet("GameMng::Enter"); }

void GameMng::Exit() { NotBuiltYet("GameMng::Exit"); }

void GameMng::EnterLogin(bool) { NotBuiltYet("GameMng::EnterLogin"); }

}  // namespace selvarn
