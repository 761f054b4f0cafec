#include "client/screens/dreamland/pages/BattleFindCardUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void BattleFindCardUICtr::RealShowCardInfo(Action<Shared<CardModel>>, bool, std::int64_t, int, float) {
    NotBuiltYet("BattleFindCardUICtr::RealShowCardInfo");
}

void BattleFindCardUICtr::RealShowEquipInfo(Action<Shared<EquipModel>>, std::int64_t, int, eEquipmentType) {
    NotBuiltYet("BattleFindCardUICtr::RealShowEquipInfo");
}

void BattleFindCardUICtr::RealShowCardInfo(std::int64_t, Action<Shared<CardModel>>, const std::vector<int>&) {
    NotBuiltYet("BattleFindCardUICtr::RealShowCardInfo");
}

}  // namespace selvarn
