#pragma once

#include "server/content/Goods.h"

// Goods that the client shows during the tutorial without being told. The server has to make them real.
// Both are empty for a player whose tutorial is at another stage, or who has made its first run again and again.

namespace selvarn::server {

struct Player;

/// After each change of the saved tutorial. One that is set back does not give its gifts again.
void NoteTutorialStage(Player& player);

/// For each herb of the first run.
Goods GetTutorialHerbGift(const Player& player);
/// At the end of each run, until the second one begins.
Goods TakeTutorialEndGift(Player& player);

}  // namespace selvarn::server
