#pragma once

#include <vector>

#include "client/tables/HeroEnums.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class BattleInitData;

/// How one side enters a battle. Cards, buffs, sets and heroes are given by their ids.
struct SideSetup {
    int hp = 100;
    /// 0 stands for `hp`.
    int maxHp = 0;
    int armour = 0;
    int ap = 10;
    int mp = 0;
    int atk = 0;
    int def = 0;
    /// `QiZong` pays with `mp`.
    eHeroFaction faction = eHeroFaction::HaoXia;
    /// The cards that it draws for each round.
    int draws = 0;
    /// The enemy plays its hand in its round.
    std::vector<int> hand = {};
    /// The piles, top first.
    std::vector<int> pool = {};
    std::vector<int> discard = {};
    /// At level 1. An enemy's is an effect script. A player without any never shuffles.
    std::vector<int> skills = {};
    /// It has them before the opening.
    std::vector<int> buffs = {};
    /// The player's whole sets, each on a hero of its own.
    std::vector<int> suits = {};
    /// The enemy's row, for its rage.
    int npc = 0;
    /// The heroes whose figures are made. Without any, attacks take two frames and land as one hit.
    std::vector<int> figures = {};
};

/// The run's team wears these sets, and nothing else.
void WearSuits(const std::vector<int>& suits);

/// The start data of that battle, short of the buffs. It also dresses the team and makes the figures.
Shared<BattleInitData> MakeBattle(const SideSetup& left, const SideSetup& right);

}  // namespace selvarn
