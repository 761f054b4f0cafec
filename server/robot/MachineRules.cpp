/*
 * Turns a machine's records into the numbers and skills that it fights with. `WorkOutNumbers`
 * passes one `Sum` through the machine's own row, its slots and its two groups of war souls, and
 * asks for the totals at the end. A share from one source therefore also raises the plain numbers
 * of the others, and the order of the adders makes no difference. `ListSkills` reads the first
 * group of souls alone and takes their skill levels from the same `WorkOutWarSoul`.
 */
#include "server/robot/MachineRules.h"

#include <algorithm>
#include <cmath>

#include "server/content/Tables.h"
#include "server/robot/Pieces.h"
#include "server/robot/WarSoul.h"
#include "server/storage/MachineRecords.h"

namespace selvarn::server {
namespace {

using enum eRobotProperty;

// Both count from level 1, which adds nothing: level 5 brings 4 * 20 = 80 health and 4 * 2 = 8 to
// each end of attack.
constexpr int kHealthPerLevel = 20;
constexpr int kAttackPerLevel = 2;

// Indexed by slot from 0, with the numbers that `robot_equip` has as `type`. If `kSlots` grew
// without new entries here, the further slots would silently get system 0.
constexpr std::array<int, Machine::kSlots> kSystems = {4, 3, 5, 2, 1, 2, 1, 1, 3, 2, 3};

/// What a machine's two talents raise; the table only tells it in words. Attack stands for both of its ends.
std::array<eRobotProperty, 2> GetTalents(int machineId) {
    // A machine id without a line of its own gets health and defence. The order matters, because
    // `AddMachine` pairs the first entry with `talentValue1` and the second with `talentValue2`.
    if (machineId == 2) return {Speed, Dodge};
    if (machineId == 3) return {MinAtk, Crit};
    return {Hp, Def};
}

/// Adds up the plain numbers first, and then the shares of them.
class Sum {
public:
    // Unlike `AddShare`, this raises one end of attack alone, so whoever means both must call
    // `AddAttack`.
    void Add(eRobotProperty property, int value) { plain[property] += value; }
    void AddAttack(int value) {
        Add(MinAtk, value);
        Add(MaxAtk, value);
    }
    /// In thousandths.
    void AddShare(eRobotProperty property, int share) {
        shares[property] += share;
        // A share for `MinAtk` goes to both ends, while one given to `MaxAtk` would raise that end
        // alone.
        if (property == MinAtk) shares[MaxAtk] += share;
    }

