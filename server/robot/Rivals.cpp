/*
 * Builds a contestant from a rival's few figures by filling in a temporary machine and its heroes.
 * `care` sets how many slots and souls are filled and, with the level, how far pieces, stars and
 * souls have come. `Equip` and `PlaceSouls` must both be done before `WorkOutNumbers` and
 * `ListSkills` read the result.
 */
#include "server/robot/Rivals.h"

#include <algorithm>

#include "server/content/Tables.h"
#include "server/robot/MachineRules.h"
#include "server/robot/Pieces.h"
#include "server/rules/Dice.h"
#include "server/storage/MachineRecords.h"

namespace selvarn::server {
namespace {

// The war-soul level that a rival reaches with full level and full care.
constexpr int kHighestSoul = 10;

/// Between 1 and the highest, by the share of a whole machine's way that a level and the care for it make.
int GetStage(const Rival& rival, int highest) {
    // Multiplies everything before the one division, so little is lost to rounding: with a highest
    // of 10, half the highest level and a care of 50, 9 / 4 gives 2, and the stage is 3.
    return 1 + (highest - 1) * rival.level * rival.care / (100 * Machine::kHighestLevel);
}

// Rounds down: 11 at a care of 50 gives 5.
int TakeShare(const Rival& rival, int whole) { return whole * rival.care / 100; }

void Equip(const Tables& tables, const Rival& rival, Machine& machine) {
    // Seeded from the rival's own figures, so he gets the same extras each time he is made. His
    // name and machine don't enter the seed.
    Dice dice({rival.headId, rival.level, rival.care});
    // Fills from slot 0 upwards, so less care leaves the later slots as they were.
    for (int slot = 0; slot < TakeShare(rival, Machine::kSlots); ++slot) {
        MachinePiece& piece = machine.Equip[slot];
        piece.EquipId = FindBestPiece(tables, GetSystemOfSlot(slot), rival.level);
        // At least 1, so that even a neglected piece has an extra. It is set before `DrawExtras`,
        // which reads it.
        piece.Quality = std::max(TakeShare(rival, MachinePiece::kHighestQuality), 1);
        piece.AddOnProp = DrawExtras(tables, piece, dice);
        machine.EquipLevel[slot] = TakeShare(rival, rival.level);
    }
}

/// Those whose souls teach a skill, beginning with the rival's own hero.
std::vector<int> ListHeroes(const Tables& tables, int firstId) {
    std::vector<int> ids;
    for (const Json& row : tables.GetAll("hero")) {
        if (row.GetOr("robotSkill", 0) > 0) ids.push_back(row.GetOr("id", 0));
    }
    const auto first = std::ranges::find(ids, firstId);
    // Heroes before the first one move to the end: 1, 4, 7, 9 with 7 in front becomes 7, 9, 1, 4.
    // An unknown id leaves the order of the table.
    std::rotate(ids.begin(), first == ids.end() ? ids.begin() : first, ids.end());
    return ids;
}

std::map<int, Hero> PlaceSouls(const Tables& tables, const Rival& rival, Machine& machine) {
    const int mainSouls = TakeShare(rival, CountMainSouls(rival.level));
    const int minorSouls = TakeShare(rival, CountMinorSouls(rival.level));
    std::map<int, Hero> heroes;
    for (const int id : ListHeroes(tables, rival.headId)) {
        // The map's size serves as the count of souls placed, which holds as long as no id comes
        // twice. Main slots are filled first; if heroes run out, the rest stay untouched.
        const int placed = static_cast<int>(heroes.size());
        if (placed == mainSouls + minorSouls) break;
        (placed < mainSouls ? machine.Hero1[placed] : machine.Hero2[placed - mainSouls]) = id;
        heroes[id] = {
            .Tid = id, .Star = GetStage(rival, Machine::kHighestStar), .ZhanHunLevel = GetStage(rival, kHighestSoul)};
    }
    return heroes;
}

}  // namespace

Contestant MakeContestant(const Tables& tables, const Rival& rival) {
    Machine machine{.MainMachine = rival.machine, .Level = rival.level};
    // Puts machine `id` at index `id - 1`, from 1 up to the rival's own, all at the same star.
    for (int id = 1; id <= rival.machine; ++id) {
        machine.MachineGroup.resize(id);
        machine.MachineGroup.back() = {id, GetStage(rival, Machine::kHighestStar)};
    }
    Equip(tables, rival, machine);
    const std::map<int, Hero> heroes = PlaceSouls(tables, rival, machine);
    // The keeper holds references, so `heroes` has to live until both calls below are done.
    // Without goods, no skin adds to the souls.
    const SoulKeeper keeper{.heroes = heroes, .items = {}};
    return {.name = rival.name,
            .headId = rival.headId,
            .machineId = rival.machine,
            .level = rival.level,
            .numbers = WorkOutNumbers(tables, machine, keeper),
            .skills = ListSkills(tables, machine, keeper)};
}

}  // namespace selvarn::server
