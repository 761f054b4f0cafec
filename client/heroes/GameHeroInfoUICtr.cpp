/*
 * Joins the checks of three tabs into one red dot for a hero, running a later check only when the
 * earlier ones find nothing.
 */
#include "client/heroes/GameHeroInfoUICtr.h"

#include "client/core/NotBuiltYet.h"
#include "client/heroes/GameHeroLeftUICtr.h"
#include "client/heroes/GameHeroRightMaiUICtr.h"
#include "client/heroes/GameHeroRightStoryUICtr.h"

namespace selvarn {

void GameHeroInfoUICtr::ShowHero(int, bool) { NotBuiltYet("GameHeroInfoUICtr::ShowHero"); }

bool GameHeroInfoUICtr::HaveInfo(int heroId) {
    return GameHeroRightMaiUICtr::ArmyHaveInfo(heroId) || GameHeroLeftUICtr::HaveInfo(heroId) ||
           GameHeroRightStoryUICtr::StroyCanGet(heroId);
}

}  // namespace selvarn
