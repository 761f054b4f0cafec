/*
 * Drives one figure through its queued attacks as a small state machine: walk, strike, then the
 * next attack or the way home. Animation callbacks send the hits, each as a bullet that reports
 * back to its attack. Two counters run side by side: the queue drops an attack when its last hit
 * goes out, attackCount only when its animation ends. Update watches the figure's animation
 * number, so that an attack interrupted by another animation is resumed or closed.
 */
#include "client/battle/attacks/ActorAttackAnimCtr.h"

#include <cmath>
#include <utility>

#include "client/assets/audio/KAudioSingleton.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/attacks/ActorAttackInfo.h"
#include "client/battle/attacks/BulletCtr.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/scene/Node.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

/// Units a second.
constexpr float moveSpeed = 2000;
/// The units of one point of a hero's reach.
constexpr float kReachUnit = 30;

void ReportHit(Shared<ActorAttackInfo> attack, int comboCount, int comboIndex) {
    attack->DelAttack(comboCount, comboIndex);
}

}  // namespace

ActorAttackAnimCtr& ActorAttackAnimCtr::SetAnimCtr(const Ref<KSkelPeopleCtr>& figure) {
    animCtr = figure;
    return *this;
}

ActorAttackAnimCtr& ActorAttackAnimCtr::SetOldPos(Vec2 position) {
    oldPos = position;
    return *this;
}

void ActorAttackAnimCtr::Init(const Shared<ActorAttackInfo>& info, Action<> onBack) {
    delMoveBackFinsh = std::move(onBack);
    SetInfo(info);
    animCtr->PlayAnim(eAnimState::Standby);
    moveForward();
}

// In any other state queueing is enough, since eventFinsh finds attackCount above 0 and starts the
// next attack itself.
void ActorAttackAnimCtr::Continue(const Shared<ActorAttackInfo>& info) {
    SetInfo(info);
    if (state != eHeroMoveState::MoveBack) return;
    cancleMoveBack();
    moveForward();
}

void ActorAttackAnimCtr::Update() {
    if (!awaitedAnim || !animCtr || *awaitedAnim == animCtr->GetAnimNumber()) return;
    awaitedAnim.reset();
    // With hits outstanding, the animation is played again from its start, while sentHits keeps
    // its value so that none is sent twice. With all hits sent, only the ending is left to do.
    if (sentHits < comboCount) {
        attacking();
    } else {
        eventFinsh();
    }
}

// The walk moves the figure's node, not this component, so it has to be stopped by hand.
void ActorAttackAnimCtr::OnDestroy() { tweener.Kill(); }

void ActorAttackAnimCtr::SetInfo(const Shared<ActorAttackInfo>& info) {
    ++attackCount;
    que.push_back(info);
}

Shared<ActorAttackInfo> ActorAttackAnimCtr::GetCurResoult() const { return que.empty() ? curModel : que.front(); }

void ActorAttackAnimCtr::moveForward() {
    state = eHeroMoveState::MoveForward;
    comboCount = 1;
    sentHits = 0;
    const float x = GetTargetPos().x;
    // Leap and dash are tested before the reach, so such a hero goes to the target spot even when
    // already close enough to strike.
    if (CheckSkillSpecial1()) {
        SpecialSkillDeal1(x);
    } else if (CheckSkillSpecial2()) {
        SpecialSkillDeal2(x);
    } else if (GetIsNeedMove()) {
        KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_people_move);
        WalkTo(x).OnComplete({this, &ActorAttackAnimCtr::attacking});
    } else {
        attacking();
    }
}

void ActorAttackAnimCtr::SpecialSkillDeal1(float x) {
    const auto land = [this, x] {
        animCtr->GetNode()->SetLocalX(x);
        attacking();
    };
    // Landing is the finish callback of the first part. It sends no hits; attacking then starts
    // the second part and sets the hit count anew.
    PlayAndAwait(eAnimState::SkillNormal, {}, {this, land});
}

void ActorAttackAnimCtr::SpecialSkillDeal2(float x) {
    // The walk has no completion callback here: the animation alone decides when the attack ends.
    WalkTo(x).SetEase(Ease::Linear);
    PlayAndAwait(eAnimState::SkillNormal, {this, &ActorAttackAnimCtr::eventDeal},
                 {this, &ActorAttackAnimCtr::eventFinsh});
}

void ActorAttackAnimCtr::attacking() {
    if (DreamBattleMng::Instance().BattleIsOver()) {
        moveBack();
        return;
    }
    state = eHeroMoveState::StartAttack;
    eAnimState animation = GetCurResoult()->GetAnimState(animCtr->Model);
    // For a leaping hero SkillNormal is the vanishing part, already played by SpecialSkillDeal1,
    // so the strike uses SkillNext.
    if (animation == eAnimState::SkillNormal && TplHero::GetSkillSpecial1(animCtr->Model)) {
        animation = eAnimState::SkillNext;
    }
    PlayAndAwait(animation, {this, &ActorAttackAnimCtr::eventDeal}, {this, &ActorAttackAnimCtr::eventFinsh});
}

