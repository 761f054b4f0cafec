/*
 * Works out one hit, deals it and settles what comes back to the acting side. CalculDamage scales
 * the number, DamageType settles the kind, and the target's GetHurt then takes the result; thorns,
 * heals and triggers follow from the health really lost. The same two calculations serve the card
 * texts and previews, where the display flag makes them peek at buffs instead of using them up.
 * ReturnResultModel, shared state of the action, marks which buffs have been used, so that later
 * hits under the same result still benefit without spending another stack. The kinds of damage
 * differ only in their base type.
 */
#include "client/battle/powers/handlers/DamagePowers.h"

#include <algorithm>

#include "client/battle/CardModel.h"
#include "client/battle/SkillModel.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/battle/powers/PowerTexts.h"
#include "client/battle/powers/handlers/KeywordPowers.h"
#include "client/battle/triggers/BuffType.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/CardEnums.h"
#include "client/tables/KLangeage.h"
#include "client/tables/cards/TplBuff.h"

namespace selvarn {
namespace {

/// The share of its damage that a blood-sucking side regains.
constexpr float kBloodSuckShare = 0.1f;
/// The skill that heals by the damage of a power that hits both sides.
constexpr int kHealOnDoubleSkill = 1;

}  // namespace

eHurtType DealCardPowerHurt::GetBaseHurtType() { return eHurtType::Normal; }

void DealCardPowerHurt::HurtDamge(eHurtType baseType, const Ref<BattleActorCtr>& side, eActorType type) {
    // This call and the next may each use up a buff, so one hit must make them once and keep the
    // results.
    const int damage = CalculDamage(baseType, false, type);
    const eHurtType hurtType = DamageType(baseType, false);
    int armourLost = 0;
    const int hpLost = side->Damage().GetHurt(AttackInfo(hurtType, damage, type, false), armourLost, ReturnResultModel);
    // Immune means that a real hit cost neither health nor armour and was not dodged. A hit of 5
    // that takes 5 armour was blocked, not immune, and a hit of 0 is no hit at all.
    if (damage >= 1 && hpLost < 1 && armourLost < 1 && !ReturnResultModel->GetDodge()) {
        ReturnResultModel->OpInfo(type, eBattleResoultType::Immune, 1);
    }

    // Only a hit on the opponent brings thorns, heals and triggers; one that a side deals to
    // itself just records the loss.
    if (type == eActorType::Other) {
        ReturnResultModel->OpInfo(eActorType::Self, eBattleResoultType::WantDamage, damage);
        const int pricked = TakeThorns(side, hurtType, hpLost);
        const int healed = HealFromHit(hpLost);
        // Both effects share one entry: 3 healed and 5 lost to thorns is recorded as -2.
        ReturnResultModel->OpInfo(eActorType::Self, eBattleResoultType::Hp, healed - pricked);
        // The trigger needs at least 1 health lost, while ActorAttack below is told of every hit
        // on the opponent, even one that took none.
        if (hpLost >= 1) attack->Trigger(eTimingType::PlayDamage, eActorType::Self, hpLost, false, GettTriggers());
        attack->ActorAttack(hpLost);
    }
    ReturnResultModel->OpInfo(type, eBattleResoultType::Hp, -hpLost);
}

int DealCardPowerHurt::CalculDamage(eHurtType, bool display, eActorType type) {
    int damage = GetNumInt();
    // Without an acting side there are no modifiers to read, so the bare number counts, but never
    // less than 0.
    if (!attack) return std::max(0, damage);
    if (cardInfo) damage *= GetDoubleFactor(display, type);

    // The fraction is dropped after each step, so the order and the separate rounding matter. From
    // 9, a rise of 0.5 gives 13, a freeze of 0.25 gives 9 and a cut of 0.5 gives 4; rounding once
    // at the end would give 5.
    if (const float rise = attack->ExtraOpDamageAddScale(); rise > 0) damage = KTool::FloatFloor((1 + rise) * damage);
    const float freeze = attack->Buffs().GetBuffNowValue(TplBuff::iceType, GetBuffMode(eBuffTriggerType::Ice, display));
    if (freeze > 0) {
        damage = KTool::FloatFloor((1 - freeze) * damage);
        // Marks the freeze as used, so the next hit under this result reads it as UsedAlready. A
        // preview must leave no such mark.
        if (!display && ReturnResultModel) ReturnResultModel->SetTrigger(eBuffTriggerType::Ice);
    }
    if (const float fall = attack->ExtraOpDamageCutScale(); fall > 0) damage = KTool::FloatFloor((1 - fall) * damage);
    return std::max(0, damage);
}

eHurtType DealCardPowerHurt::DamageType(eHurtType baseType, bool display) {
    // The card's keyword replaces the base type, and a change from the acting side's modifiers in
    // turn replaces both. None means that there is no change.
    const bool pierces = cardInfo && cardInfo->HaveBattleEffect(eCardSpecialPower::NeiJing);
    const eHurtType own = pierces ? eHurtType::Ptr : baseType;
    if (!attack) return own;

    const auto battleCard = cardInfo.As<CardModel>();
    // Only a card in battle can have had a type forced on it; a plain card record yields None.
    const eHurtType forced = battleCard ? battleCard->GetHurtType() : eHurtType::None;
    const eHurtType changed =
        attack->Damage().GetHurtChange(targetType, display ? BuffUse::Peek : BuffUse::Use, forced);
    return changed == eHurtType::None ? own : changed;
}

bool DealCardPowerHurt::GetIsCardLeft(eCardRightType kind) {
    return kind == eCardRightType::damage && targetType != eActorType::Self;
}

std::vector<int> DealCardPowerHurt::GetBattlingDamage() {
    const int number = GetNumInt();
    const int damage = CalculDamage(GetBaseHurtType(), true, targetType);
    const AttackInfo outgoing(DamageType(GetBaseHurtType(), true), damage, targetType, true);
    // The preview runs through the target's modifiers too, so a target side must exist. The result
    // pairs the arriving damage with the plain number: 6 that would arrive as 9 gives {9, 6}.
    const AttackInfo arriving = GetSide(targetType)->Damage().CalculHurtInfo(outgoing, ReturnResultModel);
    if (ReturnResultModel) ReturnResultModel->SetGetDamageInfo(arriving.type, arriving.damage, targetType);
    return {arriving.damage, number};
}

std::string DealCardPowerHurt::getRealDescInfo() {
    const std::string verb = IsValueType(eEffectValueType::Jinhua)
                                 ? I18n::GetText("此牌增加")
                                 : I18n::GetText("对") + getTargetOpDesc(false) + I18n::GetText("造成");
    return DealCardPower::getRealDescInfo() + verb + getNumDesc() +
           KLangeage::TranHurtTypeToStr(DamageType(GetBaseHurtType(), true), true);
}

std::string DealCardPowerHurt::GetExplainInfo(const std::string& previous) {
    // Asks for the final kind, so plain damage that a keyword or buff turns into piercing is
    // explained as well.
    if (DamageType(GetBaseHurtType(), true) != eHurtType::Ptr) return DealCardPower::GetExplainInfo(previous);
    return ExplainWith(previous, PowerTexts::Keyword("穿刺伤害") + I18n::GetText(":无视敌方护甲，直接造成伤害"));
}

void DealCardPowerHurt::Deal(const Ref<BattleActorCtr>& side, eActorType type) {
    HurtDamge(GetBaseHurtType(), side, type);
}

bool DealCardPowerHurt::HasUsed(eBuffTriggerType mark) const {
    return ReturnResultModel && ReturnResultModel->HaveTrigger(mark);
}

BuffUse DealCardPowerHurt::GetBuffMode(eBuffTriggerType mark, bool display) const {
    if (display) return BuffUse::Peek;
    return HasUsed(mark) ? BuffUse::UsedAlready : BuffUse::Use;
}

int DealCardPowerHurt::GetDoubleFactor(bool display, eActorType type) {
    const BuffUse mode = GetBuffMode(eBuffTriggerType::Buff3, display);
    // A hit on the acting side itself does not read the buff, so it cannot spend it, yet it is
    // still doubled if an earlier hit has set the mark.
    const bool byBuff =
        (type != eActorType::Self && attack->Buffs().GetBuffNowValue(BuffType::kDoubleDamage, mode) >= 1) ||
        HasUsed(eBuffTriggerType::Buff3);
    if (byBuff && ReturnResultModel) ReturnResultModel->SetTrigger(eBuffTriggerType::Buff3);
    // The bonuses add up and do not multiply: buff and keyword together give 3 times the damage,
    // not 4.
    return 1 + byBuff + DealCardPower42::HaveDouble(cardInfo, attack);
}

int DealCardPowerHurt::TakeThorns(const Ref<BattleActorCtr>& side, eHurtType hurtType, int hpLost) {
    const float thorns = side->Buffs().GetBuffNowValue(BuffType::kThorns, GetBuffMode(eBuffTriggerType::Those, false));
    if (thorns > 0) ReturnResultModel->SetTrigger(eBuffTriggerType::Those);
    const float share = thorns + side->ExtraThoseScale();
    if (share <= 0) return 0;

    // Doubling comes before rounding up. A share of 0.25 of 5 lost health is 1.25 and pricks for
    // 2; doubled it is 2.5 and pricks for 3, not 4.
    const int basis = attack->HaveSpecialEffect(eBattleSpecialType::ThoseDouble) ? 2 * hpLost : hpLost;
    const AttackInfo prick(hurtType, KTool::FloatCelling(share * basis), eActorType::Other, false);
    int armourLost = 0;
    // Goes straight to GetHurt and not through HurtDamge, so a prick is not answered by thorns in
    // turn. No result model is passed, as HurtDamge records the loss together with the heals.
    const int pricked = attack->Damage().GetHurt(prick, armourLost, nullptr);
    attack->Trigger(eTimingType::GetDamage, eActorType::Self, prick, false, GettTriggers());
    return pricked;
}

int DealCardPowerHurt::HealFromHit(int hpLost) {
    const auto heal = [this](int amount) { return attack->Health().AddCurHp(amount, Shown::WithAction); };
    // The sources add up and each is rounded alone: for 15 lost health, blood-sucking gives 2 and
    // a lifesteal of 0.25 gives 4. What counts is the sum of what AddCurHp returns, not what was
    // asked for.
    int healed = 0;
    if (attack->HaveSpecialEffect(eBattleSpecialType::SuckBlock)) {
        healed += heal(KTool::FloatCelling(kBloodSuckShare * hpLost));
    }
    if (const float lifesteal = attack->Buffs().GetBuffNowValue(BuffType::kLifesteal, BuffUse::Use); lifesteal > 0) {
        healed += heal(KTool::FloatCelling(lifesteal * hpLost));
    }
    if (targetType == eActorType::Double) {
        if (const Shared<SkillModel> skill = attack->Model()->GetSkillInfo(kHealOnDoubleSkill)) {
            // The cast drops the fraction here, where the two heals above round up.
            healed += heal(static_cast<int>(skill->GetScale() * hpLost));
        }
    }
    return healed;
}

eHurtType DealCardPower17::GetBaseHurtType() { return eHurtType::Fire; }

eHurtType DealCardPower18::GetBaseHurtType() { return eHurtType::Ice; }

eHurtType DealCardPower19::GetBaseHurtType() { return eHurtType::Drug; }

eHurtType DealCardPower20::GetBaseHurtType() { return eHurtType::Ptr; }

}  // namespace selvarn
