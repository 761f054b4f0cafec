// The receiving end of a hit: dodge, vulnerability, burn, resistance, the shield, the cap, armour, and health.

#include <algorithm>

#include "client/assets/figures/KSkelPeopleCtr.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/IBattleScreen.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/battle/triggers/BACTriggerCtr.h"
#include "client/battle/triggers/Buff.h"
#include "client/battle/triggers/BuffType.h"
#include "client/core/KEventName.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/i18n/I18n.h"
#include "client/i18n/KLangeage.h"
#include "client/tables/DreamEnums.h"
#include "client/tables/cards/TplBuff.h"
#include "client/ui/messages/KHudTextMng.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

/// From the point over a figure's head. Health and armour start on the body, below the skill's button and the intents.
constexpr Vec2 kHudOffset{0, 50};
constexpr Vec2 kNumberOffset{0, -100};

int ScaleDown(int damage, float factor) { return KTool::FloatFloor(factor * static_cast<float>(damage)); }

int ScaleUp(int damage, float factor) { return KTool::FloatCelling(factor * static_cast<float>(damage)); }

/// Only the first hit of an action spends a stack of the buff that leaves this mark.
int OncePerAction(const Shared<DealPowerResultModel>& result, eBuffTriggerType mark) {
    return result && result->HaveTrigger(mark) ? BattleActorCtr::kUsedAlready : BattleActorCtr::kUse;
}

/// A side may fall to its own poison, or to a shield that strikes back, in the middle of what it does.
bool IsDecided() { return DreamBattleMng::Instance().IsGameState(eBattleState::BattleResult); }

bool IsShownAsIcon(eBattleResoultType kind) {
    using enum eBattleResoultType;
    return kind == Ap || kind == Mp || kind == Atk || kind == Gold || kind == Def;
}

void FloatOver(const Ref<Node>& target, eBattleResoultType kind, int num) {
    if (IsShownAsIcon(kind)) {
        if (num != 0) KHudTextMng::Instance().ShowIconInfo(kind, target, num, kHudOffset);
        return;
    }
    const HudText hud = KLangeage::GetHudInfo(kind, num);
    if (hud.text.empty()) return;
    KHudTextMng::Instance().ShowWordInfo(eHudType::MoveBig, hud.isNum ? "" : hud.text, hud.isNum ? hud.text : "",
                                         hud.color, target, hud.isNum ? kNumberOffset : kHudOffset);
}

}  // namespace

int BattleActorCtr::GetHurt(AttackInfo info, int& cutExtraNum, const Shared<DealPowerResultModel>& result) {
    cutExtraNum = 0;
    if (info.damage <= 0 || IsDecided() || (result && result->GetDodge())) return 0;
    info = CalculHurtInfo(info, result);

    if (info.mpDun >= 1) {
        OpLan(-info.mp, false);
        if (const float recoil = model->GetMpDunOu(); result && recoil > 0) {
            result->attacker->GetHurtByConDamage(info.type, ScaleUp(info.mpDun, recoil), info.target);
        }
    }
    if (info.damage <= 0 || IsDecided()) return 0;

    if (info.type != eHurtType::Ptr && GetExtraHp() >= 1) {
        cutExtraNum = std::min(info.damage, GetExtraHp());
        CutExtraHp(cutExtraNum, true);
        ShowHudInfo(eBattleResoultType::OpExtraHp, -cutExtraNum, false);
        if (GetExtraHp() == 0) PlayFigureEffect(eBuffType::pojia);
    }
    const int lost = info.damage - cutExtraNum;
    if (lost < 1) return 0;

    CutHp(info.type, lost);
    if (result) result->SetGetDamageInfo(info.type, lost, info.target);
    return lost;
}

