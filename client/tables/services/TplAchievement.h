#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "client/tables/IGoodUI.h"
#include "client/tables/ServiceEnums.h"
#include "client/tables/TplRow.h"

namespace selvarn {

/// An achievement of several steps. The table holds those of the statistics, whose counts the account has by position.
/// The player state makes the others, with the `id` of their hero, card, dreamland or weapon.
class TplAchievement : public TplRow<TplAchievement, eTplType::Achieve>, public IGoodUI {
public:
    /// The open points that each step of a meridian achievement takes.
    static constexpr std::array<int, 5> MeridianNums = {5, 10, 15, 20, 21};

    TplAchievement();
    /// Without thresholds, its steps are 1 to 5.
    TplAchievement(eAchieveType kind, int id, std::string goal, std::optional<std::vector<int>> thresholds = {});

    std::string GetTplName() const override;
    Shared<Sprite> GetIcon() const override;
    std::string GetGoodName() const override;
    std::string GetGoodNum() const override;
    int GetBgIndex() const override;

    void SetType(eAchieveType kind);
    eAchieveType GetAchieveType() const;
    void SetCount(int count);
    /// How many steps the count has reached.
    int GetIndex() const;
    /// The goal of a step, from 0, and then "(count/target)". Beyond the last step it is that one's.
    std::string GetDesc(int step) const;

    std::string name;
    /// "[1]" stands for the difficulty that the step's target names, or else "N" for the target.
    std::string desc;
    /// The threshold of each step, ascending.
    std::vector<int> number;
    SELVARN_JSON(id, name, desc, number);

    int index = 0;
    int curCount = 0;
    /// The player has the hero, the card or the weapon that it is about.
    bool isOwned = false;
    eAchieveType type = eAchieveType::None;

private:
    int GetTarget(int step) const;
    std::string GetGoal(int step) const;
};

}  // namespace selvarn
