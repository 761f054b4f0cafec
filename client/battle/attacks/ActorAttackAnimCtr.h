#pragma once

#include <deque>
#include <optional>

#include "client/battle/attacks/AttackRun.h"
#include "engine/base/Math.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class KSkelPeopleCtr;
enum class eAnimState;

enum class eHeroMoveState { None, MoveForward, StartAttack, EndAttack, MoveBack };

/// The attacks of a figure on screen: it walks up as far as its reach demands, plays one attack after the other, sends
/// a projectile for each hit, and walks back. Positions are in the space of the figure's parent.
class ActorAttackAnimCtr : public AttackRun {
public:
    // Both before `Init`.
    ActorAttackAnimCtr& SetAnimCtr(const Ref<KSkelPeopleCtr>& figure);
    /// Where the figure returns to.
    ActorAttackAnimCtr& SetOldPos(Vec2 position);

    void Init(const Shared<ActorAttackInfo>& info, Action<> onBack) override;
    /// A figure that is walking back turns round where it is.
    void Continue(const Shared<ActorAttackInfo>& info) override;

protected:
    /// Takes up an attack that another animation has cut short: the battle waits for its hits and its end.
    void Update() override;
    void OnDestroy() override;

private:
    void SetInfo(const Shared<ActorAttackInfo>& info);
    /// The attack that is being played or is next, else the last one.
    Shared<ActorAttackInfo> GetCurResoult() const;

    void moveForward();
    /// The leap: it vanishes in the first part of its skill, and appears at `x` for the second.
    void SpecialSkillDeal1(float x);
    /// The dash: it strikes while it runs to `x`.
    void SpecialSkillDeal2(float x);
    void attacking();
    void PlayAndAwait(eAnimState animation, Action<int> onHit, Action<> onFinish);
    void eventDeal(int comboIndex);
    void eventFinsh();
    void moveBack();
    /// The figure stays where it is.
    void cancleMoveBack();
    void moveFinsh();
    /// In place of any walk that is under way.
    Tween WalkTo(float x);

    /// Whether the attack is a skill or a killing blow, which have the hero's skill style and reach.
    bool IsSkillStyle() const;
    /// Whether it is such an attack, by a hero who leaps or by one who dashes.
    bool CheckSkillSpecial1() const;
    bool CheckSkillSpecial2() const;
    float GetRange() const;
    /// Of the other side's front figure.
    Vec2 GetOtherPos() const;
    /// Where it stops to strike.
    Vec2 GetTargetPos() const;
    bool GetIsNeedMove() const;
    float getDistance(float x) const;
    /// The seconds that it needs to walk there.
    float getTimer(float x) const;

    Ref<KSkelPeopleCtr> animCtr;
    Vec2 oldPos{};
    Action<> delMoveBackFinsh;
    eHeroMoveState state = eHeroMoveState::None;
    /// The attacks that have not finished their animation.
    int attackCount = 0;
    /// The attacks that have hits left to send.
    std::deque<Shared<ActorAttackInfo>> que;
    Shared<ActorAttackInfo> curModel;
    Tween tweener;
    /// The hits of the present attack: how many it has, and how many have gone out.
    int comboCount = 1;
    int sentHits = 0;
    /// The figure's number for the animation whose end is awaited.
    std::optional<int> awaitedAnim;
};

}  // namespace selvarn
