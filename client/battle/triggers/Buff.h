#pragma once

#include <cstdint>
#include <string>

#include "client/battle/triggers/BuffUse.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/EffectEnums.h"
#include "engine/base/Math.h"
#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class BattleActorCtr;
class CardModel;
class Node;
class Sprite;
class TplBuff;

/// An entry of a buff bar, which its buff tells of each change.
class IBuffEntry {
public:
    virtual ~IBuffEntry() = default;

    virtual void UpdateUI() = 0;
    virtual void Pulse() = 0;
};

/// A lasting state of one side. `BuffTool` makes it, the side's `BACTriggerCtr` keeps it and tells it of the timings,
/// and the damage rules read its value. Its rounds, stacks and numbers live in its own copy of a row.
class Buff : public Object {
public:
    static constexpr int MaxStack = 999999;

    // What the types differ in.

    /// Whether `other`, which is of the same type, may merge into this one.
    virtual bool CanAdd(const Shared<Buff>& other) const;
    /// Absorbs `other`; by default its stacks.
    virtual void AddBuff(const Shared<Buff>& other);
    /// Before it is handed to its side, and so also when it then only merges.
    virtual void Init();
    /// A debuff loses its rounds at the end of its bearer's round, all others at the start.
    virtual bool IsDebuff() const;
    virtual void RealStartRound();
    virtual void RealEndRound();
    /// A card came into the bearer's hand.
    virtual void AddHandCard(const Shared<CardModel>& card);
    /// The play of a card starts or ends, on either side.
    virtual void PlayCard(const Shared<CardModel>& card, bool isSelf, bool isStart);
    virtual float GetNowValue(BuffUse mode);
    /// The kind of damage that its value concerns.
    virtual eHurtType GetChangeHurtType() const;
    /// A power with that condition ran, on either side.
    virtual void DealTriggerCondition(eTriggerCondition condition, bool isSelf);
    /// Ends it, and undoes what it did. A cleansed buff ends without this.
    virtual void removeBuff();
    virtual std::string GetDesc() const;
    /// The short text beside its icon.
    virtual std::string GetBuffCountInfo() const;
    virtual Shared<Sprite> GetIcon() const;
    /// The icon's name, after "buff": by default the number of its type.
    virtual std::string GetIconStr() const;
    /// It was used `count` times.
    virtual void DealBuff(int count);

    /// `row` is a copy that nobody else holds.
    void SetBuff(Shared<TplBuff> row);
    void SetActor(bool left);
    /// Its bearer.
    Ref<BattleActorCtr> GetActor() const;

    std::string GetName() const;
    int GetBuffType() const;
    /// -1 is no limit.
    int GetRound() const;
    /// -1 is no limit, which reads 0 for `UsedAlready`.
    int GetStack(BuffUse mode) const;
    bool RoundSame(const Shared<Buff>& other) const;
    bool StackSame(const Shared<Buff>& other) const;

    // None of these three changes an unlimited stack.
    void AddStack(int count);
    /// Adds `scale` times its stacks, rounded up.
    void StackAddScale(float scale);
    /// It ends with its last stack.
    void CutStackCount(int count);

    /// Its stacks, of which a use spends one; or, when it has no count of those, its rounds.
    float SomeGetNowValue(BuffUse mode);

    // At its bearer's timings.
    void StartRound();
    void EndRound();
    /// It ends with its last round.
    void cutRoundCount();

    // Its entry in the buff bar, if it has one.
    void SetBuffUI(const Ref<IBuffEntry>& entry);
    void UpdateBuffUI();
    /// With a pulse.
    void DealBuffUI();
    /// Floats its icon and name over `target`, as it arrives.
    void FloatName(const Ref<Node>& target, Vec2 offset) const;

    /// None for a `DreamBuff`.
    Shared<TplBuff> tpl;
    bool isLeft = true;
    Ref<IBuffEntry> uiCtr;

protected:
    /// Whether its stacks are not counted.
    bool IsUnlimited() const;
    /// The merge of the types that last longer rather than grow. No limit on either side stays no limit.
    void AddRoundsOf(const Buff& other);

    /// Gives `value`, with a pulse when this is a use.
    float PulseOnUse(float value, BuffUse mode);
    /// Its stacks as a count text.
    std::string GetStackText() const;
    /// A share as a count text, rounded down.
    static std::string GetPercentText(float share);

private:
    /// No higher than `MaxStack`.
    void SetStack(std::int64_t stack);
};

}  // namespace selvarn
