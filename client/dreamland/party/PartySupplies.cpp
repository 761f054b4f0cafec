/*
 * Keeps the food and gold of a run in the saved player record, together with running totals of
 * what was gained and spent. Reads and writes go through that record; without one the changes do
 * nothing and the getters fall back to 0 or meat. A change of food does not refresh the hunger
 * state: CheckFoodType has to follow it, as GetFoodState only returns what was stored last.
 */
#include "client/dreamland/party/PartySupplies.h"

#include <cstdlib>

#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/core/KEventSingleton.h"
#include "client/dreamland/RunIcons.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/party/PartyNumbers.h"
#include "client/game/GamePlayerMng.h"
#include "client/tables/KLangeage.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/ui/ColorConst.h"

namespace selvarn {
namespace {

void Play(int sound) { KAudioSingleton::Instance().PlayEffectAudioByIndex(sound); }

}  // namespace

// Binds to the caller's handle itself, not to a copy, so a record put into it later is seen here.
// The handle must outlive this object.
PartySupplies::PartySupplies(const Shared<CacheDreamlandPlayerData>& record, PartyNumbers& numbers)
    : playerData(record), numbers(numbers) {}

// Food.

bool PartySupplies::ChangeFood(int change) {
    if (!playerData) return false;
    CachePlayerBase& accounts = *playerData->baseInfo;
    if (change >= 0) {
        accounts.GetFood += change;
        accounts.Food.value += change;
        Play(KAudioName::dream_get_Food);
        return true;
    }
    // Tested before the subtraction: with 2 food, a change of -3 leaves the 2 in place and returns
    // false, yet still adds 3 to UseFood and plays the sound.
    const bool enough = GetFood() >= -change;
    if (enough) {
        accounts.Food.value += change;
        if (const int healed = -change * GamePlayerMng::Instance().talents.foodAddHp; healed != 0) {
            numbers.ChangeCurHp(-healed);
            RunIcons::ShowInfoByColor(eMapEventEffectType::CurHp, healed, ColorConst::Damage);
        }
    }
    // A hungry step counts as well.
    accounts.UseFood -= change;
    Play(KAudioName::dream_remove_Food);
    return enough;
}

void PartySupplies::CheckFoodType() { OpFoodState(GetFood() < 1 ? 1 : 0); }

// Zero is accepted. Unlike ChangeFood, this leaves the gained and used totals alone.
void PartySupplies::SetCurFood(int food) {
    if (!playerData || food < 0) return;
    playerData->baseInfo->Food.value = food;
    KEventSingleton::RunEvent(ePlayerProperty::Food);
}

bool PartySupplies::EnoughFood(int amount) const { return GetFood() >= std::abs(amount); }

int PartySupplies::GetFood() const { return playerData ? playerData->baseInfo->Food.value : 0; }

eFoodType PartySupplies::GetFoodOf(int dreamId) {
    if (dreamId == TplDreamland::HuaShan) return eFoodType::Ice;
    return dreamId == TplDreamland::DaMo ? eFoodType::Water : eFoodType::Meat;
}

eFoodType PartySupplies::GetFoodType() const { return playerData ? playerData->foodType : eFoodType::Meat; }

std::string PartySupplies::GetFoodDesc() const { return KLangeage::TranInfoToStr(GetFoodType()); }

int PartySupplies::GetFoodState() const { return playerData ? playerData->foodState : 0; }

void PartySupplies::OpFoodState(int state) {
    if (playerData) playerData->foodState = state;
}

int PartySupplies::GetCutFood() const { return playerData ? playerData->cutFoodNum : 0; }

void PartySupplies::OpFoodCutNum(int amount, eChange how) {
    // Set replaces the cost, every other kind adds: a cost of 1 with an amount of 2 becomes 2 or
    // 3.
    if (playerData) playerData->cutFoodNum = how == eChange::Set ? amount : GetCutFood() + amount;
}

// Gold.

bool PartySupplies::ChangeGold(int change) {
    // Checked before anything is written, so a refused payment leaves the total and the sound
    // untouched, unlike food. With 20 gold, -20 passes and -21 does not.
    if (!playerData || (change < 0 && GetGold() < -change)) return false;
    CachePlayerBase& accounts = *playerData->baseInfo;
    accounts.Gold.value += change;
    if (change < 0) {
        accounts.UseGold -= change;
        Play(KAudioName::dream_remove_Gold);
    } else {
        accounts.GetGold += change;
        Play(KAudioName::dream_get_Gold);
    }
    return true;
}

bool PartySupplies::EnoughGold(int amount) const { return GetGold() >= std::abs(amount); }

int PartySupplies::GetGold() const { return playerData ? playerData->baseInfo->Gold.value : 0; }

}  // namespace selvarn