AttackInfo BattleActorCtr::CalculHurtInfo(AttackInfo info, const Shared<DealPowerResultModel>& result) {
    const int mode = info.isCalcul ? kPeek : kUse;

    if (const float vulnerability = GetDicEasyInfo(info.type, mode); vulnerability > 0) {
        info.damage = ScaleDown(info.damage, vulnerability + 1);
    }
    const int burnMode = info.isCalcul ? kPeek : OncePerAction(result, eBuffTriggerType::Fire);
    if (const float burn = GetBuffNowValue(TplBuff::fireType, burnMode); burn > 0) {
        info.damage = ScaleDown(info.damage, burn + 1);
        if (result) result->SetTrigger(eBuffTriggerType::Fire);
    }
    if (const float resistance = GetDicDiffInfo(info.type, info.isCalcul); resistance > 0) {
        info.damage = ScaleDown(info.damage, std::max(1 - resistance, 0.0f));
    }
    if (!info.isCalcul) AbsorbWithMp(info, result);

    if (const float limit = GetBuffNowValue(BuffType::kDamageCap, mode); limit > 0 && info.damage >= 1) {
        // A limit below 1 is a share of the highest health. It holds for the whole action.
        const int cap = limit < 1 ? ScaleDown(GetMaxHp(), limit) : KTool::FloatFloor(limit);
        const int taken = result ? result->GetLoss(info.target).health : 0;
        info.damage = std::min(info.damage, std::max(cap - taken, 0));
    }
    if (result) info.isPlayCard = result->isPlayCard;
    return info;
}

void BattleActorCtr::AbsorbWithMp(AttackInfo& info, const Shared<DealPowerResultModel>& result) {
    const bool shielded = GetBuffNowValue(BuffType::kMpShield, OncePerAction(result, eBuffTriggerType::Buff25)) > 0;
    if (!shielded || model->Mp < 1 || info.damage < 1) return;
    if (result) result->SetTrigger(eBuffTriggerType::Buff25);

    const Vec2 shield = model->GetMpDunInfo();
    const int damagePerMp = static_cast<int>(shield.y);
    const int wanted = ScaleUp(info.damage, shield.x);
    const int affordable = model->Mp * damagePerMp;
    if (wanted < affordable) {
        info.SetMpInfo(wanted / damagePerMp, wanted);
    } else {
        info.SetMpInfo(model->Mp, affordable);
    }
    info.damage -= info.mpDun;
}

AttackInfo BattleActorCtr::GetHurtByConDamage(eHurtType type, int damage, eActorType target) {
    AttackInfo hit(type, damage, target, false);
    int armourLost = 0;
    hit.damage = GetHurt(hit, armourLost, nullptr);
    if (hit.damage >= 1) {
        ShowHudInfo(eBattleResoultType::Hp, -hit.damage, true);
        KEventSingleton::Instance().RunEvent(KEventName::NpcChangeStart);
    } else if (damage >= 1 && armourLost == 0) {
        ShowHudInfo(eBattleResoultType::Immune, 1, true);
    }
    return hit;
}

bool BattleActorCtr::CheckDodge() {
    const int roll = KTool::RangeInt(100);
    if (roll >= ScaleUp(100, GetBuffNowValue(BuffType::kDodge, kUse))) return false;
    DealBuff(BuffType::kDodge, 1);
    ++model->dodgeCount;
    return true;
}

eHurtType BattleActorCtr::GetHurtChange(bool isSelf, bool calcul, eHurtType typeHunLuan) {
    if (const eHurtType forced = triggerCtr->GetHurtChangeBuff(calcul); forced != eHurtType::None) return forced;
    if (typeHunLuan != eHurtType::None || isSelf) return typeHunLuan;
    const bool isOrdinaryEnemy = !IsUser() && model->npcType == eMapEventType::Fighting;
    const bool pierces =
        HaveSpecialEffect(eBattleSpecialType::PtrHurt) ||
        (isOrdinaryEnemy && DreamMapMng::Instance().GetAffixes().HaveMapAffixValue(MapAffix::kPiercingEnemies));
    return pierces ? eHurtType::Ptr : eHurtType::None;
}

float BattleActorCtr::GetDicEasyInfo(eHurtType type, int mode) {
    const float fromBuffs = GetInfo(GetTypeChange(BuffType::kVulnerability, mode), type);
    return IsUser() ? fromBuffs + DreamMapMng::Instance().GetAffixes().GetMapAffixValue(MapAffix::kFrailPlayer)
                    : fromBuffs;
}

float BattleActorCtr::GetDicDiffInfo(eHurtType type, bool isCalcul) {
    const float fromBuffs = GetInfo(GetTypeChange(BuffType::kResistance, isCalcul ? kPeek : kUse), type);
    if (IsUser()) return fromBuffs;
    const DreamMapMng& run = DreamMapMng::Instance();
    return fromBuffs + run.GetAffixes().GetMapAffixValue(MapAffix::kGuardingAura) +
           run.GetAffixes().GetMapAffixValue(MapAffix::kHeavyArmour);
}

