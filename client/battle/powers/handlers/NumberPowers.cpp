/*
 * Applies a power's number to a side's attack, defence, energy, health or armour, or to the coins
 * of the run. Most deals also enter the change in the shared `ReturnResultModel`, under the
 * target's type and the kind of value; the two armour powers enter nothing here. That record is
 * input as well as output: the healing by a share of damage reads the health loss from it, so it
 * has to come after the damage of the same action. The energy powers convert between rage and
 * inner energy by one fixed rate.
 */
#include "client/battle/powers/handlers/NumberPowers.h"

#include <algorithm>

#include "client/battle/IBattleScreen.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/battle/powers/PowerTexts.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/run/RunGains.h"
#include "client/i18n/I18n.h"
#include "client/tables/CardEnums.h"
#include "client/tables/KLangeage.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/ColorConst.h"
#include "engine/base/Strings.h"

namespace selvarn {

std::string DealCardPower3::getRealDescInfo() {
    return GetSubjectDesc() + PowerTexts::GainOrLose(GetBaseNumFloat()) + getNumDesc() + I18n::GetText("攻击");
}

void DealCardPower3::Deal(const Ref<BattleActorCtr>& side, eActorType type) {
    // Read once, so the change that is applied and the one that is recorded are the same number.
    const int change = GetNumInt();
    side->Damage().OpAtk(change);
    // Comes after the change, so the display is refreshed with the new attack. Only the opponent's
    // is refreshed here, and only if it has a screen.
    if (!side->IsUser() && side->rootUICtr) side->rootUICtr->UpdateAITopNum();
    ReturnResultModel->OpInfo(type, eBattleResoultType::Atk, change);
}

std::string DealCardPower43::getRealDescInfo() {
    return GetSubjectDesc() + PowerTexts::GainOrLose(GetNumInt()) + getNumDesc() + I18n::GetText("防御");
}

void DealCardPower43::Deal(const Ref<BattleActorCtr>& side, eActorType type) {
    const int change = GetNumInt();
    side->Damage().OpDef(change);
    ReturnResultModel->OpInfo(type, eBattleResoultType::Def, change);
}

// For changes that are recorded in full. The power that moves energy between sides does not use
// it, as the loss it shows can be smaller than its amount.
void DealCardPowerEnergy::ChangeEnergy(const Ref<BattleActorCtr>& side, eActorType type, int change) {
    side->Energy().OpLan(change);
    RecordEnergy(side, type, change);
}

std::string DealCardPowerEnergy::GetEnergyDesc(eEffectValueType ownEnergy) {
    if (IsValueType(ownEnergy) && GetNumInt() < 0) {
        // A part of the energy can round to -1 too.
        const bool losesAll = GetNumInt() == -1 && GetBaseNumFloat() <= -1;
        // Both numbers are needed: -1 and -1 reads as all of the energy, while a base of -0.5
        // whose amount comes to -1 reads as its percentage.
        const std::string share = losesAll ? I18n::GetText("所有") : GetPercentDesc();
        return I18n::GetText("失去") + KTool::ChangeStrColor(share, ColorConst::GreenLow) + GetPowerDesc();
    }
    return GetSubjectDesc() + PowerTexts::GainOrLose(GetBaseNumFloat()) + getNumDesc() + GetPowerDesc();
}

std::vector<int> DealCardPower4::GetLeftValueInfo(eCardRightType kind) {
    std::vector<int> values = DealCardPowerEnergy::GetLeftValueInfo(kind);
    // Converts the first value only, and leaves zero and negative ones as they are. The base must
    // return at least one value, since `front` has no meaning on an empty list.
    if (IsMp() && values.front() > 0) values.front() *= TplHero::MpIsApPower;
    return values;
}

bool DealCardPower4::GetIsCardLeft(eCardRightType kind) {
    return kind == (IsMp() ? eCardRightType::addMp : eCardRightType::addAp);
}

std::string DealCardPower4::getRealDescInfo() { return GetEnergyDesc(eEffectValueType::AP); }

std::string DealCardPower4::getNumDesc() {
    const std::string amount = DealCardPowerEnergy::getNumDesc();
    // The text is converted only if it is a plain number. Anything else, such as a worded amount,
    // fails to parse and is shown unchanged.
    const std::optional<int> rage = IsMp() ? ParseInt(amount) : std::nullopt;
    return rage ? std::to_string(*rage * TplHero::MpIsApPower) : amount;
}

void DealCardPower4::Deal(const Ref<BattleActorCtr>& side, eActorType type) {
    // The faction of the side that receives the energy decides, so the same power can give
    // different amounts to the two sides.
    ChangeEnergy(side, type, GetNumInt() * (side->GetIsMpFaction() ? TplHero::MpIsApPower : 1));
}

bool DealCardPower6::GetIsCardLeft(eCardRightType kind) { return kind == eCardRightType::addMp; }

std::string DealCardPower6::getRealDescInfo() { return GetEnergyDesc(eEffectValueType::MP); }

void DealCardPower6::Deal(const Ref<BattleActorCtr>& side, eActorType type) {
    // Whole-number division drops the remainder towards zero. At a rate of 10, 25 would give 2 and
    // -25 would give -2; an amount below the rate gives nothing.
    ChangeEnergy(side, type, GetNumInt() / (side->GetIsMpFaction() ? 1 : TplHero::MpIsApPower));
}

std::string DealCardPower33::getRealDescInfo() {
    return DealCardPower::getRealDescInfo() + I18n::GetText("吸取对手") + getNumDesc() + I18n::GetText("真气和怒气");
}

void DealCardPower33::Deal(const Ref<BattleActorCtr>& side, eActorType type) {
    const int amount = GetNumInt();
    // Read before the energy is taken. With an amount of 3 and 2 left, the loss is recorded as 2
    // while the receiver gets 3. The inner `max` keeps a balance below zero from being recorded as
    // a gain.
    const int lost = std::min(amount, std::max(0, side->Energy().GetLan()));
    side->Energy().OpLan(-amount);
    RecordEnergy(side, type, -lost);

    // The receiver is the side opposite the target, which need not be the one that acts.
    const eActorType receiver = type == eActorType::Self ? eActorType::Other : eActorType::Self;
    GetSide(receiver)->Energy().OpLan(amount);
    RecordEnergy(GetSide(receiver), receiver, amount);
}

bool DealCardPower5::GetIsCardLeft(eCardRightType kind) { return kind == eCardRightType::addHp; }

std::string DealCardPower5::getRealDescInfo() {
    return GetSubjectDesc() + I18n::GetText("获得") + getNumDesc() + I18n::GetText("气血");
}

void DealCardPower5::Deal(const Ref<BattleActorCtr>& side, eActorType type) {
    // Records what `AddCurHp` returns, not the number asked for, so the two may differ.
    ReturnResultModel->OpInfo(type, eBattleResoultType::Hp, side->Health().AddCurHp(GetNumInt(), Shown::WithAction));
}

std::string DealCardPower25::GetRealInfo() { return PowerTexts::Keyword("虹吸"); }

std::string DealCardPower25::getRealDescInfo() { return GetRealInfo(); }

std::string DealCardPower25::GetExplainInfo(const std::string& previous) {
    return ExplainWith(
        previous, GetRealInfo() + I18n::GetText(":造成的伤害") + GetPercentDesc() + I18n::GetText("转化为己方气血"));
}

void DealCardPower25::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    // A loss is negative, so rounding it down rounds the healing up.
    const int change = ReturnResultModel->GetInfo(eActorType::Other, eBattleResoultType::Hp);
    // With a share of 0.5 and a recorded change of -5, -2.5 goes down to -3 and 3 points are
    // healed.
    const int drained = -KTool::FloatFloor(GetBaseNumFloat() * change);
    // Without a recorded loss there is nothing to heal, and no entry is made.
    if (drained <= 0) return;
    ReturnResultModel->OpInfo(eActorType::Self, eBattleResoultType::Hp,
                              side->Health().AddCurHp(drained, Shown::WithAction));
}

