/*
 * Answers questions about a machine and its equipment from the lists in their records. Positions
 * and machine ids are checked before a list is read, so a short list yields a default, and a
 * setter leaves it as it was. Machine ids and property kinds count from 1 but list positions from
 * 0, hence the many steps of one. Names of equipment come from its table row, while the extra
 * properties are worded here.
 */
#include "client/net/records/robot/MachineRecords.h"

#include <algorithm>
#include <array>

#include "client/assets/SpriteGetTool.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/tables/robot/RobotEquipRows.h"
#include "client/tables/robot/RobotRows.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

constexpr int kMainSlots = 6;
/// Where a machine's entry in `MachineGroup` has its star.
constexpr int kStarPosition = 1;
constexpr char kUnknown[] = "?????";

struct ExtraProperty {
    const char* label;
    const char* unit = "";
};

/// By kind, from 1.
constexpr std::array<ExtraProperty, 11> kExtraProperties = {{
    {"生命+"},
    {"生命+", "%"},
    {"攻击+", "%"},
    {"最小攻击+"},
    {"最大攻击+"},
    {"机动+"},
    {"命中+"},
    {"闪避+"},
    {"破甲+"},
    {"暴击+"},
    {"韧性+"},
}};

// Both levels have to exist: machine 3 needs an entry at index 2, and that entry needs at least
// two numbers.
bool HasStar(const JsonMachineModel& machine, int machineId) {
    return HasIndex(machine.MachineGroup, machineId - 1) &&
           HasIndex(machine.MachineGroup[machineId - 1], kStarPosition);
}

// Rounds towards zero, so that 2.7 becomes 2 and -2.7 becomes -2.
int WholePart(float number) { return number < 0 ? KTool::FloatCelling(number) : KTool::FloatFloor(number); }

// Kind 3 with value 5 reads "攻击+5%" before translation. A kind outside the table gives an empty
// text.
std::string DescribeExtra(int kind, int value) {
    if (!HasIndex(kExtraProperties, kind - 1)) return {};
    const ExtraProperty& property = kExtraProperties[kind - 1];
    return I18n::GetText(property.label) + std::to_string(value) + property.unit;
}

int CountFilled(const std::vector<int>& slots) {
    return static_cast<int>(std::ranges::count_if(slots, [](int heroId) { return heroId > 0; }));
}

}  // namespace

JsonEquipModel::JsonEquipModel() = default;

// Quality 1 becomes 2 in GetQua, which is the green of `eFiveQuationType`.
JsonEquipModel::JsonEquipModel(int equipId) : EquipId(equipId), Quality(1) {}

// The offset keeps equipment apart from other goods ids: piece 12 uses the icon of 31012.
Shared<Sprite> JsonEquipModel::GetIcon() const { return SpriteGetTool::GetItemSpr(EquipId + itemAdd); }

// Needs a row for `EquipId`, as GetGoodNum does.
std::string JsonEquipModel::GetGoodName() const { return Tpl()->name; }

std::string JsonEquipModel::GetGoodNum() const { return Tpl()->GetName(); }

int JsonEquipModel::GetBgIndex() const { return Quality + 1; }

Shared<TplRobotEquip> JsonEquipModel::Tpl() const { return TplRobotEquip::GetTpl(EquipId); }

bool JsonEquipModel::HaveEuqipId() const { return EquipId > 0; }

eFiveQuationType JsonEquipModel::GetQua() const { return static_cast<eFiveQuationType>(Quality + 1); }

std::string JsonEquipModel::GetDesc() const { return I18n::GetText("机关甲装备"); }

std::string JsonEquipModel::GetExtraPropDesc(bool unidentified) const {
    // A piece made from its id alone has no properties yet, so it shows a single line of question
    // marks.
    if (AddOnProp.empty()) return kUnknown;
    std::string text;
    for (std::size_t i = 0; i < AddOnProp.size(); ++i) {
        const std::vector<float>& entry = AddOnProp[i];
        // An entry needs both its kind and its value to be described.
        if (entry.size() < 2) continue;
        if (i > 0) text += "\r\n";
        // An unidentified piece still gets one line per property, so the player can see how many
        // there are.
        text += unidentified ? kUnknown : DescribeExtra(WholePart(entry[0]), WholePart(entry[1]));
    }
    return text;
}

void JsonEquipModel::SetIndex(int index) { Index = index; }

Shared<TplRobotProp> JsonMachineModel::GetTpl() const { return TplRobotProp::GetTpl(MainMachine); }

int JsonMachineModel::GetStar() const {
    return HasStar(*this, MainMachine) ? MachineGroup[MainMachine - 1][kStarPosition] : 0;
}

void JsonMachineModel::SetStar(int machineId, int star) {
    // This has to come before the write, which indexes both levels without a check of its own.
    if (!HasStar(*this, machineId)) {
        Log::Error("{}{}{}{}", machineId, I18n::GetText("设置星级"), star, I18n::GetText("失败"));
        return;
    }
    MachineGroup[machineId - 1][kStarPosition] = star;
}

int JsonMachineModel::GetNumByType(eRobotProperty property) const {
    const int position = static_cast<int>(property);
    return HasIndex(Prop, position) ? Prop[position] : 0;
}

// Both are new totals that replace the old ones, not gains to add.
void JsonMachineModel::UpdateExp(int level, int exp) {
    Level = level;
    Exp = exp;
}

int JsonMachineModel::GetLevelByPos(int position) const {
    return HasIndex(EquipLevel, position) ? EquipLevel[position] : 1;
}

Shared<JsonEquipModel> JsonMachineModel::GetEquipByPosition(int position) const {
    return HasIndex(Equip, position) ? Equip[position] : nullptr;
}

void JsonMachineModel::UpdateEquip(int position, Shared<JsonEquipModel> piece) {
    // The list does not grow here. A piece for a position beyond its end is dropped.
    if (HasIndex(Equip, position)) Equip[position] = std::move(piece);
}

int JsonMachineModel::GetCanHaveHeroNum(bool main) const {
    // At level 4 there are 4 main slots and no minor ones; at level 8 there are 6 and 2.
    const int mainSlots = std::min(Level, kMainSlots);
    return main ? mainSlots : Level - mainSlots;
}

int JsonMachineModel::GetHero1Num() const { return CountFilled(Hero1); }

int JsonMachineModel::GetHero2Num() const { return CountFilled(Hero2); }

}  // namespace selvarn