BattleActorCtr::HurtTable BattleActorCtr::GetTypeChange(int buffType, int mode) {
    HurtTable table;
    for (const Shared<Buff>& buff : GetBuffs(buffType)) table[buff->GetChangeHurtType()] += buff->GetNowValue(mode);
    return table;
}

float BattleActorCtr::GetInfo(const HurtTable& table, eHurtType type) {
    const auto entry = [&](eHurtType key) {
        const auto found = table.find(key);
        return found == table.end() ? 0.0f : std::max(found->second, 0.0f);
    };
    const bool isElement = type == eHurtType::Ice || type == eHurtType::Fire || type == eHurtType::Drug;
    return entry(type) + (isElement ? entry(eHurtType::YuanSu) : 0.0f) + entry(eHurtType::All);
}

void BattleActorCtr::ActorAttack(int value) {
    if (model) model->curRoundAttackDamage += value;
}

float BattleActorCtr::ExtraOpDamageAddScale() { return 0; }

float BattleActorCtr::ExtraOpDamageCutScale() { return 0; }

float BattleActorCtr::ExtraThoseScale() { return 0; }

int BattleActorCtr::GetCurHp() const { return model->CurHp; }

int BattleActorCtr::GetMaxHp() const { return model->MaxHp; }

void BattleActorCtr::OpCurHp(int hp, bool set) { model->CurHp = set ? hp : model->CurHp + hp; }

void BattleActorCtr::CutHp(eHurtType, int hp) {
    if (hp < 0) {
        Log::Error(I18n::GetText("减玩家气血，传个负数参数进来"));
        hp = -hp;
    }
    model->CurHp -= hp;
    model->curRoundGetDamage += hp;
    CutHpTrigger();
}

void BattleActorCtr::CutHpTrigger() {}

int BattleActorCtr::AddCurHp(int value, bool trigger, bool showHud, const TriggerChain& chain) {
    if (value == 0) return 0;
    const int amount = ExtraOpCurHp(value);
    model->CurHp = std::min(model->CurHp + amount, model->MaxHp);
    if (amount <= 0) return amount;
    if (trigger) Trigger(eTimingType::AddHp, eActorType::Self, amount, true, chain);
    if (showHud) ShowHudInfo(eBattleResoultType::Hp, amount, false);
    return amount;
}

int BattleActorCtr::ExtraOpCurHp(int hp) { return hp; }

int BattleActorCtr::GetExtraHp() const { return model->ExtraHp; }

void BattleActorCtr::OpExtraHp(int extra, bool set) {
    model->ExtraHp = std::max(set ? extra : model->ExtraHp + extra, 0);
}

void BattleActorCtr::CutExtraHp(int hp, bool trigger) {
    OpExtraHp(-hp, false);
    if (trigger && GetExtraHp() < 1) Trigger(eTimingType::ExtraHpZero, eActorType::Self, {}, true);
}

int BattleActorCtr::AddExtraHp(int value, bool trigger, const TriggerChain& chain) {
    if (value == 0) return 0;
    const int amount = ExtraOpExtraHp(value);
    OpExtraHp(amount, false);
    if (amount <= 0) return amount;
    if (trigger) Trigger(eTimingType::AddExtraHp, eActorType::Self, amount, true, chain);
    ShowHudInfo(eBattleResoultType::OpExtraHp, amount, false);
    PlayFigureEffect(eBuffType::hujia);
    return amount;
}

int BattleActorCtr::ExtraOpExtraHp(int extraHp) { return extraHp; }

void BattleActorCtr::ShowHudInfo(eBattleResoultType kind, int num, bool triggerEffect) {
    // What comes too late to hurt has not been warded off.
    if (kind == eBattleResoultType::Immune && IsDecided()) return;
    if (const auto figure = GetFirstOne()) FloatOver(figure->GetNode(), kind, num);
    if (kind != eBattleResoultType::Hp) return;
    if (num > 0 && triggerEffect) PlayFigureEffect(eBuffType::huixue);
    if (DreamBattleMng::Instance().BattleIsOver()) {
        // A death has brought the bars ahead of the hits that still show.
        rootUICtr->UpdateAllUIInfo(false);
    } else {
        rootUICtr->OpUserHp(num, IsUser(), false);
    }
}

}  // namespace selvarn
