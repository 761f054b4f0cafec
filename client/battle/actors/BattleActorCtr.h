#pragma once

#include <string>
#include <vector>

#include "client/battle/actors/BACSkelCtr.h"
#include "client/battle/actors/BattleActorModel.h"
#include "client/battle/actors/PowerConditions.h"
#include "client/battle/actors/SideCards.h"
#include "client/battle/actors/SideDamage.h"
#include "client/battle/actors/SideEnergy.h"
#include "client/battle/actors/SideHealth.h"
#include "client/battle/actors/SidePlays.h"
#include "client/battle/triggers/BACTriggerCtr.h"
#include "client/battle/triggers/SideBuffs.h"

namespace selvarn {

class IBattleScreen;

/// Whether a gain of health lights up the figure.
enum class HealGlow { Shown, None };

/// One side of a card battle: its life, its rounds and the timings that it fires. It hands out each of its topics, and
/// its numbers are in its model.
///
/// A call returns when all its consequences have been computed; animations are only started. A timing that it fires may
/// call back into either side, so keep no iterator into a hand or a pile across one.
/// The virtual operations are where the player (`LeftBAC`) and the enemy (`RightBAC`) differ.
class BattleActorCtr : public Component {
public:
    BattleActorCtr();

    // Its topics.

    /// The hand and the piles.
    SideCards& Cards() const;
    /// Playing cards and skills, and what has been played.
    SidePlays& Plays() const;
    PowerConditions& Conditions() const;
    /// Health and armour.
    SideHealth& Health() const;
    /// Attack, defence and hits.
    SideDamage& Damage() const;
    SideEnergy& Energy() const;
    SideBuffs& Buffs() const;
    /// Formations, summons and counters.
    BACTriggerCtr& GetTrigger() const;
    BACSkelCtr& Figures() const;

    // Its life, in the order of the calls.

    virtual void Init(const Shared<BattleActorModel>& newModel);
    Ref<BattleActorCtr> SetAnim(const std::vector<Ref<KSkelPeopleCtr>>& figures);
    /// Takes its place on the screen, under `parent`.
    virtual void InitBattingStart(const Ref<Node>& parent, const Ref<IBattleScreen>& screen);
    /// Draws the opening hand.
    void BattleStart();
    virtual void BattingStartAdd();
    void Dead();
    void Reviving();
    /// Lets go of the model at once; its node goes at the end of the frame.
    virtual void End();

    /// None before `Init` and after `End`.
    const Shared<BattleActorModel>& Model() const;
    /// None outside a battle.
    Ref<BattleActorCtr> GetOpponent();
    eHeroFaction GetFac() const;
    /// Whether it pays with inner energy rather than rage.
    bool GetIsMpFaction() const;
    virtual bool IsUser() const;
    /// Sets or clears a flag. Without a model there are none.
    virtual void OpSpecialEffect(eBattleSpecialType type, bool remove);
    bool HaveSpecialEffect(eBattleSpecialType type) const;

    virtual void WantEndRound(bool checkSaveCard);
    virtual void WantEscape();
    /// Whether it wants to escape.
    virtual bool GetWantEscale() const;
    /// Whether an enemy is in the middle of flying into a rage.
    virtual bool IsChangingState() const;
    /// The text of the set bonuses of the hero at `index`.
    virtual std::string GetSuits(int index) const;
    virtual bool HaveSuit(int suitType) const;

    // Rounds.

    /// `clear` takes away the armour that it held. True when the round is to end at once.
    bool StartRound(bool clear);
    virtual void StartRoundAdd();
    /// Refills its rage, discards the hand and draws the next, which is two cards short before an extra round.
    void EndRound(bool isExtraRound);
    /// Ends the round if the side carries `EndRoundNow`, and says whether it does.
    bool CheckEndRoundNow();
    virtual void EndRoundNow();
    /// Its figure is back from an attack.
    void AttackEnd();
    virtual void NormalAttackEnd();

    // Timings.

    /// Offers a timing to all that reacts on this side and, with `bothSides`, then on the other with the roles swapped.
    /// `info` is a card, a `Buff`, an int, an `AttackInfo` or the armour at a round's start: see `TimingInfo`.
    void Trigger(eTimingType timing, eActorType source, const Value& info, bool bothSides,
                 const TriggerChain& chain = {});
    virtual void SuitEffectTrigger(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain);
    virtual void SkillTimming(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain);

    // Where the player and the enemy differ within a topic.

    /// The ids of the tutorial's next hand; empty when it prescribes none.
    virtual std::vector<int> GuideUpdate();
    /// Whether the discard pile is shuffled on its way back.
    virtual bool GetNeedShuffle() const;
    /// Rolls, and on a dodge spends the buffs.
    virtual bool CheckDodge();
    /// Counts the health that its own hit took.
    virtual void ActorAttack(int value);
    /// The shares by which its damage rises and falls, and what its thorns gain.
    virtual float ExtraOpDamageAddScale();
    virtual float ExtraOpDamageCutScale();
    virtual float ExtraThoseScale();
    /// It has lost health.
    virtual void CutHpTrigger();
    /// What a gain of that much health, or armour, comes to.
    virtual int ExtraOpCurHp(int hp);
    virtual int ExtraOpExtraHp(int extraHp);

    // What is seen of it.

    /// Floats a number or a word over its first figure. `Hp` also moves the health bar.
    void ShowHudInfo(eBattleResoultType kind, int num, HealGlow glow = HealGlow::Shown);
    /// Summons too.
    void AllHeroPlayAnim(eAnimState state);
    virtual void AddZhenfaAnim(const Shared<BattleZhenFaCtr>& formation);
    virtual Vec2 GetLocalScale() const;
    /// Where a summon stands.
    virtual Vec2 GetBBPos(int slot) const;

    Shared<BattleActorModel> model;
    Ref<IBattleScreen> rootUICtr;
    Ref<BACSkelCtr> animCtr;
    Shared<BACTriggerCtr> triggerCtr;

private:
    Shared<SideCards> cards;
    Shared<SidePlays> plays;
    Shared<PowerConditions> conditions;
    Shared<SideHealth> health;
    Shared<SideDamage> damage;
    Shared<SideEnergy> energy;
    Shared<SideBuffs> buffs;
};

}  // namespace selvarn
