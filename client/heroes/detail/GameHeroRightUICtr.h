#pragma once

#include "client/heroes/detail/GameHeroInfoUICtr.h"
#include "engine/base/OrderedMap.h"

namespace selvarn {

class GameHeroRightCommonUICtr;
class GameHeroRightStoryUICtr;

/// The right side of a hero's details: four pages, of which one shows.
class GameHeroRightUICtr : public KUIBase {
public:
    void Init();
    void End();

    void ShowInfo(GameHeroInfoUICtr::eBagType type, int heroId);
    /// The reward that the stories' page has asked for is taken.
    void FetchStoryAwardRes();

private:
    OrderedMap<GameHeroInfoUICtr::eBagType, Ref<GameHeroRightCommonUICtr>> pages;
    Ref<GameHeroRightStoryUICtr> stroyUICtr;
    /// The page that shows; none at first.
    Ref<GameHeroRightCommonUICtr> preUICtr;
};

}  // namespace selvarn
