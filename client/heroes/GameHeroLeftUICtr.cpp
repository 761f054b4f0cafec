/*
 * Decides whether a hero can be recruited or raised: a hero not yet owned needs no star check,
 * while an owned one must be below MaxStar.
 */
#include "client/heroes/GameHeroLeftUICtr.h"

#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/tables/heroes/TplHero.h"

namespace selvarn {

bool GameHeroLeftUICtr::HaveInfo(int heroId) {
    if (!TplHero::OpenFaction(heroId) || !TplHero::HeroCanUpgrade(heroId)) return false;
    const Shared<GameHeroModel> hero = GamePlayerMng::Instance().GetHero(heroId);
    return !hero || hero->GetStar() < TplHero::MaxStar;
}

}  // namespace selvarn
