#pragma once

// The cards that stay on the battlefield. Each row has the id of its card.

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "client/tables/TplRow.h"
#include "client/tables/cards/BattleEffectModel.h"

namespace selvarn {

/// A creature that acts at a timing for some rounds. Its figure is the hero row of the same id.
class TplCardSummon : public TplRow<TplCardSummon, eTplType::SummonCard> {
public:
    /// The most that a side can have alive.
    static constexpr int MaxCount = 3;
    /// The summon that acts only when a round's start takes the armour away.
    static constexpr int wanzi = 3012;
    static constexpr float defaultScale = 0.5f;

    std::string GetTplName() const override;
    /// Each star above the first adds a round.
    int GetRealRound(int star) const;
    /// The cost of a card that would otherwise cost `power`.
    int GetPower(int power, bool upgraded) const;
    /// Made at the first call, which logs a faulty row; every caller gets the same ones.
    const PowerList& GetEffectModel(bool upgraded);
    /// Applies the upgrade to a power.
    void LevelChange(BattleEffectModel& model) const;
    bool HaveBattleEffect(int effectType, bool upgraded);

    std::string name;
    /// "XX", or failing that "X", stands for the number. Words in brackets are coloured.
    std::string desc;
    std::string resName;
    int round = 0;
    eTimingType timing = eTimingType::Normal;
    eActorType timingTarget = eActorType::None;
    /// A count of cards, a type of card or a multiple of the health, as the timing has it.
    int timingValue = 0;
    // The fields of its `BattleEffectModel`.
    int effect = 0;
    eActorType target = eActorType::None;
    eVariType variType = eVariType::None;
    int vari = 0;
    eActorType numTarget = eActorType::None;
    int numType = 0;
    float num = 0;
    eTriggerCondition trigger = eTriggerCondition::None;
    /// An `EffectChange`. The code that sets the second effect's power adds a bare power, such as a keyword.
    int upgrade = 0;
    float upgradeValue = 0;
    SELVARN_JSON(id, name, desc, resName, round, timing, timingTarget, timingValue, effect, target, variType, vari,
                 numTarget, numType, num, trigger, upgrade, upgradeValue);

private:
    void BuildEffectModels();

    PowerList curModel;
    /// Upgraded.
    PowerList nexModel;
};

/// A formation counts down from a start that the player chooses, and fires at zero: the later, the harder.
class TplCardFormation : public TplRow<TplCardFormation, eTplType::FormationCard> {
public:
    std::string GetTplName() const override;
    /// The step between the starts on offer; 1 where the row has 0.
    int GetInterval() const;
    // The lowest and the highest start. The upgrade lowers both by a step.
    int GetMin(bool upgraded) const;
    int GetMax(bool upgraded) const;
    std::string GetDesc(bool upgraded) const;
    /// The star at which the card costs what its row says. Each star below costs one more.
    int GetDefaultStar() const;

    std::string name;
    /// "X" stands for the list of starts.
    std::string desc;
    int numMin = 0;
    int numMax = 0;
    int numInterval = 0;
    std::string condition;
    // What lowers the count.
    eTimingType timing = eTimingType::Normal;
    eActorType timingTarget = eActorType::None;
    int timingValue = 0;
    // The fields of its `BattleEffectModel`.
    int effect = 0;
    eActorType target = eActorType::None;
    eVariType variType = eVariType::None;
    int vari = 0;
    eActorType numTarget = eActorType::None;
    int numType = 0;
    /// For the lowest start. Each step above adds as much again.
    int num = 0;
    eTriggerCondition trigger = eTriggerCondition::None;
    SELVARN_JSON(id, name, desc, numMin, numMax, numInterval, condition, timing, timingTarget, timingValue, effect,
                 target, variType, vari, numTarget, numType, num, trigger);
};

/// When a counter answers. How it answers follows from its id, an `eFanZhiType`.
class TplCardCounter : public TplRow<TplCardCounter, eTplType::CounterCard> {
public:
    std::string GetTplName() const override;
    /// Always empty: the text is in the card's row.
    std::string GetDesc() const;

    std::string name;
    std::string desc;
    eTimingType timing = eTimingType::Normal;
    eActorType timingTarget = eActorType::None;
    int timingValue = 0;
    std::string effect1;
    std::string effect2;
    SELVARN_JSON(id, name, desc, timing, timingTarget, timingValue, effect1, effect2);
};

}  // namespace selvarn
