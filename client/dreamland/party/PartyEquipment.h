#pragma once

#include <map>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CacheDreamlandPlayerData;
class EquipModel;
class PartyNumbers;
class PartyHeroes;

/// How a new piece arrives.
struct EquipArrival {
    /// Worn if the player lets that happen by itself, else only put into the bag.
    bool worn = true;
    bool heard = false;
};

/// The equipment that a run has found. A piece is either in the bag or on one hero.
class PartyEquipment {
public:
    using Pieces = std::vector<Shared<EquipModel>>;

    PartyEquipment(const Shared<CacheDreamlandPlayerData>& record, const PartyHeroes& heroes, PartyNumbers& numbers);

    /// The spare pieces. The mark stays.
    void Clear();
    // The heroes restore and save what they wear.
    void Restore(const CacheDreamlandPlayerData& saved);
    void Save(CacheDreamlandPlayerData& record) const;

    /// The run holds one piece of each kind. True when it had this kind, whose piece has risen a level instead.
    bool AddEquip(const Shared<EquipModel>& piece, EquipArrival arrival = {});
    /// Adds it, and dresses the team anew so that it wears whole sets where it can.
    void CheckAddEquip(const Shared<EquipModel>& piece);
    /// The piece of that kind, from the bag or from its hero.
    void RemoveEquip(const Shared<EquipModel>& piece);
    /// The piece of that item id, in the bag or on a hero; none when the run has none.
    Shared<EquipModel> GetEquip(int itemId) const;
    /// Those that nobody wears.
    Pieces GetSpare() const;
    /// The spare pieces, then the worn ones.
    Pieces GetAllEquip() const;
    /// Those of them below the highest level.
    Pieces GetUpgradable() const;
    /// All of them, by their item id.
    OrderedMap<int, Shared<EquipModel>> GetEquipments() const;
    std::vector<int> GetAllEquipIds() const;
    /// The worn pieces by the hero's place in the team, for those who wear any.
    std::map<int, Pieces> GetHeroEquipped() const;

    /// The pieces of a set that the team wears, and whether they complete it.
    int EquipSuitCount(int suitId) const;
    bool HaveEquipSuit(int suitId) const;
    /// The same, with those in the bag.
    int HaveSuitCount(int suitId) const;
    bool HaveSuit(int suitId) const;

    /// Whether new pieces are put on by themselves; true without a run.
    bool IsAutoEquip() const;
    void OpAutoEquip(bool on);
    /// The mark on the bag: a new piece has found its slot taken on every hero.
    bool GetIsShowEquipTanHao() const;
    void CancelEquipTanHao();

private:
    void UndressIncompleteSets();

    const Shared<CacheDreamlandPlayerData>& playerData;
    const PartyHeroes& heroes;
    PartyNumbers& numbers;
    /// The pieces that nobody wears, by their item id.
    OrderedMap<int, Shared<EquipModel>> dicEquipPage;
    bool isShowEquipTanHao = false;
};

}  // namespace selvarn
