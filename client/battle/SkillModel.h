#pragma once

#include <string>

#include "client/battle/powers/BattleEffectModel.h"
#include "engine/base/Value.h"

namespace selvarn {

class BattleActorCtr;
class DealPowerResultModel;
class TplGeneralCard;
class TplSkill;
enum class eAnimState;

/// One skill of a combatant. Its cooldown is counted in battles.
class SkillModel : public Object {
public:
    SkillModel(int id, int level);

    /// None for an enemy's skill, which has only a script.
    Shared<TplSkill> Tpl() const;
    /// Its effect script, if it has one.
    Shared<TplGeneralCard> TplGen() const;
    /// The script's powers at its level.
    PowerList ListPower() const;
    /// The value of its first power.
    float GetScale() const;
    bool HaveDamage() const;
    bool ToOtherDamge() const;
    /// `Normal` for one that acts when it is played.
    eTimingType GetTiming() const;

    int GetLevel() const;
    /// Keeps it between 1 and the highest.
    void SetLevel(int newLevel);
    /// The full cooldown; `isReal` leaves out the run's adjustments.
    int GetMaxCd(bool isReal) const;
    int GetCurCd() const;
    void SetCurCd(int cd);
    /// Whether it has a cooldown at all, and that is over.
    bool GetCanUse() const;
    /// Activates it and starts its cooldown. True when its effect fires at once.
    bool Use();
    /// Its activation ends with the battle; its cooldown does not.
    void ExitBattling();
    /// Whether it fires at this timing.
    bool AutoDeal(eTimingType timing, eActorType actor, const Value& info);
    /// The sum of the arguments of the timings that it has watched.
    void SetTimingRecord(int value);
    int GetTimingRecord() const;
    void ClearTimingRecord();

    /// Whether it has an action of its own, `SkillDeal`, in place of its powers.
    bool IsSkillExtraDeal() const;
    /// The animation of that action.
    eAnimState GetSkillAnim() const;
    void SkillDeal(const Ref<BattleActorCtr>& ctr, const Shared<DealPowerResultModel>& result, const Value& info);

    /// What it does, with its cooldown.
    std::string GetNormalSkillDescHaveCd(bool isMp, bool haveColor) const;

    int id;
    int level = 1;

private:
    int curCdCool = 0;
    /// It has been activated in this battle.
    bool use = false;
    int timingInfoRecord = 0;
    // Found at their first use.
    mutable Shared<TplSkill> tpl;
    mutable Shared<TplGeneralCard> tplGen;
};

}  // namespace selvarn
