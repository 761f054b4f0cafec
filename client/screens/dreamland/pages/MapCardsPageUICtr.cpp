#include "client/screens/dreamland/pages/MapCardsPageUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void MapCardsPageUICtr::Open(eCardPageType, Answer, int) { NotBuiltYet("MapCardsPageUICtr::Open"); }

void MapCardsPageUICtr::Open(eCardPoolType, const Ref<BattleActorCtr>&) { NotBuiltYet("MapCardsPageUICtr::Open"); }

}  // namespace selvarn
