/*
 * Keeps at most one piece of equipment per slot for a hero in a run, and reads both the worn list
 * and the set counts from that one map.
 */
#include "client/dreamland/DreamHeroModel.h"

#include <utility>

#include "client/dreamland/EquipModel.h"

namespace selvarn {

DreamHeroModel::DreamHeroModel(Shared<TplHero> row) : GameHeroModel(std::move(row)) {}

Shared<EquipModel> DreamHeroModel::DressEquip(const Shared<EquipModel>& piece) {
    // The slot comes from the piece itself, so null cannot be passed to empty a slot.
    return std::exchange(dicEquip[piece->GetPosType()], piece);
}

std::vector<Shared<EquipModel>> DreamHeroModel::GetEquips() const { return dicEquip.Values(); }

int DreamHeroModel::GetSuitCount(int suitId) const {
    int count = 0;
    for (const auto& [slot, piece] : dicEquip) count += piece->suit == suitId ? 1 : 0;
    return count;
}

}  // namespace selvarn
