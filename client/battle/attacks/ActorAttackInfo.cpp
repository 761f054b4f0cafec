/*
 * Couples a computed result with the callbacks that learn of its hits and of the figure's return,
 * and picks the animation to show it with. The attack run and its bullets both ask GetAnimState,
 * so the movement and the hit agree on a killing blow.
 */
#include "client/battle/attacks/ActorAttackInfo.h"

#include "client/battle/powers/DealPowerResultModel.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/tables/heroes/TplHero.h"

namespace selvarn {

ActorAttackInfo::ActorAttackInfo(Shared<DealPowerResultModel> result, HitAction onHit, BackAction onBack)
    : model(std::move(result)), delAttack(std::move(onHit)), delBack(std::move(onBack)) {}

void ActorAttackInfo::SetLastAtk() { isLastAtk = true; }

void ActorAttackInfo::DelAttack(int comboCount, int comboIndex) { delAttack(model, comboCount, comboIndex); }

void ActorAttackInfo::DelBack() { delBack(model); }

eAnimState ActorAttackInfo::GetAnimState(const Shared<TplHero>& hero) const {
    if (!hero || !isLastAtk) return model->state;
    // Any other animation carries no hit, and nobody would see the kill.
    const eAnimState blow = KSkelPeopleCtr::TranInfo(hero->lastattack);
    // A killing animation outside these three is passed over in favour of the result's own.
    const bool hits = blow == eAnimState::Attack || blow == eAnimState::SkillNormal || blow == eAnimState::Buff;
    return hits ? blow : model->state;
}

}  // namespace selvarn
