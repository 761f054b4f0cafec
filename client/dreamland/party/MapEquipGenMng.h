#pragma once

#include <cstdint>
#include <vector>

#include "client/core/Singleton.h"
#include "client/tables/DreamEnums.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class EquipModel;
class SeededRandom;

/// The sets that a draw of equipment may use: the team's faction's own, the dreamland's own, or all that it can find.
SELVARN_ENUM(eEquipmentType, All = 0, Faction = 1, Dreamland = 2, Common = 3);

/// Draws and makes the equipment of a run. A cell offers the same pieces for as long as the run owns the same.
class MapEquipGenMng : public Singleton<MapEquipGenMng> {
public:
    /// In place of an item id, when there is none to give.
    static constexpr int kNoPiece = -1;

    /// There is nothing to prepare.
    void Init();

    /// An item id. It favours pieces that complete a set, and never gives one that is owned at the highest level.
    int RangeEquip(const Shared<SeededRandom>& random, eEquipmentType equipType) const;
    /// Different item ids in the order of their drawing; fewer than `num` when there are no more.
    std::vector<int> RangeEquip(int num, std::int64_t seed, eEquipmentType equipType) const;

    /// None when it has no item row. Of a kind that the run owns, it is a level 1 piece with what the next level adds.
    Shared<EquipModel> SpawnEquip(int suitId, eEquipPos pos, int level, std::int64_t seed) const;
    /// The same by item id. An item of no set gives the first set's helmet.
    Shared<EquipModel> SpawnEquip(int equipId, std::int64_t seed) const;
    /// Of a piece that has just been found.
    int GetEquipLevel() const;
    /// The item id of a set's slot.
    int GetEquip(int suitId, eEquipPos pos) const;

private:
    friend Singleton;
    MapEquipGenMng() = default;
};

}  // namespace selvarn
