#pragma once

#include <string>
#include <vector>

#include "client/tables/TplRow.h"

namespace selvarn {

/// A VIP level. Its position in the table is its `level`, from 0, and `exp` never falls from row to row.
class TplVip : public TplRow<TplVip, eTplType::Vip> {
public:
    const std::string& GetDesc1() const;
    /// Always empty.
    std::string GetDesc2() const;
    /// What stands in for the text of a level that the player has not reached.
    std::string GetNoLookDesc() const;

    int level = 0;
    std::string name;
    /// The name of its gift.
    std::string alias;
    /// The VIP experience, in all, that reaches it.
    int exp = 0;
    /// Pairs of a goods id and a count.
    std::vector<std::vector<int>> gift;
    std::string desc;
    int monthCard = 0;
    int apCount = 0;
    int drawDiscount1 = 0, drawDiscount2 = 0;
    int mapCellNum = 0;
    SELVARN_JSON(id, level, name, alias, exp, gift, desc, monthCard, apCount, drawDiscount1, drawDiscount2, mapCellNum);
};

/// A source of VIP experience. The player state counts the player's amount of it.
class TplVipExp : public TplRow<TplVipExp, eTplType::VipExp> {
public:
    /// `desc`, with the amount in place of "[1]".
    std::string GetDesc(int amount) const;
    /// The experience for that amount, rounded down.
    int GetNum(int amount) const;

    std::string desc;
    float rate = 0;
    SELVARN_JSON(id, desc, rate);
};

}  // namespace selvarn
