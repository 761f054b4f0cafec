#pragma once

namespace selvarn {

/// Compares the battle screen with the rules: the numbers of both sides, the piles, the hand and its costs, the strips
/// and the enemy's intents. Throws at the first difference. The screen must be at rest.
void CheckBattleScreen();

}  // namespace selvarn
