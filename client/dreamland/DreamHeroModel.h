#pragma once

#include <vector>

#include "client/dreamland/DreamEnums.h"
#include "client/game/GameHeroModel.h"
#include "engine/base/OrderedMap.h"

namespace selvarn {

class EquipModel;

/// A hero of the team during a run, with the equipment that he has put on in it.
class DreamHeroModel : public GameHeroModel {
public:
    explicit DreamHeroModel(Shared<TplHero> row);

    /// Gives the piece that had the slot before, if any.
    Shared<EquipModel> DressEquip(const Shared<EquipModel>& piece);
    /// In the order of dressing.
    std::vector<Shared<EquipModel>> GetEquips() const;
    /// The pieces of that set that he wears.
    int GetSuitCount(int suitId) const;

private:
    OrderedMap<eEquipPos, Shared<EquipModel>> dicEquip;
};

}  // namespace selvarn
