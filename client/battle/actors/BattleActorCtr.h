#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/battle/AttackInfo.h"
#include "client/battle/TriggerChain.h"
#include "client/battle/actors/BattleActorModel.h"
#include "engine/base/Value.h"
#include "engine/scene/Component.h"

namespace selvarn {

class ActorAttackInfo;
class BACSkelCtr;
class BACTriggerCtr;
class BattleCardUICtr;
class BattleZhenFaCtr;
class Buff;
class DealPowerResultModel;
class IBattleScreen;
class IOtherCard;
class KSkelPeopleCtr;
class SideCards;
class TplCardFormation;
enum class eAnimState;
enum class eBuffType;
enum class Space;

/// One side of a card battle: everything that changes the side goes through here. Its numbers are in its model, its
/// figures with `animCtr`, its hand and piles with `cards`, and its buffs, summons, formations and counters with
/// `triggerCtr`.
///
/// A call returns when all its consequences have been computed; animations are only started. A timing that it fires may
/// call back into either side, so keep no iterator into a hand or a pile across one.
/// The virtual operations are where the player (`LeftBAC`) and the enemy (`RightBAC`) differ.
class BattleActorCtr : public Component {
public:
    /// The summed values of one type of buff, by the kind of damage that they concern.
    using HurtTable = std::map<eHurtType, float>;

    BattleActorCtr();

    // Its life, in the order of the calls. (BattleActorCtr.cpp)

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
    const Ref<BACTriggerCtr>& GetTrigger() const;
    eHeroFaction GetFac() const;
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

    // Its figures. An index that has no figure plays nothing.

    /// The one at the front.
    Ref<KSkelPeopleCtr> GetFirstOne() const;
    Ref<KSkelPeopleCtr> GetPeopleByIndex(int index) const;
    Vec2 GetFirstPos(Space space) const;
    virtual Vec2 GetLocalScale() const;
    /// Where a summon stands.
    virtual Vec2 GetBBPos(int slot) const;
    bool IsAttacking() const;
    /// Summons too.
    void AllHeroPlayAnim(eAnimState state);
    /// The attack of a card.
    void PlayAttack(const Shared<ActorAttackInfo>& info);
    /// The attack of one figure's skill.
    void PlayAttack(const Shared<ActorAttackInfo>& info, int index);
    void PlaySkillAnim(int index);
    void PlayAnim(int index, eAnimState state);
    void PlayBuffEffect(bool isDebuff);
    virtual void AddZhenfaAnim(const Shared<BattleZhenFaCtr>& formation);

    // Its cards: `SideCards` says what each of these does.

    void InitHandCard();
    void AddHandCardAddGuide(int count);
    CardList AddHandCardByCount(int count, bool trigger);
    Shared<JsonCardModel> AddHandCard(bool trigger);
    CardList AddHandCardByType(int type, int count);
    CardList AddHandCardById(int cardId, int count);
    void AddHandCardByEffect(int effect);
    Shared<JsonCardModel> AddHandConCard(Shared<JsonCardModel> card, int state);
    int GetExtraCardNum();
    Shared<JsonCardModel> FindConCardById(int tid, eCardSpeicalType special, bool haveLevel, int star);
    Shared<JsonCardModel> FindConCardByIdMoreSpecial(int tid, const std::vector<eCardSpeicalType>& specials,
                                                     bool haveLevel);
    CardList FindHandCardByIds(const std::vector<int>& ids, bool boingUp);
    CardList FindHandCardById(int cardId, int count);
    Shared<JsonCardModel> FindOneCardByType(int type, eCardSpeicalType special, bool haveLevel);
    Shared<JsonCardModel> FindOneCardRange(bool haveLevel, int star);
    void GiveUpCard(int count);
    void GiveUpCard(Shared<JsonCardModel> card, bool triggerGiveUp, bool uiAnim);
    void GiveUpCard(const Ref<BattleCardUICtr>& view, bool triggerGiveUp);
    void RemoveHandCard(Shared<JsonCardModel> card, bool uiAnim, int triggerType);
    void MoveCardToPool(eCardPoolType type, const Shared<JsonCardModel>& card, bool first);
    void AddCardsOnModel(eCardPoolType type, const Shared<JsonCardModel>& card, bool first);
    void CheckPoolZero();
    void MoveCardFromGiveUpToPool();
    void AddTrapCard(const Shared<JsonCardModel>& card, const TriggerChain& chain = {});
    void IceCard(int num);
    void EndRoundSaveHand(const Shared<JsonCardModel>& card);
    CardList& GetListHand() const;
    bool Holds(const Shared<JsonCardModel>& card) const;
    int GetListHandCount() const;
    int GetListHaneCountNOZero() const;
    CardList GetListHandNotPlaying() const;
    CardList GetListHandUnLessCard(const Shared<JsonCardModel>& except) const;
    Shared<JsonCardModel> GetHandCardByIndex(int index) const;
    CardList GetHandsCardByTypeUnLess(int type, int num, const Shared<JsonCardModel>& except, bool haveSpecial) const;
    CardList GetHandsCardByIdUnLess(int id, int num, const Shared<JsonCardModel>& except, bool haveSpecial) const;
    int GetHandTypeCardCount(int type) const;
    int GetPoolCardCount(eCardPoolType type) const;
    CardList GetPoolCard(eCardPoolType type) const;
    int GetAllCardsCount() const;