    // Shares of one property are added to each other, not multiplied: a plain 500 with shares of
    // 100 and 50 becomes 500 * 1150 / 1000 = 575. Properties numbered after `Resi` stay 0.
    MachineNumbers Get() const {
        MachineNumbers numbers;
        for (int i = 0; i <= ToInt(Resi); ++i) {
            const auto property = static_cast<eRobotProperty>(i);
            numbers[property] = Share(plain[property], 1000 + shares[property]);
        }
        // Extras can raise `MinAtk` alone. With 100 to 105 and 10 more at the lower end, the
        // result is 110 to 110 and not a range that runs backwards.
        numbers[MaxAtk] = std::max(numbers[MaxAtk], numbers[MinAtk]);
        return numbers;
    }

private:
    MachineNumbers plain, shares;
};

void AddMachine(const Tables& tables, const Machine& machine, Sum& sum) {
    const Json& row = tables.Get("robot_prop", machine.MainMachine);
    constexpr std::pair<eRobotProperty, std::string_view> kColumns[] = {
        {Hp, "hp"},       {Mp, "mp"},   {MinAtk, "minAtk"}, {MaxAtk, "maxAtk"}, {Speed, "speed"}, {Hit, "hit"},
        {Dodge, "dodge"}, {Ptr, "ptr"}, {Def, "def"},       {Crit, "crit"},     {Resi, "resi"}};
    for (const auto& [property, column] : kColumns) sum.Add(property, row.GetOr(column, 0));
    sum.Add(Hp, kHealthPerLevel * (machine.Level - 1));
    sum.AddAttack(kAttackPerLevel * (machine.Level - 1));

    const auto talents = GetTalents(machine.MainMachine);
    for (int i = 0; i < 2; ++i) {
        // The first star gives the bare talent value, and each further one adds the upgrade: 0.05
        // with an upgrade of 0.01 makes 0.07 at star 3, so a share of 70. Rounding keeps a binary
        // fraction just below 70 from becoming 69.
        const double value = row.GetOr(fmt::format("talentValue{}", i + 1), 0.0) +
                             row.GetOr(fmt::format("talentUpgrade{}", i + 1), 0.0) * (machine.GetStar() - 1);
        sum.AddShare(talents[i], static_cast<int>(std::lround(value * 1000)));
    }
}

// Shares come in percent and are turned into thousandths, so a value of 2 becomes 20.
void AddExtra(int kind, int value, Sum& sum) {
    constexpr eRobotProperty kPlain[] = {MinAtk, MaxAtk, Speed, Hit, Dodge, Ptr, Crit, Resi};
    if (kind == kExtraHealth) sum.Add(Hp, value);
    if (kind == kExtraHealthShare) sum.AddShare(Hp, value * 10);
    if (kind == kExtraAttackShare) sum.AddShare(MinAtk, value * 10);
    // Kinds 4 to 11 pick from `kPlain` in its order: 4 gives index 0, `MinAtk`, and 11 gives index
    // 7, `Resi`. A new kind needs an entry there as well as a higher `kExtraKinds`.
    if (kind > kExtraAttackShare && kind <= kExtraKinds) sum.Add(kPlain[kind - kExtraAttackShare - 1], value);
}

void AddPiece(const Tables& tables, const MachinePiece& piece, int slotLevel, Sum& sum) {
    const Json* row = tables.Find("robot_equip", piece.EquipId);
    // An id without a row adds nothing, whatever level its slot has.
    if (!row) return;
    const int system = row->GetOr("type", 0);
    // Read in place of the upgrade row when the slot's level has none. It is a named local because
    // `upgrade` only refers to it.
    const Json none;
    const Json* found = tables.Find("robot_equip_upgrade", slotLevel);
    const Json& upgrade = found ? *found : none;
    // Rounds up, so a small growth still counts: 33 with a growth of 0.1 is 36.3 and becomes 37.
    const auto grown = [&](std::string_view column) {
        return static_cast<int>(std::ceil(row->GetOr("basicProp", 0) * (1 + upgrade.GetOr(column, 0.0))));
    };
    // Weapons give attack, and the other systems give defence. The basic value grows with the
    // slot's level for systems 4 and 5 only; 1 to 3 keep it and get a flat bonus from the upgrade
    // row instead.
    if (system == 4) {
        sum.AddAttack(grown("value4"));
    } else {
        sum.Add(Def, system == 5 ? grown("value5") : row->GetOr("basicProp", 0));
    }
    if (system == 1) sum.Add(Hp, upgrade.GetOr("value1", 0));
    if (system == 2) sum.AddAttack(upgrade.GetOr("value2", 0));
    if (system == 3) sum.Add(Hp, upgrade.GetOr("value3", 0));
    for (const auto& extra : piece.AddOnProp) {
        // An extra is a pair of kind and value, stored as floats; shorter entries are passed over.
        if (extra.size() >= 2) AddExtra(static_cast<int>(extra[0]), static_cast<int>(extra[1]), sum);
    }
}

// A template because the two groups of souls may differ in size. An id that the keeper has no hero
// for is skipped.
template <std::size_t kCount>
void AddSouls(const Tables& tables, const std::array<int, kCount>& heroIds, const SoulKeeper& keeper, Sum& sum) {
    for (const int id : heroIds) {
        const auto hero = keeper.heroes.find(id);
        if (hero == keeper.heroes.end()) continue;
        const WarSoul soul = WorkOutWarSoul(tables, hero->second, keeper.items);
        sum.Add(Hp, soul.hp);
        sum.AddAttack(soul.atk);
        sum.Add(Mp, soul.ap);
        sum.Add(Def, soul.def);
    }
}

}  // namespace

MachineNumbers WorkOutNumbers(const Tables& tables, const Machine& machine, const SoulKeeper& keeper) {
    Sum sum;
    AddMachine(tables, machine, sum);
    for (int slot = 0; slot < Machine::kSlots; ++slot) {
        AddPiece(tables, machine.Equip[slot], machine.EquipLevel[slot], sum);
    }
    AddSouls(tables, machine.Hero1, keeper, sum);
    AddSouls(tables, machine.Hero2, keeper, sum);
    return sum.Get();
}

std::vector<SkillLevel> ListSkills(const Tables& tables, const Machine& machine, const SoulKeeper& keeper) {
    std::vector<SkillLevel> skills;
    for (const int id : machine.Hero1) {
        const auto hero = keeper.heroes.find(id);
        if (hero == keeper.heroes.end()) continue;
        // A soul without a skill is left out, so the list can be shorter than the row of slots,
        // and its indexes are not slot numbers.
        const int skill = tables.Get("hero", id).GetOr("robotSkill", 0);
        if (skill > 0) skills.push_back({skill, WorkOutWarSoul(tables, hero->second, keeper.items).skillLevel});
    }
    return skills;
}

// A rating for comparison, with health as the unit: one more point at both ends of attack is worth
// 8 health, and one of speed 20.
int RatePower(const MachineNumbers& n) {
    return n[Hp] + n[Mp] + n[ExtraHp] + 4 * (n[MinAtk] + n[MaxAtk]) + 20 * (n[Speed] + n[Hit] + n[Dodge]) +
           10 * (n[Ptr] + n[Def] + n[Crit] + n[Resi]);
}

// `at` throws for a slot out of range, negative ones included.
int GetSystemOfSlot(int slot) { return kSystems.at(slot); }

int CountMainSouls(int level) { return std::min(level, Machine::kMainSouls); }

// Levels open the main slots first, one each, and only those beyond them open minor ones. With 3
// main slots, level 5 would open 2 minor ones; the clamp keeps lower levels at 0.
int CountMinorSouls(int level) { return std::clamp(level - Machine::kMainSouls, 0, Machine::kMinorSouls); }

}  // namespace selvarn::server
