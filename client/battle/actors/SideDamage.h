#pragma once

#include <map>

#include "client/battle/actors/SideTopic.h"
#include "client/battle/triggers/BuffUse.h"
#include "client/core/AttackInfo.h"

namespace selvarn {

class DealPowerResultModel;

/// A side's attack and defence, and what a hit on it becomes: dodge, vulnerability, burn, resistance, the shield and
/// the cap come before its armour and its health.
class SideDamage : public SideTopic {
public:
    /// The summed values of one type of buff, by the kind of damage that they concern.
    using HurtTable = std::map<eHurtType, float>;

    int GetAtk(bool haveBuff);
    int GetDef() const;
    void OpAtk(int value);
    void OpDef(int value);

    /// Takes a hit, and gives the health lost; `cutExtraNum` is the armour lost. `result` may be none.
    int GetHurt(AttackInfo info, int& cutExtraNum, const Shared<DealPowerResultModel>& result);
    /// The hit after vulnerability, burn, resistance, the inner-energy shield and the damage cap.
    AttackInfo CalculHurtInfo(AttackInfo info, const Shared<DealPowerResultModel>& result);
    /// Takes and shows a hit that belongs to no action. The damage returned is the health lost.
    AttackInfo GetHurtByConDamage(eHurtType type, int damage, eActorType target);
    /// The kind of damage that this side's hit on `target` turns into; `None` leaves the card's own.
    eHurtType GetHurtChange(eActorType target, BuffUse mode, eHurtType typeHunLuan);
    /// Its vulnerability, as a share.
    float GetDicEasyInfo(eHurtType type, BuffUse mode);
    /// Its resistance, as a share.
    float GetDicDiffInfo(eHurtType type, BuffUse mode);
    HurtTable GetTypeChange(int buffType, BuffUse mode);
    /// The table's entries for that kind, for the elements if it is one, and for all damage.
    static float GetInfo(const HurtTable& table, eHurtType type);

private:
    /// Takes the shield's share off the hit, and notes there what that will cost.
    void AbsorbWithMp(AttackInfo& info, const Shared<DealPowerResultModel>& result);
};

}  // namespace selvarn