    /// The ids of the tutorial's next hand; empty when it prescribes none.
    virtual std::vector<int> GuideUpdate();
    /// Whether the discard pile is shuffled on its way back.
    virtual bool GetNeedShuffle() const;

    // Playing a card or a skill. (BattleActorPlay.cpp)

    /// A `useState`: paid for, free, or free and left out of the records.
    static constexpr int kPaidPlay = 0;
    static constexpr int kFreePlay = 1;
    static constexpr int kUnrecordedPlay = 2;
    /// Computes the whole play, from its first timing to the card's way to a pile.
    void PlayCard(Shared<JsonCardModel> card, int useState, const Shared<DealPowerResultModel>& result);
    /// The card's powers, and the formation, counter or summon that it becomes.
    void DealCardEffect(const Shared<JsonCardModel>& card, const Shared<DealPowerResultModel>& result);
    /// One power, if its condition holds.
    void dealCardPower(const Shared<JsonCardModel>& card, int powerIndex, const Shared<DealPowerResultModel>& result);
    /// One power, whatever its condition.
    void realDealCardPower(const Shared<JsonCardModel>& card, int powerIndex,
                           const Shared<DealPowerResultModel>& result);
    /// Runs the powers that have that condition, and shows their numbers. False when the card has none.
    bool DealCardSpecial(const Shared<JsonCardModel>& card, eTriggerCondition condition,
                         Shared<DealPowerResultModel> result);
    /// The powers that run when the card is discarded.
    void DealCardRevolt(const Shared<JsonCardModel>& card);
    /// Cheapens the held cards that resonate with the played one.
    void DealCardEffect29(const Shared<JsonCardModel>& played);
    /// Cheapens the held cards that gather the energy spent.
    void DealCardEffect55();
    /// A skill that waits for a timing runs only with `mustPlay`.
    void PlaySkill(const Shared<SkillModel>& skill, const Shared<DealPowerResultModel>& result, bool mustPlay,
                   const Value& info, const TriggerChain& chain);
    /// Fires `GetDamage` once for each side that was hurt, with all the health that the action took from it.
    void TimingGetDamage(const Shared<DealPowerResultModel>& result, const TriggerChain& chain);

    // The conditions of powers. (BattleActorConditions.cpp)

    /// `result` is none outside a play.
    bool IsConditionOk(const Shared<JsonCardModel>& card, eTriggerCondition condition,
                       const Shared<DealPowerResultModel>& result);
    /// Whether the card has a condition that holds now, so that its face lights up.
    bool HaveSpecialCondition(const Shared<JsonCardModel>& card);
    static bool CardHaveSpeicalEffect(const Shared<JsonCardModel>& card, eCardSpeicalType type);
    /// It has played no card in this round.
    bool CheckRoundStart() const;
    /// The last card played had the same sub-type.
    bool CheckCarom(const Shared<JsonCardModel>& card) const;
    /// No card is there twice.
    bool CheckPoolIsOnlyOne() const;
    bool CheckHandIsOnlyOne() const;
    /// It holds one card at most.
    bool CheckShunDown() const;
    /// The other side is below half its health.
    bool CheckRolling();
    /// It is below half its own.
    bool CheckVolient() const;
    /// It holds more than five cards.
    bool CheckLearnedMore() const;
    /// All its other cards have this one's sub-type.
    bool CheckMaster(const Shared<JsonCardModel>& card) const;
    /// The timing that the card watches from the hand has come.
    bool CheckHandTimiting(const Shared<JsonCardModel>& card);

