/*
 * Open passes its own name to NotBuiltYet and shows no panel itself.
 */
#include "client/screens/battle/MapBattleLoserUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void MapBattleLoserUICtr::Open() { NotBuiltYet("MapBattleLoserUICtr::Open"); }

}  // namespace selvarn
