/*
 * Works out what a hit costs a side and takes it. `GetHurt` leads the way: `CalculHurtInfo` turns
 * the raw damage into what gets through, then energy, armour and health are paid in that order.
 * The optional `result` is the memory of one action, telling later hits which buffs were already
 * spent and how much health is gone. Hits from outside an action enter through
 * `GetHurtByConDamage`, which passes no `result`. Paying can set off reactions that end the
 * battle, so this is asked again halfway.
 */
#include "client/battle/actors/SideDamage.h"

#include <algorithm>

#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/battle/triggers/Buff.h"
#include "client/battle/triggers/BuffType.h"
#include "client/core/KEventName.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/tables/DreamEnums.h"
#include "client/tables/cards/TplBuff.h"

namespace selvarn {
namespace {

// Rounds down: 10 at a factor of 1.25 gives 12.
int ScaleDown(int damage, float factor) { return KTool::FloatFloor(factor * static_cast<float>(damage)); }

// Rounds up: 7 at a factor of 0.5 gives 4.
int ScaleUp(int damage, float factor) { return KTool::FloatCelling(factor * static_cast<float>(damage)); }

/// Only the first hit of an action spends a stack of the buff that leaves this mark.
BuffUse OncePerAction(const Shared<DealPowerResultModel>& result, eBuffTriggerType mark) {
    // Without a `result` nothing is remembered, and each hit asks with `Use`.
    return result && result->HaveTrigger(mark) ? BuffUse::UsedAlready : BuffUse::Use;
}

/// A side may fall to its own poison, or to a shield that strikes back, in the middle of what it does.
bool IsDecided() { return DreamBattleMng::Instance().IsGameState(eBattleState::BattleResult); }

}  // namespace

int SideDamage::GetHurt(AttackInfo info, int& cutExtraNum, const Shared<DealPowerResultModel>& result) {
    cutExtraNum = 0;
    // Leaves before `CalculHurtInfo`, so a dodged or empty hit spends no buffs.
    if (info.damage <= 0 || IsDecided() || (result && result->GetDodge())) return 0;
    info = CalculHurtInfo(info, result);

    if (info.mpDun >= 1) {
        side->Energy().OpLan(-info.mp);
        if (const float recoil = side->model->GetMpDunOu(); result && recoil > 0) {
            // The recoil is a share of what the shield took: 7 absorbed at 0.5 strikes back for 4.
            // It carries no `result`, and recoil needs one, so two shielded sides cannot strike
            // each other back without end.
            result->attacker->Damage().GetHurtByConDamage(info.type, ScaleUp(info.mpDun, recoil), info.target);
        }
    }
    // Asked again because the shield may have taken everything, and the recoil or the energy
    // payment may have decided the battle.
    if (info.damage <= 0 || IsDecided()) return 0;

    // `Ptr` damage goes past armour. Otherwise armour pays first: 10 damage against 4 armour sets
    // `cutExtraNum` to 4 and leaves 6 for health.
    if (info.type != eHurtType::Ptr && side->Health().GetExtraHp() >= 1) {
        cutExtraNum = std::min(info.damage, side->Health().GetExtraHp());
        side->Health().CutExtraHp(cutExtraNum);
        side->ShowHudInfo(eBattleResoultType::OpExtraHp, -cutExtraNum);
        if (side->Health().GetExtraHp() == 0) side->Figures().PlayEffect(eBuffType::pojia);
    }
    const int lost = info.damage - cutExtraNum;
    if (lost < 1) return 0;

    side->Health().CutHp(info.type, lost);
    if (result) result->SetGetDamageInfo(info.type, lost, info.target);
    return lost;
}

// Each step works on the rounded outcome of the one before, so their order matters. A hit of 10
// with vulnerability 0.25, burn 0.5 and resistance 0.5 goes 12, 18, 9. With `isCalcul` the buffs
// are only peeked at.
AttackInfo SideDamage::CalculHurtInfo(AttackInfo info, const Shared<DealPowerResultModel>& result) {
    const BuffUse mode = info.isCalcul ? BuffUse::Peek : BuffUse::Use;

    if (const float vulnerability = GetDicEasyInfo(info.type, mode); vulnerability > 0) {
        info.damage = ScaleDown(info.damage, vulnerability + 1);
    }
    const BuffUse burnMode = info.isCalcul ? BuffUse::Peek : OncePerAction(result, eBuffTriggerType::Fire);
    if (const float burn = side->Buffs().GetBuffNowValue(TplBuff::fireType, burnMode); burn > 0) {
        info.damage = ScaleDown(info.damage, burn + 1);
        if (result) result->SetTrigger(eBuffTriggerType::Fire);
    }
    if (const float resistance = GetDicDiffInfo(info.type, mode); resistance > 0) {
        // Resistance above 1 brings the hit to 0, never below it.
        info.damage = ScaleDown(info.damage, std::max(1 - resistance, 0.0f));
    }
    // A forecast leaves the shield out and shows the damage before it.
    if (!info.isCalcul) AbsorbWithMp(info, result);

    if (const float limit = side->Buffs().GetBuffNowValue(BuffType::kDamageCap, mode); limit > 0 && info.damage >= 1) {
        // A limit below 1 is a share of the highest health. It holds for the whole action.
        const int cap = limit < 1 ? ScaleDown(side->Health().GetMaxHp(), limit) : KTool::FloatFloor(limit);
        // With a limit of 0.25 and a highest health of 80 the cap is 20; after 15 lost in this
        // action, at most 5 more get through. Without a `result` the cap holds for the single hit.
        const int taken = result ? result->GetLoss(info.target).health : 0;
        info.damage = std::min(info.damage, std::max(cap - taken, 0));
    }
    if (result) info.isPlayCard = result->isPlayCard;
    return info;
}

// Only notes the cost in `info`; `GetHurt` pays it. For 10 damage, a share of 0.5 and 2 damage per
// point, 5 is wanted: with 6 `Mp` it costs 2 points and leaves 5, with 2 `Mp` it takes both,
// absorbs 4 and leaves 6.
void SideDamage::AbsorbWithMp(AttackInfo& info, const Shared<DealPowerResultModel>& result) {
    const bool shielded =
        side->Buffs().GetBuffNowValue(BuffType::kMpShield, OncePerAction(result, eBuffTriggerType::Buff25)) > 0;
    if (!shielded || side->model->Mp < 1 || info.damage < 1) return;
    if (result) result->SetTrigger(eBuffTriggerType::Buff25);

    const Vec2 shield = side->model->GetMpDunInfo();
    const int damagePerMp = static_cast<int>(shield.y);
    const int wanted = ScaleUp(info.damage, shield.x);
    const int affordable = side->model->Mp * damagePerMp;
    // If `damagePerMp` is 0, `affordable` is 0 as well and the division is not reached.
    if (wanted < affordable) {
        info.SetMpInfo(wanted / damagePerMp, wanted);
    } else {
        info.SetMpInfo(side->model->Mp, affordable);
    }
    info.damage -= info.mpDun;
}

AttackInfo SideDamage::GetHurtByConDamage(eHurtType type, int damage, eActorType target) {
    AttackInfo hit(type, damage, target, false);
    int armourLost = 0;
    hit.damage = GetHurt(hit, armourLost, nullptr);
    if (hit.damage >= 1) {
        side->ShowHudInfo(eBattleResoultType::Hp, -hit.damage);
        KEventSingleton::Instance().RunEvent(KEventName::NpcChangeStart);
    } else if (damage >= 1 && armourLost == 0) {
        // Shown when a real hit cost neither health nor armour.
        side->ShowHudInfo(eBattleResoultType::Immune, 1);
    }
    return hit;
}

eHurtType SideDamage::GetHurtChange(eActorType target, BuffUse mode, eHurtType typeHunLuan) {
    // A buff that forces a kind wins over everything. Next comes `typeHunLuan`, and only a hit on
    // the other side without one can become piercing.
    if (const eHurtType forced = side->Buffs().GetHurtChangeBuff(mode); forced != eHurtType::None) return forced;
    if (typeHunLuan != eHurtType::None || target == eActorType::Self) return typeHunLuan;
    const bool isOrdinaryEnemy = !side->IsUser() && side->model->npcType == eMapEventType::Fighting;
    const bool pierces =
        side->HaveSpecialEffect(eBattleSpecialType::PtrHurt) ||
        (isOrdinaryEnemy && DreamMapMng::Instance().GetAffixes().HaveMapAffixValue(MapAffix::kPiercingEnemies));
    return pierces ? eHurtType::Ptr : eHurtType::None;
}

float SideDamage::GetDicEasyInfo(eHurtType type, BuffUse mode) {
    // Map affixes are added after `GetInfo` has cut negative sums to 0, so buffs of -0.2 and an
    // affix of 0.1 give 0.1.
    const float fromBuffs = GetInfo(GetTypeChange(BuffType::kVulnerability, mode), type);
    return side->IsUser() ? fromBuffs + DreamMapMng::Instance().GetAffixes().GetMapAffixValue(MapAffix::kFrailPlayer)
                          : fromBuffs;
}

float SideDamage::GetDicDiffInfo(eHurtType type, BuffUse mode) {
    const float fromBuffs = GetInfo(GetTypeChange(BuffType::kResistance, mode), type);
    if (side->IsUser()) return fromBuffs;
    const DreamMapMng& run = DreamMapMng::Instance();
    return fromBuffs + run.GetAffixes().GetMapAffixValue(MapAffix::kGuardingAura) +
           run.GetAffixes().GetMapAffixValue(MapAffix::kHeavyArmour);
}

SideDamage::HurtTable SideDamage::GetTypeChange(int buffType, BuffUse mode) {
    HurtTable table;
    // Values of one kind are summed with their signs, so -0.5 and 0.3 cancel out before `GetInfo`
    // cuts the sum at 0.
    for (const Shared<Buff>& buff : side->Buffs().GetBuffs(buffType))
        table[buff->GetChangeHurtType()] += buff->GetNowValue(mode);
    return table;
}

// Fire 0.2, `YuanSu` 0.1 and `All` 0.3 give 0.6 for a fire hit, while a `Ptr` hit gets no `YuanSu`
// share. A negative entry counts as 0 and cannot lower the others.
float SideDamage::GetInfo(const HurtTable& table, eHurtType type) {
    const auto entry = [&](eHurtType key) {
        const auto found = table.find(key);
        return found == table.end() ? 0.0f : std::max(found->second, 0.0f);
    };
    const bool isElement = type == eHurtType::Ice || type == eHurtType::Fire || type == eHurtType::Drug;
    return entry(type) + (isElement ? entry(eHurtType::YuanSu) : 0.0f) + entry(eHurtType::All);
}

int SideDamage::GetAtk(bool haveBuff) {
    if (!haveBuff) return side->model->Atk;
    // Peeks, so reading the attack spends nothing.
    return std::max(
        side->model->Atk + KTool::FloatFloor(side->Buffs().GetBuffNowValue(BuffType::kAttack, BuffUse::Peek)), 0);
}

int SideDamage::GetDef() const { return side->model->Def; }

void SideDamage::OpAtk(int value) {
    // The floor keeps no debt: 3 changed by -5 is 0, and 5 more then make 5. `OpDef` does the
    // same.
    if (value != 0) side->model->Atk = std::max(side->model->Atk + value, 0);
}

void SideDamage::OpDef(int value) {
    if (value != 0) side->model->Def = std::max(side->model->Def + value, 0);
}

}  // namespace selvarn
