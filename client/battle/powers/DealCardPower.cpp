/*
 * Binds one power to its acting side and to the object that computes its number, then deals it or
 * tells what it would amount to. The public deals bind first and then meet in the private `Deal`,
 * which picks the targets and hands each to the virtual `Deal` that handlers override. Number and
 * panel queries rest on the same binding and take live numbers only while a battle runs. The
 * result is shared with the caller, so what one power records there is seen by the next that gets
 * it.
 */
#include "client/battle/powers/DealCardPower.h"

#include <fmt/format.h>

#include "client/battle/ChainStep.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/SkillModel.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/battle/powers/values/CardPowerEV.h"
#include "client/battle/powers/values/CardPowerEVFactroy.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/net/records/JsonCardModel.h"

namespace selvarn {
namespace {

// Marks "nothing to show", as distinct from 0, which the panel's sums accept as a number.
constexpr int kNoValue = -1;

}  // namespace

void DealCardPower::Init(const Shared<BattleEffectModel>& power) {
    curPowerInfo = power;
    ev = CardPowerEVFactroy::CreateEV(power->EffectValueType);
    if (ev) ev->Init(power);
    targetType = power->OpActor;
    // Any skill must be set after this call, as `DealSkill` does, or it would be lost. The card is
    // left as it was.
    skillInfo = nullptr;
}

void DealCardPower::Init(const Shared<JsonCardModel>& card, int index, const Ref<BattleActorCtr>& side) {
    powerIndex = index;
    cardInfo = card;
    Init(card->GetPowerByIndex(index));
    // Has to come before `GetSide` below, which starts from the acting side. An empty `side` keeps
    // the one that was set earlier.
    if (side) attack = side;
    if (ev) ev->InitCardHaveActor(GetSide(curPowerInfo->EffectValueActor), card, index);
}

void DealCardPower::Init(const Shared<BattleEffectModel>& power, const Ref<BattleActorCtr>& side) {
    Init(power);
    if (side) attack = side;
    if (ev) ev->InitSpecialCardHaveActor(GetSide(power->EffectValueActor), power);
}

void DealCardPower::SetReturnResoultModel(const Shared<DealPowerResultModel>& result) { ReturnResultModel = result; }

void DealCardPower::SetTriggers(const TriggerChain& chain) {
    // A result made here belongs to `attack`, so the acting side must be set first; `DealSkill`
    // keeps to that order.
    if (!ReturnResultModel) ReturnResultModel = MakeShared<DealPowerResultModel>(attack);
    ReturnResultModel->triggers = chain;
}

TriggerChain DealCardPower::GettTriggers() {
    if (!ReturnResultModel) return nullptr;
    if (!ReturnResultModel->triggers) ReturnResultModel->triggers = MakeShared<TriggerMarks>();
    return ReturnResultModel->triggers;
}

void DealCardPower::Deal(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card, int index,
                         const Shared<DealPowerResultModel>& result) {
    ReturnResultModel = result;
    Init(card, index, side);
    Deal();
}

void DealCardPower::Deal(const Ref<BattleActorCtr>& side, const Shared<BattleEffectModel>& power,
                         const Shared<DealPowerResultModel>& result) {
    ReturnResultModel = result;
    attack = side;
    Init(power);
    // Unlike a card's or a skill's, its number is measured on the opponent only when it says just that.
    const bool onOpponent = power->EffectValueActor == eActorType::Other;
    if (ev) ev->InitSpecialCardHaveActor(onOpponent ? GetSide(eActorType::Other) : side, power);
    Deal();
}

void DealCardPower::Deal(const Ref<BattleActorCtr>& side, const Shared<BattleEffectModel>& power) {
    Deal(side, power, MakeShared<DealPowerResultModel>(side));
}

void DealCardPower::DealSkill(const Ref<BattleActorCtr>& side, const Shared<SkillModel>& skill,
                              const Shared<BattleEffectModel>& power, const Shared<DealPowerResultModel>& result,
                              const Value& timingInfo, const TriggerChain& chain) {
    ReturnResultModel = result;
    timingObj = timingInfo;
    Init(power);
    skillInfo = skill;
    attack = side;
    SetTriggers(chain);
    if (ev) ev->InitSkill(GetSide(power->EffectValueActor), power, skill);
    Deal();
}

void DealCardPower::Deal() {
    // Stays in scope until all targets are dealt, so whatever this power sets off runs while the
    // step is still open. A step that is cut off logs its source and deals nothing.
    const ChainStep step;
    if (step.IsCutOff()) return ChainStep::LogCut(DescribeSource());
    if (!ReturnResultModel) ReturnResultModel = MakeShared<DealPowerResultModel>(attack);
    if (targetType != eActorType::Double) {
        Deal(GetSide(targetType), targetType);
        return;
    }
    // Set before the first target, so that both passes see it. The acting side is dealt first,
    // then its opponent.
    ReturnResultModel->isDouble = true;
    for (const eActorType type : {eActorType::Self, eActorType::Other}) Deal(GetSide(type), type);
}

// A handler that does not override this can still be asked for numbers and texts, but dealing it
// changes no target.
void DealCardPower::Deal(const Ref<BattleActorCtr>&, eActorType) {}

int DealCardPower::GetNumInt() {
    if (!ev) return 0;
    return IsBattling() ? ev->GetRealEffectValue() : ev->GetBaseInfoInt();
}

int DealCardPower::GetBaseNumInt() { return ev ? ev->GetBaseInfoInt() : 0; }

float DealCardPower::GetBaseNumFloat() { return ev ? ev->GetBaseInfoFloat() : 0; }

int DealCardPower::GetNoBattlingLeftNumInfo() { return ev ? ev->GetNoBattlingLeftNumInfo() : 0; }

bool DealCardPower::IsMp() {
    // Without an acting side the party's heroes decide. The card can also settle it alone: a payer
    // without mp still gets true for a card that is `IsQiZong` or `inMpTeam`.
    const bool payerHasMp = attack ? attack->GetIsMpFaction() : DreamPlayerMng::Instance().heroes.GetIsMpFaction();
    return payerHasMp || (cardInfo && (cardInfo->IsQiZong() || cardInfo->inMpTeam));
}

bool DealCardPower::IsMp(eActorType side) {
    const auto actor = GetSide(side);
    // False when there is no acting side; neither the party nor the card is asked, unlike in the
    // overload above.
    return actor && actor->GetIsMpFaction();
}

bool DealCardPower::GetIsAllHandCard() { return IsValueType(eEffectValueType::Shoupaishu); }

std::vector<int> DealCardPower::GetLeftValueInfo(eCardRightType kind) {
    // The kind is tested first, then the condition, and the number is worked out last. The power
    // must be bound by then, as its row is read here.
    if (!GetIsCardLeft(kind)) return {kNoValue};
    const eTriggerCondition condition = curPowerInfo->TriggerCon;
    if (!IsBattling()) {
        // A number that only a battle can tell reads 0 here, which on the panel would say that the card does nothing.
        const int number = condition == eTriggerCondition::Now ? GetNoBattlingLeftNumInfo() : 0;
        return {number > 0 ? number : kNoValue};
    }
    // `attack` is set at this point, because `IsBattling` requires it.
    if (!attack->Conditions().IsConditionOk(cardInfo, condition, ReturnResultModel)) return {kNoValue};
    return GetBattlingLeftNumInfo(kind);
}

std::vector<int> DealCardPower::GetBattlingLeftNumInfo(eCardRightType kind) {
    if (kind == eCardRightType::damage) return GetBattlingDamage();
    // Gains count only for a power aimed at the acting side alone; one aimed at the opponent or at
    // both shows nothing.
    return {targetType == eActorType::Self ? GetNumInt() : kNoValue};
}

// Shows nothing by default: a handler has to name its kinds here before the panel asks for its
// number.
bool DealCardPower::GetIsCardLeft(eCardRightType) { return false; }

std::vector<int> DealCardPower::GetBattlingDamage() { return {kNoValue}; }

Ref<BattleActorCtr> DealCardPower::GetSide(eActorType type) const {
    // A missing acting side is returned as it is, before the battle is asked for an opponent.
    // `Double` also ends up at the opponent, which is why `Deal` splits it beforehand.
    return !attack || type == eActorType::Self ? attack : DreamBattleMng::Instance().GetAnotherCtr(attack);
}

void DealCardPower::RecordEnergy(const Ref<BattleActorCtr>& side, eActorType type, int change) {
    // Only notes the change in the result and leaves the energy itself alone. It needs a result,
    // which the private `Deal` provides before any target is dealt.
    ReturnResultModel->OpInfo(type, side->GetIsMpFaction() ? eBattleResoultType::Mp : eBattleResoultType::Ap, change);
}

std::string DealCardPower::DescribeSource() const {
    // Powers are logged counting from 1, so index 0 reads "power 1".
    if (cardInfo) return fmt::format("card {}, power {}", cardInfo->GetTid(), powerIndex + 1);
    if (skillInfo) return fmt::format("skill {}", skillInfo->id);
    return fmt::format("a power of type {} with the variable {}", curPowerInfo->EffectType, curPowerInfo->VariValue);
}

eVariType DealCardPower::GetCardVariable() const { return curPowerInfo->GetVariType(false); }

bool DealCardPower::SelectsCards() const {
    return GetCardVariable() == eVariType::CardType || GetCardVariable() == eVariType::CardId;
}

bool DealCardPower::IsValueType(eEffectValueType type) const { return curPowerInfo->EffectValueType == ToInt(type); }

// The acting side alone is not enough: once the battle is over, numbers fall back to the base ones
// although `attack` is still set.
bool DealCardPower::IsBattling() const { return attack && !DreamBattleMng::Instance().BattleIsOver(); }

}  // namespace selvarn
