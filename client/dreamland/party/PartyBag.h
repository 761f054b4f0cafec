#pragma once

#include <vector>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CacheDreamlandPlayerData;
class JsonItemModel;
class JsonMapModel;
class PartyEquipment;

/// The items and the treasure maps that a run has found.
class PartyBag {
public:
    PartyBag(const Shared<CacheDreamlandPlayerData>& record, const PartyEquipment& equipment);

    void AddDreamItem(int itemId, int count);
    void AddDreamItem(const std::vector<Shared<JsonItemModel>>& items, const std::vector<Shared<JsonMapModel>>& maps);
    bool HaveDreamItem(int itemId) const;
    /// Takes one out of the bag.
    void RemoveDreamItem(int itemId);
    Shared<JsonItemModel> GetItem(int itemId) const;
    /// The spare equipment, the items and the treasure maps.
    std::vector<Shared<JsonItemModel>> GetAllBag() const;

private:
    const Shared<CacheDreamlandPlayerData>& playerData;
    const PartyEquipment& equipment;
};

}  // namespace selvarn
