/*
 * Passes the request for the team screen to NotBuiltYet.
 */
#include "client/heroes/GameArmyUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void GameArmyUICtr::ShowGameArmyUI() { NotBuiltYet("GameArmyUICtr::ShowGameArmyUI"); }

}  // namespace selvarn