    // Hits, health and armour. (BattleActorDamage.cpp)

    /// Takes a hit, and gives the health lost; `cutExtraNum` is the armour lost. `result` may be none.
    int GetHurt(AttackInfo info, int& cutExtraNum, const Shared<DealPowerResultModel>& result);
    /// The hit after vulnerability, burn, resistance, the inner-energy shield and the damage cap.
    AttackInfo CalculHurtInfo(AttackInfo info, const Shared<DealPowerResultModel>& result);
    /// Takes and shows a hit that belongs to no action. The damage returned is the health lost.
    AttackInfo GetHurtByConDamage(eHurtType type, int damage, eActorType target);
    /// Rolls, and on a dodge spends the buffs.
    virtual bool CheckDodge();
    /// The kind of damage that this side's hit turns into; `None` leaves the card's own.
    eHurtType GetHurtChange(bool isSelf, bool calcul, eHurtType typeHunLuan);
    /// Its vulnerability, as a share.
    float GetDicEasyInfo(eHurtType type, int mode);
    /// Its resistance, as a share.
    float GetDicDiffInfo(eHurtType type, bool isCalcul);
    HurtTable GetTypeChange(int buffType, int mode);
    /// The table's entries for that kind, for the elements if it is one, and for all damage.
    static float GetInfo(const HurtTable& table, eHurtType type);
    /// Counts the health that its own hit took.
    virtual void ActorAttack(int value);
    /// The shares by which its damage rises and falls, and what its thorns gain.
    virtual float ExtraOpDamageAddScale();
    virtual float ExtraOpDamageCutScale();
    virtual float ExtraThoseScale();

    int GetCurHp() const;
    int GetMaxHp() const;
    /// Sets or adds, without bounds.
    void OpCurHp(int hp, bool set);
    /// Health may go below 0. It is the screen's health bar that reports a death.
    void CutHp(eHurtType type, int hp);
    virtual void CutHpTrigger();
    /// Gives the amount after `ExtraOpCurHp`, even where the highest health cut the gain short.
    int AddCurHp(int value, bool trigger, bool showHud, const TriggerChain& chain = {});
    virtual int ExtraOpCurHp(int hp);
    /// Its armour.
    int GetExtraHp() const;
    void OpExtraHp(int extra, bool set);
    void CutExtraHp(int hp, bool trigger);
    /// Gives the amount after `ExtraOpExtraHp`.
    int AddExtraHp(int value, bool trigger, const TriggerChain& chain = {});
    virtual int ExtraOpExtraHp(int extraHp);
    /// Floats a number or a word over its first figure. `Hp` also moves the health bar.
    void ShowHudInfo(eBattleResoultType kind, int num, bool triggerEffect);

    // Timings. (BattleActorTriggers.cpp)

    /// Offers a timing to all that reacts on this side and, with `bothSides`, then on the other with the roles swapped.
    /// `info` is a card, a `Buff`, an int, an `AttackInfo` or the armour at a round's start: see `TimingInfo`.
    void Trigger(eTimingType timing, eActorType source, const Value& info, bool bothSides,
                 const TriggerChain& chain = {});
    virtual void SuitEffectTrigger(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain);
    virtual void SkillTimming(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain);
    /// The held cards that watch this timing count it, and passive ones play themselves.
    void HandListTiming(eTimingType timing, eActorType source, const Value& info);
    /// A burn or a freeze that arrives gains the run's extra stacks.
    void ExtraBuffTiming(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain);

    // Buffs. Only live ones are seen: those with stacks left that are not on their way out.

