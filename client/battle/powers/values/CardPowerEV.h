#pragma once

#include <string>
#include <string_view>

#include "client/tables/cards/BattleEffectModel.h"
#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Ref.h"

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

    // The pieces of the texts. A value of 0.5 reads "1 for every 2", and one of 3 reads "3 for every 1".

    /// The "for every" of those, rounded towards zero; 1 for a value of 0.
    int GetNumInfoOne() const;
    /// Their first number, likewise.
    int GetNumInfoMin1() const;
    /// The size of the value, as a whole percentage.
    std::string GetEV100Str() const;
    /// The word for the side on which it is measured. With `enemy`, the own side goes without saying.
    std::string getTargetEffectDesc(bool enemy) const;
    /// Puts the text in brackets.
    static std::string AddKuoHao(const std::string& text);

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
    /// Whether there is a side to measure: a card's face may outlive its battle.
    bool HasSide() const;
    /// The value for each of `count` things, rounded down or up.
    int FloorTimes(int count) const;
    int CeilTimes(int count) const;
    /// `GetNumInfoOne`, rounded up; 1 for a value that is not above 0.
    int GetNumInfoOneUp() const;
    /// `explanation`, unless `previous` has it.
    static std::string ExplainOnce(const std::string& previous, const std::string& explanation);

    Ref<BattleActorCtr> selfActor;
    /// The card or the skill that carries the power, if one does.
    Shared<JsonCardModel> attackCard;
    Shared<SkillModel> skill;
    Shared<BattleEffectModel> curPowerInfo;
};

/// The base of the value types that read "half of the armour", in place of a number.
class ShareEV : public CardPowerEV {
public:
    eCardDescType GetDescType() override;

protected:
    /// The phrase and the share, in brackets.
    std::string DescribeShare(std::string_view phrase) const;
    /// The side, what is measured on it, and the share.
    std::string DescribeShareOfSide(std::string_view measure) const;
};

/// The base of the value types that put "for every two cards" in front of the power's text. Its number is then the
/// amount for each.
class PerUnitEV : public CardPowerEV {
public:
    std::string GetDescEffectValue() override;
    eCardDescType GetDescType() override;
};

}  // namespace selvarn
