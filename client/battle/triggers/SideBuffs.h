#pragma once

#include <vector>

#include "client/battle/TriggerChain.h"
#include "client/battle/actors/SideTopic.h"
#include "client/battle/triggers/BuffUse.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/EffectEnums.h"

namespace selvarn {

class Buff;
class DealPowerResultModel;
class Value;

/// The buffs of a side. Questions see only the live ones: those with stacks left that are not on their way out.
class SideBuffs : public SideTopic {
public:
    /// As a buff type: all of them.
    static constexpr int kAnyBuff = -1;

    /// Offers them a timing. `source` is `Self` when it happened to this side.
    void BuffTrigger(eTimingType timing, eActorType source, const Value& info);

    /// A burn or a freeze that arrives gains the run's extra stacks.
    void ExtraBuffTiming(eTimingType timing, eActorType source, const Value& info);

    /// Fires `GetBuff`, then merges the buff into the first that accepts it, or else keeps it. A side that is immune
    /// refuses a burn or a freeze.
    void AddBuff(const Shared<Buff>& buff, const TriggerChain& chain);
    /// Hides it at once; it leaves the list at the end of the next outermost pass.
    void RemoveBuff(const Shared<Buff>& buff);
    /// Takes stacks off every buff of the type. False when there is none.
    bool RemoveBuffByType(int type, int stack);
    /// Cleanses: all buffs go, and what they would have undone stays.
    void ClearBuffInfo();
    /// At the end of the battle.
    void End();
    /// Uses every buff of the type `count` times.
    void DealBuff(int type, int count);
    /// The poison ticks `num` times.
    void DealDrugBuff(int num, const Shared<DealPowerResultModel>& result);

    std::vector<Shared<Buff>> GetBuffs(int type) const;
    /// Of the first buff of the type.
    int GetBuffStack(int type) const;
    bool IsHaveBuff(int type) const;
    /// Summed over the buffs of the type.
    float GetBuffNowValue(int type, BuffUse mode);
    /// The kind of damage that the side's hits turn into, or `None`.
    eHurtType GetHurtChangeBuff(BuffUse mode);

    // The screen's bar of buffs.

    /// One has arrived; `real` unless it was merged into another.
    void AddTopBuffInfo(const Shared<Buff>& buff, bool real);
    void UpdateTopBuffInfo();

private:
    void OfferToBuffs(eTimingType timing, eActorType source, const Value& info);
    /// Whether it is in the list and not on its way out.
    bool Holds(const Shared<Buff>& buff) const;
    bool IsLive(const Shared<Buff>& buff, int type) const;

    /// A pass over the buffs is running.
    bool buffLock = false;
    std::vector<Shared<Buff>> listBuff;
    std::vector<Shared<Buff>> listRemoveBuff;
};

}  // namespace selvarn
