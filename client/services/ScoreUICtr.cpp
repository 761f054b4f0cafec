/*
 * Hands the name of each call to `NotBuiltYet` and ignores the id.
 */
#include "client/services/ScoreUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void ScoreUICtr::OpenHero(int) { NotBuiltYet("ScoreUICtr::OpenHero"); }

void ScoreUICtr::OpenCard(int) { NotBuiltYet("ScoreUICtr::OpenCard"); }

}  // namespace selvarn
