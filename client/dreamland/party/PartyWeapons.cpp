/*
 * Holds the ids of the run's weapons in fixed slots, while each cooldown lives in the account's
 * weapon record. Restore feeds a saved run through Take, which fills a slot and sets the cooldown;
 * Save reads both back. The slots outlive the run, so HaveWeapon and GetWeapon also ask for a
 * player record.
 */
#include "client/dreamland/party/PartyWeapons.h"

#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonWeaponModel.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

constexpr int kWeaponSlots = 3;

// Handed over as a function, so the affix is looked up at each call and follows the run that is
// loaded then.
int GetExtraCd() {
    return KTool::FloatCelling(DreamMapMng::Instance().GetAffixes().GetMapAffixValue(MapAffix::kWeaponCooldown));
}

}  // namespace

PartyWeapons::PartyWeapons(const Shared<CacheDreamlandPlayerData>& record) : playerData(record) {
    Clear();
    JsonWeaponModel::SetExtraCd(&GetExtraCd);
}

void PartyWeapons::Clear() { listWeapon.assign(kWeaponSlots, 0); }

Shared<JsonWeaponModel> PartyWeapons::Take(std::size_t slot, int weaponId, int cooldown) {
    const Shared<JsonWeaponModel> weapon = GamePlayerMng::Instance().weapons.GetWeapon(weaponId);
    // Both checks come before the first write: an unknown weapon or a slot of 3 or more changes
    // nothing.
    if (!weapon || slot >= listWeapon.size()) return nullptr;
    listWeapon[slot] = weaponId;
    weapon->SetWeaponCd(cooldown);
    return weapon;
}

void PartyWeapons::Restore(const CacheDreamlandPlayerData& saved) {
    // Slots are not cleared here; one that Take refuses keeps its earlier id.
    for (std::size_t slot = 0; slot < saved.weapons.size(); ++slot) {
        Take(slot, saved.weapons[slot]->id, saved.weapons[slot]->cd);
    }
}

void PartyWeapons::Save(CacheDreamlandPlayerData& record) const {
    record.weapons.clear();
    // Empty slots are written too, with id 0, so that an entry's index stays its slot number for
    // Restore.
    for (const int id : listWeapon) {
        const auto& slot = record.weapons.emplace_back(MakeShared<CacheMapWeapon>());
        slot->id = id;
        if (const auto weapon = GamePlayerMng::Instance().weapons.GetWeapon(id)) slot->cd = weapon->curCdCool;
    }
}

const std::vector<int>& PartyWeapons::GetWeapons() const { return listWeapon; }

bool PartyWeapons::HaveWeapon(eWeaponType type) const {
    const int id = static_cast<int>(type);
    // An empty slot holds 0, so without the test for a positive id a type of 0 would count as
    // carried.
    return playerData && id > 0 && Contains(listWeapon, id);
}

Shared<JsonWeaponModel> PartyWeapons::GetWeapon(eWeaponType type) const {
    return HaveWeapon(type) ? GamePlayerMng::Instance().weapons.GetWeapon(static_cast<int>(type)) : nullptr;
}

void PartyWeapons::CutWeaponCd(int battles) {
    if (!playerData) return;
    for (const int id : listWeapon) {
        if (id > 0) GamePlayerMng::Instance().weapons.ChangeWeaponCd(id, -battles);
    }
}

}  // namespace selvarn
