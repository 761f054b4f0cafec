#pragma once

#include <map>
#include <vector>

#include "server/robot/MachineNumbers.h"
#include "server/robot/SkillBook.h"

// What a machine's parts come to: its level, talents, equipment and war souls.

namespace selvarn::server {

class Tables;
struct Hero;
struct Machine;
struct Stack;

/// What an owner adds to his machine: the heroes behind its war souls, and the goods, whose skins strengthen those.
struct SoulKeeper {
    const std::map<int, Hero>& heroes;
    const std::map<int, Stack>& items;
};

MachineNumbers WorkOutNumbers(const Tables& tables, const Machine& machine, const SoulKeeper& keeper);
/// The skills of the main war souls, in their order.
std::vector<SkillLevel> ListSkills(const Tables& tables, const Machine& machine, const SoulKeeper& keeper);
int RatePower(const MachineNumbers& numbers);

/// The system of equipment that fits the slot: 1 power, 2 drive, 3 armour, 4 weapon, 5 control.
int GetSystemOfSlot(int slot);

/// The war-soul slots that are open at a level.
int CountMainSouls(int level);
int CountMinorSouls(int level);

}  // namespace selvarn::server
