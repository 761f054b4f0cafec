#include "client/screens/battle/BattleCardUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void BattleCardUICtr::IceInfo() { NotBuiltYet("BattleCardUICtr::IceInfo"); }

void BattleCardUICtr::IceShowInfo(bool) { NotBuiltYet("BattleCardUICtr::IceShowInfo"); }

void BattleCardUICtr::SetEffectNoIdle() { NotBuiltYet("BattleCardUICtr::SetEffectNoIdle"); }

void BattleCardUICtr::OpExtraUse() { NotBuiltYet("BattleCardUICtr::OpExtraUse"); }

void BattleCardUICtr::UpdateAllCardUI(bool) { NotBuiltYet("BattleCardUICtr::UpdateAllCardUI"); }

void BattleCardUICtr::PlayCard() { NotBuiltYet("BattleCardUICtr::PlayCard"); }

void BattleCardUICtr::DoUpgradeAnim() { NotBuiltYet("BattleCardUICtr::DoUpgradeAnim"); }

void BattleCardUICtr::UpdateLevel() { NotBuiltYet("BattleCardUICtr::UpdateLevel"); }

Shared<JsonCardModel> BattleCardUICtr::Card() const {
    NotBuiltYet("BattleCardUICtr::Card");
    return {};
}

}  // namespace selvarn
