#pragma once

#include <string>

#include "client/battle/powers/BattleEffectModel.h"
#include "engine/base/Object.h"
#include "engine/base/Ref.h"

namespace selvarn {

class BattleActorCtr;
class JsonCardModel;
class SkillModel;

/// Where a power's text says what its number depends on: after the number, in front of the whole text, or in place of
/// the number.
SELVARN_ENUM(eCardDescType, None = 0, Normal = 1, Front = 2, Detail = 3);

/// Computes and words the number of one power. There is a subclass for each value type. It only reads the battle, and
/// keeps nothing of what it has read.
class CardPowerEV : public Object {
public:
    // `side` is the one on which the number is measured. Outside a battle there is none.
    void Init(const Shared<BattleEffectModel>& power);
    void InitSpecialCardHaveActor(const Ref<BattleActorCtr>& side, const Shared<BattleEffectModel>& power);
    void InitCardHaveActor(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card, int powerIndex);
    void InitCardNoActor(const Shared<JsonCardModel>& card, int powerIndex);
    void InitSkill(const Ref<BattleActorCtr>& side, const Shared<BattleEffectModel>& power,
                   const Shared<SkillModel>& ofSkill);

    /// The number that a deal uses.
    int GetRealEffectValue();
    /// The power's own value, and that rounded down.
    float GetBaseInfoFloat() const;
    int GetBaseInfoInt() const;
    int GetEvValueType() const;
    /// The size of the value, as a whole percentage.
    std::string GetEV100Str() const;

    /// Explains its keyword, unless `previous` does.
    virtual std::string GetExplainInfo(const std::string& previous);
    /// The number, as a text.
    virtual std::string GetDescEffectValue();
    /// What the card's value panel shows outside a battle.
    virtual int GetNoBattlingLeftNumInfo();
    /// The phrase that says what the number depends on.
    virtual std::string GetNumAboutDesc();
    virtual eCardDescType GetDescType();
    /// The number. `desc` is true only when `GetCurNumDesc` asks.
    virtual int getCountNum(bool desc);
    /// The coloured tag with the live number.
    virtual std::string GetCurNumDesc();

protected:
    Ref<BattleActorCtr> selfActor;
    /// The card or the skill that carries the power, if one does.
    Shared<JsonCardModel> attackCard;
    Shared<SkillModel> skill;
    Shared<BattleEffectModel> curPowerInfo;
};

}  // namespace selvarn
