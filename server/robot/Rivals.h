#pragma once

#include <string>
#include <vector>

#include "engine/json/Json.h"
#include "server/robot/Duel.h"

namespace selvarn::server {

/// A made-up owner of a machine.
struct Rival {
    /// Every region gets it as it is, so it uses only characters that both Chinese scripts share.
    std::string name;
    int headId = 1;
    int machine = 1;
    int level = 1;
    /// How much of what the level allows has gone into the machine, in percent.
    int care = 100;
    SELVARN_JSON(name, headId, machine, level, care);
};

/// rivals.json.
struct Rivals {
    /// In the order in which they are fought.
    std::vector<Rival> expedition;
    /// The best first. They fill the ranking before there are players.
    std::vector<Rival> arena;
    SELVARN_JSON(expedition, arena);
};

/// Equips his machine as he has cared for it, always in the same way, and works out its numbers as for a player's.
Contestant MakeContestant(const Tables& tables, const Rival& rival);

}  // namespace selvarn::server
