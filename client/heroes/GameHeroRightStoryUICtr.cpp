/*
 * Derives a hero's story state by counting the stories in his table row that have a given status.
 */
#include "client/heroes/GameHeroRightStoryUICtr.h"

#include <algorithm>

#include "client/game/GamePlayerMng.h"
#include "client/net/records/HeroRecords.h"
#include "client/tables/heroes/TplHero.h"

namespace selvarn {
namespace {

// The row holds only story ids, so each status is looked up from the player during the count.
std::ptrdiff_t CountStories(const TplHero& hero, int status) {
    return std::ranges::count(hero.story, status, [](int id) { return GamePlayerMng::Instance().GetStroyStatus(id); });
}

}  // namespace

bool GameHeroRightStoryUICtr::StroyCanGet(int heroId) {
    const Shared<TplHero> hero = TplHero::GetTpl(heroId);
    return hero && GamePlayerMng::Instance().HaveHero(heroId) && CountStories(*hero, JsonStoryModel::kRewardReady) > 0;
}

bool GameHeroRightStoryUICtr::HeroOpenAnim(int heroId) {
    const Shared<TplHero> hero = TplHero::GetTpl(heroId);
    if (!hero) return true;
    // Without the check for an empty list, a hero with no stories would pass as 0 == 0.
    return !hero->story.empty() && CountStories(*hero, JsonStoryModel::kFetched) == std::ssize(hero->story);
}

}  // namespace selvarn
