/*
 * Turns rows of machine equipment into ids and display text. The system, 1 to 5, is the shared
 * key: it picks a name, the slots, the label of the base property and the kind of bonus that a
 * strengthened slot gives. TplRobotEquipUpgrade builds on GetBaseInfo of the piece passed to it,
 * so a change to that text also shows in the strengthened one.
 */
#include "client/tables/robot/RobotEquipRows.h"

#include <algorithm>
#include <array>

#include "client/core/tools/KTool.h"
#include "client/i18n/NameOf.h"
#include "client/tables/goods/TplItem.h"
#include "client/ui/ColorConst.h"

namespace selvarn {
namespace {

/// A piece's `type`.
enum MachineSystem { kPower = 1, kDrive, kArmour, kWeapon, kControl };

/// By system.
const std::array<std::vector<int>, TplRobotEquip::kTypeCount> kSlotsOfSystems = {
    {{4, 6, 7}, {3, 5, 9}, {1, 8, 10}, {0}, {2}}};

/// The pieces of three machine levels in a row share a recast stone.
constexpr int kLevelsPerStone = 3;
constexpr std::array kRecastStones = {TplItem::lowXiLian, TplItem::middleXiLian, TplItem::highXiLian};

}  // namespace

SELVARN_TABLE(TplRobotEquip);
SELVARN_TABLE(TplRobotEquipUpgrade);
SELVARN_TABLE(TplRobotEquipBreakup);
SELVARN_TABLE(TplRobotExp);
SELVARN_TABLE(TplRobotShop);

std::string TplRobotEquip::TranRobotTypeToStr(int type) {
    return NameOf<int>(type, {{kPower, "能源系统"},
                              {kDrive, "传动系统"},
                              {kArmour, "装甲系统"},
                              {kWeapon, "武器系统"},
                              {kControl, "总控系统"}});
}

// The array counts from 0, so type 1 reads entry 0. A type outside 1 to 5 makes `at` throw
// std::out_of_range.
const std::vector<int>& TplRobotEquip::tranTypeToIndex(int type) { return kSlotsOfSystems.at(type - 1); }

const std::string& TplRobotEquip::GetName() const { return name; }

std::string TplRobotEquip::GetPos() const { return TranRobotTypeToStr(type); }

std::string TplRobotEquip::GetBaseInfo(int value) const {
    const std::string amount = "+" + std::to_string(value);
    // Another type has no label, so the bare amount is returned, such as "+12".
    if (type < kPower || type > kControl) return amount;
    return I18n::GetText(type == kWeapon ? "攻击" : "防御") + amount;
}

int TplRobotEquip::GetXiLianId() const {
    // Whole division groups the levels: 1 to 3 give 0, 4 to 6 give 1 and 7 to 9 give 2. From 10 on
    // the grade lies past the stones, and the low one is used.
    const int grade = levelReq < 1 ? 0 : (levelReq - 1) / kLevelsPerStone;
    return grade < std::ssize(kRecastStones) ? kRecastStones[grade] : TplItem::lowXiLian;
}

std::string TplRobotEquipUpgrade::GetRealInfo(const Shared<TplRobotEquip>& equip, int showType) const {
    const std::string base = equip->GetBaseInfo(equip->basicProp);
    const auto marked = [&](const std::string& text) {
        return showType == 1 ? KTool::ChangeStrColor(text, ColorConst::GreenHigh) : text;
    };
    const auto withExtra = [&](const char* label, int extra) {
        return base + marked(I18n::GetText(label) + std::to_string(extra));
    };
    // Replaces the base line instead of adding to it: a base of 100 and a fraction of 0.25 give
    // 125. The whole text is marked, where withExtra marks just the added line.
    const auto raisedBy = [&](float fraction) {
        return marked(equip->GetBaseInfo(KTool::FloatCelling((fraction + 1) * static_cast<float>(equip->basicProp))));
    };
    switch (equip->type) {
        case kPower:
            return withExtra("\r\n生命+", value1);
        case kDrive:
            return withExtra("\r\n攻击+", value2);
        case kArmour:
            return withExtra("\r\n生命+", value3);
        case kWeapon:
            return raisedBy(value4);
        case kControl:
            return raisedBy(value5);
        default:
            return base;
    }
}

Shared<TplRobotExp> TplRobotExp::GetNexExp(int level) {
    // Level 59 gives row 60, and so does level 60.
    return GetTpl(std::min(level + 1, TplRobotEquipUpgrade::maxLevel));
}

int TplRobotShop::GetGoldId(eRobotShopType shop) {
    switch (shop) {
        case eRobotShopType::Arena:
            return TplItem::wuDouBi;
        case eRobotShopType::Expedition:
            return TplItem::tongQian;
        default:
            return 0;
    }
}

}  // namespace selvarn
