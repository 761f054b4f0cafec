#pragma once

#include <vector>

#include "client/game/player/PlayerHeroes.h"

namespace selvarn {

/// Puts heroes in the order of every list of them: owned, enough souls, a story reward waiting, a meridian point to
/// open, higher quality, lower id.
class HeroOrder {
public:
    HeroOrder() = delete;

    /// Throws for an id that the table lacks.
    static std::vector<int> SortHero(const std::vector<int>& heroIds);
    /// The owned heroes of the faction.
    static std::vector<int> GetHaveHeros(eHeroFaction faction);
    /// Those `heroes` that the filter lets through and that this region offers.
    static std::vector<int> GetAllHeros(const HeroFilter& filter, const PlayerHeroes::ById& heroes);
};

}  // namespace selvarn
