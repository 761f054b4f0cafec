#pragma once

#include <map>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace selvarn {

class ActorAttackInfo;
class AttackRun;
class BattleActorCtr;
class KSkelPeopleCtr;
class SkillModel;
enum class eAnimState;
enum class eBattleResoultType;
enum class eBuffType;
enum class Space;

/// The figures of one side, which take turns at its attacks. They are lent to it for the battle.
/// A side may have none: its attacks then run unseen, and every question for a figure is answered with none.
class BACSkelCtr : public Component {
public:
    void Init(const Ref<BattleActorCtr>& owner);
    /// Where the player's figures return to, if anywhere.
    void SetHome(const Ref<Node>& node);
    void SetAnim(const std::vector<Ref<KSkelPeopleCtr>>& heroes);
    void SetAnim(const Ref<KSkelPeopleCtr>& figure);
    /// Hands each figure its skill.
    void BattlingStart();
    /// Cancels the attacks, and gives the player's figures back to the view that lent them.
    void End();
    /// Cancels the attacks, and puts the figures back where they stand.
    void Reviving();

    void AllHeroPlayAnim(eAnimState state);
    void ResetAnimState();
    void PlayAnim(int index, eAnimState state);
    /// The one at `index` fires its skill.
    void PlaySkillAnim(int index);
    /// Over the one at the front.
    void PlayEffect(eBuffType effect);
    /// A buff has arrived.
    void PlayBuffEffect(bool isDebuff);
    /// Floats a number or a word over the one at the front.
    void FloatHud(eBattleResoultType kind, int num);

    Vec2 GetFirstPos(Space space) const;
    /// The one at the front.
    Ref<KSkelPeopleCtr> GetFirstOne() const;
    Ref<KSkelPeopleCtr> GetPeopleByIndex(int index) const;
    Ref<KSkelPeopleCtr> GetSkel(int index) const;

    /// By the figure whose turn it is.
    void PlayAttack(const Shared<ActorAttackInfo>& info);
    /// A figure that is under way queues the attack. Only the attack that began its run reports that it is back.
    void PlayAttack(const Shared<ActorAttackInfo>& info, int index);
    int GetNextIndex(int index) const;
    /// Whether a figure is attacking or walking back.
    bool IsAttacking() const;

    /// Shows the hero's popup while its figure is pressed.
    void BtnSkelClick(Ref<KSkelPeopleCtr> figure, bool down);
    /// Uses the skill of a figure whose button is tapped, if the player may act.
    void BtnSkillClick(Ref<KSkelPeopleCtr> figure);

private:
    Ref<AttackRun> NewRun(int index) const;
    void UseSkill(const Ref<KSkelPeopleCtr>& figure, const Shared<SkillModel>& skill);
    void CancelAttacks();

    Ref<BattleActorCtr> side;
    Ref<Node> home;
    /// In team order.
    std::vector<Ref<KSkelPeopleCtr>> skels;
    int curIndex = 0;
    /// By figure.
    std::map<int, Ref<AttackRun>> dicAnim;
};

}  // namespace selvarn
