#pragma once

#include "client/battle/actors/BattleActorCtr.h"

namespace selvarn {

class TplGeneralCard;

/// The enemy's side, which plays itself: its skill at the timing that the skill names, then its hand from the first
/// card to the last, each when the attack before it is over. It may fly into a rage below half its health, or flee.
class RightBAC : public BattleActorCtr {
public:
    /// Its rage: due, then fixed for the start of its next round, then over.
    enum class eNpcState { Normal, ChangingTrigger, ChangeStart, End, None };

    void Init(const Shared<BattleActorModel>& newModel) override;
    void End() override;

    /// None when it has no skill.
    Shared<SkillModel> GetSkill() const;
    /// It is about to flee, and does nothing else.
    bool haveRun() const;
    bool IsUser() const override;
    /// A rage that has fallen due in this round is about to end it.
    bool IsChangingState() const override;
    bool GetNeedShuffle() const override;
    Vec2 GetLocalScale() const override;
    Vec2 GetBBPos(int slot) const override;

    void SkillTimming(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain) override;
    void NormalAttackEnd() override;
    void EndRoundNow() override;
    void CutHpTrigger() override;
    /// Any change of its flags starts the wait for its flight anew.
    void OpSpecialEffect(eBattleSpecialType type, bool remove) override;

    // What the run's affixes add to it.
    void ActorAttack(int value) override;
    int ExtraOpExtraHp(int extraHp) override;
    int ExtraOpCurHp(int hp) override;
    float ExtraOpDamageAddScale() override;
    float ExtraThoseScale() override;

    /// The screen of its battle, also before the side has taken its place there.
    Ref<IBattleScreen> GetUIRoot() const;
    using BattleActorCtr::ShowHudInfo;
    /// Floats a text above its intent.
    void ShowHudInfo(const std::string& text);
    /// The plainest cards are played without their name.
    static bool CheckShowName(int cardId);

private:
    // `script` is that of its skill. Many enemies have none.
    void OpenBattle(const Shared<TplGeneralCard>& script);
    void TakeTurn(const Shared<TplGeneralCard>& script);
    void React(const TplGeneralCard& script, eTimingType timing, const Value& info, const TriggerChain& chain);
    /// Whether the skill is to be shown as an attack at this start of the battle or of a round.
    bool OpensWithSkill(const Shared<TplGeneralCard>& script, eTimingType start) const;
    void StartRoundAffixDeal();
    /// Plays the first of `hand`, or ends the round when there is none.
    void PlayNextCard(const CardList& hand);

    bool IsRageDue() const;
    /// The screen has shown a change of health: a rage that is due ends the running round.
    void ChangeState();
    void EndIdleRound();
    void RealChangeState();
    void AwaitFlight();
    void SpecialDeal();

    eNpcState state = eNpcState::None;
    /// In which the rage fell due.
    int rageRound = 0;
    /// A skill that waits for an amount of damage has fired since its round began.
    bool timingDamgeMore = false;
};

}  // namespace selvarn
