#pragma once

#include "engine/base/lifetime/Delegate.h"

namespace selvarn {

class DealPowerResultModel;
class TplHero;
enum class eAnimState;

/// One attack that a figure is to show: an action that has been computed, and whom to tell as it plays.
class ActorAttackInfo : public Object {
public:
    /// Gets the result, the number of hits and the number of this one, from 1.
    using HitAction = Action<const Shared<DealPowerResultModel>&, int, int>;
    using BackAction = Action<const Shared<DealPowerResultModel>&>;

    ActorAttackInfo(Shared<DealPowerResultModel> result, HitAction onHit, BackAction onBack);

    /// Marks it as the killing blow.
    void SetLastAtk();
    /// A hit has arrived.
    void DelAttack(int comboCount, int comboIndex);
    /// The figure is back in its place.
    void DelBack();
    /// The result's animation, or the one that the hero has for a killing blow. `hero` may be none.
    eAnimState GetAnimState(const Shared<TplHero>& hero) const;

    bool isLastAtk = false;
    Shared<DealPowerResultModel> model;

private:
    HitAction delAttack;
    BackAction delBack;
};

}  // namespace selvarn
