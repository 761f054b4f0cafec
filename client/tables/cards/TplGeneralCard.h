#pragma once

#include <array>
#include <optional>
#include <string>

#include "client/tables/TplRow.h"
#include "client/tables/cards/BattleEffectModel.h"

namespace selvarn {

/// The effect script of a card or a skill: up to three powers, and how stars and the upgrade change them.
///
/// A change is a code and a value. The code says what the value replaces:
///
///     code of effect   1   2   3
///     its power        2   5   8
///     its variable     3   6   9
///     its number       4   7  10
///     its value type  11  12  13
///
/// Code 1 sets the card's cost. Code 0, the default, raises all damage, healing and armour, and the inner energy of
/// the first effect: a star adds half of the number at one star, and the upgrade half of what it has become.
class TplGeneralCard : public TplRow<TplGeneralCard, eTplType::GeneralCard> {
public:
    /// A script knows more stars than a card can have. A skill's level counts as its star.
    static constexpr int MaxStar = 5;
    static constexpr float defaultScale = 0.5f;
    /// The power that hands the effect after it on to other cards.
    static constexpr int addPowerIndex = 46;

    /// What the player's heroes add to the number of the plainest attack card.
    static void SetPlainAttackBonus(float bonus);

    std::string GetTplName() const override;
    /// Empty when it is shorter than two characters.
    std::string GetName() const;
    std::string GetTimingDesc() const;

    /// The powers at that star. They are made at the first call, which logs a faulty script, and every caller gets the
    /// same ones. An upgraded list may hold powers of type 0.
    const PowerList& GetBattleEffect(int star, bool upgraded);
    /// What its power `addPowerIndex` hands on, or none.
    Shared<BattleEffectModel> GetAddPower(int star, bool upgraded);
    /// The cost that it gives the card, or -1.
    int GetPower(int star, bool upgraded) const;
    /// Whether effect 1, 2 or 3 is there, or is brought in by a change.
    bool GetHaveEffect(int index, bool upgraded) const;

    /// Applies the changes of all stars up to `star` to the power of effect `index`.
    void DealStar(int index, int star, BattleEffectModel& power) const;
    /// Applies the upgrade.
    void DealLevel(int index, BattleEffectModel& power) const;
    // Each applies one change, that of a star or else the upgrade's, to the power of effect 1, 2 or 3.
    void DealOneChange(BattleEffectModel& power, int code, float value, bool isStar) const;
    void DealTwoChange(BattleEffectModel& power, int code, float value, bool isStar) const;
    void DealThreeChange(BattleEffectModel& power, int code, float value, bool isStar) const;

    std::string name;
    // When a skill fires, or what a card watches from the hand. The value is a count, a share or a kind of buff.
    eTimingType timing = eTimingType::Normal;
    eActorType timingTarget = eActorType::None;
    float timingValue = 0;

    // Each effect has the fields of a `BattleEffectModel`.
    int effect1 = 0, effect2 = 0, effect3 = 0;
    eActorType target1{}, target2{}, target3{};
    eVariType variType1{}, variType2{}, variType3{};
    int vari1 = 0, vari2 = 0, vari3 = 0;
    eActorType numTarget1{}, numTarget2{}, numTarget3{};
    int numType1 = 0, numType2 = 0, numType3 = 0;
    float num1 = 0, num2 = 0;
    /// Unlike the other two, it takes no fraction.
    int num3 = 0;
    eTriggerCondition trigger1{}, trigger2{}, trigger3{};
    /// Each effect's line on the card, where the one made from its fields stumbles. "[value]" is its number, "[share]"
    /// that as a percentage, and "[body]" the made line without its condition. Other brackets mark a keyword.
    std::string text1, text2, text3;

    // The changes. That of a star holds from that star on.
    int star2 = 0, star3 = 0, star4 = 0, star5 = 0, upgrade = 0;
    float starValue2 = 0, starValue3 = 0, starValue4 = 0, starValue5 = 0, upgradeValue = 0;

    SELVARN_JSON(id, name, timing, timingTarget, timingValue, effect1, effect2, effect3, target1, variType1, vari1,
                 numTarget1, numType1, num1, trigger1, target2, variType2, vari2, numTarget2, numType2, num2, trigger2,
                 target3, variType3, vari3, numTarget3, numType3, num3, trigger3, star2, starValue2, star3, starValue3,
                 star4, starValue4, star5, starValue5, upgrade, upgradeValue, text1, text2, text3);

private:
    /// The script at one star, plain or upgraded.
    struct Stage {
        PowerList powers;
        Shared<BattleEffectModel> addPower;
    };
    /// By star less one, and then by whether upgraded.
    using Stages = std::array<std::array<Stage, 2>, MaxStar>;

    void DealChange(int index, BattleEffectModel& power, int code, float value, bool isStar) const;
    const Stage& GetStage(int star, bool upgraded);
    Stages BuildStages() const;
    Shared<BattleEffectModel> ReadEffect(int index) const;
    /// Whether the effect before it hands it on.
    bool IsHandedOn(int index) const;

    std::optional<Stages> stages;
};

}  // namespace selvarn
