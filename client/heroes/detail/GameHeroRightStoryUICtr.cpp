/*
 * Fills a fixed set of rows with a hero's stories and sends the request for a reward. A row calls
 * GetHeroStroyReq with itself, and FetchFinsh later passes the success back to that row.
 */
#include "client/heroes/detail/GameHeroRightStoryUICtr.h"

#include "client/heroes/detail/StroyItemUICtr.h"
#include "client/net/KNetMng.h"
#include "client/tables/heroes/HeroExtraRows.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(GameHeroRightStoryUICtr);

void GameHeroRightStoryUICtr::Init() {
    arrayStroy = GetNode()->GetComponentsInChildren<StroyItemUICtr>(Search::All);
    for (const Ref<StroyItemUICtr>& row : arrayStroy) row->Init(this);
    GameHeroRightCommonUICtr::Init();
}

void GameHeroRightStoryUICtr::Enter(int heroId) {
    GameHeroRightCommonUICtr::Enter(heroId);
    const auto& stories = TplHero::GetTpl(heroId)->GetStroys();
    for (std::size_t i = 0; i < arrayStroy.size(); ++i) {
        // With 5 rows and 3 stories, rows 3 and 4 are hidden.
        if (i < stories.size()) {
            arrayStroy[i]->Show(*stories[i]);
        } else {
            arrayStroy[i]->Hide();
        }
    }
}

void GameHeroRightStoryUICtr::GetHeroStroyReq(Ref<StroyItemUICtr> row, int storyId) {
    // Kept because FetchFinsh is told neither the row nor the story.
    requre = std::move(row);
    KNetMng::Instance().RequireInfo(KNetName::Require::FetchStoryAwardReq, Json::Object({{"StoryId", storyId}}), true);
}

void GameHeroRightStoryUICtr::FetchFinsh() {
    if (requre) requre->FinshSus();
}

}  // namespace selvarn
