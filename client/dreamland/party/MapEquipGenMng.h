#pragma once

#include <cstdint>

#include "client/core/Singleton.h"
#include "engine/base/Enum.h"
#include "engine/base/Shared.h"

namespace selvarn {

class EquipModel;

/// The sets that a draw of equipment may use.
SELVARN_ENUM(eEquipmentType, All = 0, Faction = 1, Dreamland = 2, Common = 3);

/// Makes and draws the equipment of a run.
class MapEquipGenMng : public Singleton<MapEquipGenMng> {
public:
    /// The piece of that item id; none when it has no item row.
    Shared<EquipModel> SpawnEquip(int equipId, std::int64_t seed);

private:
    friend Singleton;
    MapEquipGenMng() = default;
};

}  // namespace selvarn
