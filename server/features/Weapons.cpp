/*
 * Forges, improves and repairs weapons at the price of materials. Each handler brings the weapon
 * up to the time of the request, reads the price from the upgrade_star row of a star, charges it
 * through Ledger and only then sets the new star or the full durability. Talents' discounts apply
 * to repairs alone.
 */
#include <cmath>

#include "server/features/Features.h"
#include "server/rules/Counters.h"
#include "server/rules/Discounts.h"
#include "server/rules/Ledger.h"

namespace selvarn::server {
namespace {

constexpr int kHighestWeaponStar = 5;
/// The ores on whose repairs talents save: groups of three.
constexpr int kFirstDiscountedOre = 201, kOresOfGroup = 3;

void Answer(Request& request, std::string_view name, const Weapon& weapon) {
    request.Send(name, Json::Object({{"Weapon", weapon}}));
}

/// Forges a weapon that the player lacks, and gives any other its next star.
void UpgradeWeapon(Request& request) {
    const int weaponId = request.body.Get<int>("WeaponId");
    const Json* row = request.tables.Find("weapon", weaponId);
    if (!row) throw Refusal("没有这件神兵");

    Player& player = request.GetPlayer();
    const bool isNew = !player.Weapons.contains(weaponId);
    // A copy, so the player's own weapons stay as they are until the charge has gone through. Star
    // 0 lets forging share the increment below and end at star 1.
    Weapon weapon = isNew ? Weapon{.Tid = weaponId, .Star = 0} : player.Weapons.at(weaponId);
    weapon.Recover(request.now);
    // Raised before the price is looked up, as the row is that of the star to be reached: going
    // from 2 to 3 pays row 3.
    if (++weapon.Star > kHighestWeaponStar) throw Refusal("已达最高星级");
    const Json& cost = request.tables.Get("upgrade_star", weapon.Star);
    Goods materials = {{weaponId + kDrawingOffset, cost.GetOr("weapon", 0)}};
    for (const int ore : row->Get<std::vector<int>>("ore")) materials.push_back({ore, cost.GetOr("weaponOre", 0)});
    Ledger(request).Charge(materials);
    if (isNew) Raise(player, Achievement::WeaponsForged, 1);
    Answer(request, CallBack::WeaponUpgradeRes, player.Weapons[weaponId] = weapon);
}

/// In single precision and rounded up, as the client shows it.
int GetRepairCost(int ore, int full, const Discounts& discounts) {
    // Ores 201 to 203 are group 0 and 204 to 206 group 1. The division rounds towards zero, so ore
    // 199 would land in group 0 too, which is why the lower bound is tested separately.
    const int group = (ore - kFirstDiscountedOre) / kOresOfGroup;
    if (ore < kFirstDiscountedOre || group >= std::ssize(discounts.repairOre)) return full;
    // A discount of 0.25 on 10 ores leaves 7.5, so 8 are charged.
    return static_cast<int>(std::ceil((1 - discounts.repairOre[group]) * static_cast<float>(full)));
}

void RepairWeapon(Request& request) {
    const int weaponId = request.body.Get<int>("WeaponId");
    Player& player = request.GetPlayer();
    const auto owned = player.Weapons.find(weaponId);
    if (owned == player.Weapons.end()) throw Refusal("尚未打造");
    Weapon& weapon = owned->second;
    weapon.Recover(request.now);
    if (weapon.Durability >= Weapon::kFullDurability) throw Refusal("耐久度已满，无需修复");

    // The price follows the star that the weapon has now, not the next one as in an upgrade.
    const int full = request.tables.Get("upgrade_star", weapon.Star).GetOr("weaponFix", 0);
    const Discounts discounts(request.tables, player);
    Goods ores;
    for (const int ore : request.tables.Get("weapon", weaponId).Get<std::vector<int>>("ore")) {
        ores.push_back({ore, GetRepairCost(ore, full, discounts)});
    }
    Ledger(request).Charge(ores);
    weapon.Durability = Weapon::kFullDurability;
    Raise(player, Achievement::WeaponsForged, 1);
    Answer(request, CallBack::WeaponFixRes, weapon);
}

}  // namespace

void AddWeaponRoutes(Routes& routes) {
    routes.On(Require::WeaponUpgradeReq, UpgradeWeapon);
    routes.On(Require::WeaponFixReq, RepairWeapon);
}

}  // namespace selvarn::server
