#pragma once

#include <string>

#include "client/assets/figures/IFigureSkill.h"
#include "client/tables/cards/BattleEffectModel.h"
#include "engine/base/Value.h"

namespace selvarn {

class BattleActorCtr;
class DealPowerResultModel;
class TplGeneralCard;
class TplSkill;
enum class eAnimState;

/// One skill of a combatant. One without a cooldown fires whenever its timing comes. One with a cooldown must first be
/// activated by the player, and is then armed for the rest of the battle. Cooldowns are counted in battles: a hero's
/// skill lives as long as the hero, and every battle of a run shares it.
class SkillModel : public IFigureSkill {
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
    /// Throws when it has no script.
    eTimingType GetTiming() const;
    /// Whether it has no timing, and acts when it is played.
    bool GetIsNormal() const;

    int GetLevel() const;
    Shared<Sprite> GetIcon() const override;
    /// Keeps it between 1 and the highest.
    void SetLevel(int newLevel);
    /// The full cooldown; `isReal` leaves out the run's adjustments.
    int GetMaxCd(bool isReal) const;
    int GetCurCd() const override;
    void SetCurCd(int cd);
    /// Not below 0.
    void CutCurCd(int length);
    /// Starts the cooldown anew.
    void ResetCd();
    /// A cooldown, as the run's altar and affixes change it.
    int SkillExtraCd(int cd) const;
    /// Whether it has a cooldown at all, and that is over.
    bool GetCanUse() const override;
    /// Activates it and starts its cooldown. True when its effect fires at once.
    bool Use();
    /// Its activation ends with the battle; its cooldown does not.
    void ExitBattling();
    /// Whether a skill of the player fires at this timing. One that it watches is counted and recorded even if not.
    bool AutoDeal(eTimingType timing, eActorType actor, const Value& info);
    /// The sum of the arguments of the timings that it has watched.
    void SetTimingRecord(int value);
    int GetTimingRecord() const;
    void ClearTimingRecord();

    /// Whether it has an action of its own, `SkillDeal`, in place of its powers.
    bool IsSkillExtraDeal() const;
    /// Whether that skill's own action is animated as an attack.
    static bool IsSkillExtraDealDamage(int skillId);
    /// The animation of that action.
    eAnimState GetSkillAnim() const;
    /// `info` is the argument of the timing that has fired it. (SkillActions.cpp)
    void SkillDeal(const Ref<BattleActorCtr>& ctr, const Shared<DealPowerResultModel>& result, const Value& info);

    // Its texts, which are empty for an enemy's skill. `isMp` says that the team pays with inner energy.

    std::string GetSkillName() const;
    /// What it does at its level.
    std::string GetNormalSkillDesc(bool isMp) const;
    /// The same with its cooldown, and a line for what is left of that: for a dark popup, and for the hero's page.
    std::string GetNormalSkillDescHaveCd(bool isMp, bool haveColor) const;
    std::string GetPageDesc(bool isMp) const;

    int id;
    int level = 1;

private:
    using Side = const Ref<BattleActorCtr>&;

    /// Throws when it has none.
    const TplGeneralCard& GetScript() const;

    void DealFirstPower(Side ctr, const Shared<DealPowerResultModel>& result) const;
    /// Armour for a share of the health that is lost.
    void Deal2Skill(Side ctr) const;
    /// A blow, and two free HaoXia cards.
    void Deal6Skill(Side ctr, const Shared<DealPowerResultModel>& result) const;
    /// A blow, and three cards: those of HaoXia are free, and the others heal.
    void Deal18Skill(Side ctr, const Shared<DealPowerResultModel>& result) const;
    /// Keeps a share of the armour that the start of the round takes away.
    void Deal20Skill(Side ctr, const Value& info) const;
    /// Moves the draw pile onto the discard pile.
    void Deal28Skill(Side ctr) const;
    /// Swaps the hand for a new one.
    void Deal37Skill(Side ctr) const;
    /// Every held card acts as if it were discarded.
    void Deal38Skill(Side ctr) const;
    /// Fills the hand with needles.
    void Deal44Skill(Side ctr) const;
    /// Every held card is free, but serves only once.
    void Deal49Skill(Side ctr) const;

    int curCdCool = 0;
    /// It has been activated in this battle.
    bool use = false;
    /// How often its timing has come while it was armed, in all its battles.
    int dealCount = 0;
    int timingInfoRecord = 0;
    // Found at their first use.
    mutable Shared<TplSkill> tpl;
    mutable Shared<TplGeneralCard> tplGen;
};

}  // namespace selvarn
