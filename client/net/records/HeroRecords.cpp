/*
 * Applies the rules of the hero records: what a team may take, and which state a story or a stele
 * is in. A team edits its slot lists in place and reaches single weapons through GetWeaponSlot,
 * while the states are worked out from the stored fields at each call.
 */
#include "client/net/records/HeroRecords.h"

#include <algorithm>

#include "client/core/KApp.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/heroes/TplHero.h"

namespace selvarn {

JsonHeroModel::JsonHeroModel() {}

JsonHeroModel::JsonHeroModel(const TplHero& row) : Tid(row.id), Star(row.star) {}

JsonTeamModel::JsonTeamModel() {}

JsonTeamModel::JsonTeamModel(int index) : Index(index), HeroIds(MaxHeroCount), WeaponIds(MaxHeroCount) {}

bool JsonTeamModel::AddHero(int heroId) {
    if (std::ranges::count(HeroIds, heroId) || std::ssize(HeroIds) >= MaxHeroCount) return false;
    HeroIds.push_back(heroId);
    return true;
}

void JsonTeamModel::RemoveHero(int heroId) {
    // Later heroes move one slot forward: 7, 8, 9 without 7 becomes 8, 9, and AddHero has room for
    // one again.
    if (const auto found = std::ranges::find(HeroIds, heroId); found != HeroIds.end()) HeroIds.erase(found);
}

bool JsonTeamModel::ChangeWeapon(int slot, int weaponId) {
    // Searches all slots, the target included, so setting a slot's present weapon again gives
    // false. An empty slot's 0 matches too, so emptying a slot goes through RemoveWeapon.
    if (std::ranges::count(WeaponIds, weaponId)) return false;
    GetWeaponSlot(slot) = weaponId;
    return true;
}

void JsonTeamModel::RemoveWeapon(int slot) { GetWeaponSlot(slot) = 0; }

int JsonTeamModel::GetWeapon(int slot) { return GetWeaponSlot(slot); }

int JsonTeamModel::GetWeaponCount() {
    if (WeaponIds.empty()) WeaponIds.resize(MaxHeroCount);
    return static_cast<int>(WeaponIds.size());
}

int& JsonTeamModel::GetWeaponSlot(int slot) {
    // GetWeaponCount also creates missing slots, so the index below is valid on a fresh team.
    if (slot < 0 || slot >= GetWeaponCount()) throw Error("team {} has no weapon slot {}", Index, slot);
    return WeaponIds[slot];
}

int JsonStoryModel::GetStatus() const {
    // A fetched reward outranks the progress.
    if (Fetch == 1) return kFetched;
    return FinishNum >= TargetNum ? kRewardReady : kUnderWay;
}

int JsonSteleModel::GetSteleState() const {
    if (Status == 0) return kIdle;
    if (Status != 1) return kUnknown;
    // At the very second of FinishTime the study counts as finished.
    return FinishTime > KApp::GetNowTimeLong() ? kStudying : kFinished;
}

}  // namespace selvarn
