/*
 * Both ways of asking for the card popup report through NotBuiltYet and return an empty reference,
 * so callers have to test the result.
 */
#include "client/screens/battle/BattleCardInfoUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

Ref<BattleCardInfoUICtr> BattleCardInfoUICtr::ShowInfo(const Ref<CardUICtr>&, int, bool) {
    NotBuiltYet("BattleCardInfoUICtr::ShowInfo");
    return {};
}

Ref<BattleCardInfoUICtr> BattleCardInfoUICtr::ShowInfoNormal(const Shared<JsonCardModel>&, const Ref<BattleActorCtr>&,
                                                             int, bool, bool, bool, const Shared<BattleZhenFaCtr>&) {
    NotBuiltYet("BattleCardInfoUICtr::ShowInfoNormal");
    return {};
}

}  // namespace selvarn
