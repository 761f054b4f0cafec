#pragma once

#include <string>

#include "client/tables/TplRow.h"

// The levels of a run: of each floor's fights, of what a fight yields, and of the team.

namespace selvarn {

/// The fights of one floor. Its id is the floor's number, from 1.
class TplFloor : public TplRow<TplFloor, eTplType::Floor> {
public:
    /// The number of rows; 0 before the tables are first loaded.
    static int MaxFloor();

    std::string GetTplName() const override;

    int floor = 0;
    /// Counted from the start cell, `num1` fights have `level1`, the next `num2` have `level2`, and the rest `level3`.
    int level1 = 0, num1 = 0;
    int level2 = 0, num2 = 0;
    int level3 = 0, num3 = 0;
    int bossLevel = 0;
    SELVARN_JSON(id, floor, level1, num1, level2, num2, level3, num3, bossLevel);
};

/// What a won fight yields. Its id is the enemy's level.
class TplDrop : public TplRow<TplDrop, eTplType::Drop> {
public:
    std::string GetTplName() const override;

    int level = 0;
    int exp = 0;
    /// Copper coins, up to but not including `maxGold`.
    int minGold = 0;
    int maxGold = 0;
    SELVARN_JSON(id, level, exp, minGold, maxGold);
};

/// A level of a run's team.
class TplExp : public TplRow<TplExp, eTplType::Exp> {
public:
    static constexpr int MaxLevel = 10;

    /// A level beyond the highest gets that one's row.
    static Shared<TplExp> GetTpl(int level);

    int level = 0;
    /// The experience that leads to the next level.
    int exp = 0;
    SELVARN_JSON(id, level, exp);
};

}  // namespace selvarn
