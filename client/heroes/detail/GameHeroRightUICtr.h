#pragma once

#include "client/heroes/detail/GameHeroInfoUICtr.h"
#include "client/heroes/detail/GameHeroRightCardUICtr.h"
#include "client/heroes/detail/GameHeroRightInfoUICtr.h"
#include "client/heroes/detail/GameHeroRightMaiUICtr.h"
#include "client/heroes/detail/GameHeroRightStoryUICtr.h"

namespace selvarn {

/// The right side of a hero's details: four pages, of which one shows.
class GameHeroRightUICtr : public KUIBase {
public:
    void Init();
    void End();

    void ShowInfo(GameHeroInfoUICtr::eBagType type, int heroId);
    /// The reward that the stories' page has asked for is taken.
    void FetchStoryAwardRes();

private:
    Child<GameHeroRightInfoUICtr> infoUICtr{this, "Info"};
    Child<GameHeroRightCardUICtr> cardUICtr{this, "Card"};
    Child<GameHeroRightMaiUICtr> maiUICtr{this, "Mai"};
    Child<GameHeroRightStoryUICtr> stroyUICtr{this, "Stroy"};
    OrderedMap<GameHeroInfoUICtr::eBagType, Ref<GameHeroRightCommonUICtr>> pages;
    /// The page that shows; none at first.
    Ref<GameHeroRightCommonUICtr> preUICtr;
};

}  // namespace selvarn
