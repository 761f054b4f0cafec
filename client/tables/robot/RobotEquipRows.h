#pragma once

#include <string>
#include <vector>

#include "client/tables/RobotEnums.h"
#include "client/tables/TplRow.h"

// A machine's equipment, its levels, and the two shops of robot mode.

namespace selvarn {

/// A piece of equipment.
class TplRobotEquip : public TplRow<TplRobotEquip, eTplType::RobotEquip> {
public:
    /// Turns its id into a goods id.
    static constexpr int ItemAdd = 31000;
    static constexpr int kTypeCount = 5;

    /// The name of a system; empty when there is no such.
    static std::string TranRobotTypeToStr(int type);
    /// The slots of a machine that take pieces of that system.
    static const std::vector<int>& tranTypeToIndex(int type);

    const std::string& GetName() const;
    /// The name of the system that it fits.
    std::string GetPos() const;
    /// Its base property with that value, such as "攻击+12".
    std::string GetBaseInfo(int value) const;
    /// The goods id of the stone that recasts it.
    int GetXiLianId() const;

    std::string name;
    /// The system: 1 power, 2 drive, 3 armour, 4 weapon, 5 control.
    int type = 0;
    /// Chooses its row of tpl_robot_equip_breakup.
    int level = 0;
    /// The machine level that wearing it takes.
    int levelReq = 0;
    /// Attack for a weapon, and else defence.
    int basicProp = 0;
    int extraProp = 0;
    SELVARN_JSON(id, name, type, level, levelReq, basicProp, extraProp);
};

/// What a slot that has been strengthened to level `id` adds to its piece.
class TplRobotEquipUpgrade : public TplRow<TplRobotEquipUpgrade, eTplType::RobotEquipUpgrade> {
public:
    static constexpr int maxLevel = 60;

    /// The piece's properties at this level. A `showType` of 1 colours what has grown.
    std::string GetRealInfo(const Shared<TplRobotEquip>& equip, int showType) const;

    /// By system: extra health, attack and health, and then fractions of the piece's base property.
    int value1 = 0, value2 = 0, value3 = 0;
    float value4 = 0, value5 = 0;
    SELVARN_JSON(id, value1, value2, value3, value4, value5);
};

/// What taking apart a piece of level `id` returns, by its quality.
class TplRobotEquipBreakup : public TplRow<TplRobotEquipBreakup, eTplType::RobotEquipBreakup> {
public:
    int level = 0;
    int quality1 = 0, quality2 = 0, quality3 = 0, quality4 = 0;
    SELVARN_JSON(id, level, quality1, quality2, quality3, quality4);
};

/// A level, of the machine and of its slots.
class TplRobotExp : public TplRow<TplRobotExp, eTplType::RobotExp> {
public:
    /// The row of the next level; at the top, the highest again.
    static Shared<TplRobotExp> GetNexExp(int level);

    int level = 0;
    /// The experience that fills it.
    int levelExp = 0;
    int monsterExp = 0;
    /// The smelting stones that bring a slot to it.
    int equipUpgrade = 0;
    SELVARN_JSON(id, level, levelExp, monsterExp, equipUpgrade);
};

/// One place on the shelves of both shops.
class TplRobotShop : public TplRow<TplRobotShop, eTplType::RobotShop> {
public:
    /// The goods id of the shop's coin; 0 for no shop.
    static int GetGoldId(eRobotShopType shop);

    /// [goods id, count, price] in the arena's shop, and in the expedition's.
    std::vector<int> shop1, shop2;
    SELVARN_JSON(id, shop1, shop2);
};

}  // namespace selvarn