bool DealCardPower7::GetIsCardLeft(eCardRightType kind) { return kind == eCardRightType::addExtraHp; }

std::string DealCardPower7::getRealDescInfo() {
    // Armour that grows with the card's plays is worded as an increase of this card, not as a gain
    // of the target.
    const std::string start = IsValueType(eEffectValueType::Jinhua)
                                  ? DealCardPower::getRealDescInfo() + I18n::GetText("此牌增加")
                                  : GetSubjectDesc() + I18n::GetText("获得");
    return start + getNumDesc() + I18n::GetText("护甲");
}

void DealCardPower7::Deal(const Ref<BattleActorCtr>& side, eActorType) { side->Health().AddExtraHp(GetNumInt()); }

std::string DealCardPower30::GetRealInfo() { return PowerTexts::Keyword("破甲"); }

std::string DealCardPower30::getRealDescInfo() { return GetRealInfo(); }

std::string DealCardPower30::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, GetRealInfo() + ':' + I18n::GetText("使") + getTargetOpDesc(false) +
                                     I18n::GetText("失去") + GetPercentDesc() + I18n::GetText("护甲"));
}

void DealCardPower30::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    // A share of the armour held at this moment, rounded up: 0.5 of 5 breaks 3, and no armour
    // breaks none.
    side->Health().CutExtraHp(KTool::FloatCelling(GetBaseNumFloat() * side->Health().GetExtraHp()));
}

std::string DealCardPower8::getRealDescInfo() {
    return GetSubjectDesc() + I18n::GetText("获得") + getNumDesc() + KLangeage::GetStr(KLangeage::Common_Gold);
}

void DealCardPower8::Deal(const Ref<BattleActorCtr>&, eActorType type) {
    const int coins = GetNumInt();
    // Leaves before the gains are touched, so a zero amount starts no animation and makes no
    // entry.
    if (coins == 0) return;
    RunGains& gains = DreamMapMng::Instance().GetGains();
    // A thief takes nothing from a run that holds less.
    if (!gains.ChangePropertyWithAnim(ePlayerProperty::Gold, coins, GainStyle::FlyToMap)) return;
    // Reached only when the run accepted the change, so coins that did not move are not shown.
    ReturnResultModel->OpInfo(type, eBattleResoultType::Gold, coins);
}

}  // namespace selvarn
