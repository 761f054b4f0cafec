#pragma once

#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonPlayerModel;
class JsonWeaponModel;
class PlayerBag;

/// The account's divine weapons.
class PlayerWeapons {
public:
    using ById = OrderedMap<int, Shared<JsonWeaponModel>>;

    /// Adds a new weapon, or brings the owned one's record up to date.
    void SetWeapon(Shared<JsonWeaponModel> weapon);
    /// Both do nothing for a weapon that is not owned.
    void ChangeWeaponCd(int weaponId, int change);
    void SetWeaponCd(int weaponId, int cd);
    bool IsHaveWeapon(int weaponId) const;
    Shared<JsonWeaponModel> GetWeapon(int weaponId) const;
    /// The record's own map.
    ById& GetAllWeapon() const;
    /// Of those that have a star.
    int GetWeaponCount() const;
    /// Those that have a star and are not worn out.
    ById GetAllCanEquipWeapon(const std::vector<int>& excludedIds = {}) const;
    /// The ids of the weapons whose drawings are in the bag.
    std::vector<int> GetAllWeaponItemId() const;
    /// Whether the player has the weapon, and drawings for all of its remaining stars.
    bool IsWeaponMaxStar(int weaponId) const;

private:
    friend class GamePlayerMng;
    PlayerWeapons(const Shared<JsonPlayerModel>& record, const PlayerBag& bag);

    const Shared<JsonPlayerModel>& model;
    const PlayerBag& bag;
};

}  // namespace selvarn
