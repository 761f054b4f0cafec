/*
 * Turns sets of heroes into lists of ids in one common order. Both getters only choose the heroes
 * and leave the order to `SortHero`. It reads the player's data at the time of the call, so a list
 * made earlier does not follow later changes.
 */
#include "client/heroes/list/HeroOrder.h"

#include <algorithm>
#include <tuple>

#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/GameHeroRightMaiUICtr.h"
#include "client/tables/heroes/TplHero.h"

namespace selvarn {

std::vector<int> HeroOrder::SortHero(const std::vector<int>& heroIds) {
    const PlayerHeroes& owned = GamePlayerMng::Instance().heroes;
    // Ascending, so each key is turned round but for the id, which is the last.
    std::vector<std::tuple<bool, bool, bool, bool, int, int>> ranks;
    for (const int id : heroIds) {
        const Shared<TplHero> row = TplHero::GetTpl(id);
        if (!row) throw Error("cannot sort the hero {}, whom the table lacks", id);
        // False sorts before true, so an owned hero, whose first key is false, leads. An index of
        // 4 becomes -4 and comes before -3.
        ranks.emplace_back(!owned.HaveHero(id), !owned.HeroCanUpgrade(id), !owned.StroyCanGet(id),
                           !GameHeroRightMaiUICtr::HaveInfo(id), -row->GetBgIndex(), id);
    }
    // The id settles ties, so different heroes cannot compare equal and the result does not depend
    // on the input order.
    std::ranges::sort(ranks);

    std::vector<int> sorted;
    for (const auto& rank : ranks) sorted.push_back(std::get<5>(rank));
    return sorted;
}

std::vector<int> HeroOrder::GetHaveHeros(eHeroFaction faction) {
    return SortHero(GamePlayerMng::Instance().heroes.GetHeros({.faction = faction}).Keys());
}

// `heroes` need not be owned, but each one that passes must have a table row, or `SortHero`
// throws.
std::vector<int> HeroOrder::GetAllHeros(const HeroFilter& filter, const PlayerHeroes::ById& heroes) {
    std::vector<int> heroIds;
    for (const auto& [id, hero] : heroes) {
        const bool isOffered = GamePlayerMng::Instance().heroes.DoesFactionOpened(hero->GetFaction());
        if (isOffered && filter.Fits(*hero)) heroIds.push_back(id);
    }
    return SortHero(heroIds);
}

}  // namespace selvarn
