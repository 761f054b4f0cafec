#include "client/tables/cards/DeckRows.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "engine/base/Lists.h"

namespace selvarn {

SELVARN_TABLE(TplGenre);

Shared<Sprite> TplGenre::GetIcon() const {
    return KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, "icon_genre_" + std::to_string(id));
}

SELVARN_TABLE(TplOriginDeck);

std::vector<int> TplOriginDeck::GetTeamDeck(eHeroFaction faction, const std::vector<int>& heroIds) {
    // A team with the first hero has one basic card in place of another.
    constexpr int kFirstHero = 1;
    constexpr int kReplacedCard = 3;
    constexpr int kFirstHerosCard = 2;

    const Shared<TplOriginDeck> row = GetTpl(ToInt(faction));
    if (!row) return {};
    std::vector<int> ids = row->deck;
    if (Contains(heroIds, kFirstHero)) std::ranges::replace(ids, kReplacedCard, kFirstHerosCard);
    return ids;
}

}  // namespace selvarn
