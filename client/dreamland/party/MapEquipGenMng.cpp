#include "client/dreamland/party/MapEquipGenMng.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

Shared<EquipModel> MapEquipGenMng::SpawnEquip(int, std::int64_t) {
    NotBuiltYet("MapEquipGenMng::SpawnEquip");
    return {};
}

}  // namespace selvarn
