#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "server/robot/MachineNumbers.h"
#include "server/robot/Script.h"
#include "server/robot/SkillBook.h"

namespace selvarn::server {

/// Who comes to a fight, and with what.
struct Contestant {
    std::string name;
    int headId = 1;
    int machineId = 1;
    int level = 1;
    MachineNumbers numbers;
    std::vector<SkillLevel> skills;
};

struct Fight {
    Script::Rounds rounds;
    /// 1 or 2.
    int winner = 0;
};

/// Fights a battle of two machines to its end. The same sides and seed give the same fight everywhere.
Fight FightOut(const SkillBook& book, const Contestant& one, const Contestant& two, std::int64_t seed);

}  // namespace selvarn::server