void ActorAttackAnimCtr::PlayAndAwait(eAnimState animation, Action<int> onHit, Action<> onFinish) {
    // Must come first: the number and the hit count read below belong to the animation that it
    // starts.
    animCtr->PlayAnim(animation, std::move(onHit), std::move(onFinish));
    awaitedAnim = animCtr->GetAnimNumber();
    comboCount = animCtr->GetComboCount();
}

// Sends every hit up to comboIndex that has not gone out. If 2 of 3 hits were sent before an
// interruption, the replay's hits 1 and 2 do nothing and hit 3 sends the last. A jump from 1 to 3
// sends both 2 and 3. The loop also stops if a report destroys this component.
void ActorAttackAnimCtr::eventDeal(int comboIndex) {
    // An attack that was taken up again passes its first hits a second time.
    while (sentHits < std::min(comboIndex, comboCount) && !IsDestroyed()) {
        const Shared<ActorAttackInfo> attack = GetCurResoult();
        // The attack leaves the queue before its last bullet is spawned, because that bullet may
        // report at once. It stays in curModel, so that GetCurResoult still has an answer when the
        // queue is empty.
        if (++sentHits == comboCount && !que.empty()) {
            curModel = attack;
            que.pop_front();
        }
        BulletCtr::SpawnBullet(animCtr, attack, comboCount, sentHits, &ReportHit);
    }
}

void ActorAttackAnimCtr::eventFinsh() {
    awaitedAnim.reset();
    // The action has happened, so its numbers must show even if the animation lacks a hit.
    eventDeal(comboCount);
    state = eHeroMoveState::EndAttack;
    if (--attackCount > 0) {
        moveForward();
    } else {
        moveBack();
    }
}

void ActorAttackAnimCtr::moveBack() {
    awaitedAnim.reset();
    state = eHeroMoveState::MoveBack;
    WalkTo(oldPos.x).OnComplete({this, &ActorAttackAnimCtr::moveFinsh});
}

void ActorAttackAnimCtr::cancleMoveBack() { std::exchange(tweener, {}).Kill(); }

void ActorAttackAnimCtr::moveFinsh() {
    DestroyImmediate();
    delMoveBackFinsh();
}

// Killing the old tween keeps two walks from pulling at the same node. The time follows from the
// distance: 600 units take 0.3 seconds.
Tween ActorAttackAnimCtr::WalkTo(float x) {
    tweener.Kill();
    tweener = Tweens::MoveLocalX(animCtr->GetNode(), x, getTimer(x));
    return tweener;
}

bool ActorAttackAnimCtr::IsSkillStyle() const {
    const Shared<ActorAttackInfo> attack = GetCurResoult();
    return attack->isLastAtk || attack->model->state == eAnimState::SkillNormal;
}

bool ActorAttackAnimCtr::CheckSkillSpecial1() const {
    return IsSkillStyle() && TplHero::GetSkillSpecial1(animCtr->Model);
}

bool ActorAttackAnimCtr::CheckSkillSpecial2() const {
    return IsSkillStyle() && TplHero::GetSkillSpecial2(animCtr->Model);
}

// A skillRange of 10 gives 300 units. An action that is neither in skill style nor a plain attack
// has no reach, so the figure goes right up to the target.
float ActorAttackAnimCtr::GetRange() const {
    if (IsSkillStyle()) return static_cast<float>(animCtr->Model->skillRange) * kReachUnit;
    const bool isAttack = GetCurResoult()->model->state == eAnimState::Attack;
    return isAttack ? static_cast<float>(animCtr->Model->range) * kReachUnit : 0;
}

Vec2 ActorAttackAnimCtr::GetOtherPos() const {
    return GetCurResoult()->model->other->Figures().GetFirstPos(Space::Self);
}

// The user's side stops to the left of its target and the other side to the right: with the target
// at 400 and a reach of 300, at 100 or at 700.
Vec2 ActorAttackAnimCtr::GetTargetPos() const {
    return GetOtherPos() + Vec2(GetCurResoult()->model->attacker->IsUser() ? -GetRange() : GetRange(), 0);
}

// A Buff is played on the spot. Otherwise a reach of 300 means walking from a distance of 350 but
// not from 250.
bool ActorAttackAnimCtr::GetIsNeedMove() const {
    return GetCurResoult()->model->state != eAnimState::Buff && getDistance(GetOtherPos().x) > GetRange();
}

float ActorAttackAnimCtr::getDistance(float x) const { return std::abs(x - animCtr->GetSkelPos(Space::Self).x); }

float ActorAttackAnimCtr::getTimer(float x) const { return getDistance(x) / moveSpeed; }

}  // namespace selvarn
