/*
 * Keeps the four pages in a map by type and switches between them. Init must come before ShowInfo,
 * which looks the page up there.
 */
#include "client/heroes/detail/GameHeroRightUICtr.h"

#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(GameHeroRightUICtr);

void GameHeroRightUICtr::Init() {
    using enum GameHeroInfoUICtr::eBagType;
    pages = {{Info, infoUICtr}, {Card, cardUICtr}, {Mai, maiUICtr}, {Story, stroyUICtr}};
    for (const auto& [type, page] : pages) page->Init();
}

void GameHeroRightUICtr::End() {
    for (const auto& [type, page] : pages) page->End();
}

void GameHeroRightUICtr::ShowInfo(GameHeroInfoUICtr::eBagType type, int heroId) {
    // Showing the same type again also runs Exit before Enter, so the page starts afresh.
    if (preUICtr) preUICtr->Exit();
    preUICtr = pages.At(type);
    preUICtr->Enter(heroId);
}

void GameHeroRightUICtr::FetchStoryAwardRes() { stroyUICtr->FetchFinsh(); }

}  // namespace selvarn
