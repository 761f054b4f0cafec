#include "client/heroes/detail/GameHeroRightUICtr.h"

#include "client/heroes/detail/GameHeroRightCardUICtr.h"
#include "client/heroes/detail/GameHeroRightInfoUICtr.h"
#include "client/heroes/detail/GameHeroRightMaiUICtr.h"
#include "client/heroes/detail/GameHeroRightStoryUICtr.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(GameHeroRightUICtr);

void GameHeroRightUICtr::Init() {
    using enum GameHeroInfoUICtr::eBagType;
    stroyUICtr = GetGo<GameHeroRightStoryUICtr>("Stroy");
    pages[Info] = GetGo<GameHeroRightInfoUICtr>("Info");
    pages[Card] = GetGo<GameHeroRightCardUICtr>("Card");
    pages[Mai] = GetGo<GameHeroRightMaiUICtr>("Mai");
    pages[Story] = stroyUICtr;
    for (const auto& [type, page] : pages) page->Init();
}

void GameHeroRightUICtr::End() {
    for (const auto& [type, page] : pages) page->End();
}

void GameHeroRightUICtr::ShowInfo(GameHeroInfoUICtr::eBagType type, int heroId) {
    if (preUICtr) preUICtr->Exit();
    preUICtr = pages.At(type);
    preUICtr->Enter(heroId);
}

void GameHeroRightUICtr::FetchStoryAwardRes() { stroyUICtr->FetchFinsh(); }

}  // namespace selvarn
