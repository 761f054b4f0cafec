#pragma once

#include <vector>

#include "client/assets/figures/AnimEnums.h"
#include "client/battle/triggers/TriggerInfo.h"
#include "client/tables/BattleEnums.h"
#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class BattleActorCtr;

/// The buffs that an action uses up only once, however often it hits: thorns, freeze, burn, double damage, the cap on
/// damage and the shield of inner energy.
SELVARN_ENUM(eBuffTriggerType, None = 0, Those = 1, Ice = 2, Fire = 3, Buff3 = 4, Buff7 = 5, Buff25 = 6);

/// All that one action (a card, a skill, a formation or a summon) has changed, on both sides. Its powers write it, and
/// the battle reads it afterwards to show the numbers and to put the card away.
class DealPowerResultModel : public Object {
public:
    /// A running sum. `Self` is the attacker.
    struct Entry {
        eActorType side;
        eBattleResoultType kind;
        int value;
    };

    explicit DealPowerResultModel(const Ref<BattleActorCtr>& attacker);

    /// Adds to an entry.
    void OpInfo(eActorType side, eBattleResoultType kind, int value);
    /// 0 for an entry that was never written.
    int GetInfo(eActorType side, eBattleResoultType kind) const;
    /// Side by side, and both sides and kinds in the order in which they were first written.
    const std::vector<Entry>& GetInfo() const;

    /// Whether the other side has dodged. The last roll stands.
    void SetDodge(bool dodged);
    bool GetDodge() const;

    void SetState(eAnimState animation);
    void SetNeedRemove();
    void SetEnterPool();
    /// Records health lost to a hit. `damage` adds up only while the target stays the same.
    void SetGetDamageInfo(eHurtType type, int lost, eActorType side);

    bool HaveTrigger(eBuffTriggerType mark) const;
    void SetTrigger(eBuffTriggerType mark);

    /// Tells the attacker that the action's animation is over.
    void AttackEnd();

    Ref<BattleActorCtr> attacker;
    Ref<BattleActorCtr> other;
    /// The animation that the action plays.
    eAnimState state = eAnimState::None;
    /// The played card leaves the battle. This wins over `isEnterPool`.
    bool isNeedRemove = false;
    /// The played card returns to the top of the draw pile.
    bool isEnterPool = false;
    /// The action is a card from the hand.
    bool isPlayCard = false;
    /// One of its powers has acted on both sides.
    bool isDouble = false;

    // What `SetGetDamageInfo` has recorded.
    eHurtType hurtType = eHurtType::All;
    int damage = 0;
    eActorType target = eActorType::None;

    /// What the hits have taken from one side.
    struct Loss {
        /// Of the last hit.
        eHurtType hurtType = eHurtType::All;
        int health = 0;
    };
    /// The attacker's for `Self`, and else its opponent's.
    const Loss& GetLoss(eActorType side) const;

    /// None until a reaction needs it.
    TriggerChain triggers;

private:
    int& FindOrAdd(eActorType side, eBattleResoultType kind);

    std::vector<Entry> dic;
    Loss ownLoss;
    Loss otherLoss;
    /// A bit for each `eBuffTriggerType`.
    unsigned buffTrigegr = 0;
};

}  // namespace selvarn
