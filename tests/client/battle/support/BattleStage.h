#pragma once

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class BattleInitData;

/// Opens the stage with that dreamland's scenery, as the tutorial's battle does, and makes battles use the real screen.
void OpenBattleStage(int dreamId);

/// Puts the figures on their places on that stage, and begins the battle. Those of the last battle go.
void BeginOnStage(const Shared<BattleInitData>& battle);

}  // namespace selvarn
