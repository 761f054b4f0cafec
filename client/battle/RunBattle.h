#pragma once

#include "client/battle/BattleInitData.h"

namespace selvarn {

/// Makes the battle of a run's cell, between the team and the cell's enemy.
class RunBattle {
public:
    RunBattle() = delete;

    /// `enemies` are the figures of the right side. Pass the result on with the state `InitBattle`.
    static Shared<BattleInitData> StartBattling(const Shared<MapItemData>& cell,
                                                const BattleInitData::Figures& enemies);
    /// What the run's affixes add to an enemy.
    static void NpcDealMapAffix(const Shared<BattleActorModel>& npc);
};

}  // namespace selvarn
