#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// What a dreamland's goal counts. `value` names an enemy for `DefeatEnemy` and `MeetEnemy`, a hero for `HiddenHero`,
/// a card for `HiddenCard` and `GainCard`, and a map event for `MeetEvent`.
SELVARN_ENUM(eDreamGoalType, None, DefeatEnemy, ClearFloor, DefeatBoss, HiddenHero, HiddenCard, GainCard, GainGold,
             GainFood, MeetEnemy, OpenTreasureBox, SearchCorpse, ClearDifficulty, GainBlessing, MeetEvent);

}  // namespace selvarn
