/*
 * Answers questions about the account's weapons and changes them directly in the player record,
 * keeping no copy here. Most methods look a weapon up through GetWeapon, whose null result stands
 * for a weapon that is not owned. Star costs come from the TplUpgradeStar table, and drawings are
 * counted through the bag.
 */
#include "client/game/player/PlayerWeapons.h"

#include "client/game/player/PlayerBag.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/GoodEnums.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/tables/heroes/TplWeapon.h"
#include "engine/base/Lists.h"

namespace selvarn {

// Both members are references, so the caller's record pointer and bag must outlive this object. If
// that pointer is later set to another record, the methods here read the new one.
PlayerWeapons::PlayerWeapons(const Shared<JsonPlayerModel>& record, const PlayerBag& bag) : model(record), bag(bag) {}

void PlayerWeapons::SetWeapon(Shared<JsonWeaponModel> weapon) {
    if (!weapon) return;
    if (const auto owned = GetWeapon(weapon->GetId())) {
        // The owned object is updated in place, so code that already holds it sees the new values.
        owned->UpdateInfo(*weapon);
    } else {
        model->Weapons.Set(weapon->GetId(), weapon);
    }
}

void PlayerWeapons::ChangeWeaponCd(int weaponId, int change) {
    if (const auto weapon = GetWeapon(weaponId)) weapon->ChangeWeaponCd(change);
}

void PlayerWeapons::SetWeaponCd(int weaponId, int cd) {
    if (const auto weapon = GetWeapon(weaponId)) weapon->SetWeaponCd(cd);
}

bool PlayerWeapons::IsHaveWeapon(int weaponId) const { return bool(GetWeapon(weaponId)); }

Shared<JsonWeaponModel> PlayerWeapons::GetWeapon(int weaponId) const { return model->Weapons.GetOr(weaponId); }

PlayerWeapons::ById& PlayerWeapons::GetAllWeapon() const { return model->Weapons; }

int PlayerWeapons::GetWeaponCount() const {
    int count = 0;
    for (const auto& [id, weapon] : model->Weapons) count += weapon && weapon->GetStar() > 0;
    return count;
}

PlayerWeapons::ById PlayerWeapons::GetAllCanEquipWeapon(const std::vector<int>& excludedIds) const {
    ById usable;
    for (const auto& [id, weapon] : model->Weapons) {
        // A weapon needs at least 1 star and 1 durability, so an entry with 0 stars is left out.
        if (!weapon || weapon->GetStar() < 1 || weapon->GetDurability() < 1) continue;
        if (!Contains(excludedIds, id)) usable.Add(id, weapon);
    }
    return usable;
}

std::vector<int> PlayerWeapons::GetAllWeaponItemId() const {
    std::vector<int> weaponIds;
    for (const auto& [id, stack] : model->Items) {
        if (stack && stack->GetGoodType() == eGoodType::WeaponItem) weaponIds.push_back(id - TplWeapon::WeaponItemAdd);
    }
    return weaponIds;
}

bool PlayerWeapons::IsWeaponMaxStar(int weaponId) const {
    const Shared<JsonWeaponModel> weapon = GetWeapon(weaponId);
    // If the stars above the current one take 20 and 30 drawings, 50 must be in the bag.
    return weapon && bag.GetGoodNum(weapon->Tid + TplWeapon::WeaponItemAdd) >=
                         TplUpgradeStar::GetSumAbove(weapon->Star, &TplUpgradeStar::weapon);
}

}  // namespace selvarn
