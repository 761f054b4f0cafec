// The numbers of `DreamPlayerMng`: combat values, health, food, gold and experience.

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/core/KEventSingleton.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunEnd.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/KLangeage.h"
#include "client/tables/dreamland/LevelRows.h"
#include "client/tables/goods/TplItem.h"
#include "client/ui/ColorConst.h"
#include "client/ui/messages/KMoveInfoMng.h"

namespace selvarn {
namespace {

/// What the bar of experience shows as its end at the highest level.
constexpr int kEndlessExp = 9999;

void Play(int sound) { KAudioSingleton::Instance().PlayEffectAudioByIndex(sound); }

void AddNotBelowZero(SavedCounter& counter, int change) { counter.value = std::max(counter.value + change, 0); }

}  // namespace

CachePlayerBase& DreamPlayerMng::Numbers() const { return *playerData->baseInfo; }

int DreamPlayerMng::AddUp(int own, ePlayerProperty property) const {
    int sum = own;
    for (const auto& hero : listHero) sum += hero->GetPlayerProperty(property, false);
    for (const int id : listWeapon) {
        if (const auto weapon = GamePlayerMng::Instance().weapons.GetWeapon(id)) sum += weapon->GetProperty(property);
    }
    return sum;
}

int DreamPlayerMng::GetMaxHp() const { return playerData ? AddUp(Numbers().UserHp.value, ePlayerProperty::Hp) : 0; }

int DreamPlayerMng::GetAtk() const { return playerData ? AddUp(Numbers().UserAtk.value, ePlayerProperty::Atk) : 0; }

int DreamPlayerMng::GetDef() const { return playerData ? AddUp(Numbers().UserDef.value, ePlayerProperty::Def) : 0; }

int DreamPlayerMng::GetAp() const { return playerData ? AddUp(Numbers().UserAp.value, ePlayerProperty::Ap) : 0; }

int DreamPlayerMng::GetMp() const { return playerData ? AddUp(Numbers().UserMp.value, ePlayerProperty::Mp) : 0; }

int DreamPlayerMng::GetPower() const { return GetIsMpFaction() ? GetMp() : GetAp(); }

// Health.

int DreamPlayerMng::GetCurHp() const {
    if (!playerData) return 0;
    int& lastBreath = Numbers().CurHp.value;
    const int hp = GetMaxHp() + Numbers().CutHp.value;
    if (hp < 1) return std::max(lastBreath, 0);
    lastBreath = 0;
    return hp;
}

void DreamPlayerMng::SetCurHp(int hp) {
    if (!playerData) return;
    Numbers().CutHp.value = std::min(0, hp - GetMaxHp());
    // A last breath would outlive every later loss.
    Numbers().CurHp.value = 0;
    KEventSingleton::RunEvent(ePlayerProperty::Hp);
}

bool DreamPlayerMng::ChangeCurHp(int loss) {
    if (!playerData) return false;
    if (loss > 0) {
        // From what is left, which may be no more than a last breath.
        SetCurHp(GetCurHp() - loss);
        return false;
    }
    const int missing = Numbers().CutHp.value - loss;
    Numbers().CutHp.value = std::min(missing, 0);
    KEventSingleton::RunEvent(ePlayerProperty::Hp);
    return missing > 0;
}

int DreamPlayerMng::FullHp() { return playerData ? std::exchange(Numbers().CutHp.value, 0) : 0; }

int DreamPlayerMng::GetStartHp() const { return playerData ? Numbers().StartHp.value : 0; }

void DreamPlayerMng::SetDead() {
    if (!playerData) return;
    Numbers().CutHp.value = -GetMaxHp();
    Numbers().CurHp.value = 0;
    SaveDreamlandPlayerJson(true);
}

void DreamPlayerMng::CheckDead() {
    if (!playerData) return;
    if (GetCurHp() < 1 && HaveDreamItem(TplItem::shiziJia)) {
        FullHp();
        RemoveDreamItem(TplItem::shiziJia);
        KEventSingleton::RunEvent(ePlayerProperty::Hp);
    }
    if (GetCurHp() > 0) return;
    Numbers().CutHp.value = -GetMaxHp();
    DreamMapMng::Instance().GetEnd().EndDreamGame({.isWon = false});
    KMoveInfoMng::Instance().ShowInfo(KLangeage::GetStr(KLangeage::Common_HeroDead));
}

void DreamPlayerMng::CheckDeadEquipChange() {
    if (playerData && GetCurHp() < 1) Numbers().CurHp.value = 1;
}

// The run's own values.

bool DreamPlayerMng::ChangeProperty(ePlayerProperty property, int change) {
    switch (property) {
        case ePlayerProperty::Hp:
            ChangeUserHp(change);
            return true;
        case ePlayerProperty::Ap:
            ChangeUserAp(change);
            return true;
        case ePlayerProperty::Atk:
            ChangeUserAtk(change);
            return true;
        case ePlayerProperty::Def:
            ChangeUserDef(change);
            return true;
        case ePlayerProperty::Mp:
            ChangeUserMp(change);
            return true;
        case ePlayerProperty::Food: {
            const bool changed = ChangeFood(change);
            CheckFoodType();
            return changed;
        }
        case ePlayerProperty::Gold:
            return ChangeGold(change);
        default:
            return true;
    }
}

void DreamPlayerMng::ChangeUserHp(int change) {
    if (playerData) AddNotBelowZero(Numbers().UserHp, change);
}

void DreamPlayerMng::ChangeUserAp(int change) {
    if (playerData) AddNotBelowZero(Numbers().UserAp, change);
}

void DreamPlayerMng::ChangeUserAtk(int change) {
    if (playerData) AddNotBelowZero(Numbers().UserAtk, change);
}

void DreamPlayerMng::ChangeUserDef(int change) {
    if (playerData) AddNotBelowZero(Numbers().UserDef, change);
}

void DreamPlayerMng::ChangeUserMp(int change) {
    if (playerData) AddNotBelowZero(Numbers().UserMp, change);
}

void DreamPlayerMng::UpdateUserInfo() {
    using enum ePlayerProperty;
    for (const ePlayerProperty property : {Hp, Atk, Def, Ap, Mp}) KEventSingleton::RunEvent(property);
}

// Food.

bool DreamPlayerMng::ChangeFood(int change) {
    if (!playerData) return false;
    CachePlayerBase& numbers = Numbers();
    if (change >= 0) {
        numbers.GetFood += change;
        numbers.Food.value += change;
        Play(KAudioName::dream_get_Food);
        return true;
    }
    const bool enough = GetFood() >= -change;
    if (enough) {
        numbers.Food.value += change;
        if (const int healed = -change * GamePlayerMng::Instance().talents.foodAddHp; healed != 0) {
            ChangeCurHp(-healed);
            KMoveInfoMng::Instance().ShowInfoByColor(eMapEventEffectType::CurHp, healed, ColorConst::Damage);
        }
    }
    // A hungry step counts as well.
    numbers.UseFood -= change;
    Play(KAudioName::dream_remove_Food);
    return enough;
}

void DreamPlayerMng::CheckFoodType() { OpFoodState(GetFood() < 1 ? 1 : 0); }

void DreamPlayerMng::SetCurFood(int food) {
    if (!playerData || food < 0) return;
    Numbers().Food.value = food;
    KEventSingleton::RunEvent(ePlayerProperty::Food);
}

bool DreamPlayerMng::EnoughFood(int amount) const { return GetFood() >= std::abs(amount); }

int DreamPlayerMng::GetFood() const { return playerData ? Numbers().Food.value : 0; }

eFoodType DreamPlayerMng::GetFoodType() const { return playerData ? playerData->foodType : eFoodType::Meat; }

std::string DreamPlayerMng::GetFoodDesc() const {
    switch (GetFoodType()) {
        case eFoodType::Meat:
            return I18n::GetText("食物");
        case eFoodType::Ice:
            return I18n::GetText("姜汤");
        case eFoodType::Water:
            return I18n::GetText("水袋");
    }
    return "";
}

int DreamPlayerMng::GetFoodState() const { return playerData ? playerData->foodState : 0; }

void DreamPlayerMng::OpFoodState(int state) {
    if (playerData) playerData->foodState = state;
}

int DreamPlayerMng::GetCutFood() const { return playerData ? playerData->cutFoodNum : 0; }

void DreamPlayerMng::OpFoodCutNum(int amount, bool set) {
    if (playerData) playerData->cutFoodNum = set ? amount : GetCutFood() + amount;
}

// Gold.

bool DreamPlayerMng::ChangeGold(int change) {
    if (!playerData || (change < 0 && GetGold() < -change)) return false;
    CachePlayerBase& numbers = Numbers();
    numbers.Gold.value += change;
    if (change < 0) {
        numbers.UseGold -= change;
        Play(KAudioName::dream_remove_Gold);
    } else {
        numbers.GetGold += change;
        Play(KAudioName::dream_get_Gold);
    }
    return true;
}

bool DreamPlayerMng::EnoughGold(int amount) const { return GetGold() >= std::abs(amount); }

int DreamPlayerMng::GetGold() const { return playerData ? Numbers().Gold.value : 0; }

// Experience.

int DreamPlayerMng::GetLevel() const { return playerData ? Numbers().Level.value : 0; }

Shared<TplExp> DreamPlayerMng::GetCurExp() const { return TplExp::GetTpl(std::max(GetLevel(), 1)); }

std::array<int, 2> DreamPlayerMng::GetExp() const {
    const Shared<TplExp> row = GetCurExp();
    return {playerData ? Numbers().CurExp.value : 0, row->level < TplExp::MaxLevel ? row->exp : kEndlessExp};
}

bool DreamPlayerMng::AddExp(int exp) {
    if (!playerData) return false;
    Numbers().CurExp.value += std::abs(exp);
    const Shared<TplExp> row = GetCurExp();
    return Numbers().CurExp.value >= row->exp && row->level < TplExp::MaxLevel;
}

void DreamPlayerMng::UpgradeLevel() {
    if (!playerData) return;
    AddNotBelowZero(Numbers().CurExp, -GetCurExp()->exp);
    ++Numbers().Level.value;
}

}  // namespace selvarn
