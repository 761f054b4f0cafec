/*
 * Runs one side of a battle: it creates the topics that do the work, leads the side through its
 * rounds and spreads each timing to whatever reacts to it. `Init` must come before everything
 * else, since the topics and the figures do not exist until then. A round goes through
 * `StartRound`, the attacks with their `AttackEnd`, and `EndRound`, which already draws the next
 * hand. `Trigger` offers a timing to this side first and then, if asked, to the opponent. The flag
 * `EndRoundNow` can cut a round short at its start or after an attack. Many virtual operations
 * here are neutral defaults for a subclass to replace.
 */
#include "client/battle/actors/BattleActorCtr.h"

#include <algorithm>

#include "client/battle/DreamBattleMng.h"
#include "client/battle/IBattleScreen.h"
#include "client/battle/triggers/BuffType.h"
#include "client/battle/triggers/TimingInfo.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/tables/HeroEnums.h"
#include "engine/scene/Node.h"

namespace selvarn {
namespace {

/// The hand of an extra round is this much smaller.
constexpr int kExtraRoundPenalty = 2;

// Swaps `Self` and `Other`. Any other value means the same from both sides and passes unchanged.
eActorType SeenFromOtherSide(eActorType source) {
    if (source == eActorType::Self) return eActorType::Other;
    return source == eActorType::Other ? eActorType::Self : source;
}

}  // namespace

BattleActorCtr::BattleActorCtr() = default;

// Null until `Init` has run, like the topics below, so none of these may be called earlier.
SideCards& BattleActorCtr::Cards() const { return *cards; }

SidePlays& BattleActorCtr::Plays() const { return *plays; }

PowerConditions& BattleActorCtr::Conditions() const { return *conditions; }

SideHealth& BattleActorCtr::Health() const { return *health; }

SideDamage& BattleActorCtr::Damage() const { return *damage; }

SideEnergy& BattleActorCtr::Energy() const { return *energy; }

SideBuffs& BattleActorCtr::Buffs() const { return *buffs; }

BACTriggerCtr& BattleActorCtr::GetTrigger() const { return *triggerCtr; }

BACSkelCtr& BattleActorCtr::Figures() const { return *animCtr; }

// Its life.

void BattleActorCtr::Init(const Shared<BattleActorModel>& newModel) {
    // Set before the topics are created, because each of them is handed this side and may ask for
    // its model.
    model = newModel;
    animCtr = GetNode()->AddComponent<BACSkelCtr>();
    animCtr->Init(this);
    // Creates one topic and ties it to this side. While a topic is in its `Init`, those added
    // after it are still null, so the order of the calls below matters.
    const auto add = [this]<class Topic>(Shared<Topic>& topic) {
        topic = MakeShared<Topic>();
        topic->Init(this);
    };
    add(triggerCtr);
    add(cards);
    add(plays);
    add(conditions);
    add(health);
    add(damage);
    add(energy);
    add(buffs);
}

Ref<BattleActorCtr> BattleActorCtr::SetAnim(const std::vector<Ref<KSkelPeopleCtr>>& figures) {
    animCtr->SetAnim(figures);
    return this;
}

void BattleActorCtr::InitBattingStart(const Ref<Node>& parent, const Ref<IBattleScreen>& screen) {
    rootUICtr = screen;
    GetNode()->SetParent(parent);
    // The figures must have been given by `SetAnim` before this, or there is nobody to receive the
    // skills.
    animCtr->BattlingStart();
}

void BattleActorCtr::BattleStart() {
    // The hand is drawn before the hook runs, so a subclass finds the opening cards there.
    cards->InitHandCard();
    BattingStartAdd();
}

void BattleActorCtr::BattingStartAdd() {}

void BattleActorCtr::Dead() { AllHeroPlayAnim(eAnimState::Dead); }

void BattleActorCtr::Reviving() {
    animCtr->ResetAnimState();
    triggerCtr->ResetAnimState();
    AllHeroPlayAnim(eAnimState::Standby);
    animCtr->Reviving();
}

void BattleActorCtr::End() {
    // The topics end while the model still exists, and only then is it let go. The figures come
    // first, because the player's must leave this node before it is destroyed.
    animCtr->End();
    buffs->End();
    triggerCtr->End();
    model->End();
    model = nullptr;
    GetNode()->Destroy();
}

const Shared<BattleActorModel>& BattleActorCtr::Model() const { return model; }

Ref<BattleActorCtr> BattleActorCtr::GetOpponent() { return DreamBattleMng::Instance().GetAnotherCtr(this); }

eHeroFaction BattleActorCtr::GetFac() const { return model->faction; }

// False without a model, whereas `GetFac` needs one.
bool BattleActorCtr::GetIsMpFaction() const { return model && model->faction == eHeroFaction::QiZong; }

bool BattleActorCtr::IsUser() const { return false; }

void BattleActorCtr::OpSpecialEffect(eBattleSpecialType type, bool remove) {
    if (model) model->OpSpeicalEffect(type, remove);
}

bool BattleActorCtr::HaveSpecialEffect(eBattleSpecialType type) const {
    return model && model->HaveSpeicalEffect(type);
}

void BattleActorCtr::WantEndRound(bool) {}

void BattleActorCtr::WantEscape() {}

bool BattleActorCtr::GetWantEscale() const { return false; }

bool BattleActorCtr::IsChangingState() const { return false; }

std::string BattleActorCtr::GetSuits(int) const { return {}; }

bool BattleActorCtr::HaveSuit(int) const { return false; }

// Rounds.

bool BattleActorCtr::StartRound(bool clear) {
    model->curRoundAttackDamage = 0;
    model->curRoundUsePower = 0;
    // The enemy's count of damage taken starts anew here, the player's in `EndRound`. Each count
    // thus takes in the other side's round as well, which conditions on damage rely on.
    if (!IsUser()) model->curRoundGetDamage = 0;
    triggerCtr->RemoveFanZhi();

    // Armour and stun are noted before the timing fires, since its reactions may change both.
    const int oldArmour = health->GetExtraHp();
    const bool wasStunned = HaveSpecialEffect(eBattleSpecialType::EndRoundNow);
    Trigger(eTimingType::RoundStart, eActorType::Self, TimingInfo::RoundStart(oldArmour, clear), true);
    // Only the old armour goes: what the timing has brought stays.
    if (clear) health->CutExtraHp(oldArmour, Reactions::None);
    // Armour counts as broken only if there was some and none is left. With 8 at the start and 5
    // gained from the timing, 13 less 8 leaves 5 and nothing fires. Without the gain, 8 less 8 is
    // 0 and `ExtraHpZero` follows.
    if (oldArmour >= 1 && health->GetExtraHp() == 0) {
        animCtr->PlayEffect(eBuffType::pojia);
        Trigger(eTimingType::ExtraHpZero, eActorType::Self, {}, true);
    }

    GetNode()->MoveToFront();
    GuideUpdate();
    StartRoundAdd();

    // An enemy that was stunned only now has already begun to act, and stops when that attack is over.
    const bool isStunned = HaveSpecialEffect(eBattleSpecialType::EndRoundNow);
    // The player's round ends here whenever the flag is set, the enemy's only if it was set before
    // the timing. In the remaining case `AttackEnd` finds the flag later, yet the result is
    // already true.
    if (isStunned && (wasStunned || IsUser())) EndRoundNow();
    return isStunned;
}

void BattleActorCtr::StartRoundAdd() {}

void BattleActorCtr::EndRound(bool isExtraRound) {
    if (const auto figure = animCtr->GetFirstOne()) figure->StopStunAnim();
    // Both flags are cleared before the timing below, so one that a reaction to it sets is kept
    // for the next round.
    OpSpecialEffect(eBattleSpecialType::EndRoundNow, true);
    OpSpecialEffect(eBattleSpecialType::NextNoUse, true);
    plays->ClearRound();
    cards->ClearCounts();
    if (IsUser()) model->curRoundGetDamage = 0;
    Trigger(eTimingType::RoundEndFont, eActorType::Self, {}, true);

    // Only rage is refilled here. A side that pays with inner energy gets nothing at this point.
    if (!GetIsMpFaction()) energy->RefillAp();

    // With 5 cards, 1 extra and an extra round to come, the next hand has 5 + 1 - 2 = 4. A small
    // hand could fall below 0, hence the limit in the next line.
    const int nextHand = model->addHandCount + cards->GetExtraCardNum() - (isExtraRound ? kExtraRoundPenalty : 0);
    cards->RenewHand(std::max(nextHand, 0));
    // Cleared after the hand is renewed, so that what the discards set off still finds the last
    // card played.
    plays->preCardModel = nullptr;
}

bool BattleActorCtr::CheckEndRoundNow() {
    if (!HaveSpecialEffect(eBattleSpecialType::EndRoundNow)) return false;
    EndRoundNow();
    return true;
}

void BattleActorCtr::EndRoundNow() {}

void BattleActorCtr::AttackEnd() {
    // Exactly one of the two ways is taken: a side that must stop ends its round, and the normal
    // course after an attack is skipped.
    if (!CheckEndRoundNow()) NormalAttackEnd();
}

void BattleActorCtr::NormalAttackEnd() {}

// Timings.

void BattleActorCtr::Trigger(eTimingType timing, eActorType source, const Value& info, bool bothSides,
                             const TriggerChain& chain) {
    // Buffs react first, then formations and summons, set bonuses, skills, the hand and the extra
    // buffs. Any of them may change what the later ones find. The chain goes only to those that
    // take it, not to the buffs or the hand.
    buffs->BuffTrigger(timing, source, info);
    triggerCtr->TriggerInfo(timing, source, info, chain);
    SuitEffectTrigger(timing, source, info, chain);
    SkillTimming(timing, source, info, chain);
    cards->HandListTiming(timing, source, info);
    buffs->ExtraBuffTiming(timing, source, info);
    if (!bothSides) return;
    // Passes false for `bothSides`, or the two sides would call each other without end. The same
    // chain goes along, so a reaction marked on this side stays marked on the other.
    if (const auto opponent = GetOpponent()) opponent->Trigger(timing, SeenFromOtherSide(source), info, false, chain);
}

void BattleActorCtr::SuitEffectTrigger(eTimingType, eActorType, const Value&, const TriggerChain&) {}

void BattleActorCtr::SkillTimming(eTimingType, eActorType, const Value&, const TriggerChain&) {}

// Where the player and the enemy differ within a topic.

std::vector<int> BattleActorCtr::GuideUpdate() { return {}; }

bool BattleActorCtr::GetNeedShuffle() const { return true; }

bool BattleActorCtr::CheckDodge() {
    const int roll = KTool::RangeInt(100);
    // The buff's value is a share, turned into percent: 0.25 gives 25, and a roll of 25 or more is
    // no dodge. The buff is spent and the dodge counted only on success.
    if (roll >= KTool::FloatCelling(buffs->GetBuffNowValue(BuffType::kDodge, BuffUse::Use) * 100)) return false;
    buffs->DealBuff(BuffType::kDodge, 1);
    ++model->dodgeCount;
    return true;
}

void BattleActorCtr::ActorAttack(int value) {
    // After `End` there is no model, and a hit that is counted late is dropped.
    if (model) model->curRoundAttackDamage += value;
}

// The three shares are 0 by default, so they add nothing. The gains of health and armour further
// down come back unchanged for the same reason.
float BattleActorCtr::ExtraOpDamageAddScale() { return 0; }

float BattleActorCtr::ExtraOpDamageCutScale() { return 0; }

float BattleActorCtr::ExtraThoseScale() { return 0; }

void BattleActorCtr::CutHpTrigger() {}

int BattleActorCtr::ExtraOpCurHp(int hp) { return hp; }

int BattleActorCtr::ExtraOpExtraHp(int extraHp) { return extraHp; }

// What is seen of it.

void BattleActorCtr::ShowHudInfo(eBattleResoultType kind, int num, HealGlow glow) {
    // What comes too late to hurt has not been warded off.
    if (kind == eBattleResoultType::Immune && DreamBattleMng::Instance().IsGameState(eBattleState::BattleResult))
        return;
    animCtr->FloatHud(kind, num);
    // Only health moves a bar from here. The other kinds merely float.
    if (kind != eBattleResoultType::Hp) return;
    if (num > 0 && glow == HealGlow::Shown) animCtr->PlayEffect(eBuffType::huixue);
    if (DreamBattleMng::Instance().BattleIsOver()) {
        // A death has brought the bars ahead of the hits that still show.
        rootUICtr->UpdateAllUIInfo(BarMove::Slide);
    } else {
        rootUICtr->OpUserHp(num, IsUser(), BarMove::Slide);
    }
}

// Figures and summons are kept in different places, so both must be told.
void BattleActorCtr::AllHeroPlayAnim(eAnimState state) {
    animCtr->AllHeroPlayAnim(state);
    triggerCtr->AllHeroPlayAnim(state);
}

void BattleActorCtr::AddZhenfaAnim(const Shared<BattleZhenFaCtr>&) {}

Vec2 BattleActorCtr::GetLocalScale() const { return {1, 1}; }

Vec2 BattleActorCtr::GetBBPos(int) const { return {1, 1}; }

}  // namespace selvarn
