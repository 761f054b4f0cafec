/*
 * Adds up the team's combat values anew on each call, from the run's own number, the heroes and
 * the weapons, so a change in any of them shows at once. Health is stored as CutHp, the gap below
 * the maximum as zero or a negative number; CurHp is only a last breath for when that gap swallows
 * the whole maximum. The methods that change the run's own values raise no event, so
 * UpdateUserInfo has to follow them, while SetCurHp and ChangeCurHp raise the health event
 * themselves.
 */
#include "client/dreamland/party/PartyNumbers.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "client/core/KEventSingleton.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/PartyHeroes.h"
#include "client/dreamland/party/PartyWeapons.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/dreamland/LevelRows.h"

namespace selvarn {
namespace {

/// What the bar of experience shows as its end at the highest level.
constexpr int kEndlessExp = 9999;

// What falls below zero is lost, not owed: 5 changed by -8 gives 0, and 3 more then gives 3.
void AddNotBelowZero(SavedCounter& counter, int change) { counter.value = std::max(counter.value + change, 0); }

}  // namespace

// Binds to the owner's handle itself, not to a copy, so a run that is set or dropped later is seen
// here. The handle, the heroes and the weapons must outlive this object.
PartyNumbers::PartyNumbers(const Shared<CacheDreamlandPlayerData>& record, const PartyHeroes& heroes,
                           const PartyWeapons& weapons)
    : playerData(record), heroes(heroes), weapons(weapons) {}

CachePlayerBase& PartyNumbers::GetOwn() const { return *playerData->baseInfo; }

int PartyNumbers::AddUp(int own, ePlayerProperty property) const {
    int sum = own;
    for (const auto& hero : heroes.GetHeroes()) sum += hero->GetPlayerProperty(property, false);
    for (const int id : weapons.GetWeapons()) {
        // The team holds only ids; one that the account has no weapon for adds nothing.
        if (const auto weapon = GamePlayerMng::Instance().weapons.GetWeapon(id)) sum += weapon->GetProperty(property);
    }
    return sum;
}

int PartyNumbers::GetMaxHp() const { return playerData ? AddUp(GetOwn().UserHp.value, ePlayerProperty::Hp) : 0; }

int PartyNumbers::GetAtk() const { return playerData ? AddUp(GetOwn().UserAtk.value, ePlayerProperty::Atk) : 0; }

int PartyNumbers::GetDef() const { return playerData ? AddUp(GetOwn().UserDef.value, ePlayerProperty::Def) : 0; }

int PartyNumbers::GetAp() const { return playerData ? AddUp(GetOwn().UserAp.value, ePlayerProperty::Ap) : 0; }

int PartyNumbers::GetMp() const { return playerData ? AddUp(GetOwn().UserMp.value, ePlayerProperty::Mp) : 0; }

int PartyNumbers::GetPower() const { return heroes.GetIsMpFaction() ? GetMp() : GetAp(); }

void PartyNumbers::ChangeUserHp(int change) {
    if (playerData) AddNotBelowZero(GetOwn().UserHp, change);
}

void PartyNumbers::ChangeUserAp(int change) {
    if (playerData) AddNotBelowZero(GetOwn().UserAp, change);
}

void PartyNumbers::ChangeUserAtk(int change) {
    if (playerData) AddNotBelowZero(GetOwn().UserAtk, change);
}

void PartyNumbers::ChangeUserDef(int change) {
    if (playerData) AddNotBelowZero(GetOwn().UserDef, change);
}

void PartyNumbers::ChangeUserMp(int change) {
    if (playerData) AddNotBelowZero(GetOwn().UserMp, change);
}

void PartyNumbers::UpdateUserInfo() {
    using enum ePlayerProperty;
    for (const ePlayerProperty property : {Hp, Atk, Def, Ap, Mp}) KEventSingleton::RunEvent(property);
}

// Health.

int PartyNumbers::GetCurHp() const {
    if (!playerData) return 0;
    int& lastBreath = GetOwn().CurHp.value;
    // A maximum of 100 with a cut of -30 gives 70. If the maximum then falls to 20 the sum is -10,
    // and the last breath decides.
    const int hp = GetMaxHp() + GetOwn().CutHp.value;
    if (hp < 1) return std::max(lastBreath, 0);
    // Real health is back, so the last breath is spent. This getter therefore writes to the record
    // although it is const.
    lastBreath = 0;
    return hp;
}

void PartyNumbers::SetCurHp(int hp) {
    if (!playerData) return;
    // With a maximum of 100, 70 is stored as -30, and 130 as 0 because health cannot pass the
    // maximum.
    GetOwn().CutHp.value = std::min(0, hp - GetMaxHp());
    // A last breath would outlive every later loss.
    GetOwn().CurHp.value = 0;
    KEventSingleton::RunEvent(ePlayerProperty::Hp);
}

bool PartyNumbers::ChangeCurHp(int loss) {
    if (!playerData) return false;
    if (loss > 0) {
        // From what is left, which may be no more than a last breath.
        SetCurHp(GetCurHp() - loss);
        return false;
    }
    // With a cut of -30, healing 50 gives 20: the cut becomes 0 and the answer is true. Healing
    // exactly 30 gives 0 and false, as nothing was wasted.
    const int missing = GetOwn().CutHp.value - loss;
    GetOwn().CutHp.value = std::min(missing, 0);
    KEventSingleton::RunEvent(ePlayerProperty::Hp);
    return missing > 0;
}

// Raises no event, unlike the other ways to heal.
int PartyNumbers::FullHp() { return playerData ? std::exchange(GetOwn().CutHp.value, 0) : 0; }

void PartyNumbers::LoseAllHp() {
    // Needs a run, as GetOwn is reached without a check.
    GetOwn().CutHp.value = -GetMaxHp();
    GetOwn().CurHp.value = 0;
}

void PartyNumbers::CheckDeadEquipChange() {
    // Meant for after the change, when the new maximum already counts. The cut stays as it is, so
    // health returns in full once the maximum rises again.
    if (playerData && GetCurHp() < 1) GetOwn().CurHp.value = 1;
}

int PartyNumbers::GetStartHp() const { return playerData ? GetOwn().StartHp.value : 0; }

// Experience.

int PartyNumbers::GetLevel() const { return playerData ? GetOwn().Level.value : 0; }

Shared<TplExp> PartyNumbers::GetCurExp() const { return TplExp::GetTpl(std::max(GetLevel(), 1)); }

std::array<int, 2> PartyNumbers::GetExp() const {
    const Shared<TplExp> row = GetCurExp();
    return {playerData ? GetOwn().CurExp.value : 0, row->level < TplExp::MaxLevel ? row->exp : kEndlessExp};
}

bool PartyNumbers::AddExp(int exp) {
    if (!playerData) return false;
    // The sign is ignored, so experience never falls here.
    GetOwn().CurExp.value += std::abs(exp);
    const Shared<TplExp> row = GetCurExp();
    return GetOwn().CurExp.value >= row->exp && row->level < TplExp::MaxLevel;
}

void PartyNumbers::UpgradeLevel() {
    if (!playerData) return;
    // The price must be taken before the level rises, since GetCurExp reads the row of the current
    // level. With 130 gathered and a price of 100, 30 carry over. One call takes one level, even
    // if the rest would pay for another.
    AddNotBelowZero(GetOwn().CurExp, -GetCurExp()->exp);
    ++GetOwn().Level.value;
}

}  // namespace selvarn
