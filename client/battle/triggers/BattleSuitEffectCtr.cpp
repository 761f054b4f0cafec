/*
 * Lets an equipment set react to battle timings. Trigger filters by the round's cap and the
 * chain's marks, then hands each rule that hears the timing to Apply, which tests the condition
 * and runs the effect. Effects work back through the public helpers here, which change the side's
 * values, float numbers and refresh the panel. The static methods stand apart: they work from
 * their arguments and the team's equipment and use no state of an instance.
 */
#include "client/battle/triggers/BattleSuitEffectCtr.h"

#include "client/battle/DreamBattleMng.h"
#include "client/battle/IBattleScreen.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/TriggerInfo.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/ColorConst.h"
#include "client/ui/messages/KHudTextMng.h"

namespace selvarn {
namespace {

constexpr Vec2 kHudOffset{0, 60};

constexpr int kCheapDodgeSuit = 31;
constexpr int kEvolutionSuit = 35;
constexpr int kLastingBurnSuit = 61;
constexpr int kKeptRageSuit = 62;
constexpr int kLastingFreezeSuit = 63;
constexpr int kLastingPoisonSuit = 64;

/// Whether the team wears the set, whose name then shows.
bool UseTeamSuit(int suitId) {
    // Asking has a side effect, the floating name, so the callers test the side first and get here
    // only when the bonus can apply.
    if (!DreamPlayerMng::Instance().equipment.HaveEquipSuit(suitId)) return false;
    BattleSuitEffectCtr::TriggerSuit(true, suitId);
    return true;
}

}  // namespace

BattleSuitEffectCtr::BattleSuitEffectCtr(int suitId, bool left, int index)
    : suitType(suitId), isLeft(left), suit(TplSuit::GetTpl(suitId)) {
    // Without a row the rules stay empty and people stays none; Trigger and GetSuitDesc test suit
    // for this.
    if (!suit) return;
    people = GetCur()->Figures().GetPeopleByIndex(index);
    valueFloat = suit->value;
    valueInt = static_cast<int>(suit->value);
    dicDeal = SuitRule::Of(suitId);
}

void BattleSuitEffectCtr::Trigger(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain) {
    if (!suit) return;
    // Kept in a field because an effect is given no chain and has to fetch it through GetChain.
    triggerInfos = chain;
    // Cleared before the cap is tested, so a set at its cap can fire at this very timing, and that
    // firing counts towards the new tally. A maxValue of 0 sets no limit.
    if (timing == eTimingType::RoundEndFont && source == eActorType::Self) curTrigger = 0;
    if (suit->maxValue > 0 && curTrigger >= suit->maxValue) return;
    if (!TriggerInfo::HaveTrigger(chain, TriggerInfo::kSuit, suitType)) return;

    // The cap and the mark are not tested again between rules, so each rule that hears this timing
    // gets its turn.
    for (const SuitRule& rule : dicDeal) {
        if (rule.Hears(timing, source)) Apply(rule, info);
    }
}

void BattleSuitEffectCtr::Apply(const SuitRule& rule, const Value& info) {
    using Fires = SuitRule::Fires;
    // Always counts and marks even if the condition then fails. First marks the chain before the
    // effect runs, so what the effect causes already carries the mark; After marks it only once
    // the effect is done.
    if (rule.fires == Fires::Always) TriggerSuit();
    if (rule.condition && !rule.condition(*this, info)) return;
    if (rule.fires == Fires::First) TriggerSuit();
    rule.effect(*this, info);
    if (rule.refreshes) UpdateLeftUI();
    if (rule.fires == Fires::After) TriggerSuit();
}

void BattleSuitEffectCtr::TriggerSuit() {
    if (people) people->ShowHud(suit->GetName(), kHudOffset);
    ++curTrigger;
    TriggerInfo::Mark(GetChain(), TriggerInfo::kSuit, suitType);
}

std::string BattleSuitEffectCtr::GetSuitDesc() const {
    return suit ? KTool::ChangeStrColor(suit->GetName(), ColorConst::SuitName) + ':' + suit->GetEffect() : "";
}

void BattleSuitEffectCtr::TriggerSuit(bool left, int suitId) {
    const Shared<TplSuit> row = TplSuit::GetTpl(suitId);
    const Ref<KSkelPeopleCtr> first = DreamBattleMng::Instance().GetActorCtr(left)->Figures().GetFirstOne();
    if (row && first) first->ShowHud(row->GetName(), kHudOffset);
}

void BattleSuitEffectCtr::CardJinHua(const Ref<BattleActorCtr>& ctr, const Shared<JsonCardModel>& card, bool anim) {
    if (card) card->PlayCard(anim, ctr && ctr->HaveSuit(kEvolutionSuit) ? 2 : 1);
}

int BattleSuitEffectCtr::suit31Deal(bool isLeft, int power) {
    // Integer division rounds down, so 5 stacks become 2, and 1 becomes 0.
    return isLeft && UseTeamSuit(kCheapDodgeSuit) ? power / 2 : power;
}

int BattleSuitEffectCtr::suit61Deal(bool isLeft, int count) {
    // With 0 spent, a burn on the other side does not wear off by burning.
    return !isLeft && UseTeamSuit(kLastingBurnSuit) ? 0 : count;
}

int BattleSuitEffectCtr::suit62Deal(bool isLeft, int curLan) {
    // Half is kept, rounded up: 5 left gives 2.5 and so 3. Without the set nothing carries over.
    return isLeft && UseTeamSuit(kKeptRageSuit) ? KTool::FloatCelling(static_cast<float>(curLan) * 0.5f) : 0;
}

int BattleSuitEffectCtr::suit63Deal(bool isLeft, int count) {
    return !isLeft && UseTeamSuit(kLastingFreezeSuit) ? 0 : count;
}

int BattleSuitEffectCtr::suit64Deal(bool isLeft, int count) {
    return !isLeft && UseTeamSuit(kLastingPoisonSuit) ? 0 : count;
}

Ref<BattleActorCtr> BattleSuitEffectCtr::GetCur() const { return DreamBattleMng::Instance().GetActorCtr(isLeft); }

TriggerChain BattleSuitEffectCtr::GetChain() {
    // A timing without a chain gets one of this set's own. It is made only now, as most timings fire nothing.
    if (!triggerInfos) triggerInfos = MakeShared<TriggerMarks>();
    return triggerInfos;
}

bool BattleSuitEffectCtr::IsMp() const { return DreamPlayerMng::Instance().heroes.GetIsMpFaction(); }

bool BattleSuitEffectCtr::HaveIsRemove() const { return GetCur()->HaveSpecialEffect(eBattleSpecialType::IsRemoveType); }

void BattleSuitEffectCtr::OpAtk(int change) {
    GetCur()->Damage().OpAtk(change);
    ShowHudInfo(eBattleResoultType::Atk, change);
    UpdateLeftUI();
}

void BattleSuitEffectCtr::OpDef(int change) {
    GetCur()->Damage().OpDef(change);
    ShowHudInfo(eBattleResoultType::Def, change);
    UpdateLeftUI();
}

// With a value of 3, 2 steps give 6 rage; for inner energy that is multiplied by MpIsApPower.
void BattleSuitEffectCtr::OpLan(int steps) { OpLanConNum(steps * valueInt * (IsMp() ? TplHero::MpIsApPower : 1)); }

// Takes an amount already in the unit of the energy in use, as OpLan has done the exchange by
// then; here IsMp only picks the icon.
void BattleSuitEffectCtr::OpLanConNum(int amount) {
    GetCur()->Energy().OpLan(amount);
    ShowHudInfo(IsMp() ? eBattleResoultType::Mp : eBattleResoultType::Ap, amount);
}

void BattleSuitEffectCtr::ShowHudInfo(eBattleResoultType type, int num) {
    if (const Ref<KSkelPeopleCtr> first = GetCur()->Figures().GetFirstOne()) {
        KHudTextMng::Instance().ShowIconInfo(type, first->GetNode(), num, kHudOffset);
    }
}

void BattleSuitEffectCtr::UpdateLeftUI() { DreamBattleMng::Instance().UICtr()->UpdateUserNormalInfo(); }

}  // namespace selvarn
