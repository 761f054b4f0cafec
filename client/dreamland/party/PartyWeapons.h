#pragma once

#include <vector>

#include "client/tables/DreamEnums.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CacheDreamlandPlayerData;
class JsonWeaponModel;

/// The divine weapons that a run's team carries. Their cooldowns stand in the account's records of them.
class PartyWeapons {
public:
    explicit PartyWeapons(const Shared<CacheDreamlandPlayerData>& record);

    void Clear();
    /// Takes that weapon, unless the player has none such.
    Shared<JsonWeaponModel> Take(std::size_t slot, int weaponId, int cooldown);
    void Restore(const CacheDreamlandPlayerData& saved);
    void Save(CacheDreamlandPlayerData& record) const;

    /// The three slots: a weapon's id, or 0. They keep the last run's until the next begins.
    const std::vector<int>& GetWeapons() const;
    bool HaveWeapon(eWeaponType type) const;
    /// The account's record, which holds its cooldown; none unless the run carries it.
    Shared<JsonWeaponModel> GetWeapon(eWeaponType type) const;
    void CutWeaponCd(int battles = 1);

private:
    const Shared<CacheDreamlandPlayerData>& playerData;
    std::vector<int> listWeapon;
};

}  // namespace selvarn
