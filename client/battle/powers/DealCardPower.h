#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/battle/triggers/TriggerInfo.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/cards/BattleEffectModel.h"
#include "engine/base/Value.h"
#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class BattleActorCtr;
class CardPowerEV;
class DealPowerResultModel;
class JsonCardModel;
class SkillModel;
enum class eCardRightType;

/// Carries out one power of a card, a skill, a summon or a formation, or describes it. `DealCardPowerFactroy` makes a
/// handler for each use. Outside a battle there is no side, and numbers and texts are those of the bare card.
class DealCardPower : public Object {
public:
    // Binding, for numbers and texts. The deals bind by themselves.

    void Init(const Shared<BattleEffectModel>& power);
    void Init(const Shared<JsonCardModel>& card, int index, const Ref<BattleActorCtr>& side);
    /// For a power that no card carries.
    void Init(const Shared<BattleEffectModel>& power, const Ref<BattleActorCtr>& side);
    void SetReturnResoultModel(const Shared<DealPowerResultModel>& result);
    /// Replaces the result's chain, and makes a result when there is none.
    void SetTriggers(const TriggerChain& chain);
    /// The result's chain, which is made when first asked for. None without a result.
    TriggerChain GettTriggers();

    // Dealing.

    /// Deals a power of a card that `side` plays.
    void Deal(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card, int index,
              const Shared<DealPowerResultModel>& result);
    /// Deals a power that no card carries.
    void Deal(const Ref<BattleActorCtr>& side, const Shared<BattleEffectModel>& power,
              const Shared<DealPowerResultModel>& result);
    /// The same, as an action of its own.
    void Deal(const Ref<BattleActorCtr>& side, const Shared<BattleEffectModel>& power);
    /// `timingInfo` is the argument of the timing that has fired the skill.
    void DealSkill(const Ref<BattleActorCtr>& side, const Shared<SkillModel>& skill,
                   const Shared<BattleEffectModel>& power, const Shared<DealPowerResultModel>& result,
                   const Value& timingInfo, const TriggerChain& chain);

    // Its number. Each is 0 for an unknown value type.

    /// The live number in a running battle, else the base number.
    int GetNumInt();
    int GetBaseNumInt();
    float GetBaseNumFloat();
    int GetNoBattlingLeftNumInfo();
    /// Whether its card is paid with inner energy.
    bool IsMp();
    /// Whether that side, as seen from the acting one, pays with inner energy.
    bool IsMp(eActorType side);
    /// Whether its number counts the cards in the hand, so that the texts say "all".
    bool GetIsAllHandCard();

    // The card's value panel.

    /// What the panel shows of that kind; -1 for nothing.
    virtual std::vector<int> GetLeftValueInfo(eCardRightType kind);
    std::vector<int> GetBattlingLeftNumInfo(eCardRightType kind);
    virtual bool GetIsCardLeft(eCardRightType kind);
    /// The damage that would arrive, then the bare number.
    virtual std::vector<int> GetBattlingDamage();

    // Its texts.

    /// Its whole line: condition, body and live number. Empty when it has no body.
    std::string GetRealDescInfo();
    /// The body of its line. Here, the phrase that some value types put in front of it.
    virtual std::string getRealDescInfo();
    virtual std::string GetCurNumInfo();
    /// Explains its keywords. Those of its condition and value type are left out when `previous` has them.
    virtual std::string GetExplainInfo(const std::string& previous);
    /// Its name in the prompt that hands it to another card.
    virtual std::string GetEffectName();
    virtual std::string getNumDesc();
    /// The word for its target.
    std::string getTargetOpDesc(bool hideSelf);
    /// The word for the side on which its number is measured.
    std::string GetNumTarget();
    /// The name of the energy that its card is paid with.
    std::string GetPowerDesc();
    /// How many cards: a number, or "all".
    std::string GetNormalNumDesc();
    /// Whether the condition is a keyword, which is coloured and explained.
    static bool HaveExplore(eTriggerCondition condition);
    /// Puts the card's own sub-type and faction in place of the words for "the same".
    std::string RemoveFacSubOther(std::string text);

protected:
    /// What the power does to one of its targets. `type` names `side` as seen from the acting one.
    virtual void Deal(const Ref<BattleActorCtr>& side, eActorType type);

    /// The acting side for `Self`, and its opponent for anything else. None outside a battle.
    Ref<BattleActorCtr> GetSide(eActorType type) const;
    /// Records a change of the energy that `side` pays with.
    void RecordEnergy(const Ref<BattleActorCtr>& side, eActorType type, int change);
    /// Where the power comes from, for the log.
    std::string DescribeSource() const;

    /// The power's variable, when it selects cards.
    eVariType GetCardVariable() const;
    /// Whether that variable names a type of cards or a card.
    bool SelectsCards() const;
    /// The name of that type or card; empty for any other variable.
    std::string GetVariableName() const;
    bool IsValueType(eEffectValueType type) const;
    /// Its value as a percentage.
    std::string GetPercentDesc() const;
    /// The start of most bodies: the phrase in front, and the target unless that is the acting side.
    std::string GetSubjectDesc();
    /// The explanations of its condition and value type, and `line` below them.
    std::string ExplainWith(const std::string& previous, std::string_view line);

    /// The acting side.
    Ref<BattleActorCtr> attack;
    /// The card or the skill that carries the power, if one does.
    Shared<JsonCardModel> cardInfo;
    Shared<SkillModel> skillInfo;
    Value timingObj;
    Shared<BattleEffectModel> curPowerInfo;
    eActorType targetType = eActorType::None;
    int powerIndex = 0;
    /// Computes the number. None for an unknown value type.
    Shared<CardPowerEV> ev;
    Shared<DealPowerResultModel> ReturnResultModel;

private:
    /// Deals it to each of its targets.
    void Deal();
    bool IsBattling() const;
    /// The row's own text for it.
    std::string FillInText(std::string_view body) const;
    std::string GetConditionDesc();
    std::string GetHandTimingDesc() const;
    std::string ExplainCondition(const std::string& previous);
};

}  // namespace selvarn