    /// A `mode` of reading a buff: only look, use it, or look at one that this action has used already.
    static constexpr int kPeek = 0;
    static constexpr int kUse = 1;
    static constexpr int kUsedAlready = 2;
    /// A side that is immune refuses a burn or a freeze.
    void AddBuff(const Shared<Buff>& buff, const TriggerChain& chain = {});
    void RemoveBuff(const Shared<Buff>& buff);
    /// Takes stacks off every buff of the type. False when there is none.
    bool RemoveBuffByType(int type, int stack);
    void ClearBuffInfo();
    void DealBuff(int type, int count);
    /// Its poison ticks `num` times.
    void DealDrugBuff(int num, const Shared<DealPowerResultModel>& result);
    /// Summed over the buffs of the type.
    float GetBuffNowValue(int buffType, int mode);
    /// Of the first buff of the type.
    int GetBuffStack(int buffType) const;
    bool IsHaveBuff(int buffType) const;
    /// All of them for `BACTriggerCtr::kAnyBuff`.
    std::vector<Shared<Buff>> GetBuffs(int buffType) const;
    /// What its buff bar shows: for the player the states of the run come first.
    std::vector<Shared<Buff>> GetBuffAddSpecial(bool haveAffix) const;

    // Formations and summons. "Range" means random.

    int GetZhenFaCount() const;
    std::vector<Shared<BattleZhenFaCtr>> GetZhenFa() const;
    /// Lays the formation, to count down from `num`.
    void AddZhenFa(const Shared<CardModel>& card, const Shared<TplCardFormation>& formation, int num);
    void RangeCopyZhenFa(int num);
    void CopyAllZhenFa();
    void RangeKillZhenFa();
    bool RemoveZhenFa(const Shared<BattleZhenFaCtr>& formation);
    int GetPetCount() const;
    /// Their card ids.
    std::vector<int> GetPets() const;
    void RemovePet(int index, int id);
    void RangeKillPet();
    void PetAddRound(int count);
    /// Its formations, counters and summons, in that order.
    std::vector<Shared<IOtherCard>> GetTriggerIds() const;

    // Rounds. (BattleActorRounds.cpp)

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

    // Energy, attack and defence. "Lan" is the energy that it pays with.

    /// Whether that is inner energy rather than rage.
    bool GetIsMpFaction() const;
    int GetLan() const;
    /// Fires `LanZero` when exactly nothing is left.
    void OpLan(int value, bool canLessZero);
    /// A gain of either energy fires the timings of both.
    void OpCurAp(int value, bool canLessZero);
    void OpMp(int value, bool canLessZero);
    /// Counts energy as spent; `reset` clears the count instead.
    void ActorUseLan(int power, bool reset);
    int GetUseLan() const;
    int GetAtk(bool haveBuff);
    int GetDef() const;
    void OpAtk(int value);
    void OpDef(int value);

    // What it has played in this round (`Cur`) or battle (`All`). A card that is of every type matches any type and id.

    /// The ids of the ordinary cards.
    const std::vector<int>& GetPlayCards(ePowerArea area) const;
    /// The number of cards that are of every type.
    int GetPlaySpecialCards(ePowerArea area) const;
    int GetPlayCountByType(ePowerArea area, int type) const;
    int GetPlayCountById(ePowerArea area, int id) const;
    /// In this round.
    int GetDiscardNum() const;
    int GetDrawCardNum() const;

    Shared<BattleActorModel> model;
    Ref<IBattleScreen> rootUICtr;
    Ref<BACSkelCtr> animCtr;
    Ref<BACTriggerCtr> triggerCtr;
    Ref<SideCards> cards;
    std::map<ePowerArea, std::vector<int>> dicNormalPlayCards;
    std::map<ePowerArea, std::vector<int>> dicSpecialPlayCards;
    /// The last card played in this round, recorded or not.
    Shared<JsonCardModel> preCardModel;

private:
    Ref<BattleActorCtr> GetOpponent();
    /// Over its first figure.
    void PlayFigureEffect(eBuffType effect);
    void RecordPlay(const JsonCardModel& card);
    /// Takes the shield's share off the hit, and notes there what that will cost.
    void AbsorbWithMp(AttackInfo& info, const Shared<DealPowerResultModel>& result);
    void RefillAp();
};

}  // namespace selvarn
