#include "client/heroes/detail/GameHeroRightStoryUICtr.h"

#include <algorithm>

#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/StroyItemUICtr.h"
#include "client/net/KNetMng.h"
#include "client/net/records/HeroRecords.h"
#include "client/tables/heroes/HeroExtraRows.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

std::ptrdiff_t CountStories(const TplHero& hero, int status) {
    return std::ranges::count(hero.story, status, [](int id) { return GamePlayerMng::Instance().GetStroyStatus(id); });
}

}  // namespace

SELVARN_COMPONENT(GameHeroRightStoryUICtr);

bool GameHeroRightStoryUICtr::StroyCanGet(int heroId) {
    const Shared<TplHero> hero = TplHero::GetTpl(heroId);
    return hero && GamePlayerMng::Instance().HaveHero(heroId) && CountStories(*hero, JsonStoryModel::kRewardReady) > 0;
}

bool GameHeroRightStoryUICtr::HeroOpenAnim(int heroId) {
    const Shared<TplHero> hero = TplHero::GetTpl(heroId);
    if (!hero) return true;
    return !hero->story.empty() && CountStories(*hero, JsonStoryModel::kFetched) == std::ssize(hero->story);
}

void GameHeroRightStoryUICtr::Init() {
    arrayStroy = GetNode()->GetComponentsInChildren<StroyItemUICtr>(Search::All);
    for (const Ref<StroyItemUICtr>& row : arrayStroy) row->Init(this);
    GameHeroRightCommonUICtr::Init();
}

void GameHeroRightStoryUICtr::Enter(int heroId) {
    GameHeroRightCommonUICtr::Enter(heroId);
    const auto& stories = TplHero::GetTpl(heroId)->GetStroys();
    for (std::size_t i = 0; i < arrayStroy.size(); ++i) {
        if (i < stories.size()) {
            arrayStroy[i]->Show(*stories[i]);
        } else {
            arrayStroy[i]->Hide();
        }
    }
}

void GameHeroRightStoryUICtr::GetHeroStroyReq(Ref<StroyItemUICtr> row, int storyId) {
    requre = std::move(row);
    KNetMng::Instance().RequireInfo(KNetName::Require::FetchStoryAwardReq, Json::Object({{"StoryId", storyId}}), true);
}

void GameHeroRightStoryUICtr::FetchFinsh() {
    if (requre) requre->FinshSus();
}

}  // namespace selvarn
